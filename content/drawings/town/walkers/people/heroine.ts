import { stroke } from '../../../../kit/shapes'
import { button, collar } from '../clothes'
import { brown, flower, gleam, gold, skins, solid, white } from '../materials'
import type { Person } from '../person'
import { broom } from '../things'

export const heroine: Person = {
  name: '小澜',
  skin: skins.fair,
  head: {
    eyes: { colours: ['#2f1a24', '#9a5f50'], size: 1.1 },
    brow: '#65433a',
    front: brush =>
      solid(
        brush,
        'M236 54C138 52 86 124 90 216C90 250 94 278 106 300C114 312 124 302 124 284C124 240 134 202 164 176C182 160 198 142 206 116C214 144 240 156 270 161C314 168 346 186 354 244C357 268 356 290 364 302C376 306 388 274 390 236C394 120 334 56 236 54Z',
        brown,
      ) +
      gleam(brush, 'M128 168C142 128 168 104 196 92M258 96C304 104 338 134 350 172', '#f3cdb0') +
      flower(brush, 126, 138, 40),
    side: brush =>
      solid(
        brush,
        'M244 54C146 46 92 120 94 216C96 300 104 352 146 366C190 374 220 344 226 300C234 262 238 226 262 196C300 190 330 170 344 138C356 160 364 186 368 216C380 120 330 56 244 54Z',
        brown,
      ) +
      gleam(brush, 'M130 168C146 120 186 92 236 90', '#f3cdb0') +
      flower(brush, 236, 150, 40),
    back: () => '',
    hanging: {
      front: brush =>
        solid(
          brush,
          'M240 48C130 46 78 122 80 232C82 290 58 330 56 384C50 440 66 474 112 476C150 478 176 470 190 456H290C304 470 330 478 368 476C414 474 430 440 424 384C422 330 398 290 400 232C402 122 350 46 240 48Z',
          { ...brown, colours: ['#5d3d36', '#5a3a33', '#6b473d'] },
        ),
      side: brush =>
        solid(
          brush,
          'M250 60C130 46 84 130 88 232C90 300 56 350 50 404C48 458 84 484 128 476C176 478 214 456 226 400C240 350 250 300 250 240Z',
          { ...brown, colours: ['#6b473d', '#5d3d36', '#52342f'] },
        ),
      back: brush =>
        solid(
          brush,
          'M240 48C130 46 78 122 80 232C82 290 58 330 56 392C50 446 70 474 112 480Q240 504 368 480C410 474 430 446 424 392C422 330 398 290 400 232C402 122 350 46 240 48Z',
          brown,
          {
            on: stroke(
              'M150 260Q128 380 140 500M196 280Q184 390 188 500M240 290V500M284 280Q296 390 292 500M330 260Q352 380 340 500',
              '#2f1a18',
              6,
              0.3,
            ),
          },
        ) +
        gleam(brush, 'M128 168C142 120 178 92 232 88', '#f3cdb0') +
        stroke('M92 196Q240 286 388 196', '#7d5346', 22) +
        stroke('M92 204Q240 294 388 204', '#3c2522', 4, 0.4) +
        flower(brush, 240, 240, 36),
    },
  },
  clothes: {
    cut: 'dress',
    cloth: { colours: ['#c1b1f7', '#9783e2', '#7c67cb'], dark: '#44308f' },
    around: () =>
      stroke('M110 580Q240 632 370 580', '#ffffff', 15) + stroke('M160 470Q240 494 320 470', '#ffd76a', 14),
    neck: (brush, view) =>
      collar(brush, view, white) + (view === 'back' ? '' : button(brush, view, 414, gold)),
    sleeves: { colour: '#9d8ae6', length: 'short' },
    legs: { socks: '#ffffff', shoes: '#e8604c' },
  },
  // Sweeps the square
  act: {
    near: { front: [292, 478], side: [318, 470], sway: [26, 0, -9], beats: 2, thing: broom },
    far: { front: [258, 430], side: [290, 426], sway: [14, 0, 0], beats: 2 },
    bow: 3,
  },
}
