import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { bodies, cloth, type Person, pair, skins } from '../people'
import { sheen } from './kit'

export function girl(): Person {
  const hair = (paints: Paints) => paints.down('#6a5f8c', '#453c66', '#2f2949')
  const volume = { depth: 9, dark: '#140f2c', shade: 0.6, shine: 0.25 }
  const bunch =
    'M366 132C396 88 436 116 444 176C452 240 436 296 404 326C404 296 396 268 380 246C360 216 352 172 366 132Z'
  const fringe =
    'M240 58C150 56 94 110 92 214C92 252 98 284 110 294C124 276 122 240 130 208C146 200 156 186 162 168C172 182 190 188 208 184C216 180 224 172 228 160C238 180 262 188 284 184C298 180 306 172 312 160C322 182 336 198 350 208C358 240 356 276 370 294C382 284 388 252 388 214C386 110 330 56 240 58Z'
  const dungarees =
    'M160 380H192L204 456Q206 462 212 462H268Q274 462 276 456L288 380H320C312 430 312 470 320 500V620H160V500C168 470 168 430 160 380Z'
  const denim = (paints: Paints) => paints.down('#5fd3c6', '#2fb0a8', '#1d8a88')

  return {
    name: '点点',
    skin: skins.fair,
    look: {
      eyeSize: 1.12,
      lashes: true,
      iris: ['#33190e', '#73401a', '#c07f30', '#ffd98c'],
      brow: { colour: '#3d355c' },
      moods: {
        calm: { mouth: 'smirk', brows: { lift: 4, turn: 2, arch: 8, oneUp: 10 }, gaze: [4, -2], tilt: 4 },
        glad: { mouth: 'grin', brows: { lift: -8, turn: -3, arch: 9, oneUp: 4 }, tilt: -4 },
        laugh: { tilt: 6 },
        cross: { mouth: 'flat', brows: { lift: 5, turn: -22, arch: 0 } },
        surprised: { brows: { lift: -9, turn: 0, arch: 9 } },
      },
    },
    hair: {
      shadow: fringe,
      back: paints =>
        paints.piece(pair(bunch), hair(paints), volume) +
        sheen(paints, 'M58 150C46 180 48 220 56 250M418 140C430 170 430 200 426 230', '#c9bff0', 10, 0.45) +
        paints.piece(
          'M98 230C88 112 150 60 240 60S392 112 382 230C380 280 360 296 340 296H140C120 296 100 280 98 230Z',
          paints.down('#3c3459', '#2b2545'),
          volume,
        ),
      front: paints =>
        paints.piece(fringe, hair(paints), volume) +
        stroke('M240 62C234 74 232 84 233 96', '#1b1535', 5, 0.45) +
        sheen(paints, 'M126 172C140 128 168 100 204 88M270 86C312 94 340 122 352 164', '#c9bff0', 12, 0.5),
    },
    clothes: {
      outline: bodies.child,
      fill: () => '#fffaf2',
      dark: '#a0506a',
      pattern: paints =>
        [404, 432, 460, 488, 516, 544, 572]
          .map(y => stroke(`M100 ${y}Q240 ${y + 18} 380 ${y}`, '#ff8f86', 12))
          .join('') + cloth(paints, dungarees, denim(paints), { depth: 10, dark: '#0c4a50' }),
      over: paints =>
        paints.piece(pair(oval(188, 480, 10)), '#ffd25e', { depth: 3, dark: '#8a4a10' }) +
        // The plan
        at(
          240,
          520,
          '<path d="M-34 -30L30 -36L36 60H-30Z" fill="#fff7de"/>' +
            stroke('M-20 -12L-6 -20L6 -8L20 -22', '#f06a4a', 4) +
            stroke('M14 -24l8 -1l0 8', '#f06a4a', 4),
          { turn: 6 },
        ) +
        cloth(paints, 'M196 526H284V620H196Z', denim(paints), { depth: 7, dark: '#0c4a50' }),
    },
    hat: paints =>
      paints.piece(
        pair(oval(372, 142, 17) + oval(388, 122, 13)),
        paints.ball('#ffb0a0', '#ff6a52', '#d93a30'),
        {
          depth: 5,
          dark: '#7a1414',
        },
      ) +
      at(
        330,
        152,
        paints.piece('M-52 -8H40V8H-52Z', '#ffc93f', { depth: 4, dark: '#8a4a10' }) +
          '<path d="M40 -8L62 0L40 8Z" fill="#f7dcb4"/><path d="M55 -2.6L62 0L55 2.6Z" fill="#3a3048"/>' +
          '<path d="M-52 -8H-62A6 8 0 0 0 -62 8H-52Z" fill="#ff8f9a"/>',
        { turn: 205 },
      ),
  }
}
