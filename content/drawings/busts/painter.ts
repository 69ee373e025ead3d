import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { type Person, pair, skins } from '../people'
import { dots, sheen, shoulders, solid } from './kit'

/** Sees colours everywhere, and wears most of them. */
export function painter(): Person {
  const fringe =
    'M240 74C150 72 100 124 102 214C102 240 106 262 114 276C126 262 130 238 134 216C142 200 146 196 150 190' +
    'L168 208L186 184L206 204L228 182L250 204L272 182L294 206L310 186L330 208C340 212 346 222 350 236' +
    'C354 254 358 268 366 276C374 262 378 240 378 214C380 124 330 72 240 74Z'
  const backOfHead =
    'M240 66C126 64 88 138 94 216C98 264 108 316 122 336C140 350 162 346 176 330H304C318 346 340 350 358 336' +
    'C372 316 382 264 386 216C392 138 354 64 240 66Z'
  const flick =
    'M360 180C392 214 376 272 396 302C408 316 424 316 436 308C436 340 410 358 384 354C348 356 328 336 326 306' +
    'C344 270 356 230 360 180Z'
  const beret =
    'M92 152C44 136 36 78 84 52C130 22 236 10 310 38C366 58 398 96 384 136C380 148 368 150 356 144' +
    'C282 112 184 116 118 150C110 156 102 156 92 152Z'
  const collar = 'M240 438C254 420 268 392 278 360C306 372 330 392 338 416C326 452 272 466 240 438Z'
  const copper = { depth: 9, dark: '#5c1406', shade: 0.5, shine: 0.4 }
  const teal = { depth: 13, dark: '#06363f', shade: 0.5, shine: 0.5 }

  return {
    name: '小彩',
    skin: skins.fair,
    look: {
      eyeSize: 1.14,
      iris: ['#10303a', '#1f6470', '#4fb3ae', '#a8f0dc'],
      lashes: true,
      brow: { colour: '#a8431f', thickness: 8 },
      lips: '#cc4a50',
    },
    hair: {
      shadow: fringe,
      back: paints => paints.piece(backOfHead, paints.down('#c9542a', '#9a3216'), copper),
      sides: paints =>
        at(416, 168, brush(paints), { turn: 28, scale: 1.15 }) +
        paints.piece(pair(flick), paints.down('#f58b4c', '#d9602e', '#b84420'), copper),
      front: paints =>
        paints.piece(fringe, paints.down('#fb9c58', '#e56c34', '#c44e24'), copper) +
        stroke(
          'M178 128C166 152 162 172 164 190M222 128C216 152 216 172 220 188M270 128C276 150 282 170 290 186',
          '#8f2d10',
          4,
          0.3,
        ) +
        sheen(paints, 'M140 160Q240 132 340 160', '#ffe0b0', 10, 0.45),
    },
    // Two strokes that missed the canvas
    marks: () =>
      stroke('M302 292Q318 280 340 282', '#2fb8c9', 11) +
      stroke('M312 306Q326 298 342 300', '#ffc233', 10) +
      dots([[294, 301, 4]], '#2fb8c9'),
    hat: paints =>
      paints.piece('M206 30C198 14 206 4 216 8C226 12 224 24 222 34Z', '#2c8f93', { ...teal, depth: 3 }) +
      paints.piece(beret, paints.ball('#7be3d4', '#36b3ac', '#1f8288'), teal) +
      stroke('M104 146C176 108 288 104 368 138', '#14656c', 7, 0.55) +
      sheen(paints, 'M92 84C120 58 170 44 216 42', '#ffffff', 12, 0.45, 5),
    clothes: {
      outline: shoulders,
      neckline: 50,
      fill: paints => paints.down('#fffdf6', '#f8ecd4', '#ecd8b4'),
      dark: '#8d6a3a',
      // Where she wiped her fingers
      pattern: () =>
        wipe(150, 486, '#ff7f8e', '#ffc233') +
        wipe(334, 500, '#2fb8c9', '#8ed24f') +
        wipe(206, 544, '#a884e8', '#2fb8c9') +
        dots(
          [
            [124, 532, 7],
            [300, 540, 6],
            [366, 548, 7],
          ],
          '#ff7f8e',
        ),
      over: paints =>
        paints.piece(pair(collar), paints.down('#6d8fe0', '#3f5fb8'), {
          depth: 6,
          dark: '#14245e',
          shade: 0.5,
        }) + paints.piece(oval(240, 444, 11), '#ffc233', { depth: 4, dark: '#7a4306', shine: 0.8 }),
    },
  }
}

/** It sits behind the ear, where she looks for it last. */
function brush(paints: Paints): string {
  return solid(
    paints,
    '<path d="M-7 0L-4 86H4L7 0Z" fill="#f2a04c"/><path d="M-8 0H8L9 -24H-9Z" fill="#d3dbe8"/>' +
      '<path d="M-9 -24H9C14 -40 10 -54 0 -66C-10 -54 -14 -40 -9 -24Z" fill="#ff6f86"/>',
    { depth: 3, dark: '#6a2a10', shade: 0.5, shine: 0.6 },
  )
}

function wipe(x: number, y: number, first: string, second: string): string {
  return at(x, y, stroke('M-18 4Q0 -8 20 -5', first, 10) + stroke('M-10 18Q4 8 22 9', second, 9))
}
