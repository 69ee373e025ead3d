import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { bodies, cloth, type Person, pair, skins } from '../people'

export function boy(): Person {
  const dome = 'M102 184C92 90 156 34 240 34S388 90 378 184C344 158 292 146 240 146S136 158 102 184Z'
  const gap = 'M188 150C188 112 210 96 240 96S292 112 292 150Q240 142 188 150Z'
  const hood =
    'M148 396C130 410 128 440 146 456C176 478 214 484 240 484S304 478 334 456C352 440 350 410 332 396C316 420 280 436 240 436S164 420 148 396Z'
  const blue = (paints: Paints) => paints.down('#7fd0ff', '#3fa3ec', '#2678c4')
  const tuft = (paints: Paints) => paints.down('#8a5636', '#5b3422')

  return {
    name: '豆豆',
    skin: skins.warm,
    ears: 262,
    look: {
      y: 256,
      eyeSize: 1.1,
      brow: { colour: '#5f3826', thickness: 9 },
      teeth: 'gap',
      moods: {
        calm: { mouth: 'grin', tilt: 4 },
        glad: { tilt: -5 },
        laugh: { tilt: 7 },
        cross: { tilt: 5, blush: 1 },
      },
    },
    hair: {
      shadow: dome,
      back: paints =>
        paints.piece(
          'M340 190C396 196 440 232 450 276C452 292 436 296 420 292C386 284 350 284 330 290Z',
          paints.down('#ffb13d', '#e8791e'),
          { depth: 7, dark: '#8a3410' },
        ),
      sides: paints =>
        paints.piece(
          pair('M356 170C384 176 392 214 384 250C376 244 372 236 368 226C364 240 358 246 350 250Z'),
          tuft(paints),
          { depth: 5, dark: '#2a1413' },
        ),
      front: paints =>
        paints.piece(
          'M196 150C190 128 206 108 216 104C218 112 222 118 228 120C232 108 246 98 260 98C258 108 262 116 268 118C280 116 290 132 286 150C284 172 274 186 262 192C262 182 258 174 252 170C246 184 232 194 218 196C222 186 220 176 214 170C206 168 198 160 196 150Z',
          tuft(paints),
          { depth: 6, dark: '#2a1413' },
        ),
    },
    clothes: {
      outline: bodies.child,
      fill: paints => paints.down('#ffe07a', '#ffc23f', '#f09a26'),
      dark: '#9a4a08',
      over: paints =>
        stroke(pair('M316 500Q324 560 320 620'), '#c06a10', 5, 0.4) +
        paints.piece(hood, paints.down('#ffe591', '#ffb938'), { depth: 9, dark: '#9a4a08' }) +
        stroke('M206 470Q201 486 205 500M274 470Q281 486 275 498', '#ffffff', 7) +
        paints.piece(oval(205, 506, 6, 9) + oval(275, 504, 6, 9), '#f05f42', { depth: 3, dark: '#7a1c10' }) +
        crab(paints, 240, 552) +
        cloth(paints, 'M186 552Q240 562 294 552L312 620H168Z', paints.down('#ffcb4e', '#f09a26'), {
          depth: 7,
          dark: '#9a4a08',
        }),
    },
    marks: () =>
      at(
        318,
        304,
        '<rect x="-24" y="-9" width="48" height="18" rx="9" fill="#f6d5a4"/>' +
          '<rect x="-9" y="-9" width="18" height="18" fill="#e9ba7c"/>' +
          stroke('M-3 -3v.1M3 -3v.1M-3 3v.1M3 3v.1', '#b07a3c', 3),
        { turn: -24 },
      ),
    hat: paints => {
      const shell = `${dome}${gap}`
      return (
        `<g filter="${paints.volume({ depth: 11, dark: '#12386e', shade: 0.5 })}">` +
        `<path d="${shell}" fill-rule="evenodd" fill="${blue(paints)}"/></g>` +
        stroke(
          'M240 36V94M176 48C140 80 128 124 130 160M304 48C340 80 352 124 350 160',
          '#1f62a8',
          3.5,
          0.5,
        ) +
        paints.piece('M182 142Q240 128 298 142L300 160Q240 146 180 160Z', paints.down('#ffb13d', '#e8791e'), {
          depth: 4,
          dark: '#8a3410',
        }) +
        paints.piece(oval(240, 36, 15, 10), '#ffb13d', { depth: 4, dark: '#8a3410' })
      )
    },
  }
}

/** Looks out of a pocket. */
function crab(paints: Paints, x: number, y: number): string {
  const claw = 'M20 4C16 -12 26 -26 38 -22L32 -12L44 -12C44 0 34 8 26 6Z'
  const left = 'M-20 4C-16 -12 -26 -26 -38 -22L-32 -12L-44 -12C-44 0 -34 8 -26 6Z'
  const eyes = [-8, 8].map(
    side =>
      `<circle cx="${side}" cy="-17" r="6.5" fill="#fff"/><circle cx="${side}" cy="-16" r="3.5" fill="#3a2226"/>`,
  )
  return at(
    x,
    y,
    paints.piece(`${claw}${left}${oval(0, 4, 23, 17)}`, paints.down('#ff8a6a', '#e8452f'), {
      depth: 4,
      dark: '#7a1410',
    }) + eyes.join(''),
  )
}
