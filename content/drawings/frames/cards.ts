import { Paints } from '../../kit/paints'
import { many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  box,
  brown,
  cardSize,
  cloud,
  creamRose,
  crown,
  type Draw,
  daisy,
  dot,
  dots,
  faint,
  fish,
  goldStar,
  kite,
  lantern,
  leaf,
  maki,
  type NameCard,
  nigiri,
  oval,
  pearl,
  pinkRose,
  type RoseColours,
  redRose,
  rose,
  type Spot,
  sailboat,
  scallop,
  scatter,
  shape,
  short,
  solid,
  type WonBy,
  white,
} from './kit'

// Name cards. The game puts the rank and the portrait on the left, the name beside them, and a number on the
// right. Ornaments go between name and number, and along the lower edge.

const cardOutline = (inset: number, radius: number) => {
  const [right, bottom] = [cardSize.width - inset, cardSize.height - 6 - inset]
  const turn = (x: number, y: number) => `A${radius} ${radius} 0 0 1 ${x} ${y}`
  return (
    `M${inset + radius} ${inset}H${right - radius}${turn(right, inset + radius)}` +
    `V${bottom - radius}${turn(right - radius, bottom)}H${inset + radius}${turn(inset, bottom - radius)}` +
    `V${inset + radius}${turn(inset + radius, inset)}Z`
  )
}

/** A row of hills or waves along the lower edge. */
const swell = (y: number, height: number, length: number, start = 0) => {
  const half = length / 2
  const wave = `q${half / 2} ${-height} ${half} 0t${half} 0`
  const count = Math.ceil(cardSize.width / length) + 2
  return `M${start - length} ${y}${wave.repeat(count)}V110H${start - length}Z`
}

const letterCard: Draw = paints => {
  const stripes = many(26, i =>
    shape(`M${i * 28 - 6} 100l12 -12h13l-12 12Z`, i % 2 ? '#7cc4ee' : '#ff9a84', 0.8),
  )
  const stamp =
    box(-27, -31, 54, 62, 3, white) +
    many(7, i => dot(-24 + i * 8, -31, 2.6, '#fdf1d8') + dot(-24 + i * 8, 31, 2.6, '#fdf1d8')) +
    box(-22, -25, 44, 50, 3, paints.down('#a8e0f8', '#e8f8ff')) +
    at(0, 2, sailboat(paints), { scale: 1.4 }) +
    stroke('M-20 20q5 -4 10 0t10 0 10 0 10 0', '#4fa8e0', 3)
  const lines = 'M-52 -8q6 -5 12 0t12 0M-52 0q6 -5 12 0t12 0M-52 8q6 -5 12 0t12 0'
  const postmark = [19, 14]
    .map(radius => `<circle r="${radius}" fill="none" stroke="#c98a5a" stroke-width="2"/>`)
    .join('')
  return (
    stripes +
    at(505, 46, solid(paints, stamp, { depth: 1.6, dark: '#a8763a', shade: 0.3 }), { turn: 7 }) +
    faint(0.4, at(470, 58, postmark + stroke(lines, '#c98a5a', 2)))
  )
}

const daisyCard: Draw = paints => {
  const blooms: [number, number, number, string][] = [
    [398, 88, 0.8, '#ffb9cd'],
    [428, 82, 1.1, white],
    [456, 87, 0.8, '#cbb8ff'],
    [486, 74, 1.5, white],
    [514, 84, 1.1, '#ffb9cd'],
    [540, 88, 0.86, white],
    [664, 89, 0.8, white],
    [30, 89, 0.8, '#ffe08a'],
  ]
  const butterfly =
    shape('M0 0C-4 -12 -16 -10 -13 -2C-12 3 -4 3 0 0C-8 2 -9 10 -4 10C0 10 0 4 0 0Z', '#ffb45e') +
    shape('M0 0C4 -12 16 -10 13 -2C12 3 4 3 0 0C8 2 9 10 4 10C0 10 0 4 0 0Z', '#ff9a4f') +
    stroke('M0 -4V7', brown, 2)
  return (
    shape(swell(78, 12, 380, 120), '#cdeea0') +
    shape(swell(88, 10, 300, -60), paints.down('#b4e27e', '#93cf62')) +
    blooms
      .map(
        ([x, y, scale, petal]) =>
          stroke(`M${x} ${y}V100`, '#5fae45', 3 * scale) +
          at(x, 96, leaf(paints), { turn: 48, scale: scale * 0.7 }) +
          at(x, y, daisy(paints, petal), { scale }),
      )
      .join('') +
    at(530, 32, solid(paints, butterfly, { depth: 1.2 }), { turn: 18 })
  )
}

const waveCard: Draw = paints =>
  shape(swell(70, 14, 260, 40), '#a5e0f7', 0.9) +
  at(492, 48, sailboat(paints), { scale: 2.5, turn: -4 }) +
  shape(swell(80, 12, 220, -40), paints.down('#7fd0f2', '#4fb4e6')) +
  stroke('M410 84q10 -8 20 0t20 0M540 86q8 -6 16 0t16 0M60 88q8 -6 16 0t16 0', white, 3, 0.8) +
  stroke('M428 30q6 -7 10 0q4 -7 10 0M548 24q5 -6 8 0q3 -6 8 0', '#6f9fc8', 2.6)

const twinkle = (paints: Paints) =>
  shape('M0 -10Q0 0 10 0Q0 0 0 10Q0 0 -10 0Q0 0 0 -10Z', paints.glow(white, white, '#fffbe0'))

const crownCard: Draw = paints => {
  const rays = many(8, i => at(496, 50, shape('M0 0L-26 -420H26Z', white, 0.2), { turn: i * 45 + 11 }))
  const wreath = many(12, i => {
    const side = i % 2 ? 1 : -1
    const angle = 158 - Math.floor(i / 2) * 22
    const turn = (side * angle * Math.PI) / 180
    const [x, y] = [496 + 33 * Math.sin(turn), 50 - 33 * Math.cos(turn)].map(short) as [number, number]
    return at(x, y, leaf(paints, '#fff6c0', '#f0a020'), { turn: side * (angle - 66), scale: 0.86 })
  })
  const twinkles: Spot[] = [
    [430, 24, 1],
    [560, 26, 1.2],
    [566, 78, 0.8],
    [424, 76, 0.8],
  ]
  return (
    rays +
    solid(paints, wreath, { depth: 1.8, dark: '#9a4a00' }) +
    at(496, 50, crown(paints), { scale: 1.3 }) +
    scatter(twinkles, () => twinkle(paints))
  )
}

const pine = (paints: Paints, x: number, y: number, scale: number) =>
  at(
    x,
    y,
    shape('M-3 0H3V-8H-3Z', '#6b4a4a') +
      shape(
        'M0 -52L11 -34H7L16 -20H10L20 -5H-20L-10 -20H-16L-7 -34H-11Z',
        paints.across('#6fb8a8', '#3a7f8a'),
      ) +
      shape(
        'M0 -52L11 -34Q4 -38 0 -34Q-5 -39 -11 -34ZM-16 -20Q-9 -25 -4 -20Q2 -26 16 -20L10 -27H-10Z',
        white,
        0.92,
      ),
    { scale },
  )

const snowCard: Draw = paints => {
  const house =
    box(-22, -28, 44, 30, 2, paints.down('#d98a68', '#b5654c')) +
    box(-13, -20, 11, 12, 2, '#ffe08a') +
    box(4, -18, 11, 20, 5, '#7a4038') +
    box(8, -52, 8, 16, 1, '#a85a48') +
    paints.piece(
      'M-31 -24L-3 -50Q0 -53 3 -50L31 -24Q34 -18 26 -19Q20 -16 14 -20Q6 -15 -2 -20Q-10 -15 -16 -20Q-24 -15 -30 -19Z',
      white,
      {
        depth: 2,
        dark: '#6a94dc',
      },
    )
  const flakes = many(22, i => dot((i * 97) % 690, 12 + ((i * 41) % 66), 1.6 + (i % 3) * 0.8, white, 0.75))
  return (
    flakes +
    shape(swell(80, 16, 420, 60), '#a9cdf2') +
    dot(484, 62, 34, paints.glow('#ffe08acc', '#ffe08a00')) +
    pine(paints, 434, 86, 0.9) +
    pine(paints, 540, 88, 1.05) +
    at(488, 84, house, { scale: 0.98 }) +
    pine(paints, 452, 92, 0.66) +
    shape(swell(90, 10, 340, -100), paints.down(white, '#dcecff'))
  )
}

const lanternCard: Draw = paints => {
  const curl = stroke(
    'M-14 6H14M-14 6C-21 -2 -10 -11 -4 -4C-2 -15 13 -13 11 -2C19 -5 22 6 14 6',
    '#ffc85a',
    3,
  )
  return (
    stroke('M380 -2Q470 26 580 -2', '#ffcf6a', 2.4) +
    scatter(
      [
        [424, 7, 1],
        [462, 11, 1.4],
        [508, 11, 1.7],
        [550, 6, 1.1],
      ],
      () => dot(0, 18, 26, paints.glow('#ffcf6a99', '#ffcf6a00')) + lantern(paints),
    ) +
    faint(
      0.55,
      many(7, i => at(30 + i * 106, 88 - (i % 2) * 5, curl, { scale: 0.8 + (i % 3) * 0.16 })),
    )
  )
}

const roseCard: Draw = paints => {
  const blooms: [x: number, y: number, scale: number, colours: RoseColours][] = [
    [412, 88, 0.9, redRose],
    [440, 80, 1.4, pinkRose],
    [474, 84, 1.2, creamRose],
    [504, 74, 1.8, redRose],
    [538, 86, 1.2, pinkRose],
    [562, 91, 0.8, creamRose],
  ]
  const leaves = many(11, i =>
    at(398 + i * 17, 96, leaf(paints, '#a8dc8c', '#3f8f58'), { turn: ((i * 53) % 80) - 40, scale: 1.3 }),
  )
  const petals = many(9, i =>
    at((i * 83 + 40) % 690, 14 + ((i * 37) % 70), shape('M0 -6Q7 -2 0 7Q-7 -2 0 -6Z', '#ff9ab0', 0.45), {
      turn: i * 50,
    }),
  )
  return (
    petals +
    solid(paints, leaves, { depth: 1.8, dark: '#0a4a2a' }) +
    blooms.map(([x, y, scale, colours]) => at(x, y, rose(paints, colours), { scale })).join('')
  )
}

const kiteCard: Draw = paints =>
  at(430, 34, cloud(paints), { scale: 1.1 }) +
  at(572, 66, cloud(paints), { scale: 0.9 }) +
  shape(swell(88, 12, 380, 90), '#c8ecA0'.toLowerCase()) +
  shape(swell(94, 8, 280, -40), '#a8dc7c') +
  stroke('M500 52C492 70 512 76 500 98M546 38C552 56 538 60 546 78', white, 2.4) +
  at(496, 36, kite(paints), { scale: 1.7, turn: 14 }) +
  at(548, 26, kite(paints), { scale: 0.9, turn: -16 }) +
  at(458, 66, kite(paints), { scale: 0.66, turn: 24 })

const sushiCard: Draw = paints => {
  const dish = (x: number, colour: string, food: string) =>
    at(
      x,
      0,
      oval(0, 84, 27, 6, '#5a3a28', 0.25) +
        box(-25, 74, 50, 8, 4, colour) +
        box(-14, 80, 28, 5, 2, colour) +
        at(0, 64, food, { scale: 1.15 }),
    )
  return (
    many(13, i => shape(`M${i * 58 - 10} 0h46v13a23 14 0 0 1 -46 0Z`, i % 2 ? '#ffdccb' : '#ffc9b4', 0.55)) +
    box(-10, 84, 730, 22, 0, paints.down('#e8b27a', '#c98a52')) +
    many(30, i => stroke(`M${i * 26} 88V100`, '#9a6233', 2, 0.4)) +
    dish(366, '#ffcf5a', maki(paints, '#ff5f7a')) +
    dish(422, '#ff8fae', nigiri(paints)) +
    dish(480, '#8fd46a', nigiri(paints, '#ffe98a', '#ffbd2e')) +
    dish(534, '#6cc6ee', maki(paints))
  )
}

const pearlCard: Draw = paints => {
  const coral = (x: number, scale: number, colour: string) =>
    at(
      x,
      100,
      solid(
        paints,
        stroke('M0 0V-30M0 -8Q-14 -10 -14 -26M0 -16Q12 -18 12 -34M-14 -18Q-22 -20 -22 -30', colour, 7),
        { depth: 1.8 },
      ),
      { scale },
    )
  return (
    many(5, i =>
      shape(`M${60 + i * 150} -4L${i * 150 - 20} 110H${50 + i * 150}L${100 + i * 150} -4Z`, white, 0.09),
    ) +
    coral(410, 1.1, '#ff8f8a') +
    coral(562, 0.9, '#ffb45e') +
    coral(24, 0.6, '#ff8f8a') +
    coral(670, 0.6, '#c79af0') +
    shape(swell(92, 8, 300, 30), paints.down('#ffe9c0', '#f2cf94')) +
    at(492, 70, scallop(paints), { scale: 2.5 }) +
    at(492, 80, pearl(paints, 10)) +
    at(548, 34, fish(paints, '#ffe08a', '#ff9a3c', '#ff7a4f'), { scale: 1.1 }) +
    at(436, 26, fish(paints, '#ffd0e0', '#f27aa8'), { scale: 0.8, mirrored: true }) +
    dots(
      [
        [520, 44, 4],
        [528, 30, 3],
        [516, 20, 2.2],
      ],
      paints.ball(white, '#c8f4ff', '#7fd0f0'),
      0.85,
    )
  )
}

/** Clouds along the lower edge, to the left and right of the ornaments. */
const cloudBank = (paints: Paints) =>
  [20, 92, 170, 250, 330, 640, 700]
    .map((x, i) => at(x, 96, cloud(paints), { scale: 1.5 + (i % 3) * 0.3 }))
    .join('')

const moonCard: Draw = paints =>
  many(26, i => dot((i * 131) % 690, 10 + ((i * 29) % 60), 1 + (i % 3) * 0.6, white, 0.8)) +
  dot(500, 48, 62, paints.glow('#ffe9a0aa', '#ffe9a000')) +
  dot(500, 46, 33, paints.ball('#fffbe0', '#ffe69a', '#f7bf4f')) +
  dot(490, 38, 5, '#f0b84a', 0.35) +
  dot(512, 54, 7, '#f0b84a', 0.35) +
  at(444, 78, cloud(paints, '#8a86d8'), { scale: 1.7 }) +
  at(552, 82, cloud(paints, '#8a86d8'), { scale: 1.9 }) +
  at(498, 90, cloud(paints, '#8a86d8'), { scale: 1.4 }) +
  faint(0.22, cloudBank(paints)) +
  at(566, 24, goldStar(paints, 8), { turn: 14 }) +
  at(428, 28, goldStar(paints, 6))

const cloudCard: Draw = paints => {
  const rainbow = ['#ff9a9a', '#ffc98a', '#fff0a0', '#b4ecae', '#a0dcfa', '#c9b8fa']
    .map((colour, i) =>
      stroke(`M${432 + i * 7} 92A${66 - i * 7} ${66 - i * 7} 0 0 1 ${564 - i * 7} 92`, colour, 7.6),
    )
    .join('')
  return (
    solid(paints, rainbow, { depth: 2, dark: '#8a6ab8', shade: 0.3 }) +
    at(434, 84, cloud(paints), { scale: 1.9 }) +
    at(560, 84, cloud(paints), { scale: 1.9 }) +
    faint(0.75, cloudBank(paints)) +
    at(498, 74, goldStar(paints, 10), { turn: 12 })
  )
}

interface CardLook {
  face: [light: string, deep: string]
  edge: string
  ink?: string
}

function card(name: string, wonBy: WonBy, { face, edge, ink = brown }: CardLook, draw: Draw): NameCard {
  const svg = () => {
    const paints = new Paints()
    const inside = cardOutline(5, 23)
    const body =
      at(0, 6, shape(cardOutline(0, 28), edge)) +
      shape(cardOutline(0, 28), wonBy === 'leaderboard' ? paints.down('#fff6c0', '#ffc93a') : white) +
      `<g clip-path="${paints.clip(inside)}">${shape(inside, paints.down(...face))}${draw(paints)}</g>`
    return paints.svg(cardSize.width, cardSize.height, body)
  }
  return { name, wonBy, ink, svg }
}

/** Saves refer to these by index: add new ones at the end. */
export const nameCards = {
  letter: card('海风来信', 'start', { face: ['#fffcf4', '#fdeccb'], edge: '#d9a45d' }, letterCard),
  daisies: card('花田小路', 'pass', { face: ['#fcfff2', '#e4f6c2'], edge: '#8fbf5a' }, daisyCard),
  waves: card('碧海扬帆', 'leaderboard', { face: ['#f2fcff', '#c4ecfb'], edge: '#d98f1c' }, waveCard),
  crown: card('金榜题名', 'leaderboard', { face: ['#fff3b4', '#ffcf58'], edge: '#c97a14' }, crownCard),
  snow: card('雪夜归人', 'pass', { face: ['#4a79c8', '#80b0ea'], edge: '#3f66a8', ink: white }, snowCard),
  lanterns: card(
    '火树银花',
    'festival',
    { face: ['#c9303a', '#ee5f48'], edge: '#8a1a28', ink: white },
    lanternCard,
  ),
  roses: card('玫瑰花园', 'shop', { face: ['#fff8f8', '#ffdfe4'], edge: '#e08aa0' }, roseCard),
  kite: card('纸鸢满天', 'festival', { face: ['#c9eefc', '#f4fcff'], edge: '#6cb4dc' }, kiteCard),
  sushi: card('回转寿司', 'festival', { face: ['#fffaf2', '#ffe9d6'], edge: '#d98a5a' }, sushiCard),
  pearls: card('珊瑚海', 'shop', { face: ['#3fb8d4', '#2a8fc0'], edge: '#1c6a94', ink: white }, pearlCard),
  moon: card('月满小镇', 'festival', { face: ['#4a4196', '#8a78d8'], edge: '#332c70', ink: white }, moonCard),
  clouds: card('云端彩虹', 'pass', { face: ['#dff2ff', '#fff0f6'], edge: '#9ab4e4' }, cloudCard),
} satisfies Record<string, NameCard>
export type NameCardName = keyof typeof nameCards
