import { dot, shape, stroke } from '../../../../kit/shapes'
import { turnedTo } from '../clothes'
import { heads } from '../heads'
import { gleam, ink, skins, solid, white } from '../materials'
import type { Person } from '../person'
import { clipboard, pen } from '../things'

export const doctor: Person = {
  name: '林医生',
  skin: skins.warm,
  head: {
    outline: heads.long,
    eyes: { colours: ['#1a1418', '#80523f'], size: 1.06 },
    brow: '#2e2a3d',
    front: brush =>
      solid(
        brush,
        'M306 66C180 30 92 110 92 222C92 252 98 276 108 292C122 280 124 250 130 232C150 196 210 184 254 154C282 134 298 108 306 84C318 130 344 156 354 190C360 226 358 262 370 292C382 276 388 252 388 222C388 140 358 84 306 66Z',
        ink,
      ) +
      shape(
        'M304 74C262 112 190 128 146 166C122 190 116 226 112 266C124 232 134 206 158 186C204 156 274 138 304 74Z',
        '#e4e8fa',
      ) +
      gleam(brush, 'M128 148C146 112 184 90 226 80', '#b9c4ff', 0.4),
    side: brush =>
      solid(
        brush,
        'M260 52C140 40 84 120 84 226C84 290 72 324 88 354C120 384 196 378 222 340C242 300 240 246 268 206C304 196 336 176 348 142C356 164 362 186 366 212C378 120 340 60 260 52Z',
        ink,
      ) +
      shape(
        'M330 84C316 130 270 156 246 190C224 226 226 280 208 330C232 294 240 246 268 206C304 190 340 150 330 84Z',
        '#e4e8fa',
      ) +
      gleam(brush, 'M124 168C140 116 184 86 236 82', '#b9c4ff', 0.4),
    back: brush =>
      solid(
        brush,
        'M240 52C122 50 82 130 82 228C82 290 66 322 84 352C130 384 350 384 396 352C414 322 398 290 398 228C398 130 358 50 240 52Z',
        ink,
      ) +
      stroke('M170 220Q156 300 160 364M240 200V372M310 220Q324 300 320 364', '#0c0e22', 5, 0.4) +
      gleam(brush, 'M128 158C146 112 184 90 226 80', '#b9c4ff', 0.4),
    hanging: {
      front: brush =>
        solid(
          brush,
          'M240 52C122 50 82 130 82 228C82 290 66 322 84 352C108 382 150 378 180 350H300C330 378 372 382 396 352C414 322 398 290 398 228C398 130 358 50 240 52Z',
          { ...ink, colours: ['#3a3a58', '#34344f', '#252540'] },
        ),
    },
  },
  clothes: {
    cut: 'coat',
    cloth: white,
    chest: () =>
      shape('M196 350H284L240 500Z', '#7fd3bd') +
      stroke('M240 500V610', '#a9b8d0', 6) +
      shape(
        'M296 470C300 460 314 464 312 474C310 484 300 488 296 492C290 488 280 484 280 474C278 464 292 460 296 470Z',
        '#f25c55',
      ),
    neck: (_, view) =>
      view === 'back'
        ? stroke('M184 374Q240 400 296 374', '#3c6fb5', 13)
        : turnedTo(
            view,
            stroke('M196 366C186 440 220 456 240 458S294 440 284 366M240 458V486', '#3c6fb5', 13) +
              dot(240, 500, 18, '#cfdbe9') +
              dot(240, 500, 9, '#5c90d0'),
          ),
    sleeves: { colour: '#f0f5fb', length: 'long' },
    legs: { trousers: '#6fb8a8', shoes: '#f4f6fa' },
  },
  // Writes a prescription
  act: {
    near: { front: [272, 446], side: [360, 436], sway: [8, 3, 8], beats: 5, thing: pen },
    far: { front: [206, 474], side: [338, 474], thing: clipboard },
    bow: 5,
  },
}
