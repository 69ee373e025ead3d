import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { bodies, cloth, heads, type Person, pair, skins } from '../people'

export function grandpa(): Person {
  const crown = 'M126 146C120 60 168 20 240 18S360 60 354 146Q240 112 126 146Z'
  const band = 'M123 112Q240 78 357 112L356 150Q240 114 124 150Z'
  const brim =
    'M36 182C40 138 130 116 240 116S440 138 444 182C446 208 418 210 392 200C350 184 300 176 240 176S130 184 88 200C62 210 34 208 36 182Z'
  const straw = (paints: Paints) => paints.down('#ffe9a8', '#f3c767', '#d99a3c')
  const towel =
    'M178 384C150 392 136 414 140 440C150 480 156 530 150 584H206C212 530 208 480 196 440C212 452 268 452 284 440C276 470 272 500 274 540H330C328 500 334 470 340 440C344 414 330 392 302 384C288 412 192 412 178 384Z'
  const grey = { dark: '#6f7488', shade: 0.55, shine: 0.8 }

  return {
    name: '石大爷',
    skin: skins.tanned,
    head: heads.long,
    ears: 258,
    look: {
      y: 252,
      apart: 52,
      eyeSize: 0.84,
      brow: { colour: '#eceaf0', bushy: true },
      browHeight: 34,
      nose: 'big',
      mouthDrop: 82,
      lips: '#93403a',
      moods: {
        calm: { mouth: 'flat', brows: { lift: 2, turn: -12, arch: 0 }, tilt: 0 },
        glad: { mouth: 'grin', brows: { lift: -4, turn: 0, arch: 0 }, blush: 0.9, tilt: -4 },
        laugh: { brows: { lift: -4, turn: 8, arch: 0 }, tilt: 5 },
        // He would never cry before others
        sad: { mouth: 'pout', gaze: [-9, 3], tear: false, tilt: -7 },
        cross: { mouth: 'shout', brows: { lift: 7, turn: -24, arch: 0 }, blush: 1, tilt: 3 },
        surprised: { brows: { lift: -14, turn: 4, arch: 0 }, tilt: -3 },
      },
    },
    hair: {
      shadow: 'M60 100H420V190Q240 160 60 190Z',
      sides: paints =>
        paints.piece(
          pair('M346 180C388 178 398 214 384 240C374 236 350 226 346 180Z'),
          paints.down('#f4f2f6', '#c9c6d4'),
          { depth: 6, ...grey },
        ),
    },
    clothes: {
      outline: bodies.middle,
      fill: paints => paints.down('#a9b878', '#81935a', '#62733f'),
      dark: '#2f3d18',
      over: paints =>
        stroke('M262 440V600', '#4c5c2c', 5, 0.7) +
        stroke(pair('M362 492Q372 550 368 620'), '#4c5c2c', 5, 0.5) +
        paints.piece(oval(262, 500, 11, 8) + oval(262, 548, 11, 8), '#f0d9a2', {
          depth: 3,
          dark: '#6b4a1c',
        }) +
        cloth(paints, towel, paints.down('#ffffff', '#f1f3f8', '#dfe4ee'), {
          dark: '#7c8bb0',
          on: stroke('M140 540H220M140 556H220M266 500H340M266 516H340', '#5c9fd6', 7),
        }),
    },
    marks: () =>
      stroke(pair('M336 240l13 -7M337 251l14 1M298 292Q312 306 306 326'), skins.tanned.shade, 4, 0.45),
    beard: (paints, mood) =>
      at(
        0,
        mood === 'laugh' || mood === 'cross' ? 12 : 0,
        paints.piece(
          'M212 350Q240 362 268 350C276 374 266 396 256 410C252 424 244 434 236 440C234 430 228 420 224 408C212 394 206 374 212 350Z',
          paints.down('#ffffff', '#e9e7ee', '#c5c3d2'),
          { depth: 7, ...grey },
        ),
      ),
    moustache: paints =>
      paints.piece(
        pair(
          'M242 308C260 300 282 306 294 326C302 342 300 360 290 374C290 356 284 340 270 330C258 324 246 322 242 308Z',
        ),
        paints.down('#ffffff', '#e4e2ec'),
        { depth: 4, ...grey },
      ),
    hat: paints =>
      paints.piece(crown, straw(paints), {
        depth: 11,
        dark: '#8a4a10',
        on: stroke(
          'M120 96Q240 60 360 96M128 72Q240 38 352 72M140 50Q240 20 340 50M166 24L150 110M200 16L190 100M240 12V96M280 16L290 100M314 24L330 110',
          '#c98a2c',
          3.5,
          0.5,
        ),
      }) +
      paints.piece(band, paints.down('#d9604a', '#a93a2c'), { depth: 5, dark: '#5a1410' }) +
      paints.piece(brim, straw(paints), {
        depth: 9,
        dark: '#8a4a10',
        on: stroke(
          'M50 176Q120 132 240 132T430 176M40 192Q120 150 240 150T440 192M70 140L50 210M110 124L88 204M156 116L140 190M200 112L192 184M240 110V180M280 112L288 184M324 116L340 190M370 124L392 204M410 140L430 210',
          '#c98a2c',
          3.5,
          0.5,
        ),
      }) +
      stroke('M60 202l-12 14M78 200l-4 16M398 200l10 15', '#d99a3c', 4),
  }
}
