import { Paints } from '../../kit/paints'
import { many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  cloud,
  creamRose,
  crown,
  type Draw,
  daisy,
  dot,
  dots,
  frameOpening,
  frameSize,
  goldStar,
  type HeadFrame,
  kite,
  lantern,
  leaf,
  maki,
  nigiri,
  oval,
  paw,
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
  snowflake,
  solid,
  star,
  type WonBy,
  white,
} from './kit'

export const middle = frameSize / 2

/** The point at this angle, clockwise from the top, and this far from the middle. */
const spot = (angle: number, reach: number): [number, number] => {
  const turn = (angle * Math.PI) / 180
  return [short(middle + reach * Math.sin(turn)), short(middle - reach * Math.cos(turn))]
}
const put = (angle: number, reach: number, body: string, scale = 1, turn = 0) =>
  at(...spot(angle, reach), body, { scale, turn })

const arc = (radius: number, from: number, to: number) =>
  `M${spot(from, radius).join(' ')}A${radius} ${radius} 0 ${to - from > 180 ? 1 : 0} 1 ${spot(to, radius).join(' ')}`

const ring = (outer: number, inner = frameOpening / 2 - 1) => {
  const round = (radius: number, way: number) =>
    `M${middle} ${middle - radius}A${radius} ${radius} 0 1 ${way} ${middle} ${middle + radius}` +
    `A${radius} ${radius} 0 1 ${way} ${middle} ${middle - radius}Z`
  return round(outer, 1) + round(inner, 0)
}

/** A light edge around the opening sets the head off from the frame. */
const innerRim = (colour = white, opacity = 0.75) => stroke(arc(50.5, 0, 359.9), colour, 2, opacity)

const laurel = (paints: Paints, light: string, deep: string, dark: string) =>
  solid(
    paints,
    [96, 114, 132, 150]
      .flatMap(angle => [angle, -angle])
      .map(angle => put(angle, 61, leaf(paints, light, deep), 0.82, angle < 0 ? angle + 66 : angle - 66))
      .join(''),
    { depth: 1.6, dark },
  )

const woodFrame: Draw = paints => {
  const growth: [radius: number, from: number, to: number][] = [
    [53, 12, 70],
    [57, 30, 120],
    [54, 100, 168],
    [59, 140, 200],
    [55, 196, 262],
    [58, 250, 330],
    [53, 292, 350],
  ]
  const grain = growth.map(([radius, from, to]) => stroke(arc(radius, from, to), '#9a5a22', 1.3, 0.4))
  return (
    paints.piece(ring(62), paints.slant('#ffe9c0', '#e9b26c', '#b8743a'), {
      depth: 3,
      dark: '#6a3208',
      on: grain.join(''),
    }) +
    innerRim('#fff3d8') +
    [45, 135, 225, 315]
      .map(angle => put(angle, 56, dot(0, 0, 3.4, paints.ball('#fff2b0', '#f2b93a', '#b8741c'))))
      .join('') +
    at(
      70,
      14,
      solid(
        paints,
        at(0, 0, leaf(paints), { turn: -62 }) + at(0, 0, leaf(paints), { turn: 50, scale: 0.84 }),
      ),
    )
  )
}

const daisyFrame: Draw = paints => {
  const leaves = many(20, i =>
    put(i * 18 + 4, 56 + (i % 2) * 3, leaf(paints), 0.8, i * 18 + (i % 2 ? 52 : 112)),
  )
  const flowers: [number, number, number, string][] = [
    [226, 56, 1.36, white],
    [200, 58, 1.02, '#ffb9cd'],
    [252, 59, 0.98, '#cbb8ff'],
    [274, 57, 0.7, '#ffe08a'],
    [178, 59, 0.72, white],
    [44, 57, 1.14, white],
    [66, 59, 0.8, '#ffb9cd'],
    [22, 59, 0.76, '#cbb8ff'],
  ]
  return (
    paints.piece(ring(59), paints.slant('#b8e88a', '#6fbf5a', '#3f8f48'), { depth: 2.4, dark: '#0f4a20' }) +
    solid(paints, leaves, { depth: 1.6, dark: '#0f4a20' }) +
    flowers.map(([angle, reach, scale, petal]) => put(angle, reach, daisy(paints, petal), scale)).join('')
  )
}

const lifebuoyFrame: Draw = paints => {
  const rope = [0, 90, 180, 270]
    .map(from => {
      const [start, end] = [spot(from - 32, 60), spot(from + 32, 60)]
      const line = `M${start.join(' ')}Q${spot(from, 77).join(' ')} ${end.join(' ')}`
      return stroke(line, '#b9763d', 4) + stroke(line, '#f6cf94', 2.4)
    })
    .join('')
  const bands = [45, 135, 225, 315]
    .map(
      angle =>
        `<path d="${arc(56, angle - 17, angle + 17)}" fill="none" stroke="#f5583c" stroke-width="20"/>`,
    )
    .join('')
  const gull =
    paints.piece(
      'M-11 5C-13 -3 -6 -8 1 -7C2 -14 13 -14 13 -6C13 5 4 9 -2 9C-8 9 -10 8 -11 5Z',
      paints.down(white, '#e6eef8'),
      {
        depth: 1.8,
        dark: '#5a78a8',
      },
    ) +
    shape('M-16 0Q-6 -6 3 1Q-3 8 -16 0Z', '#a9bdd6') +
    shape('M12 -8L19 -5L12 -3.5Z', '#ffa52e') +
    dot(8.4, -7.4, 1.5, '#3a2a40')
  return (
    rope +
    paints.piece(ring(61.5, 48.5), paints.slant(white, '#fff8ec', '#ead9c2'), {
      depth: 3.4,
      dark: '#7a3a20',
      on: bands,
    }) +
    at(72, 15, gull, { scale: 0.98 })
  )
}

const crownFrame: Draw = paints =>
  laurel(paints, '#fff3b0', '#f0a020', '#8a3a00') +
  paints.piece(ring(59.5), paints.slant('#fff5bc', '#ffcb3d', '#e5860f'), {
    depth: 3,
    dark: '#8a3a00',
    shade: 0.5,
    shine: 0.8,
  }) +
  many(24, i => put(i * 15 + 7.5, 55.5, dot(0, 0, 1.3, '#fff6cc'))) +
  innerRim('#fffbe0') +
  [60, 120, 180, 240, 300]
    .map(angle =>
      put(angle, 55.5, dot(0, 0, angle === 180 ? 5 : 3.8, paints.ball('#ffe0e6', '#f5485e', '#b81c3c'))),
    )
    .join('') +
  at(70, 20, crown(paints), { scale: 1.08 })

const snowFrame: Draw = paints => {
  const drifts =
    'M14 52C7 40 20 18 36 12C44 2 60 1 70 3C82 0 96 4 104 12C120 17 132 38 126 52C122 58 117 50 116 45C112 48 108 42 107 36' +
    'C102 38 98 32 96 28C88 30 84 20 78 22C72 30 66 20 60 21C54 27 48 24 45 27C44 34 36 32 33 36C33 44 26 42 24 46C23 52 18 58 14 52Z'
  const lengths = [9, 14, 10, 16, 9, 12]
  const icicles = lengths.map((length, i) => {
    const [x, y] = spot(146 + i * 15, 59)
    const waist = short(length * 0.6)
    return shape(
      `M${x - 3} ${y}h6q-1.5 ${waist} -3 ${length}q-1.5 ${waist - length} -3 ${-length}Z`,
      '#c4ecff',
    )
  })
  return (
    solid(paints, icicles.join(''), { depth: 1.2, dark: '#2a6ab8' }) +
    paints.piece(ring(61), paints.slant('#e2f6ff', '#8fcdf5', '#4f93dc'), { depth: 3, dark: '#143f8a' }) +
    [100, 130, 160, 200, 230, 260]
      .map((angle, i) => put(angle, 55.5, snowflake(white, 2), i % 2 ? 0.42 : 0.56))
      .join('') +
    innerRim() +
    paints.piece(drifts, paints.down(white, '#f2f9ff'), { depth: 3, dark: '#5a96dc', shade: 0.6, shine: 0 }) +
    put(133, 57, solid(paints, snowflake('#f4fbff', 3.4), { depth: 1, dark: '#2a6ab8' }), 1.3) +
    // A robin has found the warmest place
    at(
      97,
      9,
      paints.piece(
        'M-9 4C-10 -5 -2 -10 4 -8C11 -7 11 3 6 7C1 10 -7 9 -9 4Z',
        paints.down('#b98a68', '#8a5f45'),
        { depth: 1.6 },
      ) +
        shape('M1 -2C8 -4 10 3 5 6.5C1 8 -2 2 1 -2Z', '#ff7a4f') +
        shape('M9.5 -4L14 -2L9.5 -.8Z', '#ffc04a') +
        dot(5.4, -3.8, 1.4, '#2a1a20') +
        shape('M-8 2L-16 -2L-9 6Z', '#8a5f45'),
    )
  )
}

const lanternFrame: Draw = paints => {
  const curl = stroke('M-7 3H6M-7 3C-10 -1 -5 -5 -2 -2C-1 -7 6 -6 5 -1C9 -2 10 3 6 3', '#ffd873', 1.8)
  const plum = daisy(paints, '#ff9fb4', '#ffd34f')
  return (
    paints.piece(ring(61), paints.slant('#ff8a68', '#e8402f', '#b31f28'), { depth: 3, dark: '#5a0810' }) +
    stroke(arc(59, 0, 359.9), '#ffd873', 1.6, 0.9) +
    innerRim('#ffe9a8', 1) +
    [66, 150, 180, 210, 294]
      .map(angle => put(angle, 55, curl, 0.74, angle > 90 && angle < 270 ? angle - 180 : angle))
      .join('') +
    at(17, 76, lantern(paints), { scale: 1.26 }) +
    at(123, 76, lantern(paints), { scale: 1.26 }) +
    put(
      0,
      58,
      at(-13, 3, plum, { scale: 0.78 }) +
        at(13, 3, plum, { scale: 0.78 }) +
        at(0, 0, daisy(paints, white, '#ffb92e'), { scale: 1.14 }),
    )
  )
}

const roseFrame: Draw = paints => {
  const vine = many(14, i =>
    put(i * 26, 57 + (i % 2 ? 2 : -1), leaf(paints, '#a8dc8c', '#3f8f58'), 0.74, i * 26 + (i % 2 ? 66 : 118)),
  )
  const blooms: [angle: number, reach: number, scale: number, colours: RoseColours][] = [
    [312, 57, 1.34, redRose],
    [286, 58, 1.04, pinkRose],
    [338, 59, 1, creamRose],
    [262, 59, 0.74, creamRose],
    [2, 60, 0.72, pinkRose],
    [132, 57, 1.24, pinkRose],
    [156, 59, 0.94, redRose],
    [108, 59, 0.84, creamRose],
  ]
  return (
    paints.piece(ring(59.5), paints.slant('#ffe6ea', '#ffb3c2', '#e8809c'), { depth: 2.6, dark: '#8a1a46' }) +
    innerRim() +
    solid(paints, vine, { depth: 1.4, dark: '#0a4a2a' }) +
    blooms.map(([angle, reach, scale, colours]) => put(angle, reach, rose(paints, colours), scale)).join('')
  )
}

const kiteFrame: Draw = paints => {
  const tail = 'M103 39C116 52 128 66 120 84C112 102 128 112 108 124'
  const bow = (x: number, y: number, turn: number, colour: string) =>
    at(x, y, shape('M0 0L-6 -4V4ZM0 0L6 -4V4Z', colour), { turn, scale: 1.1 })
  const bows = bow(118, 60, 30, '#ff8a68') + bow(121, 82, 100, '#ffd34f') + bow(117, 104, 60, '#ff7ba6')
  return (
    paints.piece(ring(61), paints.slant('#e6f9ff', '#9fdcf8', '#58b0ea'), { depth: 3, dark: '#0f4a8a' }) +
    innerRim() +
    [140, 190, 330].map((angle, i) => put(angle, 55.5, dot(0, 0, 2 + i * 0.4, white, 0.8))).join('') +
    stroke(tail, white, 3.4) +
    stroke(tail, '#f5673f', 1.6) +
    solid(paints, bows, { depth: 1 }) +
    at(105, 25, kite(paints), { scale: 1.42, turn: 34 }) +
    at(27, 112, cloud(paints), { scale: 1.24 }) +
    at(14, 62, cloud(paints), { scale: 0.62 })
  )
}

const waveFrame: Draw = paints => {
  const surf =
    'M7 60C4 84 14 112 38 126C62 140 92 138 110 122C128 106 136 84 132 66C138 40 112 36 110 52C110 60 118 62 121 57' +
    'C122 66 118 74 112 76C104 76 106 90 98 98C82 120 52 118 38 102C28 92 26 80 22 76C12 76 14 66 7 60Z'
  const crest =
    'M132 66C138 40 112 36 110 52C110 60 118 62 121 57C116 53 120 46 126 51C129 54 130 60 128 68C126 92 108 118 78 124C108 124 130 96 132 66Z'
  const foam: Spot[] = [
    [24, 96, 4],
    [36, 112, 5.4],
    [52, 121, 4.2],
    [66, 124, 5.6],
    [84, 121, 4],
    [97, 112, 5],
  ]
  return (
    paints.piece(ring(59), paints.slant('#dff7ff', '#8adcf2', '#3fa8dc'), { depth: 2.8, dark: '#0a4a8a' }) +
    innerRim() +
    at(22, 52, sailboat(paints), { scale: 1.24, turn: -10 }) +
    paints.piece(surf, paints.down('#9ce8f6', '#3fb0e4', '#2272c4'), {
      depth: 3,
      dark: '#0a2f7a',
      shine: 0.8,
    }) +
    shape(crest, white, 0.92) +
    dots(foam, white, 0.9) +
    dots(
      [
        [104, 30, 3],
        [112, 22, 2.2],
        [96, 20, 1.8],
      ],
      paints.ball(white, '#a8e4fa', '#4fa8e0'),
    )
  )
}

const sushiFrame: Draw = paints => {
  const rice = many(44, i => {
    const turn = (i * 47) % 180
    return put(i * 8.2, 53.5 + ((i * 5) % 4) * 1.4, oval(0, 0, 2.7, 1.5, i % 3 ? white : '#efe3cd'), 1, turn)
  })
  const sticks = stroke('M93 2L129 44', '#c9502f', 4) + stroke('M103 0L134 38', '#e8744a', 4)
  const ends = stroke('M93 2L100 10M103 0L110 8', '#ffd873', 4)
  return (
    solid(paints, sticks + ends, { depth: 1.4, dark: '#5a1408' }) +
    paints.piece(ring(63.5), paints.slant('#5f9a78', '#2f6048', '#183f30'), { depth: 2.6, dark: '#04180f' }) +
    paints.piece(ring(60), '#fbf4e6', { depth: 2, dark: '#8a7458', on: rice }) +
    at(29, 114, nigiri(paints), { scale: 1.34, turn: 12 }) +
    at(67, 127, maki(paints), { scale: 1.1 }) +
    at(101, 119, nigiri(paints, '#ffe98a', '#ffbd2e'), { scale: 1.14, turn: -20 }) +
    at(20, 25, maki(paints, '#ff5f7a'), { scale: 1.04 }) +
    put(272, 60, leaf(paints, '#c4f090', '#5fb04a'), 0.9, -24)
  )
}

const pearlFrame: Draw = paints =>
  paints.piece(ring(60), paints.slant('#fff4ea', '#ffcab8', '#ee9a9a'), { depth: 3, dark: '#8a2a4a' }) +
  innerRim() +
  many(22, i => (i > 8 && i < 14 ? '' : put(i * 16.4, 55.5, pearl(paints, 3.8 + (i % 2) * 1.1)))) +
  at(38, 121, scallop(paints, '#fff4d8', '#ffb46e'), { scale: 1, turn: 30 }) +
  at(102, 121, scallop(paints, '#f2e6ff', '#b59af0'), { scale: 1, turn: -30 }) +
  at(70, 125, scallop(paints), { scale: 1.4 }) +
  at(70, 128, pearl(paints, 5.4)) +
  at(70, 12, solid(paints, star('#ff9d6a', 11), { depth: 2, dark: '#8a2a10' }), { turn: 14 })

const moonFrame: Draw = paints => {
  const crescent = 'M84 6.5A65 65 0 1 0 134 84A57.5 57.5 0 1 1 84 6.5Z'
  const fur = paints.ball(white, '#fffaf6', '#e2d3ea')
  const rabbit =
    paints.piece(
      'M-7 -9C-14 -24 -9 -31 -5 -28C-1 -25 -1 -16 -1 -10C1 -18 5 -27 9 -25C13 -22 9 -12 5 -7Z',
      fur,
      {
        depth: 1.6,
        dark: '#7a5aa8',
      },
    ) +
    stroke('M-6 -13Q-9 -21 -6.5 -24M5 -11Q8 -17 8 -21', '#ffb3c6', 2.2) +
    paints.piece(
      'M-13 14C-17 6 -12 0 -8 -1C-13 -9 -5 -14 1 -13C9 -13 12 -5 8 0C15 4 17 12 12 16C4 19 -9 19 -13 14Z',
      fur,
      {
        depth: 2.2,
        dark: '#7a5aa8',
      },
    ) +
    dot(-4.6, -5, 1.5, '#3a2440') +
    dot(4, -5, 1.5, '#3a2440') +
    stroke('M-1.5 -2Q-.3 -.8 1 -2', '#d9676a', 1.3) +
    dot(-7.4, -2.4, 1.9, '#ffa8b8', 0.8) +
    dot(6.8, -2.4, 1.9, '#ffa8b8', 0.8) +
    dot(0, 8, 5, paints.ball('#fff0c0', '#f5c25a', '#d08a2e')) +
    stroke('M-2.4 8H2.4M0 5.6V10.4', '#b8681c', 1.1, 0.7)
  return (
    paints.piece(ring(60), paints.slant('#a9a2f5', '#6a62d0', '#3f3a94'), { depth: 2.8, dark: '#12104a' }) +
    innerRim('#d9d4ff') +
    [18, 44, 70, 92]
      .map((angle, i) => put(angle, 55.5, i % 2 ? dot(0, 0, 1.5, white) : star('#fff3b0', 4)))
      .join('') +
    paints.piece(crescent, paints.slant('#fff8cc', '#ffdc6e', '#f5a92e'), {
      depth: 3,
      dark: '#9a4a00',
      shine: 0.8,
    }) +
    dot(17, 62, 3, '#f0b03a', 0.4) +
    dot(22, 92, 4.2, '#f0b03a', 0.4) +
    dot(36, 115, 2.6, '#f0b03a', 0.4) +
    at(108, 112, rabbit, { scale: 1.06 }) +
    at(112, 22, goldStar(paints, 9), { turn: 14 }) +
    at(97, 10, goldStar(paints, 5))
  )
}

const cloudFrame: Draw = paints => {
  const rainbow = ['#ff9a9a', '#ffc98a', '#fff0a0', '#b4ecae', '#a0dcfa', '#c9b8fa']
    .map((colour, i) => stroke(arc(62 - i * 2.2, -112, 112), colour, 2.8))
    .join('')
  return (
    solid(paints, rainbow, { depth: 2.4, dark: '#6a4a9a', shade: 0.4 }) +
    innerRim(white, 0.9) +
    scatter(
      [
        [17, 98, 0.96],
        [123, 98, 0.96],
        [38, 119, 1.16],
        [103, 119, 1.16],
        [70, 129, 1.06],
      ],
      () => cloud(paints),
    ) +
    at(106, 20, goldStar(paints, 11), { turn: 16 }) +
    at(124, 42, goldStar(paints, 5.5)) +
    at(
      70,
      128,
      solid(paints, shape('M0 7C-11 -1 -7 -8 -2.5 -7Q0 -6.4 0 -4Q0 -6.4 2.5 -7C7 -8 11 -1 0 7Z', '#ff8fa8'), {
        depth: 1.4,
      }),
    )
  )
}

const catFrame: Draw = paints => {
  const fur = paints.slant('#ffe0a8', '#ffb45e', '#ee8a34')
  const ear = 'M-14 12C-15 -2 -12 -14 -8 -14C-2 -14 10 -2 14 8Z'
  const inner = 'M-8 8C-9 -1 -7 -7 -5.5 -7C-2 -7 4 0 7 6Z'
  const ears =
    at(31, 24, shape(ear, '#ffc274') + shape(inner, '#ff9fae'), { turn: -12, scale: 1.42 }) +
    at(109, 24, shape(ear, '#f9a24a') + shape(inner, '#ff9fae'), { turn: 12, scale: 1.42, mirrored: true })
  const stripes = [-20, 0, 20, 78, 92, 268, 282]
    .map(angle =>
      stroke(
        `M${spot(angle, 63).join(' ')}L${spot(angle, angle % 20 ? 56 : 54).join(' ')}`,
        '#c9682a',
        4,
        0.85,
      ),
    )
    .join('')
  return (
    solid(paints, ears, { depth: 2.2, dark: '#8a3a10' }) +
    paints.piece(ring(60.5), fur, { depth: 3.2, dark: '#8a3a10', on: stripes }) +
    innerRim('#fff3e0') +
    at(47, 122, paw(paints, '#fff3e0'), { scale: 1.14, turn: 14 }) +
    at(93, 122, paw(paints, '#fff3e0'), { scale: 1.14, turn: -14 }) +
    at(
      70,
      128,
      dot(0, 0, 6, paints.ball('#fff6b8', '#ffc93a', '#d98a1c')) +
        stroke('M-5 -.5H5', '#a85a14', 1.3) +
        dot(0, 2.4, 1.3, '#8a4410'),
    )
  )
}

function frame(name: string, wonBy: WonBy, draw: Draw): HeadFrame {
  const svg = () => {
    const paints = new Paints()
    // The frame throws a shadow on the head
    const shadow = `<g filter="${paints.blur(2.4)}">${stroke(arc(48.5, -115, 115), '#4a1f10', 6, 0.3)}</g>`
    return paints.svg(frameSize, frameSize, shadow + draw(paints))
  }
  return { name, wonBy, svg }
}

/** Saves refer to these by index: add new ones at the end. */
export const headFrames = {
  wood: frame('原木圆窗', 'start', woodFrame),
  kite: frame('春日纸鸢', 'festival', kiteFrame),
  sushi: frame('寿司圆舞', 'festival', sushiFrame),
  daisies: frame('雏菊花环', 'pass', daisyFrame),
  lifebuoy: frame('海鸥救生圈', 'shop', lifebuoyFrame),
  crown: frame('金冠桂叶', 'leaderboard', crownFrame),
  snow: frame('初雪知更', 'pass', snowFrame),
  lanterns: frame('上元灯火', 'festival', lanternFrame),
  roses: frame('玫瑰来信', 'shop', roseFrame),
  waves: frame('乘风破浪', 'leaderboard', waveFrame),
  pearls: frame('珍珠贝', 'shop', pearlFrame),
  moon: frame('月兔团圆', 'festival', moonFrame),
  clouds: frame('云上彩虹', 'pass', cloudFrame),
  cat: frame('橘猫抱抱', 'shop', catFrame),
} satisfies Record<string, HeadFrame>
export type HeadFrameName = keyof typeof headFrames
