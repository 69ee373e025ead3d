import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { cloth, heads, type Person, pair, skins } from '../people'
import { sheen, shoulders, solid } from './kit'

/** Nothing shakes her; she listens first. */
export function doctor(): Person {
  const fringe =
    'M306 66C180 30 92 110 92 222C92 252 98 276 108 292C122 280 124 250 130 232C150 196 210 184 254 154' +
    'C282 134 298 108 306 84C318 130 344 156 354 190C360 226 358 262 370 292C382 276 388 252 388 222' +
    'C388 140 358 84 306 66Z'
  const greyStrand =
    'M304 74C262 112 190 128 146 166C122 190 116 226 112 266C124 232 134 206 158 186C204 156 274 138 304 74Z'
  const backOfHead =
    'M240 52C122 50 82 130 82 228C82 290 70 322 84 352C108 382 150 378 168 350H312C330 378 372 382 396 352' +
    'C410 322 398 290 398 228C398 130 358 50 240 52Z'
  const lock = 'M366 200C388 244 396 300 394 340C378 368 346 372 328 350C350 330 356 290 350 250Z'
  const blouse = 'M200 366C210 396 226 422 240 438C254 422 270 396 280 366L304 420L240 600L176 420Z'
  const lapel = 'M279 360C304 374 326 392 336 408L324 468L300 474L308 494L248 600C264 530 284 450 279 360Z'
  const ink = { depth: 9, dark: '#080a1e', shade: 0.6, shine: 0.3 }
  const pressed = { depth: 6, dark: '#6d7fae', shade: 0.45, shine: 0.9 }
  const rubber = { depth: 3, dark: '#0d2450', shade: 0.5, shine: 0.6 }

  return {
    name: '林医生',
    skin: skins.warm,
    head: heads.long,
    look: {
      eyeSize: 1.02,
      iris: ['#1a1418', '#40292b', '#80523f', '#c9946e'],
      lashes: true,
      brow: { colour: '#2e2a3d', thickness: 7 },
      moods: {
        sad: { tear: false, brows: { lift: -2, turn: 18, arch: 3 } },
        cross: { mouth: 'flat', brows: { lift: 2, turn: -14, arch: 2 }, blush: 0.5 },
        surprised: { brows: { lift: -14, turn: 0, arch: 9 } },
      },
    },
    hair: {
      shadow: fringe,
      back: paints => paints.piece(backOfHead, paints.down('#3a3a58', '#22223a'), ink),
      sides: paints => paints.piece(pair(lock), paints.down('#56567a', '#34344f', '#252540'), ink),
      front: paints =>
        paints.piece(fringe, paints.down('#62628a', '#3d3d5c', '#292945'), ink) +
        `<path d="${greyStrand}" fill="${paints.down('#f2f4ff', '#c3c8e6')}" opacity=".9"/>` +
        sheen(paints, 'M128 158C146 118 184 92 226 82M336 110C354 126 366 152 370 178', '#b9c4ff', 11, 0.38),
    },
    clothes: {
      outline: shoulders,
      neckline: 50,
      fill: paints => paints.down('#ffffff', '#f0f6fb', '#cfdcea'),
      dark: '#48648c',
      over: paints =>
        cloth(paints, blouse, paints.down('#9ce6d0', '#5cc0a8'), { depth: 5, dark: '#14594c' }) +
        cloth(paints, pair(lapel), paints.down('#ffffff', '#e4edf6'), pressed) +
        solid(
          paints,
          stroke('M204 348C160 372 160 472 240 476C320 472 320 372 276 348M240 476V510', '#3c6fb5', 11),
          rubber,
        ) +
        paints.piece(oval(240, 526, 24), paints.ball('#ffffff', '#cfdbe9', '#93a7c4'), {
          depth: 5,
          dark: '#22365c',
        }) +
        `<circle cx="240" cy="526" r="13" fill="${paints.ball('#8fc0f2', '#3c6fb5')}"/>` +
        at(352, 496, heart(paints), { scale: 0.8 }),
    },
  }
}

function heart(paints: Paints): string {
  const outline = 'M0 -6C6 -20 26 -16 24 0C22 12 8 20 0 26C-8 20 -22 12 -24 0C-26 -16 -6 -20 0 -6Z'
  const fill = paints.ball('#ffa294', '#f25c55', '#d03843')
  return paints.piece(outline, fill, { depth: 4, dark: '#6d0d1c', shine: 0.7 })
}
