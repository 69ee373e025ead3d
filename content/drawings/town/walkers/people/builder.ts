import { shape, stroke } from '../../../../kit/shapes'
import { heads, helmet, plait } from '../heads'
import { both, cocoa, skins, solid } from '../materials'
import type { Person } from '../person'
import { hammer, plank } from '../things'

export const builder: Person = {
  name: '大晴',
  skin: skins.brown,
  head: {
    outline: heads.square,
    eyes: { colours: ['#20120e', '#8a5634'], size: 1.06 },
    brow: '#33222a',
    front: brush =>
      both(
        solid(
          brush,
          'M240 150C300 150 366 160 378 200C384 240 378 270 366 286C356 276 360 244 350 222C338 196 300 190 240 178Z',
          cocoa,
          { depth: 7 },
        ),
      ) +
      plait(brush, 372, 320, cocoa, '#ffb02e') +
      helmet(brush, 'front'),
    side: brush =>
      solid(
        brush,
        'M106 170C78 240 88 320 130 344C180 356 216 330 222 290C228 250 240 226 272 196C310 196 340 186 356 160Z',
        cocoa,
      ) +
      plait(brush, 176, 318, cocoa, '#ffb02e') +
      helmet(brush, 'side'),
    back: brush =>
      solid(brush, 'M104 170C80 250 92 326 140 346Q240 370 340 346C388 326 400 250 376 170Z', cocoa) +
      helmet(brush, 'back'),
    hanging: {
      front: brush =>
        solid(
          brush,
          'M104 170C80 240 84 316 124 340C150 356 180 340 200 330H280C300 340 330 356 356 340C396 316 400 240 376 170Z',
          cocoa,
        ),
      back: brush => plait(brush, 118, 318, cocoa, '#ffb02e'),
    },
  },
  clothes: {
    cut: 'shirt',
    cloth: { colours: ['#ff9c4a', '#f7701e', '#d95410'], dark: '#7a1c04' },
    around: () =>
      stroke('M140 506Q240 528 340 506', '#e9ff70', 20) + stroke('M140 506Q240 528 340 506', '#ffffff', 7),
    chest: () =>
      shape('M192 350H288L240 450Z', '#ffffff') +
      stroke('M240 450V600', '#a83a08', 6, 0.7) +
      both(stroke('M300 360L304 600', '#e9ff70', 22) + stroke('M300 360L304 600', '#ffffff', 8)),
    back: () => both(stroke('M296 360L300 600', '#e9ff70', 22) + stroke('M296 360L300 600', '#ffffff', 8)),
    sleeves: { colour: '#f7701e', length: 'none' },
    legs: { trousers: '#4f78b0', shoes: '#c98a3c', boots: true },
  },
  // Drives in a nail
  act: {
    near: { front: [242, 436], side: [350, 424], sway: [0, 22, 38], beats: 2, thing: hammer },
    far: { front: [206, 494], side: [324, 494], thing: plank },
  },
}
