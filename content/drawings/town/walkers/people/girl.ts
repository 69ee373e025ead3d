import { many } from '../../../../kit/repeat'
import { at, shape, stroke } from '../../../../kit/shapes'
import { bib } from '../clothes'
import { bunches, hairTie, pencil } from '../heads'
import { both, gleam, plum, skins, solid, teal } from '../materials'
import type { Person } from '../person'
import { bubbles, cup, rising, wand } from '../things'

export const girl: Person = {
  name: '点点',
  skin: skins.fair,
  size: 0.78,
  head: {
    eyes: { colours: ['#33190e', '#c07f30'], size: 1.16 },
    brow: '#3d355c',
    front: brush =>
      solid(
        brush,
        'M240 58C150 56 94 110 92 214C92 252 98 284 110 294C124 276 122 240 130 208C146 200 156 186 162 168C172 182 190 188 208 184C216 180 224 172 228 160C238 180 262 188 284 184C298 180 306 172 312 160C322 182 336 198 350 208C358 240 356 276 370 294C382 284 388 252 388 214C386 110 330 56 240 58Z',
        plum,
      ) +
      gleam(brush, 'M126 172C140 128 168 100 204 88M270 86C312 94 340 122 352 164', '#c9bff0') +
      both(hairTie(brush, 376, 134)) +
      at(326, 150, pencil(brush), { turn: 205, scale: 0.6 }),
    side: brush =>
      solid(
        brush,
        'M240 58C140 56 92 120 96 216C98 270 116 300 150 302C190 290 206 250 222 212C250 214 274 204 290 186C306 196 326 196 340 184C350 194 358 200 366 202C366 110 326 58 240 58Z',
        plum,
      ) +
      gleam(brush, 'M130 168C146 120 186 92 236 90', '#c9bff0') +
      solid(
        brush,
        'M190 136C140 84 72 116 54 202C42 280 62 340 102 368C116 330 136 300 170 272C206 230 214 178 190 136Z',
        plum,
      ) +
      hairTie(brush, 190, 136) +
      at(290, 136, pencil(brush), { turn: 200, scale: 0.6 }),
    back: brush =>
      solid(
        brush,
        'M98 230C88 112 150 58 240 58S392 112 382 230C378 310 330 346 240 346S102 310 98 230Z',
        plum,
      ) +
      stroke('M240 62Q234 200 240 340', '#e9dcf4', 5, 0.5) +
      gleam(brush, 'M126 172C140 128 168 100 204 92', '#c9bff0'),
    hanging: {
      front: brush =>
        bunches(brush) +
        solid(
          brush,
          'M98 230C88 112 150 60 240 60S392 112 382 230C380 280 360 306 340 306H140C120 306 100 280 98 230Z',
          { ...plum, colours: ['#3c3459', '#2b2545'] },
        ),
      back: brush => bunches(brush) + both(hairTie(brush, 376, 134)),
    },
  },
  clothes: {
    cut: 'shirt',
    cloth: { colours: ['#fffaf2', '#fff4ea', '#f0dcd2'], dark: '#a0506a' },
    around: brush =>
      stroke(
        many(4, index => `M140 ${388 + index * 30}Q240 ${406 + index * 30} 340 ${388 + index * 30}`),
        '#ff8f86',
        13,
      ) + solid(brush, 'M130 474Q240 496 350 474V600H130Z', teal, { depth: 6 }),
    chest: brush =>
      bib(brush, teal) +
      at(
        240,
        474,
        shape('M-30 -22L28 -28L32 28H-28Z', '#fff7de') + stroke('M-18 8L-6 -4L6 4L18 -12', '#f06a4a', 7),
      ),
    back: () => stroke('M200 360L272 490M280 360L208 490', '#2fb0a8', 20),
    sleeves: { colour: '#ff9f97', length: 'long' },
    legs: { shorts: '#2fb0a8', socks: '#ffffff', shoes: '#f06a4a' },
  },
  // Blows soap bubbles
  act: {
    near: { front: [344, 384], side: [356, 380], sway: [3, -3, 6], thing: wand },
    far: { front: [190, 486], side: [300, 480], thing: cup },
    loose: { front: [404, 322], side: [410, 330], draw: bubbles, move: rising },
  },
}
