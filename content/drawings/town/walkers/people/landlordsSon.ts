import { oval } from '../../../../kit/outlines'
import { shape, stroke } from '../../../../kit/shapes'
import { collar, ribbon } from '../clothes'
import { heads } from '../heads'
import { both, gleam, golden, skins, solid, white } from '../materials'
import type { Person } from '../person'
import { mirror } from '../things'

export const landlordsSon: Person = {
  name: '沈少爷',
  skin: skins.fair,
  head: {
    outline: heads.long,
    ears: 246,
    eyes: { colours: ['#231a44', '#8f86dc'], y: 252, sleepy: true },
    brow: '#a06a2c',
    mouth: 'smirk',
    front: brush =>
      solid(
        brush,
        'M122 238C98 200 96 140 134 104C150 54 214 14 286 14C300 8 322 8 338 18C392 22 412 74 384 118C390 160 382 206 362 238C354 226 354 202 342 178C322 166 300 160 282 158C254 156 232 148 214 136C200 158 172 166 148 176C136 196 134 222 122 238Z',
        golden,
      ) +
      stroke(
        'M214 136C222 96 270 62 342 60M150 170C160 130 196 84 262 60M282 158C300 126 330 108 372 108',
        '#b06f22',
        6,
        0.4,
      ) +
      gleam(brush, 'M142 122C166 76 214 44 270 34', '#fffbe0', 0.6),
    side: brush =>
      solid(
        brush,
        'M140 290C108 270 96 230 100 180C104 110 160 46 250 34C282 6 340 -2 372 22C408 44 412 100 374 138C350 160 310 158 282 146C268 168 250 178 232 182C230 214 214 232 196 236C192 264 172 290 140 290Z',
        golden,
      ) +
      stroke(
        'M282 146C290 100 320 66 372 60M232 176C232 130 264 84 318 48M150 230C150 170 180 110 236 76',
        '#b06f22',
        6,
        0.4,
      ) +
      gleam(brush, 'M130 150C146 96 196 60 250 52', '#fffbe0', 0.6),
    back: brush =>
      solid(
        brush,
        'M118 230C98 190 100 130 136 100C152 50 210 14 280 16C300 8 322 8 336 20C388 24 406 76 380 116C388 160 380 210 362 236C356 286 310 312 240 312S124 286 118 230Z',
        golden,
      ) +
      stroke('M170 100Q160 200 190 296M240 60Q226 190 240 304M320 70Q320 190 292 296', '#b06f22', 6, 0.35) +
      gleam(brush, 'M142 122C166 76 214 44 270 34', '#fffbe0', 0.6),
  },
  clothes: {
    cut: 'coat',
    cloth: { colours: ['#e6ecfd', '#c3d0f1', '#a9b9e6'], dark: '#33457f' },
    chest: () =>
      shape('M194 350H286L240 500Z', '#ffffff') +
      shape('M222 430L240 446L258 430L240 500Z', '#7f98da') +
      stroke('M240 500V610', '#8a9cd0', 6) +
      both(stroke('M290 370L270 430L244 490', '#f6f8ff', 12)) +
      shape(oval(298, 444, 14), '#f26d8a'),
    neck: (brush, view) =>
      view === 'back'
        ? collar(brush, view, white)
        : ribbon(brush, view, { colours: ['#c95a86', '#8f2f5c'], dark: '#3d0822' }),
    sleeves: { colour: '#cdd8f5', length: 'long' },
    legs: { trousers: '#b3c0ea', shoes: '#8a4a34' },
  },
  // Admires himself
  act: {
    near: { front: [394, 396], side: [372, 396], sway: [4, -6, 6], thing: mirror },
    far: { front: [126, 318], side: [254, 296], sway: [-6, -12, 0], beats: 2 },
    bow: 4,
  },
}
