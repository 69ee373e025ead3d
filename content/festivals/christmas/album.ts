import { busts } from '../../drawings/busts/all'
import { moves } from '../../drawings/heroine'
import {
  arm,
  backdrop,
  bunting,
  cat,
  catBack,
  girl,
  glow,
  innSign,
  oilLamp,
  person,
  reflection,
  sea,
  sparkle,
  stars,
  tinted,
  vignette,
} from '../../drawings/photo-props'
import { cloud } from '../../drawings/town/clouds'
import { houses } from '../../drawings/town/houses'
import { flowers, grass, tree } from '../../drawings/town/nature'
import { cobweb, timber } from '../../drawings/town/parts'
import { stand } from '../../kit/brush'
import { many } from '../../kit/repeat'
import { at, box, dot, shape, stroke } from '../../kit/shapes'
import type { Album, DrawPhoto } from '../kit/album'

const { boy, builder, heroine, mechanic, sailor } = busts

/** She comes in the evening, with one suitcase, and stands before the boarded house. */
const arrival: DrawPhoto = brush => {
  const suitcase =
    stroke('M-12 -46V-56Q-12 -60 -8 -60H8Q12 -60 12 -56V-46', '#7a4528', 5) +
    brush.soft(box(-34, -48, 68, 48, brush.down('#e89a5a', '#b0622e'), 8), 3.4) +
    box(-22, -48, 7, 48, '#7a4528', 0, 0.75) +
    box(15, -48, 7, 48, '#7a4528', 0, 0.75) +
    dot(0, -24, 8, '#ffe08a')
  const hill = 'M-10 462Q90 420 220 418T594 388V594H-10Z'
  const path = 'M408 434Q404 456 330 476T190 594H396Q404 524 438 486T462 434Z'
  const house = tinted(stand(houses.inn().front.before, 416, 436, 0.6), [0.9, 0.76, 0.84])
  const plants = [
    stand(tree('olive', 3), 566, 430, 0.74),
    stand(grass(), 60, 490, 1.2),
    stand(grass(), 250, 446, 1),
    stand(grass(), 480, 520, 1.4),
    stand(grass(), 540, 560, 1.5),
    stand(grass(), 100, 566, 1.6),
    stand(grass(), 36, 552, 1.2),
    stand(grass(), 470, 566, 1.2),
    stand(flowers('#ffe08a'), 520, 486, 1),
  ]
  return (
    backdrop(
      brush.down(['#4f4a9c', 0], ['#8f68b8', 0.26], ['#f08fa0', 0.5], ['#ffb98a', 0.66], ['#ffd99a', 0.74]),
    ) +
    stars(26, 150) +
    glow(brush, 82, 338, 230, '#fff0b8', 1) +
    dot(82, 338, 46, brush.down('#fffbe0', '#ffd070')) +
    tinted(
      stand(cloud(190, 54, 4), 96, 214) +
        stand(cloud(150, 46, 8), 270, 110) +
        stand(cloud(110, 34, 3), 520, 62),
      [1, 0.8, 0.84],
    ) +
    sea(brush, 372, 480, ['#f7a98c', '#a070b0', '#6a5aa8'], '#ffe6c0') +
    reflection(82, 376, 440, 40, '#fff0c0') +
    tinted(stand(houses.lighthouse().front.before, 26, 432, 0.34), [0.94, 0.74, 0.84]) +
    stroke('M132 272q9 -9 14 0q6 -9 14 0M172 250q7 -7 11 0q4 -7 11 0', '#6a4a80', 3) +
    shape(hill, brush.down('#b8b46a', '#7f9450', '#4f6f48')) +
    tinted(shape(path, brush.down('#f2cfa0', '#e0b080')), [1, 0.92, 0.92]) +
    house +
    tinted(plants.join(''), [1, 0.84, 0.8]) +
    shape('M206 566L380 594H470L230 552Z', '#3a2a50', 0.26) +
    tinted(
      stand(girl({ view: 'back', hat: 'straw' }, moves.idle(0.1), false), 204, 570, 0.5) +
        at(262, 572, suitcase, { scale: 0.92 }) +
        at(338, 546, catBack(brush), { scale: 0.62 }),
      [1, 0.9, 0.9],
    ) +
    glow(brush, 40, 380, 420, '#ffcf8a', 0.42) +
    vignette(brush, '#3a2a6a', 0.6)
  )
}

/** The first lamp burns: two faces, and all the dust of twenty years. */
const firstLamp: DrawPhoto = brush => {
  const planks = many(9, i => box(i * 66 - 4, 0, 64, 470, brush.across('#6a5478', '#54426a'), 3))
  const pane =
    dot(136, 128, 92, '#2f2450') +
    dot(136, 128, 84, brush.down('#1f2f7a', '#4a6ac0')) +
    brush.cut(
      'M52 128A84 84 0 1 1 220 128A84 84 0 1 1 52 128Z',
      stars(60, 130, 7) +
        glow(brush, 170, 92, 50, '#fff4c0', 0.8) +
        dot(170, 92, 19, '#fff8d8') +
        box(40, 160, 200, 60, brush.down('#5a86d8', '#2f4a9c')) +
        reflection(170, 164, 212, 16, '#fff4c8'),
    ) +
    `<circle cx="136" cy="128" r="86" fill="none" stroke="${brush.down('#c08a5a', '#8a5a40')}" stroke-width="15"/>` +
    stroke('M136 44V212M52 128H220', '#a87450', 9)
  const chest =
    box(452, 396, 150, 96, brush.down('#9a6a58', '#6a4450'), 8) +
    box(444, 384, 166, 24, brush.down('#b07c60', '#7f5450'), 8) +
    stroke('M470 430H580M470 462H580', '#4f3040', 4, 0.5)
  const dust = many(20, i => dot(((i * 83) % 560) + 12, ((i * 59) % 420) + 60, 1.6 + (i % 3), '#ffe6a8', 0.6))
  return (
    backdrop('#3f3056') +
    planks +
    pane +
    cobweb(584, 0, 150, -1) +
    cobweb(0, 0, 70) +
    chest +
    tinted(at(536, 386, cat(brush), { scale: 0.9 }), [0.94, 0.76, 0.8]) +
    glow(brush, 290, 440, 420, '#ffb45a', 0.75) +
    dust +
    tinted(person(brush, sailor, 'laugh', 428, 590, 0.76, { tilt: -4 }), [1, 0.86, 0.8]) +
    person(brush, heroine, 'glad', 190, 600, 0.84, { gaze: [5, 5], tilt: 5 }) +
    glow(brush, 322, 470, 230, '#ffdf8a', 0.85) +
    at(322, 566, oilLamp(brush), { scale: 1.56 }) +
    arm(brush, heroine.skin, 'M176 612Q226 608 262 582', 276, 560, 74) +
    arm(brush, heroine.skin, 'M470 616Q420 612 382 588', 368, 564, -74) +
    vignette(brush, '#1c1240', 0.8)
  )
}

/** All hold the rope; she turns round for the photo. */
const newSign: DrawPhoto = brush => {
  const ladder =
    many(10, i => box(-34, -30 - i * 44, 68, 11, timber(brush), 5)) +
    box(-42, -450, 13, 456, brush.across('#f0bd83', '#b9763d'), 6) +
    box(29, -450, 13, 456, brush.across('#f0bd83', '#b9763d'), 6)
  const cheering = { ...moves.greet(0), legLeft: { y: -16 } }
  return (
    backdrop(brush.down('#6cc6f4', '#c4ecfb', '#eafaff')) +
    stand(cloud(180, 56, 5), 70, 96) +
    stand(cloud(150, 50, 2), 540, 70) +
    stand(houses.inn().front.after, 300, 566, 1.12) +
    bunting(brush, [-10, 176], [594, 160], 44) +
    at(150, 590, ladder, { turn: 5 }) +
    stand(girl({ mood: 'laugh', openHand: true }, cheering, false), 170, 480, 0.56) +
    stroke('M328 150L318 206M486 150L480 196', '#c98a4e', 6) +
    dot(328, 150, 6, '#8a5a3c') +
    dot(486, 150, 6, '#8a5a3c') +
    at(398, 246, at(4, 10, shape('M-90 -46H90V52H-90Z', '#5a2a12', 0.22)) + innSign(brush), {
      scale: 1.14,
      turn: -4,
    }) +
    sparkle(296, 182, 18) +
    sparkle(514, 290, 14) +
    sparkle(524, 170, 10) +
    person(brush, builder, 'laugh', 470, 620, 0.56) +
    person(brush, mechanic, 'glad', 318, 640, 0.52, { gaze: [3, -8], tilt: -3 }) +
    person(brush, boy, 'laugh', 60, 648, 0.48) +
    at(450, 190, cat(brush), { scale: 0.62 }) +
    sparkle(270, 330, 12)
  )
}

export const album: Album = {
  group: 2,
  title: '旅店亮灯了',
  photos: [
    {
      title: '第一个傍晚',
      caption: '一只箱子，一顶草帽，和一座钉满木板的旧旅店。',
      pieces: 4,
      talkId: 9701,
      scene: arrival,
    },
    { title: '第一盏灯', caption: '灯一亮，灰尘都像小星星。', pieces: 6, talkId: 9801, scene: firstLamp },
    {
      title: '招牌挂起来啦',
      caption: '左边高一点，不对，右边高一点！',
      pieces: 9,
      talkId: 9901,
      scene: newSign,
    },
  ],
}
