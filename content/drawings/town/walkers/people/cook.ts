import { many } from '../../../../kit/repeat'
import { at, dot, stroke } from '../../../../kit/shapes'
import { neckerchief } from '../clothes'
import { aroundEar, curledMoustache, heads, toque } from '../heads'
import { both, coal, denim, skins, solid, squeezed, white } from '../materials'
import type { Person } from '../person'
import { pan, pancake } from '../things'

export const cook: Person = {
  name: '高师傅',
  skin: skins.warm,
  girth: 0.94,
  head: {
    outline: heads.narrow,
    ears: 268,
    eyes: { colours: ['#16161c', '#6e5f6c'], y: 262, apart: 43, size: 0.92 },
    brow: '#2b2433',
    stern: true,
    nose: 16,
    mouth: 'none',
    front: brush =>
      stroke('M226 346Q240 354 254 346', '#a8433f', 8) +
      both(curledMoustache(240)) +
      both(
        solid(
          brush,
          'M326 180C338 196 340 232 334 266C328 274 322 272 320 262C320 236 314 214 304 196Z',
          coal,
          { depth: 6 },
        ),
      ) +
      toque(brush),
    side: brush =>
      solid(brush, aroundEar, coal) +
      stroke('M318 342Q330 348 342 340', '#a8433f', 8) +
      at(740, 0, curledMoustache(364), { mirrored: true }) +
      squeezed(toque(brush), 1.36, -90),
    back: brush =>
      solid(
        brush,
        'M142 190C128 240 134 290 166 300C186 326 212 340 240 340S294 326 314 300C346 290 352 240 338 190Z',
        coal,
      ) + toque(brush),
  },
  clothes: {
    cut: 'coat',
    cloth: white,
    chest: () =>
      stroke('M204 400Q214 480 210 600', '#9fb0d6', 5, 0.9) +
      both(many(3, index => dot(266, 452 + index * 40, 9, '#3f6fc0'))),
    neck: (brush, view) => neckerchief(brush, view, denim),
    sleeves: { colour: '#eef2fb', length: 'long' },
    legs: { trousers: '#5a6480', shoes: '#3a3644' },
  },
  // Tosses a pancake
  act: {
    near: { front: [330, 466], side: [342, 468], sway: [0, -12, -8], thing: pan },
    far: { front: [188, 506], side: [246, 516] },
    loose: {
      front: [406, 452],
      side: [418, 454],
      draw: pancake,
      move: time => ({ y: -1000 * time * (1 - time), turn: time * 360 }),
    },
  },
}
