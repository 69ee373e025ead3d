import { oval } from '../../kit/outlines'
import { stroke } from '../../kit/shapes'
import { bodies, cloth, type Person, pair, skins } from '../people'
import { flower, sheen } from './kit'

export function heroine(): Person {
  const back =
    'M240 48C130 46 78 122 80 232C82 290 58 330 56 384C52 420 62 452 92 464C104 470 112 462 122 466C140 474 160 470 172 456H308C320 470 340 474 358 466C368 462 376 470 388 464C418 452 428 420 424 384C422 330 398 290 400 232C402 122 350 46 240 48Z'
  const lock =
    'M118 264C104 304 82 338 80 384C78 424 96 450 128 462C118 436 128 410 138 384C148 352 142 300 130 268Z'
  const fringe =
    'M236 54C138 52 86 124 90 216C90 250 94 278 106 300C114 312 124 302 124 284C124 240 134 202 164 176C182 160 198 142 206 116C214 144 240 156 270 161C314 168 346 186 354 244C357 268 356 290 364 302C376 306 388 274 390 236C394 120 334 56 236 54Z'
  const volume = { depth: 10, dark: '#2a1413', shade: 0.6, shine: 0.22 }
  const fabric = ['#c1b1f7', '#9783e2', '#7c67cb']
  const arm = 'M352 490C360 540 362 600 358 640H404C410 600 406 560 400 490Z'
  const sleeve =
    'M324 402C372 400 406 440 410 492C412 512 400 524 382 526C362 530 344 526 336 514C332 478 328 440 310 410Z'
  const collar = 'M240 410C222 386 204 374 186 376C162 380 150 408 162 432C186 452 226 446 240 410Z'

  return {
    name: '小澜',
    skin: skins.fair,
    look: { lashes: true, brow: { colour: '#65433a' } },
    hair: {
      shadow: fringe,
      back: paints => paints.piece(back, paints.down('#5d3d36', '#4a2f2c', '#6b473d'), volume),
      sides: paints => paints.piece(pair(lock), paints.down('#94685a', '#66433a', '#4a2f2c'), volume),
      front: paints =>
        paints.piece(fringe, paints.down('#94685a', '#66433a', '#4a2f2c'), volume) +
        stroke('M206 118C194 98 202 76 228 62', '#3a2221', 5, 0.35) +
        sheen(paints, 'M128 168C142 128 168 104 196 92M258 96C304 104 338 134 350 172', '#f3cdb0') +
        flower(paints, 126, 138, 36),
    },
    clothes: {
      outline: bodies.slim,
      fill: paints => paints.down(...fabric),
      dark: '#44308f',
      over: paints =>
        cloth(paints, pair(arm), '#fbd0b6', { depth: 10, dark: skins.fair.shade }) +
        cloth(paints, pair(sleeve), paints.down(...fabric), {
          depth: 11,
          dark: '#44308f',
          shade: 0.5,
          shine: 0.4,
        }) +
        paints.piece(pair(collar), paints.down('#fffdf6', '#f7e6cb'), {
          depth: 5,
          dark: '#b98a55',
          shine: 0.9,
        }) +
        paints.piece(oval(240, 420, 13), '#ffc84a', { depth: 4, dark: '#a35a10' }),
    },
  }
}
