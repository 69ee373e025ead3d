import { many } from '../../../../kit/repeat'
import { dot, stroke } from '../../../../kit/shapes'
import { aroundEar, goatee, heads, strawHat } from '../heads'
import { both, red, silver, skins, solid, squeezed, white } from '../materials'
import type { Person } from '../person'
import { fan } from '../things'

export const grandpa: Person = {
  name: '石大爷',
  skin: skins.tanned,
  head: {
    outline: heads.long,
    ears: 258,
    eyes: { colours: ['#2f1a24', '#8a5448'], size: 0.84 },
    brow: '#f4f2f6',
    bushy: 19,
    stern: true,
    nose: 23,
    mouth: 'none',
    front: brush =>
      both(solid(brush, 'M346 180C388 178 398 214 384 240C374 236 350 226 346 180Z', silver, { depth: 6 })) +
      stroke('M222 338Q240 330 258 338', '#93403a', 8) +
      goatee(brush, 240) +
      both(
        solid(
          brush,
          'M242 306C260 298 286 304 298 326C306 346 304 368 292 386C290 360 284 342 270 332C258 326 246 324 242 306Z',
          silver,
          { depth: 4 },
        ),
      ) +
      strawHat(brush, red),
    side: brush =>
      solid(brush, aroundEar, silver, {
        depth: 7,
      }) +
      goatee(brush, 290) +
      solid(
        brush,
        'M376 298C358 288 334 294 324 312C314 332 312 358 318 384C330 366 338 348 352 334C366 328 378 316 376 298Z',
        silver,
        { depth: 4 },
      ) +
      strawHat(brush, red),
    back: brush =>
      solid(brush, 'M126 180C112 240 124 290 166 300Q240 322 314 300C356 290 368 240 354 180Z', silver) +
      stroke('M176 220Q172 270 184 296M240 210V306M304 220Q308 270 296 296', '#a9a1c6', 6, 0.5) +
      strawHat(brush, red),
  },
  clothes: {
    cut: 'coat',
    cloth: { colours: ['#a9b878', '#81935a', '#62733f'], dark: '#2f3d18' },
    chest: () =>
      stroke('M240 400V600', '#4c5c2c', 6, 0.7) + many(3, index => dot(240, 452 + index * 44, 11, '#f0d9a2')),
    neck: (brush, view) => {
      const stripes = stroke('M150 508H216M150 526H216M264 484H334M264 502H334', '#5c9fd6', 8)
      if (view === 'back')
        return solid(
          brush,
          'M176 366Q240 344 304 366Q312 400 290 408Q240 420 190 408Q168 400 176 366Z',
          white,
        )
      const towel =
        'M180 362C156 384 152 420 156 460L160 546H212L210 440Q240 424 270 440L268 520H326L326 460C328 420 324 384 300 362Q240 392 180 362Z'
      const drawn = solid(brush, towel, white, { on: stripes })
      return view === 'side' ? squeezed(drawn, 0.7, 82) : drawn
    },
    sleeves: { colour: '#8a9c62', length: 'long' },
    legs: { trousers: '#7a6656', shoes: '#3f3a44' },
  },
  // Fans himself
  act: {
    near: { front: [402, 412], side: [350, 446], sway: [4, 0, 20], beats: 3, thing: fan },
    far: { front: [196, 496], side: [246, 520] },
  },
}
