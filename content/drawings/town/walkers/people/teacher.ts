import { oval } from '../../../../kit/outlines'
import { at, shape, stroke } from '../../../../kit/shapes'
import { collar, ribbon } from '../clothes'
import { bun, glasses, pencil } from '../heads'
import { chestnut, cream, gleam, red, skins, solid } from '../materials'
import type { Person } from '../person'
import { book } from '../things'

export const teacher: Person = {
  name: '苏老师',
  skin: skins.fair,
  head: {
    eyes: { colours: ['#1d2a1c', '#83a052'], size: 1.06 },
    brow: '#7a422c',
    front: brush =>
      solid(
        brush,
        'M262 66C160 52 94 118 98 214C99 244 104 266 114 280C122 268 122 250 128 232C136 196 176 176 214 152C238 138 254 118 262 98C274 136 312 160 338 184C352 200 354 236 360 262C362 272 366 276 370 278C378 260 382 238 382 214C386 122 336 72 262 66Z',
        chestnut,
      ) +
      gleam(brush, 'M128 166C144 126 178 102 214 94', '#ffd9a8') +
      stroke('M117 262C108 290 112 314 126 328M364 262C374 288 370 308 358 322', '#8d4c2f', 7) +
      glasses(brush, 'front'),
    side: brush =>
      solid(
        brush,
        'M250 66C150 56 88 120 92 216C96 282 128 316 160 306C196 290 212 262 222 240C256 232 298 206 322 170C338 178 352 190 362 206C372 116 330 70 250 66Z',
        chestnut,
      ) +
      gleam(brush, 'M128 166C144 122 184 96 232 92', '#ffd9a8') +
      stroke('M222 236C214 270 220 300 232 318', '#8d4c2f', 8) +
      glasses(brush, 'side'),
    back: brush =>
      solid(
        brush,
        'M240 68C138 66 92 130 98 216C104 290 160 336 240 336S376 290 382 216C388 130 342 66 240 68Z',
        chestnut,
      ) +
      stroke(
        'M170 104Q196 150 226 170M310 104Q284 150 254 170M130 210Q180 210 216 196M350 210Q300 210 264 196M190 320Q206 270 230 220M290 320Q274 270 250 220',
        '#5a2819',
        5,
        0.4,
      ),
    hanging: {
      front: brush => bun(brush, 240, 62, chestnut) + at(236, 48, pencil(brush), { turn: -17 }),
      side: brush => bun(brush, 176, 66, chestnut) + at(180, 52, pencil(brush), { turn: -17, scale: 0.9 }),
      back: brush => bun(brush, 240, 74, chestnut) + at(244, 56, pencil(brush), { turn: 197 }),
    },
  },
  clothes: {
    cut: 'dress',
    cloth: { colours: ['#5cc9b4', '#2fa592', '#2a9484'], dark: '#0c4a48' },
    around: brush =>
      solid(
        brush,
        'M100 480Q240 512 380 480V640H100Z',
        { colours: ['#f8dfae', '#eec98a'], dark: '#8a5a20' },
        { depth: 6 },
      ),
    chest: () =>
      shape('M200 350H280L240 476Z', '#fffaf0') +
      shape(oval(292, 436, 13), '#ee4b3e') +
      stroke('M292 424l5 -9', '#5a9a3a', 6),
    neck: (brush, view) => collar(brush, view, cream) + (view === 'back' ? '' : ribbon(brush, view, red)),
    sleeves: { colour: '#35ab98', length: 'long' },
    legs: { tights: '#7a5a4a', shoes: '#8a4a3a' },
  },
  // Reads aloud
  act: {
    near: { front: [280, 462], side: [352, 448], sway: [0, 3, 0] },
    far: { front: [200, 462], side: [346, 452], sway: [0, 3, 0], thing: book },
    bow: 5,
  },
}
