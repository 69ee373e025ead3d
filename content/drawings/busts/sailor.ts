import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { bodies, both, cloth, type Person, pair, skins } from '../people'
import { silver } from './kit'

export function sailor(): Person {
  const beard =
    'M108 232C92 262 92 296 104 318C92 344 106 378 132 386C138 416 170 434 196 426C212 452 268 452 284 426C310 434 342 416 348 386C374 378 388 344 376 318C388 296 388 262 372 232C366 266 352 290 320 296C290 300 190 300 160 296C128 290 114 266 108 232Z'
  const moustache = 'M-2 -14C16 -22 40 -14 58 2C72 14 90 14 102 4C104 24 86 42 60 40C36 42 8 34 -2 16Z'
  const droop = { calm: 0, glad: -13, laugh: -16, sad: 11, cross: 8, surprised: -4 }
  const gold = (paints: Paints) => paints.down('#ffe28a', '#f0a52e')
  const navy = { depth: 11, dark: '#12244f', shade: 0.55, shine: 0.3 }

  return {
    name: '海伯',
    skin: { ...skins.warm, tone: '#f8c29d', deep: '#e39a72' },
    head: 'M118 190C120 130 170 104 240 104S360 130 362 190C368 250 360 330 240 346C120 330 112 250 118 190Z',
    ears: 240,
    look: {
      y: 238,
      apart: 57,
      eyeSize: 0.96,
      iris: ['#1c2a3e', '#2d5272', '#5d9cbd', '#a9e0f2'],
      brow: { colour: '#f6f7fc', bushy: true },
      browHeight: 38,
      nose: 'big',
      mouthDrop: 104,
      mouthSize: 1.25,
      lips: '#a2474a',
      moods: {
        calm: { tilt: 2, blush: 0.55 },
        glad: { tilt: -3, blush: 0.8 },
        laugh: { tilt: 6, blush: 1 },
        sad: { tilt: -5 },
        cross: { mouth: 'grit', tilt: 3, blush: 0.95 },
        surprised: { tilt: -2 },
      },
    },
    hair: {
      shadow: 'M100 90H380V176Q240 140 100 176Z',
      sides: paints =>
        paints.piece(
          pair('M356 150C390 160 394 226 374 300L346 300C346 250 350 200 356 150Z'),
          paints.down('#ffffff', '#d3d9ea'),
          { depth: 6, ...silver },
        ),
    },
    clothes: {
      outline: bodies.broad,
      fill: paints => paints.down('#4f76bd', '#35589c', '#27437e'),
      dark: '#12244f',
      pattern: () =>
        '<path d="M170 380H310L258 620H222Z" fill="#fff"/>' +
        [424, 456, 488, 520, 552]
          .map(y => stroke(`M${94 + y / 5} ${y}Q240 ${y + 16} ${386 - y / 5} ${y}`, '#5c8fd6', 13))
          .join(''),
      over: paints => {
        const lapel = 'M150 404C132 430 130 470 140 500L176 516L168 548L222 640C214 560 192 470 176 398Z'
        const scarf =
          'M166 396Q240 470 314 396L318 424Q282 470 252 470L270 520Q240 536 212 520L228 470Q196 470 162 424Z'
        return (
          cloth(paints, pair(lapel), paints.down('#5d86cf', '#3a60a8'), navy) +
          paints.piece(pair(oval(146, 566, 13)), gold(paints), { depth: 4, dark: '#7a3a10' }) +
          paints.piece(scarf, paints.down('#ff8a68', '#dd452b'), { depth: 6, dark: '#7a1c10', shine: 0.6 })
        )
      },
    },
    marks: () => stroke(pair('M334 232l12 -7M335 242l13 1'), '#c9784f', 3.5, 0.7),
    beard: paints =>
      paints.piece(beard, paints.down('#ffffff', '#eef0f8', '#c3cce2'), { depth: 13, ...silver }) +
      stroke(
        'M150 350Q158 384 190 396M330 350Q322 384 290 396M214 410Q222 426 232 428M268 408Q262 424 252 428',
        '#a9b6d4',
        6,
        0.6,
      ),
    moustache: (paints, mood) =>
      both(side =>
        at(
          240,
          306,
          at(0, 0, paints.piece(moustache, paints.down('#ffffff', '#d9deed'), { depth: 6, ...silver }), {
            turn: droop[mood],
          }),
          { mirrored: side < 0 },
        ),
      ),
    hat: paints =>
      paints.piece(
        'M110 142C70 120 74 66 122 46C160 26 320 26 358 46C406 66 410 120 370 142Q240 96 110 142Z',
        paints.down('#ffffff', '#f2f4fb', '#d4daea'),
        { depth: 12, ...silver },
      ) +
      paints.piece(
        'M106 128Q240 76 374 128L370 176Q240 126 110 176Z',
        paints.down('#4468b0', '#2b4886'),
        navy,
      ) +
      `<path d="M112 170Q240 121 368 170" fill="none" stroke="${gold(paints)}" stroke-width="8"/>` +
      paints.piece(
        'M112 172Q240 122 368 172C380 190 366 200 350 194Q240 158 130 194C114 200 100 190 112 172Z',
        paints.down('#3a5a9c', '#1d3262'),
        { ...navy, depth: 6 },
      ) +
      paints.piece(oval(240, 106, 32), gold(paints), { depth: 5, dark: '#7a3a10' }) +
      at(
        240,
        106,
        `${stroke(
          'M0 -10V17M-9 -3H9M-18 5Q-15 18 0 18T18 5M-18 5l-3 6M-18 5l6 3M18 5l3 6M18 5l-6 3',
          '#8a4a10',
          5,
        )}<circle cy="-15" r="5" fill="none" stroke="#8a4a10" stroke-width="5"/>`,
        { scale: 0.82 },
      ),
  }
}
