import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { bodies, cloth, heads, type Person, pair, skins } from '../people'
import { flower, silver } from './kit'

export function grandma(): Person {
  const curtain =
    'M240 80C168 68 100 110 98 204C96 240 102 268 118 274C136 266 130 232 140 208C154 172 200 152 240 112Z'
  const dome =
    'M100 250C86 130 150 70 240 70S394 130 380 250C378 292 356 304 340 290H140C124 304 102 292 100 250Z'
  const shawl =
    'M184 382C130 392 56 428 40 516C46 548 82 556 100 538C112 562 146 562 160 540C178 552 216 528 240 470C214 444 192 416 184 382Z'
  const strands = (paints: Paints) => paints.down('#ffffff', '#ebe8f4', '#c9c3de')
  const gold = '#e8a83c'
  // How far her glasses slide down: when she is cross, she looks over them
  const slip = { calm: 0, glad: 0, laugh: -2, sad: 8, cross: 22, surprised: -6 }

  return {
    name: '桂花奶奶',
    skin: skins.fair,
    head: heads.chubby,
    look: {
      y: 252,
      eyeSize: 0.94,
      iris: ['#2a1e2e', '#57405e', '#93749a', '#dcbfe6'],
      brow: { colour: '#aea4c2', thickness: 7 },
      browHeight: 62,
      moods: {
        calm: { brows: { lift: 0, turn: 2, arch: 8, oneUp: 6 }, blush: 0.7, tilt: 3 },
        glad: { tilt: -3, blush: 0.9 },
        cross: { mouth: 'flat', tilt: 4, blush: 0.6 },
      },
    },
    hair: {
      shadow: pair(curtain),
      back: paints =>
        paints.piece(oval(240, 64, 64, 50), strands(paints), { depth: 10, ...silver }) +
        stroke('M196 72C206 44 250 34 274 54C290 70 266 88 246 78C236 70 246 60 254 64', '#a9a1c6', 5, 0.6) +
        paints.piece(dome, paints.down('#e4e0ef', '#b9b2d0'), { depth: 9, ...silver }),
      front: paints =>
        paints.piece(pair(curtain), strands(paints), { depth: 9, ...silver }) +
        stroke(pair('M218 92C166 98 124 136 116 204M228 102C184 114 146 142 132 186'), '#a9a1c6', 4, 0.45) +
        paints.piece(pair(oval(374, 262, 21, 25)), strands(paints), { depth: 6, ...silver }) +
        paints.piece(pair(oval(376, 298, 9)), '#fff6ea', { depth: 3, dark: '#a0764a', shine: 1 }) +
        flower(paints, 300, 58, 18, '#ffd063', '#f08a24') +
        flower(paints, 322, 84, 15, '#ffc24a', '#f08a24') +
        flower(paints, 290, 86, 13, '#ffdf8a', '#f08a24'),
    },
    clothes: {
      outline: bodies.middle,
      fill: paints => paints.down('#fff4e4', '#f0d9bf'),
      dark: '#a06a50',
      pattern: () =>
        [
          [150, 590],
          [196, 566],
          [240, 590],
          [284, 566],
          [330, 590],
          [240, 540],
        ]
          .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="7" fill="#f4a9b4" opacity=".7"/>`)
          .join(''),
      over: paints =>
        cloth(paints, pair(shawl), paints.down('#f295a8', '#d9607f', '#b94468'), {
          dark: '#6e1840',
          on: stroke(
            pair(
              'M176 404C130 416 82 452 66 516M190 424C150 440 112 474 100 530M208 448C176 466 150 500 146 544',
            ),
            '#ffd3d8',
            7,
            0.5,
          ),
        }) + flower(paints, 240, 466, 24, '#fffaf0', '#f2b34a'),
    },
    marks: () =>
      stroke(pair('M344 236l11 -6M345 246l12 1M300 296Q310 306 308 320'), skins.fair.shade, 3.5, 0.4),
    glasses: (paints, mood) => {
      const lens = pair(oval(295, 254, 43))
      return at(
        0,
        slip[mood],
        `<path d="${lens}" fill="#ffffff" opacity=".16"/>` +
          stroke(`${lens}M225 246Q240 236 255 246${pair('M338 250L366 240')}`, '#a86a1c', 8, 0.35) +
          stroke(`${lens}M225 244Q240 234 255 244${pair('M338 248L366 238')}`, gold, 6.5) +
          stroke('M160 236Q166 222 180 220M270 236Q276 222 290 220', '#ffffff', 5, 0.85) +
          `<g filter="${paints.blur(2)}">${stroke('M200 284L216 268M310 284L326 268', '#ffffff', 6, 0.5)}</g>`,
      )
    },
  }
}
