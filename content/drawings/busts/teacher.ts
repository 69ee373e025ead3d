import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { cloth, type Person, pair, skins } from '../people'
import { sheen, shoulders, solid } from './kit'

/** Patient and quick-witted; the pencil is always at hand. */
export function teacher(): Person {
  const fringe =
    'M262 66C160 52 94 118 98 214C99 244 104 266 114 280C122 268 122 250 128 232C136 196 176 176 214 152' +
    'C238 138 254 118 262 98C274 136 312 160 338 184C352 200 354 236 360 262C362 272 366 276 370 278' +
    'C378 260 382 238 382 214C386 122 336 72 262 66Z'
  const bun = 'M240 9C292 7 318 32 316 64C314 98 282 116 240 116S166 98 164 64C162 32 188 7 240 9Z'
  const backOfHead =
    'M240 70C138 68 92 130 98 214C100 250 106 274 124 290C160 326 320 326 356 290C374 274 380 250 382 214C388 130 342 68 240 70Z'
  const collar = 'M240 440C254 420 268 392 278 360C304 374 326 400 324 430C302 448 268 454 240 440Z'
  const bow =
    'M240 444C226 428 200 424 198 442C196 462 224 462 240 452C256 462 284 462 282 442C280 424 254 428 240 444Z'
  const chestnut = { depth: 9, dark: '#3d150c', shade: 0.5, shine: 0.32 }
  const linen = { depth: 5, dark: '#a08158', shade: 0.45, shine: 0.8 }
  const silk = { depth: 4, dark: '#7c1420', shade: 0.5, shine: 0.6 }

  return {
    name: '苏老师',
    skin: skins.fair,
    look: {
      iris: ['#1d2a1c', '#3f5a34', '#83a052', '#c6dd8c'],
      lashes: true,
      brow: { colour: '#7a422c', thickness: 7 },
      lips: '#c14a52',
      moods: { cross: { mouth: 'flat', brows: { lift: 2, turn: -18, arch: 2, oneUp: 12 } } },
    },
    hair: {
      shadow: fringe,
      back: paints =>
        paints.piece(bun, paints.ball('#cf8a58', '#95543a', '#6b3524'), chestnut) +
        stroke('M188 76C178 42 218 20 256 30C290 42 288 76 256 80', '#5a2819', 5, 0.45) +
        sheen(paints, 'M186 48C194 32 214 23 236 22', '#ffd9a8', 9, 0.6, 3) +
        at(238, 56, pencil(paints), { turn: -17 }) +
        paints.piece(backOfHead, paints.down('#7b4029', '#54271a'), chestnut),
      front: paints =>
        paints.piece(fringe, paints.down('#c27a4c', '#8d4c2f', '#6b3524'), chestnut) +
        sheen(paints, 'M128 166C144 126 178 102 214 94M298 102C328 114 350 138 358 168', '#ffd9a8', 12, 0.5) +
        stroke('M236 94C206 128 164 140 132 174M288 106C314 124 344 144 364 184', '#5a2819', 4, 0.3) +
        // Two locks that no pin holds
        stroke('M117 262C108 290 112 314 126 328M364 262C374 288 370 308 358 322', '#8d4c2f', 6),
    },
    glasses: paints => {
      const gold = paints.down('#f0b648', '#b46c1b')
      return (
        `<path d="${pair(oval(294, 256, 40))}" fill="#fff" fill-opacity=".16" stroke="${gold}" stroke-width="6"/>` +
        stroke(`${pair('M334 250L360 242')}M226 249Q240 240 254 249`, '#c4832a', 6)
      )
    },
    clothes: {
      outline: shoulders,
      neckline: 50,
      fill: paints => paints.down('#5cc9b4', '#2fa592', '#1f8579'),
      dark: '#0c4a48',
      over: paints =>
        cloth(paints, 'M186 400L240 438L294 400L240 600Z', '#fffaf0', { ...linen, dark: '#0c4a48' }) +
        paints.piece(pair(collar), paints.down('#ffffff', '#f6ecd9'), linen) +
        paints.piece(bow, paints.down('#ff8b7a', '#e5503f'), silk) +
        paints.piece(oval(240, 448, 10), '#f4604d', silk) +
        at(330, 486, apple(paints)),
    },
  }
}

function pencil(paints: Paints): string {
  return solid(
    paints,
    '<path d="M-112 -10H92V10H-112Z" fill="#ffbf2b"/><path d="M-112 -4H92V4H-112Z" fill="#ffdd72"/>' +
      '<path d="M92 -10L122 0L92 10Z" fill="#f9dcb2"/><path d="M111 -4L122 0L111 4Z" fill="#4a3350"/>' +
      '<path d="M-128 -10H-110V10H-128Z" fill="#cfd8e6"/>' +
      '<path d="M-127 -10H-140Q-150 -9 -150 0T-140 10H-127Z" fill="#ff8791"/>',
    { depth: 3, dark: '#7a3a00', shade: 0.5, shine: 0.6 },
  )
}

function apple(paints: Paints): string {
  const fruit = 'M0 -9C7 -16 20 -13 20 2C20 15 9 22 0 18C-9 22 -20 15 -20 2C-20 -13 -7 -16 0 -9Z'
  return (
    stroke('M0 -9Q1 -17 5 -20', '#7a4a2a', 4) +
    '<path d="M4 -15Q13 -25 21 -18Q14 -10 4 -15Z" fill="#8fd14f"/>' +
    paints.piece(fruit, paints.ball('#ff9a86', '#ee4b3e', '#c92b30'), {
      depth: 4,
      dark: '#6d0d1c',
      shine: 0.7,
    })
  )
}
