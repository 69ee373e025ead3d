import { oval } from '../../../../kit/outlines'
import { many } from '../../../../kit/repeat'
import { dot, stroke } from '../../../../kit/shapes'
import { bun, glasses, heads, osmanthus } from '../heads'
import { both, cream, flower, pink, silver, skins, solid } from '../materials'
import type { Person } from '../person'
import { knitting, needle, yarn } from '../things'

export const grandma: Person = {
  name: '桂花奶奶',
  skin: skins.fair,
  size: 0.93,
  girth: 1.06,
  head: {
    outline: heads.chubby,
    eyes: { colours: ['#2a1e2e', '#93749a'], size: 0.94 },
    brow: '#aea4c2',
    front: brush =>
      both(
        solid(
          brush,
          'M240 80C168 68 100 110 98 204C96 240 102 268 118 274C136 266 130 232 140 208C154 172 200 152 240 112Z',
          silver,
        ),
      ) +
      stroke('M218 92C166 98 124 136 116 204M262 92C314 98 356 136 364 204', '#a9a1c6', 5, 0.5) +
      both(solid(brush, oval(374, 262, 21, 25), silver, { depth: 6 }) + dot(376, 298, 10, '#fff6ea')) +
      osmanthus(brush, 304, 70) +
      glasses(brush, 'front'),
    side: brush =>
      solid(
        brush,
        'M236 72C140 62 88 130 92 220C96 286 124 326 166 324C206 318 222 284 222 250C240 236 268 220 300 190C326 168 344 150 350 132C330 92 290 74 236 72Z',
        silver,
      ) +
      stroke('M300 104C220 110 150 160 140 250M330 130C270 140 210 190 196 250', '#a9a1c6', 5, 0.5) +
      solid(brush, oval(214, 264, 22, 26), silver, { depth: 6 }) +
      dot(216, 302, 10, '#fff6ea') +
      osmanthus(brush, 238, 84) +
      glasses(brush, 'side'),
    back: brush =>
      solid(
        brush,
        'M100 240C86 130 150 70 240 70S394 130 380 240C376 316 330 350 240 350S104 316 100 240Z',
        silver,
      ) +
      stroke(
        'M240 90V180M170 110Q190 160 220 190M310 110Q290 160 260 190M130 200Q180 210 214 214M350 200Q300 210 266 214',
        '#a9a1c6',
        5,
        0.5,
      ) +
      osmanthus(brush, 292, 92),
    hanging: {
      front: brush => bun(brush, 240, 62, silver),
      side: brush => bun(brush, 178, 70, silver),
      back: brush => bun(brush, 240, 76, silver),
    },
  },
  clothes: {
    cut: 'dress',
    cloth: cream,
    around: () =>
      many(5, index => dot(150 + index * 45, 556 + (index % 2) * 22, 9, '#f4a9b4')) +
      stroke('M110 588Q240 640 370 588', '#f4a9b4', 9),
    neck: (brush, view) => {
      const shawl =
        view === 'side'
          ? 'M200 356C160 380 138 440 146 494C184 520 280 520 336 490C340 440 316 384 284 356Z'
          : 'M180 358C130 378 108 430 112 492C160 512 200 498 240 524C280 498 320 512 368 492C372 430 350 378 300 358Z'
      const knitted = stroke(
        'M160 380Q130 430 136 500M206 370Q184 440 190 510M274 370Q296 440 290 510M320 380Q350 430 344 500',
        '#ffd3d8',
        8,
        0.5,
      )
      return (
        solid(brush, shawl, pink, { on: knitted }) +
        (view === 'back' ? '' : flower(brush, view === 'side' ? 300 : 240, 420, 24, '#fffaf0', '#f2b34a'))
      )
    },
    sleeves: { colour: '#dd6a88', lower: '#f6e6d0', length: 'long' },
    legs: { tights: '#c9a3b8', shoes: '#a85a6a' },
  },
  // Knits
  act: {
    near: { front: [282, 476], side: [330, 468], sway: [5, -7, 8], beats: 4, thing: needle },
    far: { front: [206, 476], side: [316, 476], sway: [-4, -5, 0], beats: 4, thing: knitting },
    bow: 4,
    loose: {
      front: [356, 690],
      side: [400, 690],
      draw: yarn,
      move: time => ({ turn: Math.sin(time * 2 * Math.PI) * 20 }),
    },
  },
}
