import { many } from '../../../../kit/repeat'
import { at, dot, stroke } from '../../../../kit/shapes'
import { apron, bow, collar, leaf } from '../clothes'
import { heads } from '../heads'
import { both, cream, flower, ginger, skins, solid } from '../materials'
import type { Person } from '../person'
import { drops, wateringCan } from '../things'

export const gardener: Person = {
  name: '阿禾',
  skin: skins.fair,
  head: {
    outline: heads.long,
    ears: 252,
    eyes: { colours: ['#1c3020', '#79ad56'], size: 1.06 },
    brow: '#a85f2c',
    marks: (_, view) => {
      const dots = many(4, index => dot(166 + (index % 2) * 22, 286 + index * 6, 4.5, '#c8683a', 0.6))
      return view === 'side' ? at(110, 0, dots) : both(dots)
    },
    front: brush =>
      solid(
        brush,
        'M112 214C80 196 82 154 104 138C90 104 122 74 152 82C164 46 208 36 232 56C256 30 306 38 316 66C350 56 384 86 372 118C402 134 400 192 368 214C364 194 356 176 342 162C328 178 304 178 292 162C276 182 248 180 236 164C218 184 190 182 178 166C160 178 142 176 134 172C124 184 116 198 112 214Z',
        ginger,
      ) +
      stroke(
        'M152 84C146 104 156 122 172 124M232 58C222 80 232 100 250 102M316 68C304 84 308 106 324 112M196 130C204 142 220 144 230 136M280 130C288 140 302 142 312 134',
        '#8a4018',
        6,
        0.45,
      ) +
      flower(brush, 362, 200, 38, '#ff8fb0', '#ffd25e'),
    side: brush =>
      solid(
        brush,
        'M130 296C96 284 90 246 104 226C78 200 84 156 106 142C92 106 124 74 154 82C166 46 210 36 234 56C258 32 306 38 318 66C350 58 378 88 364 118C384 132 380 166 362 176C346 186 326 180 318 168C302 186 274 184 262 170C256 192 240 206 222 208C214 236 200 250 190 256C186 284 160 302 130 296Z',
        ginger,
      ) +
      stroke(
        'M152 84C146 104 156 122 172 124M232 58C222 80 232 100 250 102M316 68C304 84 308 106 324 112M130 170C150 170 164 184 160 204M190 150C204 162 210 170 206 186',
        '#8a4018',
        6,
        0.45,
      ) +
      flower(brush, 250, 200, 38, '#ff8fb0', '#ffd25e'),
    back: brush =>
      solid(
        brush,
        'M112 226C80 204 82 158 104 142C90 106 122 74 152 82C164 46 208 36 232 56C256 30 306 38 316 66C350 56 384 86 372 118C402 134 398 204 368 226C372 262 352 290 326 286C310 312 270 314 256 296C236 316 196 312 186 290C150 298 116 264 112 226Z',
        ginger,
      ) +
      stroke(
        'M152 84C146 104 156 122 172 124M232 58C222 80 232 100 250 102M316 68C304 84 308 106 324 112M130 190C150 190 164 204 160 224M230 180C244 186 252 200 244 218M320 190C306 196 300 212 308 226M190 250Q204 262 200 280M280 250Q270 262 276 278',
        '#8a4018',
        6,
        0.45,
      ) +
      flower(brush, 368, 204, 34, '#ff8fb0', '#ffd25e'),
  },
  clothes: {
    cut: 'shirt',
    cloth: cream,
    chest: brush =>
      apron(brush, { colours: ['#8fd36a', '#5cb047', '#4a9a40'], dark: '#14461c' }) + leaf(brush, 240, 470),
    back: () => bow('#5cb047'),
    neck: (brush, view) => collar(brush, view, cream),
    sleeves: { colour: '#fbeed8', length: 'long' },
    legs: { trousers: '#8a6a4a', shoes: '#4f9a48', boots: true },
  },
  // Waters the beds
  act: {
    near: { front: [352, 470], side: [344, 466], sway: [6, 0, 5], thing: wateringCan },
    far: { front: [198, 500], side: [250, 510] },
    loose: {
      front: [462, 560],
      side: [454, 556],
      draw: drops,
      move: time => ({ y: ((time * 4) % 1) * 60 }),
    },
    bow: 4,
  },
}
