import { oval } from '../../../../kit/outlines'
import { many } from '../../../../kit/repeat'
import { ellipse, shape, stroke } from '../../../../kit/shapes'
import { apron, bow, neckerchief } from '../clothes'
import { aroundEar, bakersHat, heads } from '../heads'
import { both, cream, ginger, red, skins, solid } from '../materials'
import type { Person } from '../person'
import { tray } from '../things'

export const baker: Person = {
  name: '麦大叔',
  skin: skins.rosy,
  girth: 1.34,
  head: {
    outline: heads.broad,
    ears: 246,
    eyes: { colours: ['#2c1a16', '#a8703e'], y: 244, apart: 58 },
    brow: '#b8612b',
    nose: 24,
    front: brush =>
      // Flour on the nose
      shape(
        'M214 268C214 256 228 250 240 252C254 250 264 258 262 268C268 276 258 284 250 280C244 288 232 286 229 280C220 284 210 276 214 268Z',
        '#ffffff',
        0.95,
      ) +
      both(solid(brush, oval(364, 176, 26) + oval(376, 206, 24), ginger, { depth: 6 })) +
      bakersHat(brush),
    side: brush =>
      ellipse(386, 258, 11, 9, '#ffffff', 0.95) + solid(brush, aroundEar, ginger) + bakersHat(brush),
    back: brush =>
      solid(
        brush,
        'M104 170C84 230 100 290 150 300C180 326 206 338 240 338S300 326 330 300C380 290 396 230 376 170Z',
        ginger,
      ) + bakersHat(brush),
  },
  clothes: {
    cut: 'shirt',
    cloth: { colours: ['#a9d9f7', '#78b9ea', '#5a9ad2'], dark: '#1f4f86' },
    around: () =>
      stroke(
        many(8, index => `M${156 + index * 24} 350V600`),
        '#ffffff',
        9,
        0.6,
      ),
    chest: brush =>
      apron(brush, cream) +
      stroke('M240 520V462', '#e09a2c', 6) +
      both(ellipse(252, 476, 6, 11, '#f0aa3a') + ellipse(252, 498, 6, 11, '#f0aa3a')),
    back: () => bow('#fff1dc'),
    neck: (brush, view) => neckerchief(brush, view, red),
    sleeves: { colour: '#86c2ee', length: 'long' },
    legs: { trousers: '#b9a088', shoes: '#7a4a34' },
  },
  // Brings fresh bread
  act: {
    near: { front: [314, 470], side: [360, 470], sway: [0, -5, 0], beats: 2 },
    far: { front: [166, 470], side: [352, 470], sway: [0, -5, 0], beats: 2, thing: tray },
  },
}
