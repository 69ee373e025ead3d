import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { both, cloth, type Person, pair } from '../people'
import { dots, ears, shadow } from './kit'

/** Up before the sun, and as soft as his dough. */
export function baker(): Person {
  const skin = { light: '#ffeadb', tone: '#ffc9ac', deep: '#f2a283', shade: '#c9563a', blush: '#f4605a' }
  const cap =
    'M116 150C58 138 44 74 96 52C118 16 184 14 232 24C276 6 358 16 378 52C436 70 424 136 364 150Q240 104 116 150Z'
  const pleats =
    'M150 112C140 92 142 74 152 62M204 100C198 82 200 66 206 54M278 100C284 82 282 66 276 54M332 112C342 92 340 74 330 62'
  const flour =
    'M214 268C214 256 228 250 240 252C254 250 264 258 262 268C268 276 258 284 250 280C244 288 232 286 229 280' +
    'C220 284 210 276 214 268Z'
  const kerchief =
    'M124 372C166 356 314 356 356 372C374 398 366 438 338 450Q240 488 142 450C114 438 106 398 124 372Z'
  const white = { depth: 9, dark: '#8d7a9e', shade: 0.4, shine: 0.9 }
  const coral = { depth: 7, dark: '#7d1d1d', shade: 0.5, shine: 0.5 }

  return {
    name: '麦大叔',
    skin,
    head:
      'M106 208C106 128 162 98 240 98S374 128 374 208C392 236 400 266 394 294C380 354 314 380 240 380' +
      'S100 354 86 294C80 266 88 236 106 208Z',
    look: {
      y: 240,
      apart: 58,
      eyeSize: 0.94,
      iris: ['#2c1a16', '#5a3826', '#a8703e', '#eab674'],
      brow: { colour: '#b8612b', thickness: 12 },
      browHeight: 44,
      nose: 'big',
      mouthDrop: 92,
      lips: '#a8433f',
    },
    hair: {
      shadow: 'M90 90H390V168Q240 122 90 168Z',
      sides: paints => {
        const tufts = oval(362, 168, 27) + oval(376, 196, 25) + oval(372, 222, 20)
        const ginger = { depth: 6, dark: '#5e210a', shade: 0.5, shine: 0.5 }
        return (
          ears(paints, skin, 148, 246) + paints.piece(pair(tufts), paints.down('#f8a763', '#cd6a27'), ginger)
        )
      },
    },
    // The fold above the second chin
    marks: () => stroke('M196 362Q240 372 284 362', skin.shade, 5, 0.28),
    // Flour on the nose, where others wear glasses
    glasses: () =>
      `<path d="${flour}" fill="#fff" opacity=".95"/>` +
      dots(
        [
          [272, 262, 3.5],
          [280, 272, 2.5],
          [206, 262, 2.5],
          [318, 300, 3],
          [328, 291, 4],
          [337, 303, 2.5],
        ],
        '#fff',
        0.9,
      ),
    hat: paints =>
      paints.piece(cap, paints.down('#ffffff', '#fff7ea', '#ecdcc8'), { ...white, depth: 13 }) +
      stroke(pleats, '#c7b39f', 5, 0.5) +
      paints.piece(
        'M120 132Q240 86 360 132C374 138 376 170 366 176Q240 130 114 176C104 170 106 138 120 132Z',
        paints.down('#ff9a7d', '#ec5f49'),
        {
          ...coral,
          on: stroke('M100 160Q240 108 380 160', '#ffffff', 7, 0.85),
        },
      ),
    clothes: {
      outline:
        'M18 640C6 536 34 462 120 424C114 408 116 388 132 376C166 360 314 360 348 376C364 388 366 408 360 424' +
        'C446 462 474 536 462 640Z',
      neckline: 0,
      fill: paints => paints.down('#a9d9f7', '#78b9ea', '#5a9ad2'),
      dark: '#1f4f86',
      pattern: () => {
        const stripes = [-200, -164, -128, -92, -56, -20, 20, 56, 92, 128, 164, 200]
        return stroke(stripes.map(x => `M${240 + x} 380L${240 + x * 1.1} 640`).join(''), '#ffffff', 10, 0.5)
      },
      over: paints =>
        cloth(
          paints,
          pair('M306 420C326 424 346 432 356 440L350 520H316C320 484 314 450 306 420Z'),
          '#fff4df',
          white,
        ) +
        cloth(
          paints,
          'M126 490Q240 522 354 490C366 540 372 590 372 640H108C108 590 114 540 126 490Z',
          '#fff6e6',
          white,
        ) +
        at(240, 556, wheat(), { scale: 0.8 }) +
        paints.piece(kerchief, paints.down('#ff8d72', '#e3503f'), {
          ...coral,
          on: shadow(paints, 388, 220, coral.dark),
        }) +
        at(240, 468, knot(paints, ['#f57c64', '#ea614d'], coral.dark)),
    },
  }
}

function wheat(): string {
  const grains = [-34, -20, -6].map(y =>
    both(side => at(side * 9, y, `<path d="${oval(0, 0, 6, 10)}" fill="#f0aa3a"/>`, { turn: side * 32 })),
  )
  return `${stroke('M0 34V-30', '#d98c22', 4)}${grains.join('')}<path d="${oval(0, -47, 6, 11)}" fill="#f7bd52"/>`
}

/** The knot of a neckerchief and its two ends. */
export function knot(paints: Paints, [light, deep]: [string, string], dark: string): string {
  const volume = { depth: 4, dark, shade: 0.5, shine: 0.5 }
  return (
    paints.piece('M-4 0C-26 6 -40 28 -44 50C-24 54 -2 40 6 12Z', deep, volume) +
    paints.piece('M6 0C28 4 44 22 52 42C32 50 10 40 0 12Z', deep, volume) +
    paints.piece(oval(0, 0, 18, 16), light, volume)
  )
}
