import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { cloth, heads, type Person, pair, skins } from '../people'
import { sheen } from './kit'

/** Holds his chin high, so that nobody sees how soon he is moved. */
export function landlordsSon(): Person {
  const quiff =
    'M122 238C98 200 96 140 134 104C150 54 214 14 286 14C300 8 322 8 338 18C392 22 412 74 384 118' +
    'C390 160 382 206 362 238C354 226 354 202 342 178C322 166 300 160 282 158C254 156 232 148 214 136' +
    'C200 158 172 166 148 176C136 196 134 222 122 238Z'
  const strands =
    'M214 136C222 96 270 62 342 60M150 170C160 130 196 84 262 60M282 158C300 126 330 108 372 108'
  const collar = 'M240 428C254 414 268 388 277 354C292 362 302 376 304 392C290 420 266 438 240 428Z'
  const lapel = 'M296 378C318 388 336 400 344 412L336 466L306 470L316 490L250 612C268 540 300 470 296 378Z'
  const bow =
    'M240 432C222 412 192 408 190 430C188 452 220 454 240 440C260 454 292 452 290 430C288 408 258 412 240 432Z'
  const gold = { depth: 9, dark: '#7a4210', shade: 0.45, shine: 0.6 }
  const pressed = { depth: 7, dark: '#33457f', shade: 0.5, shine: 0.8 }
  const cotton = { depth: 4, dark: '#7d83a8', shade: 0.45, shine: 0.8 }
  const satin = { depth: 5, dark: '#3d0822', shade: 0.5, shine: 0.5 }

  return {
    name: '沈少爷',
    skin: skins.fair,
    head: heads.long,
    ears: 246,
    look: {
      y: 250,
      iris: ['#231a44', '#4a3f8f', '#8f86dc', '#d3ccff'],
      brow: { colour: '#a06a2c', thickness: 8 },
      lips: '#b8535a',
      moods: {
        calm: { eyes: 'sleepy', mouth: 'smirk', brows: { lift: -4, turn: -4, arch: 6, oneUp: 9 }, tilt: 4 },
      },
    },
    hair: {
      shadow: quiff,
      back: paints =>
        paints.piece(
          'M240 84C140 84 106 140 110 206C112 226 118 244 128 250H352C362 244 368 226 370 206C374 140 340 84 240 84Z',
          paints.down('#d99a45', '#b37329'),
          gold,
        ),
      front: paints =>
        paints.piece(quiff, paints.down('#ffe39a', '#f3bd5c', '#d8933a'), gold) +
        stroke(strands, '#b06f22', 5, 0.4) +
        sheen(paints, 'M142 122C166 76 214 44 270 34', '#fffbe0', 13, 0.6) +
        sheen(paints, 'M262 104C288 84 318 78 352 78', '#fffbe0', 8, 0.5, 3),
    },
    clothes: {
      outline:
        'M78 620C74 524 78 440 142 408C166 396 186 378 202 362C212 392 226 414 240 426C254 414 268 392 278 362' +
        'C294 378 314 396 338 408C402 440 406 524 402 620Z',
      neckline: 40,
      fill: paints => paints.down('#e6ecfd', '#c3d0f1', '#a3b3e0'),
      dark: '#33457f',
      over: paints =>
        cloth(paints, 'M190 396L240 426L290 396L250 600H230Z', '#ffffff', cotton) +
        cloth(paints, 'M208 470L240 500L272 470L262 620H218Z', paints.down('#9fb5ee', '#6f88d0'), {
          depth: 5,
          dark: '#1f2f6d',
        }) +
        cloth(paints, pair(lapel), paints.down('#f3f6ff', '#ccd7f4'), pressed) +
        paints.piece(pair(collar), '#ffffff', cotton) +
        paints.piece(bow, paints.down('#c95a86', '#8f2f5c'), satin) +
        paints.piece(oval(240, 435, 11), '#b54a78', satin) +
        at(338, 476, rose(paints)),
    },
  }
}

function rose(paints: Paints): string {
  const bloom = 'M0 -18C14 -20 22 -8 18 4C16 16 6 20 0 19C-8 20 -18 14 -19 3C-21 -9 -12 -19 0 -18Z'
  return (
    '<path d="M-4 14Q-24 20 -26 6Q-12 2 -2 10ZM6 14Q26 18 26 4Q12 2 4 10Z" fill="#6fbf5c"/>' +
    paints.piece(bloom, paints.ball('#ffc0cc', '#f57c97', '#d84f74'), {
      depth: 4,
      dark: '#7d1236',
      shine: 0.7,
    }) +
    stroke('M-9 -2C-8 -12 8 -13 9 -3C9 5 -3 7 -4 0', '#b92f58', 3, 0.7)
  )
}
