import { oval } from '../../kit/outlines'
import { at, stroke } from '../../kit/shapes'
import { type Person, pair, skins } from '../people'
import { knot } from './baker'
import { ears, shadow, solid } from './kit'

/** Thin, proud and short of temper; the moustache tells how the soup is. */
export function cook(): Person {
  const skin = skins.warm
  const toque =
    'M160 186C158 146 150 116 138 98C100 96 88 54 122 38C140 12 184 8 214 18C244 4 292 6 314 26C356 22 384 62 354 90' +
    'C336 112 324 146 322 186Q240 160 160 186Z'
  const pleats =
    'M184 164C180 130 174 104 164 84M221 156C219 124 214 98 208 76M262 156C264 124 268 98 274 76M298 164C302 132 308 108 318 88'
  const kerchief =
    'M172 404C200 394 280 394 308 404C322 424 314 446 298 452Q240 478 182 452C166 446 158 424 172 404Z'
  const starched = { depth: 10, dark: '#6d7fae', shade: 0.45, shine: 0.9 }
  const coal = { depth: 7, dark: '#07060f', shade: 0.6, shine: 0.35 }
  const moustacheTurn = { calm: 0, glad: -10, laugh: -14, sad: 24, cross: 8, surprised: -18 }

  return {
    name: '高师傅',
    skin,
    head:
      'M150 218C150 152 184 130 240 130S330 152 330 218C332 256 330 292 322 320C308 368 276 394 240 394' +
      'S172 368 158 320C150 292 148 256 150 218Z',
    look: {
      y: 262,
      apart: 42,
      eyeSize: 0.88,
      iris: ['#16161c', '#33303c', '#6e5f6c', '#b9a4ac'],
      brow: { colour: '#2b2433', thickness: 10 },
      browHeight: 42,
      nose: 'button',
      mouthDrop: 82,
      mouthSize: 0.78,
      moods: {
        calm: { brows: { lift: 0, turn: -6, arch: 7, oneUp: 7 } },
        cross: { mouth: 'shout', brows: { lift: 5, turn: -28, arch: -1 }, blush: 1 },
      },
    },
    hair: {
      shadow: 'M130 120H350V196Q240 164 130 196Z',
      sides: paints => ears(paints, skin, 96, 268),
      front: paints =>
        paints.piece(
          pair('M326 180C338 196 340 232 334 266C328 274 322 272 320 262C320 236 314 214 304 196Z'),
          paints.down('#4a4154', '#2a2333'),
          coal,
        ),
    },
    moustache: (paints, mood) => {
      const half =
        '<path d="M-3 -7C12 -19 34 -12 50 2C58 9 66 10 73 6C66 20 46 22 30 16C16 12 4 12 -3 9Z" fill="#3a3144"/>' +
        stroke('M58 8C78 14 94 2 90 -13C86 -25 70 -23 71 -11', '#3a3144', 8)
      const turned = at(0, 0, half, { turn: moustacheTurn[mood] })
      return solid(paints, at(240, 315, turned) + at(240, 315, turned, { mirrored: true }), {
        ...coal,
        depth: 4,
      })
    },
    hat: paints =>
      paints.piece(toque, paints.down('#ffffff', '#f7f9ff', '#d9e0f0'), { ...starched, depth: 12 }) +
      stroke(pleats, '#a9b6d3', 5, 0.55) +
      paints.piece(
        'M160 167Q240 139 320 167C334 172 336 204 324 210Q240 181 156 210C144 204 146 172 160 167Z',
        paints.down('#ffffff', '#e6ebf7'),
        {
          ...starched,
          depth: 6,
        },
      ),
    clothes: {
      outline:
        'M104 640C100 560 100 484 152 448C166 438 160 418 172 404C200 394 280 394 308 404C320 418 314 438 328 448' +
        'C380 484 380 560 376 640Z',
      neckline: 0,
      fill: paints => paints.down('#ffffff', '#eef2fb', '#ccd5ea'),
      dark: '#4d5f92',
      over: paints => {
        const buttons = [214, 286].map(x => oval(x, 520, 9) + oval(x, 558, 9)).join('')
        return (
          stroke('M186 450C196 500 200 560 198 640', '#9fb0d6', 4, 0.8) +
          paints.piece(buttons, '#3f6fc0', { depth: 3, dark: '#10255a', shine: 0.6 }) +
          paints.piece(kerchief, paints.down('#6fa3ec', '#3a67bd'), {
            depth: 6,
            dark: '#10255a',
            shade: 0.5,
            on: shadow(paints, 402, 130, '#10255a'),
          }) +
          at(240, 464, knot(paints, ['#6a9ae8', '#4a79cd'], '#10255a'), { scale: 0.82 })
        )
      },
    },
  }
}
