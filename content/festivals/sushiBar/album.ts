import { busts } from '../../drawings/busts/all'
import { cloth } from '../../drawings/people'
import {
  backdrop,
  bunting,
  cat,
  catHead,
  fist,
  gingham,
  glow,
  mug,
  person,
  reflection,
  sea,
  skyLantern,
  sparkle,
  stars,
  tinted,
  vignette,
  waterLantern,
} from '../../drawings/photo-props'
import { cloud } from '../../drawings/town/clouds'
import { good, row } from '../../drawings/town/goods'
import { houses } from '../../drawings/town/houses'
import { awning, cream, timber } from '../../drawings/town/parts'
import { stand } from '../../kit/brush'
import { many } from '../../kit/repeat'
import { at, box, dot, ellipse, shape, stroke } from '../../kit/shapes'
import type { Album, DrawPhoto } from '../kit/album'

const { boy, gardener, grandpa, heroine, girl: neighbourGirl, sailor } = busts

/** Fish soup, and a story that gets taller with every spoon. */
const breakfast: DrawPhoto = brush => {
  const view =
    box(110, 40, 364, 250, brush.down('#8fd8f8', '#d8f4fc'), 12) +
    brush.cut(
      'M110 40H474V290H110Z',
      stand(cloud(130, 40, 3), 200, 120) +
        stand(cloud(100, 34, 9), 396, 90) +
        box(110, 196, 364, 100, brush.down('#6cc8ee', '#3f9fd8')) +
        stroke('M130 222q10 -6 20 0t20 0M300 214q8 -5 16 0t16 0M360 250q12 -7 24 0t24 0', '#ffffff', 3, 0.7) +
        shape('M180 214Q250 190 330 216V228H180Z', '#8fce6a') +
        stand(houses.lighthouse().front.after, 258, 214, 0.26),
    ) +
    `<rect x="110" y="40" width="364" height="250" rx="12" fill="none" stroke="${cream}" stroke-width="16"/>` +
    stroke('M292 40V290M110 160H474', cream, 9) +
    box(92, 288, 400, 20, timber(brush), 8)
  const curtain = (x: number, way: number) =>
    brush.soft(
      shape(
        `M${x} 22H${x + way * 96}Q${x + way * 92} 150 ${x + way * 14} 232Q${x + way * 30} 270 ${x + way * 24} 300H${x - way * 20}V22Z`,
        brush.across('#ffd0c2', '#ff9f8a'),
      ),
      5,
    )
  const plate = (x: number, y: number, food: string, scale = 1) =>
    at(
      x,
      y,
      ellipse(3, 6, 60, 15, '#8a5a30', 0.2) +
        ellipse(0, 0, 58, 16, brush.down('#ffffff', '#dfe9f4')) +
        ellipse(0, -1, 42, 10, '#f4f8fc') +
        food,
      { scale },
    )
  const egg =
    shape('M-36 -2C-36 -14 -12 -14 0 -12C16 -16 36 -12 34 0C30 8 10 8 -4 7C-20 10 -36 6 -36 -2Z', '#ffffff') +
    ellipse(0, -6, 13, 7.5, brush.ball('#fff0a0', '#ffb92e', '#f08a1c'))
  const pot =
    stroke('M-66 -48Q-88 -48 -84 -30M66 -48Q88 -48 84 -30', '#d9482f', 10) +
    brush.soft(
      shape('M-66 -64H66L58 -8Q56 2 44 2H-44Q-56 2 -58 -8Z', brush.across('#ff9a7a', '#f0583a', '#b8341f')),
      5,
    ) +
    ellipse(0, -64, 68, 16, '#ffb79a') +
    ellipse(0, -63, 58, 12, '#ffe9b0') +
    at(-14, -58, good(brush, 'fish', 0, 0, 0.9)) +
    dot(26, -64, 6, '#ff8a3c') +
    dot(40, -60, 5, '#7fc84a') +
    dot(-44, -62, 5, '#7fc84a')
  return (
    backdrop(brush.down('#fff6df', '#ffe6b8')) +
    many(12, i => box(i * 50, 0, 24, 460, '#ffd99a', 0, 0.35)) +
    view +
    curtain(92, 1) +
    curtain(492, -1) +
    box(76, 12, 432, 16, timber(brush), 8) +
    bunting(brush, [-10, 20], [100, 18], 14) +
    shape('M110 40L-60 584H240L474 40Z', '#fff6c0', 0.22) +
    person(brush, heroine, 'laugh', 132, 520, 0.68, { tilt: 4 }) +
    person(brush, sailor, 'laugh', 444, 524, 0.74, { tilt: -3 }) +
    brush.soft(stroke('M208 520L238 398', heroine.skin.tone, 27), 4, 0.36) +
    brush.soft(stroke('M396 520L358 408', '#3f66ac', 52), 7, 0.42) +
    shape('M-10 452Q292 434 594 452V594H-10Z', '#ffffff') +
    brush.cut(
      'M-10 452Q292 434 594 452V594H-10Z',
      gingham(-20, 430, 640, 170, '#ff8f7a', 36) +
        box(-10, 436, 610, 26, brush.down('#ffffff99', '#ffffff00')),
    ) +
    at(266, 396, mug(brush, '#ffc84a'), { scale: 0.92, turn: 12, mirrored: true }) +
    at(326, 396, mug(brush), { scale: 0.92, turn: -12 }) +
    at(242, 380, fist(brush, heroine.skin), { scale: 0.9, turn: 100 }) +
    at(350, 380, fist(brush, sailor.skin), { scale: 1.05, turn: -100 }) +
    sparkle(296, 318, 18, '#fff3b0') +
    at(292, 536, pot, { scale: 1.06 }) +
    plate(104, 508, egg, 1.2) +
    plate(
      484,
      512,
      at(-18, 2, good(brush, 'loaf', 0, 0, 1.2)) + at(20, 4, good(brush, 'croissant', 0, 0, 1.2)),
      1.16,
    ) +
    at(
      186,
      574,
      at(-20, 0, good(brush, 'tulip', 0, 0, 1.3)) +
        at(6, 0, good(brush, 'daisy', 0, 0, 1.4)) +
        shape('M-30 -24H18L12 4Q-6 8 -24 4Z', brush.across('#d8f0fb', '#8fc8e8')),
    ) +
    at(432, 586, catHead(brush), { scale: 1.16 }) +
    at(390, 578, brush.soft(ellipse(0, 0, 15, 11, '#fff0dc'), 2.4)) +
    at(474, 578, brush.soft(ellipse(0, 0, 15, 11, '#fff0dc'), 2.4)) +
    glow(brush, 292, 90, 320, '#fff8d0', 0.35)
  )
}

/** Everything that the town grows, bakes and catches, on one morning. */
const market: DrawPhoto = brush => {
  const crate = (x: number, y: number, width: number, draw: string) =>
    draw +
    brush.soft(box(x - width / 2, y - 34, width, 42, brush.down('#f4c48c', '#c08048'), 5), 3) +
    stroke(`M${x - width / 2 + 6} ${y - 14}H${x + width / 2 - 6}`, '#9a6233', 3, 0.5)
  return (
    backdrop(brush.down('#7fd0f6', '#d4f2fc')) +
    stand(cloud(170, 54, 3), 290, 176) +
    stand(houses.bakery().front.after, 90, 420, 0.6) +
    stand(houses.florist().front.after, 500, 420, 0.64) +
    stand(houses.inn().front.after, 300, 410, 0.44) +
    shape('M0 400H584V600H0Z', '#e9cf9e') +
    bunting(brush, [20, 190], [564, 190], 46) +
    box(22, 90, 20, 400, brush.across('#f0bd83', '#b9763d', '#965a2c'), 6) +
    box(542, 90, 20, 400, brush.across('#f0bd83', '#b9763d', '#965a2c'), 6) +
    person(brush, gardener, 'laugh', 112, 478, 0.5) +
    person(brush, grandpa, 'laugh', 472, 480, 0.5) +
    person(brush, heroine, 'laugh', 292, 492, 0.6) +
    awning(brush, 292, -14, 640, 108, '#ff7f62') +
    brush.soft(box(-10, 446, 604, 30, timber(brush), 10), 4) +
    shape('M0 474H584V594H0Z', brush.down('#d9965a', '#a8683a')) +
    many(12, i => stroke(`M${i * 52 + 10} 478V594`, '#8a5230', 3, 0.4)) +
    row(brush, ['tulip', 'sunflower', 'rose', 'lilac'], 86, 452, 150, 1.9) +
    row(brush, ['loaf', 'croissant', 'cupcake', 'cake'], 292, 452, 240, 1.46) +
    row(brush, ['melon', 'grapes', 'orange'], 490, 450, 160, 1.6) +
    crate(88, 560, 152, row(brush, ['carrot', 'cabbage', 'carrot', 'cabbage'], 88, 536, 142, 1.34)) +
    crate(276, 560, 152, row(brush, ['apple', 'lemon', 'apple', 'orange'], 276, 534, 142, 1.34)) +
    crate(496, 560, 152, row(brush, ['fish', 'redfish', 'fish'], 496, 536, 146, 1.3)) +
    at(384, 580, cat(brush), { scale: 0.86 }) +
    glow(brush, 60, 60, 280, '#fff8d0', 0.3)
  )
}

/** One lantern for each wish. */
const lanterns: DrawPhoto = brush => {
  const afloat: [number, number, number, string][] = [
    [60, 304, 0.34, '#ff9fb8'],
    [150, 296, 0.28, '#ffd27a'],
    [238, 306, 0.36, '#ff9fb8'],
    [356, 298, 0.3, '#b8a0f5'],
    [446, 308, 0.36, '#ffd27a'],
    [540, 300, 0.32, '#ff9fb8'],
    [108, 346, 0.52, '#b8a0f5'],
    [300, 338, 0.46, '#ff9fb8'],
    [500, 356, 0.56, '#ff9fb8'],
    [206, 352, 0.4, '#ffd27a'],
    [404, 344, 0.44, '#ffd27a'],
    [40, 400, 0.74, '#ff9fb8'],
    [552, 414, 0.8, '#b8a0f5'],
    [30, 508, 1.1, '#ffd27a'],
    [560, 540, 1.2, '#ff9fb8'],
  ]
  const rising: [number, number, number][] = [
    [60, 110, 1],
    [140, 50, 0.7],
    [210, 150, 0.6],
    [300, 66, 0.84],
    [384, 176, 0.5],
    [470, 60, 0.62],
    [540, 170, 0.9],
    [26, 210, 0.5],
    [262, 214, 0.36],
  ]
  const hull = 'M74 494Q292 540 510 494Q500 600 440 660H144Q84 600 74 494Z'
  const shore = 'M-10 262Q60 236 150 250T320 246T470 240T594 250V282H-10Z'
  return (
    backdrop(brush.down('#1c1f5c', '#3f3a94', '#7a5fb8', '#c07fb0'), 0, 300) +
    stars(70, 220, 3) +
    glow(brush, 424, 110, 130, '#fff2c0', 0.7) +
    dot(424, 110, 44, brush.ball('#ffffff', '#fff4cc', '#ffe09a')) +
    dot(412, 98, 6, '#f2d48a', 0.5) +
    dot(438, 122, 9, '#f2d48a', 0.5) +
    rising.map(([x, y, scale]) => at(x, y, skyLantern(brush), { scale, turn: ((x * 7) % 16) - 8 })).join('') +
    shape(shore, '#3a3478') +
    tinted(
      stand(houses.inn().front.after, 120, 262, 0.2) +
        stand(houses.lighthouse().front.after, 528, 258, 0.24) +
        stand(houses.bakery().front.after, 214, 258, 0.17),
      [0.62, 0.56, 0.9],
    ) +
    many(12, i => dot(86 + i * 12, 238 + ((i * 5) % 14), 2.2, '#ffe08a')) +
    glow(brush, 528, 140, 40, '#fff4b0', 0.9) +
    sea(brush, 272, 594, ['#6a5ab0', '#3f4a9c', '#23306e'], '#ffd8a8', 9) +
    reflection(424, 280, 440, 26, '#ffeab8') +
    afloat
      .map(
        ([x, y, scale, colour]) =>
          reflection(x, y + 4, y + 4 + 70 * scale, 22 * scale, '#ffc46a') +
          at(x, y, waterLantern(brush, colour), { scale }),
      )
      .join('') +
    tinted(
      person(brush, neighbourGirl, 'glad', 154, 582, 0.46, { gaze: [5, 4] }) +
        person(brush, boy, 'laugh', 432, 582, 0.45),
      [1, 0.88, 0.92],
    ) +
    tinted(person(brush, heroine, 'calm', 292, 586, 0.58, { gaze: [0, 7], tilt: 0 }), [1, 0.95, 0.95]) +
    cloth(brush, hull, brush.down('#d9905a', '#a85c3c', '#6a3a40'), { depth: 8, shade: 0.4, shine: 0.5 }) +
    stroke('M74 494Q292 540 510 494', '#ffd6a0', 12) +
    stroke('M86 536Q292 578 498 536', '#7a4038', 4, 0.6) +
    glow(brush, 292, 490, 180, '#ffd27a', 0.7) +
    at(292, 528, waterLantern(brush), { scale: 1.2 }) +
    at(242, 520, fist(brush, heroine.skin), { scale: 0.84, turn: 70 }) +
    at(342, 520, fist(brush, heroine.skin), { scale: 0.84, turn: -70 }) +
    at(486, 500, cat(brush), { scale: 0.6 }) +
    vignette(brush, '#14144a', 0.66)
  )
}

export const album: Album = {
  group: 1,
  title: '海边的味道',
  photos: [
    { title: '海伯的早餐', caption: '鱼汤很热，故事很大。', pieces: 4, talkId: 8501, scene: breakfast },
    {
      title: '市集第一天',
      caption: '面包、鲜花和鱼，还有一只装作路过的猫。',
      pieces: 6,
      talkId: 8601,
      scene: market,
    },
    { title: '放灯船', caption: '每一盏灯里，都住着一个愿望。', pieces: 9, talkId: 8701, scene: lanterns },
  ],
}
