import { oval } from '../../kit/outlines'
import type { Paints } from '../../kit/paints'
import { at, stroke } from '../../kit/shapes'
import { bodies, cloth, heads, type Person, pair, skins } from '../people'

export function builder(): Person {
  const shell = 'M106 168C98 84 158 30 240 30S382 84 374 168Q240 130 106 168Z'
  const brim =
    'M84 176C84 156 108 150 130 154Q240 126 350 154C372 150 396 156 396 176C398 198 374 200 354 194Q240 166 126 194C106 200 82 198 84 176Z'
  const yellow = (paints: Paints) => paints.down('#fff08a', '#ffd02e', '#f0a010')
  const hair = (paints: Paints) => paints.down('#74525a', '#4e353e', '#35222b')
  const locks = { depth: 7, dark: '#100a10', shade: 0.6, shine: 0.25 }
  const braid = [
    'M352 436C384 430 402 466 378 500C366 484 340 470 352 436Z',
    'M394 368C418 396 406 436 366 444C336 434 330 386 346 362Z',
    'M344 330C370 300 412 316 410 356C398 388 356 396 338 374C328 358 332 340 344 330Z',
  ]
  const vest =
    'M180 384C152 390 134 400 122 414C134 470 136 540 132 620H348C344 540 346 470 358 414C346 400 328 390 300 384C292 430 268 466 240 486C212 466 188 430 180 384Z'
  const stripes = 'M152 380C168 440 172 520 168 640M328 380C312 440 308 520 312 640'
  const arm =
    'M338 398C394 392 434 428 438 488C440 520 434 542 428 558C434 580 436 600 436 620H332C334 560 340 470 338 398Z'

  return {
    name: '大晴',
    skin: skins.brown,
    head: heads.square,
    look: {
      lashes: true,
      iris: ['#20120e', '#4a2a1c', '#8a5634', '#e8b078'],
      brow: { colour: '#33222a', thickness: 10 },
      lips: '#9a2f38',
      moods: {
        calm: { brows: { lift: 0, turn: -5, arch: 6 }, tilt: 0 },
        glad: { mouth: 'grin', tilt: -4 },
        sad: { tear: false, gaze: [6, 5] },
        cross: { mouth: 'shout', tilt: 0 },
        surprised: { brows: { lift: -9, turn: 0, arch: 8 } },
      },
    },
    hair: {
      shadow: 'M80 90H400V186Q240 156 80 186Z',
      back: paints =>
        paints.piece(
          'M104 170C80 240 84 316 124 340C150 356 180 340 200 330H280C300 340 330 356 356 340C396 316 400 240 376 170Z',
          hair(paints),
          locks,
        ),
      sides: paints =>
        braid.map(link => paints.piece(link, hair(paints), locks)).join('') +
        paints.piece('M352 428C362 420 382 422 390 432L386 446C376 438 364 436 354 442Z', '#ffb02e', {
          depth: 3,
          dark: '#7a3a00',
        }),
      front: paints =>
        paints.piece(
          pair(
            'M240 150C300 150 366 160 378 200C384 240 378 270 366 286C356 276 360 244 350 222C338 196 300 190 240 178Z',
          ),
          hair(paints),
          locks,
        ),
    },
    clothes: {
      outline: bodies.middle,
      fill: paints => paints.down('#ffffff', '#ece6e0'),
      dark: '#7a6a80',
      over: paints =>
        cloth(paints, pair(arm), paints.ball('#e0a47a', '#c78559', '#a8683f'), {
          depth: 14,
          dark: skins.brown.shade,
        }) +
        cloth(paints, vest, paints.down('#ff9c4a', '#f7701e', '#d95410'), {
          dark: '#7a1c04',
          on: stroke(stripes, '#e9ff70', 26) + stroke(stripes, '#f7fbff', 10),
        }) +
        stroke('M240 490V620', '#a83a08', 5, 0.7),
    },
    hat: paints =>
      paints.piece(shell, yellow(paints), { depth: 12, dark: '#9a4a00', shine: 0.8 }) +
      paints.piece('M212 146C208 84 214 20 240 20S272 84 268 146Z', yellow(paints), {
        depth: 6,
        dark: '#9a4a00',
        shine: 0.8,
      }) +
      paints.piece(brim, yellow(paints), { depth: 8, dark: '#9a4a00', shine: 0.8 }) +
      sun(paints, 240, 112),
  }
}

function sun(paints: Paints, x: number, y: number): string {
  const rays = [0, 45, 90, 135, 180, 225, 270, 315].map(
    turn =>
      `<rect x="-3.5" y="-27" width="7" height="12" rx="3.5" fill="#ff7a2a" transform="rotate(${turn})"/>`,
  )
  return (
    paints.piece(oval(x, y, 34), '#ffffff', { depth: 5, dark: '#9a6a20', shade: 0.4 }) +
    at(x, y, `${rays.join('')}<circle r="12" fill="#ff7a2a"/>`)
  )
}
