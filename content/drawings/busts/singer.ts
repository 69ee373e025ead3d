import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { cloth, heads, type Person, pair, skins } from '../people'
import { shadow, sheen, solid } from './kit'

/** Every street is a stage to him, and every cold a tragedy. */
export function singer(): Person {
  const scarf =
    'M128 380C160 358 320 358 352 380C378 404 366 456 330 468Q240 496 150 468C114 456 102 404 128 380Z'
  const stripes =
    'M150 356C136 400 142 440 160 490M206 356C196 400 198 440 208 500M274 356C284 400 282 440 272 500' +
    'M330 356C344 400 338 440 320 490'
  const lapel = 'M296 430C330 450 344 490 330 540L284 640H262C280 560 290 490 296 430Z'
  const velvet = { depth: 8, dark: '#3a0a3e', shade: 0.55, shine: 0.45 }
  const wool = { depth: 12, dark: '#8a2d08', shade: 0.5, shine: 0.5 }
  const amber = (paints: Paints) => paints.down('#ffd15c', '#f79a34')

  return {
    name: '阿乐',
    skin: skins.brown,
    head: heads.square,
    look: {
      y: 250,
      iris: ['#160d10', '#3f2018', '#8a4a26', '#d98c50'],
      lashColour: '#24120f',
      brow: { colour: '#2e1a18', thickness: 12 },
      nose: 'button',
      mouthDrop: 62,
      lips: '#8f2f38',
      moods: { sad: { mouth: 'shout' } },
    },
    hair: {
      shadow: 'M100 90H380V250L350 190Q300 172 240 176T130 190L100 250Z',
      back: paints =>
        `<path d="${oval(240, 200, 146, 138)}" fill="#3d2324"/>` +
        curls(paints, [
          [240, 62, 46],
          [176, 70, 46],
          [304, 70, 46],
          [122, 104, 46],
          [358, 104, 46],
          [88, 156, 46],
          [392, 156, 46],
          [76, 214, 42],
          [404, 214, 42],
          [88, 268, 38],
          [392, 268, 38],
          [112, 310, 30],
          [368, 310, 30],
        ]),
      front: paints =>
        `<path d="${oval(240, 122, 84, 36)}" fill="#3d2324"/>` +
        curls(paints, [
          [120, 196, 26],
          [360, 196, 26],
          [134, 156, 32],
          [346, 156, 32],
          [176, 122, 36],
          [304, 122, 36],
          [240, 108, 38],
          [210, 148, 26],
          [272, 146, 27],
          [168, 160, 22],
          [314, 160, 22],
        ]),
    },
    beard: paints =>
      paints.piece('M228 331Q240 326 252 331Q251 345 240 349Q229 345 228 331Z', '#3d2522', {
        depth: 3,
        dark: '#0c0405',
      }),
    clothes: {
      outline:
        'M64 640C58 540 70 472 124 438C112 410 116 390 128 380C160 358 320 358 352 380C364 390 368 410 356 438' +
        'C410 472 422 540 416 640Z',
      neckline: 0,
      fill: paints => paints.down('#9a62d8', '#6f3db2', '#53288f'),
      dark: '#250a4e',
      over: paints =>
        cloth(paints, pair(lapel), paints.down('#b57cf0', '#7a45c0'), velvet) +
        cloth(
          paints,
          'M280 440C310 432 334 436 344 444C352 500 354 550 350 640H278C284 560 286 506 280 440Z',
          amber(paints),
          {
            ...wool,
            depth: 9,
            on: stroke('M270 514Q312 502 350 512M270 554Q312 542 350 552', '#e8503f', 13),
          },
        ) +
        paints.piece(scarf, amber(paints), {
          ...wool,
          on: stroke(stripes, '#e8503f', 15) + shadow(paints, 376, 200, '#6a2408'),
        }) +
        sheen(paints, 'M140 432Q240 464 340 428', '#a33c0c', 6, 0.4, 3) +
        at(156, 524, note(paints)),
    },
  }
}

function note(paints: Paints): string {
  const head = (x: number, y: number) =>
    at(x, y, `<path d="${oval(0, 0, 10, 8)}" fill="#ffc94a"/>`, { turn: -20 })
  const stems =
    '<path d="M-12 14V-20L16 -27V7" fill="none" stroke="#ffc94a" stroke-width="7" stroke-linejoin="round"/>'
  return solid(paints, stems + head(-19, 15) + head(9, 8), {
    depth: 3,
    dark: '#7a3a00',
    shade: 0.5,
    shine: 0.8,
  })
}

/** Each curl winds inwards; together they are one soft cloud. */
function curls(paints: Paints, places: [x: number, y: number, size: number][]): string {
  const hair = paints.ball('#74483c', '#4d2c2a', '#351d20')
  const spiral = 'M-62 20A62 62 0 1 1 43 45A44 44 0 0 1 -34 7A34 34 0 0 1 31 -10'
  const curl =
    `<circle r="100" fill="${hair}"/>${stroke(spiral, '#2a1418', 11, 0.5)}` +
    at(-4, -5, stroke(spiral, '#a87561', 6, 0.55))
  const wound = places.map(([x, y, size], index) =>
    at(x, y, curl, { scale: size / 100, turn: ((index * 67) % 120) - 40, mirrored: index % 2 === 1 }),
  )
  return solid(paints, wound.join(''), { depth: 8, dark: '#12060c', shade: 0.5, shine: 0.12 })
}
