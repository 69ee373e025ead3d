import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  around,
  boxShadow,
  cell,
  cloud,
  type HouseLook,
  house,
  type Pair,
  resized,
  solid,
  star,
  strung,
  type World,
  wanted,
  within,
} from '../kit/drawing'

const sandy = { depth: 3, dark: '#7a4a1a', shade: 0.42, shine: 0.6 }

/** x and y are the foot; 250 high. Leans to the right. */
function palm(paints: Paints, x: number, y: number, scale = 1, mirrored = false): string {
  const leaf = (turn: number, length: number) =>
    `<path transform="rotate(${turn})" d="M0 0C${length * 0.3} -26 ${length * 0.8} -20 ${length} 16` +
    `C${length * 0.8} 4 ${length * 0.6} 2 ${length * 0.52} 10C${length * 0.42} 0 ${length * 0.3} 2 ${length * 0.24} 8` +
    `C${length * 0.16} 0 ${length * 0.06} 4 0 0Z" fill="${paints.across('#4fae4c', '#9be068')}"/>`
  const trunk = 'M-12 0C-12 -70 -4 -140 22 -204L36 -198C18 -136 12 -70 15 0Q0 8 -12 0Z'
  const rings = many(9, row =>
    stroke(`M${-14 + row * row * 0.42} ${-16 - row * 21}q14 8 30 0`, '#8a5a30', 3, 0.5),
  )
  return at(
    x,
    y,
    oval(6, 2, 50, 9, '#a9702f', 0.3) +
      paints.piece(trunk, paints.across('#e0aa70', '#a86f3c'), { depth: 4, on: rings }) +
      at(
        29,
        -202,
        solid(
          paints,
          each([-164, -122, -76, -30, 8, 42, 140, 174], turn => leaf(turn, 92)),
          4,
          '#0f4a2a',
          0.4,
        ) + solid(paints, disc(-9, 8, 10, '#a8703c') + disc(10, 10, 10, '#8f5a2c'), 3),
      ),
    { scale, mirrored },
  )
}

function sailboat(paints: Paints, x: number, y: number, scale: number, hull: Pair): string {
  const sail = { depth: 3, dark: '#b0703a' }
  return at(
    x,
    y,
    oval(0, 3, 46, 5, '#1f7fae', 0.35) +
      shape(slab(-2, -78, 4, 68, 2), '#a8703c') +
      paints.piece('M5 -76Q44 -44 40 -16H5Z', paints.down('#ffffff', '#ffe9c8'), sail) +
      paints.piece('M-5 -66Q-30 -38 -32 -16H-5Z', paints.down('#ffdf8a', '#ffb04a'), sail) +
      paints.piece('M-44 -13H46Q40 4 26 4H-24Q-38 4 -44 -13Z', paints.down(...hull), { depth: 3 }),
    { scale },
  )
}

/** x and y are the foot of the pole; 170 high. */
function parasol(
  paints: Paints,
  x: number,
  y: number,
  scale: number,
  turn: number,
  colour = '#ff7f6a',
): string {
  const canopy =
    'M-78 -92C-74 -142 -42 -168 0 -168C42 -168 74 -142 78 -92Q62 -104 46 -92Q30 -104 15 -92Q0 -104 -15 -92Q-30 -104 -46 -92Q-62 -104 -78 -92Z'
  const panels =
    'M0 -170C-42 -164 -50 -122 -46 -84H-15C-17 -122 -11 -152 0 -170ZM0 -170C42 -164 80 -130 80 -84H46C44 -122 22 -152 0 -170Z'
  return at(
    x,
    y,
    shape(slab(-4, -112, 8, 112, 4), paints.across('#ffffff', '#e0c8a0')) +
      paints.piece(canopy, '#ffffff', { depth: 6, dark: '#8a1d3a', on: shape(panels, colour) }) +
      disc(0, -169, 6, '#ffd75e'),
    { scale, turn },
  )
}

function shell(paints: Paints, x: number, y: number, scale: number, tone: Pair, turn = 0): string {
  const ribs = each([-14, -5, 5, 14], end => stroke(`M0 12L${end} -16`, tone[1], 2.4, 0.7))
  const fan = 'M-6 14Q-24 0 -20 -10Q-14 -20 -8 -16Q0 -24 8 -16Q14 -20 20 -10Q24 0 6 14Q0 18 -6 14Z'
  return at(x, y, paints.piece(fan, paints.down('#fff6ee', tone[0]), { depth: 2.4, on: ribs }), {
    scale,
    turn,
  })
}

function starfish(paints: Paints, x: number, y: number, radius: number, turn = 0): string {
  return (
    solid(paints, star(x, y, radius, '#ffa36e', turn), 2.4, '#a03a1a') +
    disc(x, y, radius * 0.12, '#ffe0c4') +
    at(x, y, around(5, disc(0, -radius * 0.5, radius * 0.09, '#ffe0c4'), turn))
  )
}

/** An ice cream cart, 150 high; x and y are the middle of the foot. */
function iceCart(paints: Paints, x: number, y: number, scale = 1): string {
  const awning = many(6, index => {
    const left = -57 + index * 19
    return shape(
      `M${left * 0.86} -146H${(left + 19) * 0.86}L${left + 19} -116a9.5 8 0 0 1 -19 0Z`,
      index % 2 ? '#ffffff' : '#ff8a9c',
    )
  })
  const wheel = (left: number) =>
    disc(left, -6, 14, '#ffffff') + disc(left, -6, 9, '#4fb6d8') + disc(left, -6, 3.5, '#ffffff')
  const cone =
    paints.piece('M-9 0H9L0 26Z', paints.down('#ffcf8a', '#e29a4a'), { depth: 1.6 }) +
    solid(paints, disc(0, -4, 11, '#ffb8cc') + disc(0, -16, 8, '#fff4d8'), 2.4) +
    disc(0, -26, 3.5, '#ee4f4f')
  return at(
    x,
    y,
    oval(2, 6, 62, 8, '#a9702f', 0.3) +
      shape(slab(-48, -120, 6, 70, 2) + slab(42, -120, 6, 70, 2), '#ffffff') +
      solid(paints, awning, 3, '#8a2a4a') +
      paints.piece(slab(-56, -62, 112, 54, 10), paints.down('#8fe4ee', '#46b4d2'), {
        depth: 4,
        dark: '#0f4a7a',
        on: shape('M-60 -30H60V-20H-60Z', '#ffffff', 0.8),
      }) +
      shape(slab(-60, -68, 120, 11, 5.5), '#ffffff') +
      at(0, -36, cone, { scale: 0.62 }) +
      each([-28, -6, 20], (left, index) => disc(left, -74, 9, ['#ffd95e', '#ffb8cc', '#a9e8b4'][index]!)) +
      wheel(-34) +
      wheel(34),
    { scale },
  )
}

const summerHouses: HouseLook[] = [
  { wall: ['#ffffff', '#e4f0f4'], roof: ['#6fc3ea', '#3a8fc8'] },
  { wall: ['#fff8e6', '#f8e0b0'], roof: ['#ff9f80', '#e2664a'] },
  { wall: ['#f0fbff', '#c9e8f4'], roof: ['#ffcf6a', '#e89a36'] },
]

function summerScene(): string {
  const paints = new Paints()
  const flags = ['#ff8a70', '#ffffff', '#ffd34d', '#6fd0d8']
  const flag = (index: number) => {
    const colour = flags[index % 4]!
    return `<path d="M-11 2H11L0 24Z" fill="${colour}" stroke="${colour}" stroke-width="4" stroke-linejoin="round"/>`
  }
  return paints.svg(
    750,
    430,
    shape('M0 0H750V430H0Z', paints.down('#33a9ee', '#8fdbfa', ['#dcf6fb', 0.6], ['#e8fbf4', 1])) +
      halo(paints, 640, 60, 260, '#fffbe0', 0.9) +
      cloud(paints, 210, 214, 0.9, 0.95) +
      cloud(paints, 520, 206, 0.7, 0.95) +
      shape('M90 256Q150 214 240 230T420 236T560 256Z', paints.down('#b4e29a', '#84c98a')) +
      each([170, 238, 306, 374], (x, index) =>
        at(x, 256, house(paints, summerHouses[index % 3]!), { scale: 0.4 }),
      ) +
      shape('M0 254H750V380H0Z', paints.down('#3fb8de', '#7fdcea', '#c6f4ee')) +
      stroke('M120 268h50M300 276h70M470 266h50M590 280h60M210 300h40', '#ffffff', 3.5, 0.7) +
      sailboat(paints, 566, 262, 0.62, ['#ff9a7a', '#e2553a']) +
      sailboat(paints, 466, 257, 0.36, ['#8f9cf0', '#5a66c8']) +
      shape('M-10 366Q120 338 300 358T760 346V430H-10Z', '#ffffff', 0.85) +
      shape('M-10 374Q120 346 300 366T760 354V430H-10Z', paints.down('#fff0c6', '#f6d08c')) +
      strung([-10, 196], [380, 192], 20, 9, '#ffffff', flag) +
      strung([370, 192], [760, 196], 20, 9, '#ffffff', index => flag(index + 1)) +
      palm(paints, 26, 420, 0.94) +
      iceCart(paints, 698, 412, 0.84) +
      shell(paints, 84, 414, 0.62, ['#ffc4d0', '#e88aa0'], -12),
  )
}

function summerFoot(): string {
  const paints = new Paints()
  const grains = many(70, index =>
    disc(chance(index, 1) * 750, 60 + chance(index, 2) * 190, 1.6, '#c98f4a', 0.35),
  )
  return paints.svg(
    750,
    250,
    shape('M0 0H750V250H0Z', paints.down('#6fd3e4', '#a6ebe8')) +
      shape('M-10 46Q90 22 200 40T420 36T640 42T760 32V250H-10Z', '#ffffff', 0.9) +
      shape('M-10 58Q90 34 200 52T420 48T640 54T760 44V250H-10Z', paints.down('#ffeec2', '#f2c67e')) +
      grains +
      starfish(paints, 372, 104, 14, 14) +
      shell(paints, 22, 102, 0.6, ['#ffc4d0', '#e88aa0'], -14) +
      shell(paints, 732, 104, 0.56, ['#d8c9ff', '#a08ad8'], 16),
  )
}

/** Foam of the last wave, with what it brought along. */
function foamyEdge(): string {
  const paints = new Paints()
  const foam = many(44, index =>
    disc(16 + index * 16.7, 25 + (index % 2) * 5, 9 + chance(index, 4) * 5, '#ffffff'),
  )
  return paints.svg(
    750,
    48,
    solid(paints, foam, 3, '#5fb4d8', 0.32, 0) +
      starfish(paints, 24, 24, 17, -10) +
      shell(paints, 60, 27, 0.62, ['#ffc4d0', '#e88aa0'], 10) +
      shell(paints, 726, 24, 0.84, ['#ffd0a8', '#e8935a'], 8) +
      shell(paints, 690, 28, 0.56, ['#d8c9ff', '#a08ad8'], -14),
  )
}

function coolBox(): string {
  const paints = new Paints()
  const flake = at(50, 66, around(6, stroke('M0 0V-12M-4 -9L0 -5L4 -9', '#ffffff', 2.6, 0.9)))
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#7a4a1a') +
      stroke('M18 34C18 6 82 6 82 34', '#efe4cc', 7) +
      paints.piece(slab(11, 40, 78, 50, 9), paints.down('#8fcfd8', '#62aebf'), {
        depth: 3,
        dark: '#1f5a72',
        shade: 0.42,
        on: flake,
      }) +
      paints.piece(slab(6, 26, 88, 20, 9), paints.down('#fbf3e0', '#e4d8be'), { depth: 3, dark: '#8a6a40' }) +
      paints.piece(slab(42, 38, 16, 13, 4), paints.down('#ffd9a0', '#e0a860'), { depth: 1.6 }),
  )
}

function sandcastle(): string {
  const paints = new Paints()
  const sand = paints.across('#f8dca4', '#e8c07e', '#cc9c58')
  const tower = (left: number, top: number, width: number) => {
    const tooth = width / 5
    const crown = each([0, 2, 4], index => slab(left + index * tooth, top - 8, tooth, 10, 1.5))
    return `${crown}M${left} ${top}H${left + width}L${left + width + 3} 88H${left - 3}Z`
  }
  const grains = many(34, index =>
    disc(8 + chance(index, 3) * 84, 30 + chance(index, 7) * 58, 1.3, '#a8742f', 0.45),
  )
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#7a4a1a') +
      stroke('M50 24V6', '#b8834a', 3) +
      paints.piece('M51 4L70 10L51 17Z', '#ee9a86', { depth: 1.6 }) +
      paints.piece(tower(33, 32, 34), sand, { ...sandy, on: grains }) +
      paints.piece(tower(10, 48, 25) + tower(65, 48, 25), sand, { ...sandy, on: grains }) +
      paints.piece('M4 90Q6 70 22 72H78Q94 70 96 90Q50 96 4 90Z', sand, { ...sandy, on: grains }) +
      shape('M42 90V74A8 8 0 0 1 58 74V90Z', '#a8742f', 0.75) +
      shape(slab(46, 42, 8, 12, 4) + slab(19, 58, 7, 10, 3.5) + slab(74, 58, 7, 10, 3.5), '#a8742f', 0.6),
  )
}

function iceBlock(): string {
  const paints = new Paints()
  const block = slab(5, 5, 90, 90, 18)
  const frost = paints.slant(['#ffffffc0', 0], ['#c9f2ff4a', 0.35], ['#9fe0f850', 0.65], ['#7fd0f4b0', 1])
  const gleams =
    shape('M-4 40L40 -4H58L-4 58ZM-4 70L70 -4H76L-4 76Z', '#ffffff', 0.42) +
    shape('M104 60L60 104H78L104 78Z', '#ffffff', 0.34)
  const cracks = stroke('M80 6L72 22L82 30L76 40M12 82L24 76L28 84', '#ffffff', 2.2, 0.9)
  const frostedEdge = `<g filter="${paints.blur(3)}">${stroke(block, '#ffffff', 8, 0.8)}</g>`
  const drops = 'M22 92q-5 8 0 8t0 -8M66 92q-6 9 0 9t0 -9'
  return paints.svg(
    cell,
    cell,
    shape(block, frost) +
      within(paints, block, gleams + cracks + frostedEdge) +
      stroke(block, '#6cc6ea', 5, 0.55) +
      stroke(block, '#ffffff', 3) +
      shape(drops, '#c9f2ff') +
      disc(22, 22, 4, '#ffffff'),
  )
}

function summerSign(): string {
  const paints = new Paints()
  const board =
    'M20 66C60 30 150 26 280 26C410 26 500 30 540 66C500 104 410 108 280 108C150 108 60 104 20 66Z'
  const stripes = shape(
    'M78 0H92V130H78ZM102 0H110V130H102ZM482 0H468V130H482ZM458 0H450V130H458Z',
    '#ffd95e',
  )
  const painted = { depth: 5, dark: '#0a3f6a', on: stripes }
  const ice = at(
    514,
    58,
    paints.piece(slab(-4, 18, 8, 26, 4), '#f0c890', { depth: 1.6 }) +
      paints.piece(
        'M-17 22V-12A17 17 0 0 1 17 -12V22Q17 27 12 27H-12Q-17 27 -17 22Z',
        paints.down('#ffb0c4', '#ff7f9c'),
        {
          depth: 3,
          on: shape('M-20 -2q7 8 13 0t13 0t14 0V-40H-20Z', '#fff6e4'),
        },
      ),
    { turn: 18 },
  )
  return paints.svg(
    560,
    124,
    `<g filter="${paints.blur(5)}">${at(0, 10, shape(board, '#0f4a6a', 0.45))}</g>` +
      at(0, 5, shape(board, '#1f7fa8')) +
      paints.piece(board, '#ffffff', { depth: 3, dark: '#3f8fb8' }) +
      resized(paints.piece(board, paints.down('#35c3dc', '#1c93c4'), painted), 0.955, [280, 67]) +
      shape('M130 40Q280 30 430 40Q280 38 130 40Z', '#ffffff', 0.55) +
      starfish(paints, 50, 66, 27, -12) +
      shell(paints, 86, 92, 0.8, ['#ffc4d0', '#e88aa0'], 14) +
      ice,
  )
}

/** A lifebelt. */
function summerMarker(): string {
  const paints = new Paints()
  const bands = at(50, 50, around(4, shape('M-11 -60H11V-24H-11Z', '#ff7a5f'), 45))
  return paints.svg(
    cell,
    cell,
    paints.piece('M50 3A47 47 0 0 1 50 97A47 47 0 0 1 50 3Z', '#ffffff', {
      depth: 4,
      dark: '#3f6f9a',
      on: bands,
    }) +
      disc(50, 50, 33, '#1a7fb4') +
      disc(50, 50, 31, paints.ball('#6fdcf0', '#2fa9d8', '#1a7fb8')) +
      at(38, 32, oval(0, 0, 8, 4, '#ffffff', 0.65), { turn: -30 }),
  )
}

function summerCard(): string {
  const paints = new Paints()
  const melon = paints.piece(
    'M-40 -24H40C40 0 22 14 0 14C-22 14 -40 0 -40 -24Z',
    paints.down('#ff8a80', '#f2505a'),
    {
      depth: 4,
      on:
        stroke('M-38 -25C-38 -1 -21 11 0 11C21 11 38 -1 38 -25', '#4fae4c', 10) +
        each([-20, 0, 20], (x, index) => oval(x, -12 + (index % 2) * 5, 2.8, 4, '#5a2320')),
    },
  )
  return paints.svg(
    640,
    240,
    shape('M0 0H640V240H0Z', paints.down('#3fb0f0', '#a4e4fb', '#e8fbff')) +
      halo(paints, 60, 20, 210, '#fffbe0') +
      cloud(paints, 280, 74, 0.76, 0.95) +
      cloud(paints, 606, 90, 0.8, 0.95) +
      shape('M230 134Q330 96 420 112T640 118V140H230Z', paints.down('#b4e29a', '#84c98a')) +
      each([296, 346], (x, index) => at(x, 136, house(paints, summerHouses[index]!), { scale: 0.44 })) +
      shape('M0 134H640V210H0Z', paints.down('#4fc2e2', '#a5eef0')) +
      stroke('M40 148h50M140 158h70M270 150h40M210 178h60', '#ffffff', 4, 0.6) +
      sailboat(paints, 226, 158, 0.62, ['#ff9a7a', '#e2553a']) +
      shape('M-10 192Q90 166 220 182T460 172T650 168V240H-10Z', '#ffffff', 0.85) +
      shape('M-10 200Q90 174 220 190T460 180T650 176V240H-10Z', paints.down('#fff0c6', '#f6cd86')) +
      palm(paints, 606, 226, 0.84, true) +
      iceCart(paints, 500, 214, 1) +
      parasol(paints, 412, 224, 0.84, -10) +
      at(348, 222, melon, { scale: 0.8, turn: -6 }) +
      starfish(paints, 290, 222, 12, 14),
  )
}

export const world: World = {
  scene: summerScene,
  foot: summerFoot,
  ground: '#6fd3e4',
  tray: { rim: ['#ffffff', '#fff0cc'], side: '#c08a3c', floor: ['#f4d79c', '#e8bd76'] },
  cells: {
    light: { top: '#ffffff', bottom: '#ecfaf9', edge: '#a8d8dc' },
    dark: { top: '#f0fbfb', bottom: '#d6f2f2', edge: '#93ccd4' },
    wanted,
    covered: { top: '#d3f0fa', bottom: '#aee0f2', edge: '#78bcd8' },
    shut: { top: '#e6bd78', bottom: '#efcd90', edge: '#b88642' },
  },
  trimming: foamyEdge,
  boxes: [coolBox, sandcastle, coolBox],
  cover: { draw: iceBlock },
  sign: {
    draw: summerSign,
    width: 560,
    height: 124,
    title: { x: 280, y: 68, lines: 1, size: 50, fill: '#ffffff', edge: '#0f5a8a' },
  },
  marker: summerMarker,
  preview: summerCard,
}
