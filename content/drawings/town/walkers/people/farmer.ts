import { many } from '../../../../kit/repeat'
import { ellipse, stroke } from '../../../../kit/shapes'
import { bib, collar } from '../clothes'
import { heads, plait, strawHat } from '../heads'
import { denim, flower, red, skins, solid, wheaten } from '../materials'
import type { Person } from '../person'
import { basket, grain } from '../things'

export const farmer: Person = {
  name: '田婶',
  skin: skins.tanned,
  girth: 1.08,
  head: {
    outline: heads.chubby,
    eyes: { colours: ['#16283a', '#5da5c8'], size: 1.06 },
    brow: '#7d431c',
    nose: 15,
    marks: (brush, view) =>
      ellipse(view === 'side' ? 320 : 240, 276, 84, 24, brush.glow('#f0452f', '#f0452f00'), 0.6),
    front: brush =>
      solid(
        brush,
        'M240 110C150 108 100 150 102 222C103 250 108 272 116 288C126 274 128 250 132 232C150 214 196 204 226 172C262 202 322 206 348 230C352 252 354 274 364 288C372 272 377 250 378 222C380 150 330 108 240 110Z',
        wheaten,
      ) +
      plait(brush, 112, 320, wheaten, '#ee5a50') +
      strawHat(brush, red) +
      flower(brush, 346, 122, 32),
    side: brush =>
      solid(
        brush,
        'M108 170C88 250 110 320 150 326C196 320 208 280 216 246C262 240 306 216 330 184L350 160Z',
        wheaten,
      ) +
      plait(brush, 160, 310, wheaten, '#ee5a50') +
      strawHat(brush, red) +
      flower(brush, 302, 112, 32),
    back: brush =>
      solid(brush, 'M104 170C88 250 104 326 170 342Q240 352 310 342C376 326 392 250 376 170Z', wheaten) +
      strawHat(brush, red),
    hanging: { back: brush => plait(brush, 364, 312, wheaten, '#ee5a50') },
  },
  clothes: {
    cut: 'shirt',
    cloth: { colours: ['#fff3ea', '#ffe9dc', '#f3d2c4'], dark: '#7d1d22' },
    around: brush =>
      stroke(
        many(6, index => `M${170 + index * 28} 340V600`) + many(4, index => `M130 ${386 + index * 28}H350`),
        '#ee4f47',
        13,
        0.6,
      ) + solid(brush, 'M120 484Q240 506 360 484V620H120Z', denim, { depth: 6 }),
    chest: brush => bib(brush, denim),
    back: () => stroke('M200 360L272 490M280 360L208 490', '#4f7fcb', 20),
    neck: (brush, view) => collar(brush, view, red),
    sleeves: { colour: '#f79a8e', length: 'short' },
    legs: { trousers: '#4a7ac6', shoes: '#4fa04a', boots: true },
  },
  // Scatters grain for the hens
  act: {
    near: { front: [362, 452], side: [362, 440], sway: [10, -12, 0], beats: 2 },
    far: { front: [192, 482], side: [300, 486], thing: basket },
    loose: {
      front: [396, 470],
      side: [396, 462],
      draw: grain,
      move: time => ({ x: ((time * 2) % 1) * 40, y: ((time * 2) % 1) ** 2 * 220 }),
    },
  },
}
