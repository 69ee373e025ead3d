import { oval } from '../../../../kit/outlines'
import { at, shape, stroke } from '../../../../kit/shapes'
import { collar } from '../clothes'
import { spotted } from '../heads'
import { both, denim, mahogany, red, skins, slab, solid } from '../materials'
import type { Person } from '../person'
import { nut, wrench } from '../things'

export const mechanic: Person = {
  name: '红姐',
  skin: skins.warm,
  head: {
    eyes: { colours: ['#16302e', '#4fa093'], size: 1.08 },
    brow: '#6b2f2a',
    mouth: 'smirk',
    marks: (_, view) =>
      stroke(
        view === 'side'
          ? 'M256 300L282 284L270 304L296 290'
          : 'M300 299L328 280L312 302L344 282L326 307L348 296',
        '#453e50',
        12,
        0.6,
      ),
    front: brush =>
      solid(
        brush,
        'M186 140C160 150 158 184 184 190C202 192 212 180 206 172C222 188 262 186 276 168C284 156 278 142 264 138Z',
        mahogany,
        { depth: 6 },
      ) +
      both(
        solid(brush, 'M366 184C392 204 392 262 372 290C358 276 362 240 356 214Z', mahogany, { depth: 6 }),
      ) +
      spotted(
        brush,
        'M100 206C86 104 152 50 240 50S394 104 380 206C340 172 292 156 240 156S140 172 100 206Z',
      ) +
      both(solid(brush, 'M244 70C262 30 300 0 330 8C338 44 304 84 256 90Z', red, { depth: 7 })) +
      solid(brush, oval(240, 82, 25, 21), red, { depth: 6 }),
    side: brush =>
      solid(
        brush,
        'M104 180C66 230 74 312 104 342C140 362 196 350 214 318C236 280 240 236 268 190Z',
        mahogany,
      ) +
      solid(brush, 'M290 148C330 140 366 164 356 196C336 210 310 204 296 184Z', mahogany, { depth: 6 }) +
      spotted(
        brush,
        'M98 214C84 104 150 50 236 50C312 50 356 96 364 170C320 148 268 156 220 178Q160 210 98 214Z',
      ) +
      solid(brush, 'M286 78C280 36 300 6 330 2C342 34 330 70 306 90Z', red, { depth: 6 }) +
      solid(brush, 'M296 84C320 52 356 44 380 60C374 90 340 106 308 102Z', red, { depth: 6 }) +
      solid(brush, oval(298, 86, 21, 19), red, { depth: 6 }),
    back: brush =>
      solid(brush, 'M102 180C66 240 76 320 116 344Q240 376 364 344C404 320 414 240 378 180Z', mahogany) +
      spotted(
        brush,
        'M100 208C86 104 152 50 240 50S394 104 380 208Q320 240 262 304Q240 322 218 304Q160 240 100 208Z',
      ),
  },
  clothes: {
    cut: 'shirt',
    cloth: { colours: ['#8fb6d9', '#5f8cb8', '#4c78a8'], dark: '#1c3560' },
    around: () => stroke('M140 506Q240 526 340 506', '#3d6494', 14),
    chest: brush =>
      shape('M196 350H284L240 440Z', '#fffaf2') +
      stroke('M240 440V600', '#2b4a78', 6, 0.7) +
      at(290, 446, wrench(brush), { scale: 0.45, turn: 14 }) +
      shape(slab(264, 450, 52, 44), '#7aa4cf'),
    neck: (brush, view) => collar(brush, view, { ...denim, colours: ['#a3c4e2', '#6d98c4'] }),
    sleeves: { colour: '#6c97c2', length: 'long' },
    legs: { trousers: '#5580b0', shoes: '#7a4a34', boots: true },
  },
  // Tightens a nut
  act: {
    near: { front: [304, 448], side: [340, 448], sway: [0, 12, 26], beats: 2, thing: wrench },
    far: { front: [214, 452], side: [316, 470], thing: nut },
    bow: 3,
  },
}
