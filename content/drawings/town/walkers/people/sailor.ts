import { many } from '../../../../kit/repeat'
import { dot, shape, stroke } from '../../../../kit/shapes'
import { neckerchief } from '../clothes'
import { captainsCap, heads } from '../heads'
import { both, navy, red, silver, skins, solid } from '../materials'
import type { Person } from '../person'
import { spyglass } from '../things'

export const sailor: Person = {
  name: '海伯',
  skin: skins.warm,
  girth: 1.14,
  head: {
    outline: heads.chubby,
    eyes: { colours: ['#1c2a3e', '#5d9cbd'], y: 240, apart: 57, size: 0.95 },
    brow: '#ffffff',
    bushy: 20,
    nose: 25,
    mouth: 'none',
    front: brush =>
      both(
        solid(brush, 'M356 150C390 160 394 226 374 300L346 300C346 250 350 200 356 150Z', silver, {
          depth: 6,
        }),
      ) +
      solid(
        brush,
        'M108 232C92 262 92 296 104 318C92 344 106 378 132 386C138 416 170 434 196 426C212 452 268 452 284 426C310 434 342 416 348 386C374 378 388 344 376 318C388 296 388 262 372 232C366 266 352 290 320 296C290 300 190 300 160 296C128 290 114 266 108 232Z',
        silver,
        { depth: 13 },
      ) +
      shape('M200 334Q240 346 280 334Q274 374 240 374T200 334Z', '#a2363f') +
      both(
        solid(
          brush,
          'M238 296C262 284 296 294 318 312C330 322 342 322 350 314C350 334 330 350 304 346C276 348 250 338 238 326Z',
          silver,
          { depth: 6 },
        ),
      ) +
      captainsCap(brush, 'front'),
    side: brush =>
      solid(
        brush,
        'M104 150C86 226 104 300 140 318C180 330 214 300 216 262C220 226 236 200 250 160Z',
        silver,
      ) +
      solid(
        brush,
        'M206 236C196 300 200 350 232 382C256 430 330 440 362 408C392 384 392 338 376 308C350 300 322 302 298 290C260 284 232 268 226 236Z',
        silver,
        { depth: 13 },
      ) +
      shape('M324 330Q346 342 372 328Q368 360 348 360T324 330Z', '#a2363f') +
      solid(
        brush,
        'M306 304C330 284 372 286 396 308C392 334 352 342 322 330C310 322 306 314 306 304Z',
        silver,
        { depth: 6 },
      ) +
      captainsCap(brush, 'side'),
    back: brush =>
      solid(brush, 'M102 150C84 250 104 340 158 362Q240 382 322 362C376 340 396 250 378 150Z', silver) +
      stroke('M160 250Q156 310 176 344M240 260V360M320 250Q324 310 304 344', '#a9b6d4', 6, 0.6) +
      captainsCap(brush, 'back'),
  },
  clothes: {
    cut: 'coat',
    cloth: navy,
    chest: () =>
      shape('M176 360H304L262 600H218Z', '#ffffff') +
      stroke(
        many(6, index => `M150 ${410 + index * 32}h180`),
        '#5c8fd6',
        13,
      ) +
      both(shape('M150 340H200L232 480L214 600H150Z', '#3f66ae')) +
      both(dot(196, 500, 11, '#ffd05a') + dot(200, 548, 11, '#ffd05a')),
    neck: (brush, view) => neckerchief(brush, view, red),
    sleeves: { colour: '#3b60a6', length: 'long' },
    legs: { trousers: '#f3ecdf', shoes: '#6b4632' },
  },
  // Looks for ships
  act: {
    near: { front: [300, 318], side: [352, 322], sway: [4, -4, -5], thing: spyglass },
    far: { front: [180, 500], side: [250, 510] },
    bow: 3,
  },
}
