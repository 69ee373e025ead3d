import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  around,
  blossom,
  boxShadow,
  cell,
  cloud,
  corners,
  hangingNet,
  house,
  type Pair,
  type Point,
  solid,
  type World,
  wanted,
} from '../kit/drawing'

const mossy = { depth: 3, dark: '#3a5a2a', shade: 0.45, shine: 0.55 }

function kite(paints: Paints, x: number, y: number, scale: number, [light, dark]: Pair, turn = 0): string {
  const bows = each([0, 1, 2], index =>
    at(-2 + (index % 2) * 9, 54 + index * 17, shape('M0 0L-8 -5V5ZM0 0L8 -5V5Z', index % 2 ? light : dark), {
      turn: 20 - index * 24,
    }),
  )
  return at(
    x,
    y,
    stroke('M0 38C16 58 -12 72 6 104', '#ffffff', 3, 0.95) +
      bows +
      paints.piece('M0 -40L31 -4L0 40L-31 -4Z', light, {
        depth: 4,
        on: shape('M0 -40L31 -4H0ZM0 40L-31 -4H0Z', dark),
      }) +
      stroke('M0 -38V38M-29 -4H29', '#ffffff', 2.4, 0.7),
    { scale, turn },
  )
}

/** A cherry tree in blossom, 190 high; x and y are its foot. */
function cherryTree(paints: Paints, x: number, y: number, scale = 1): string {
  const crown = [
    [-50, -74, 27],
    [-34, -108, 30],
    [4, -134, 33],
    [44, -112, 32],
    [58, -74, 28],
    [6, -90, 42],
  ] as const
  const flowers = [
    [-46, -92, 0.7],
    [-10, -128, 0.8],
    [32, -106, 0.9],
    [56, -76, 0.6],
    [2, -82, 0.8],
    [-26, -68, 0.6],
    [20, -142, 0.6],
  ] as const
  return at(
    x,
    y,
    oval(6, 2, 52, 8, '#3f6a2a', 0.28) +
      solid(paints, stroke('M0 0Q4 -40 0 -76M2 -38Q24 -54 32 -78M-2 -50Q-20 -60 -26 -80', '#9a6248', 13), 3) +
      solid(
        paints,
        each(crown, ([left, top, radius]) => disc(left, top, radius, '#ffc4d8')),
        9,
        '#b03a74',
        0.3,
      ) +
      each(flowers, ([left, top, size]) =>
        at(left, top, blossom(paints, ['#fff6fa', '#ff9fbe'], '#ff8fb0'), { scale: size }),
      ),
    { scale },
  )
}

function tulip(paints: Paints, x: number, y: number, scale: number, tone: Pair): string {
  return at(
    x,
    y,
    stroke('M0 0V-34', '#4f9a3c', 5) +
      stroke('M0 -4Q-16 -10 -15 -27M0 -4Q15 -10 14 -23', '#72c24e', 6) +
      paints.piece('M-14 -58Q-7 -53 0 -62Q7 -53 14 -58Q19 -30 0 -28Q-19 -30 -14 -58Z', paints.ball(...tone), {
        depth: 3,
      }),
    { scale },
  )
}

const tulipTones: Pair[] = [
  ['#ffb8cc', '#ee5f8a'],
  ['#fff2a8', '#ffb52e'],
  ['#e4d2ff', '#9a7ae6'],
  ['#ffc8b0', '#f5673f'],
]

function note(paints: Paints, x: number, y: number, scale: number, colour: string, turn = 0): string {
  const body =
    stroke('M0 0V-34L24 -40V-6', colour, 6) + oval(-6, 2, 9, 7, colour) + oval(18, -4, 9, 7, colour)
  return at(x, y, solid(paints, body, 2), { scale, turn })
}

/** A small bird that sings to the right, 56 high; x and y are its feet. */
function songbird(paints: Paints, x: number, y: number, scale = 1): string {
  return at(
    x,
    y,
    stroke('M-6 -6V2M6 -6V2', '#e8902e', 3) +
      paints.piece('M-26 -22L-46 -32L-40 -18L-48 -10L-24 -12Z', paints.across('#5fb4ee', '#3f8fd8'), {
        depth: 2,
      }) +
      paints.piece(
        'M-30 -24C-30 -44 -14 -54 6 -54C24 -54 32 -42 30 -28C28 -10 14 -2 0 -2C-18 -2 -30 -10 -30 -24Z',
        paints.ball('#bfe6ff', '#6fc0f4', '#3f93dc'),
        { depth: 4, dark: '#1a4a8a' },
      ) +
      oval(10, -16, 15, 11, '#fff6e4') +
      paints.piece(
        'M-22 -26Q-6 -34 4 -24Q-2 -8 -18 -12Q-26 -16 -22 -26Z',
        paints.down('#5fb0ee', '#3a82cf'),
        { depth: 2 },
      ) +
      shape('M27 -42L42 -45L31 -37ZM28 -35L40 -32L29 -31Z', '#ffa53d') +
      disc(16, -40, 4, '#3a2a3a') +
      disc(17.5, -41.5, 1.5, '#ffffff') +
      oval(12, -31, 5, 3, '#ff9fb0', 0.75),
    { scale },
  )
}

const daisy = (paints: Paints, x: number, y: number, scale: number) =>
  at(x, y, blossom(paints, ['#ffffff', '#b9a8d8'], '#ffc23d'), { scale })

/** Blades of grass; x and y are the middle of the foot. */
const tuft = (x: number, y: number, scale = 1, colour = '#5fae48') =>
  at(
    x,
    y,
    shape('M-13 0Q-14 -12 -20 -18Q-8 -14 -6 -5Q-5 -18 0 -26Q6 -16 6 -5Q10 -14 20 -17Q14 -10 13 0Z', colour),
    { scale },
  )

function springScene(): string {
  const paints = new Paints()
  const flowers = many(34, index => {
    const x = chance(index, 5) * 750
    return disc(x, 256 + chance(index, 6) * 30, 2.6, ['#ffffff', '#ffd95e', '#ff9fbe'][index % 3]!)
  })
  return paints.svg(
    750,
    430,
    shape('M0 0H750V430H0Z', paints.down('#5fbdf4', '#a4def8', ['#e4f8ee', 0.6], ['#f4ffe0', 1])) +
      halo(paints, 690, 96, 230, '#fffde4', 0.9) +
      cloud(paints, 366, 250, 0.8, 0.95) +
      cloud(paints, 158, 168, 0.6, 0.9) +
      cloud(paints, 566, 214, 0.6, 0.9) +
      shape('M0 232Q110 186 250 222T520 206T750 220V430H0Z', paints.down('#c8ee9a', '#9ad873')) +
      at(170, 250, house(paints, { wall: ['#fffaf0', '#f6dfba'], roof: ['#ff9a7c', '#e0603f'] }), {
        scale: 0.62,
      }) +
      shape('M0 258Q160 226 330 248T750 238V430H0Z', paints.down('#b4e67e', '#74c25a')) +
      flowers +
      cherryTree(paints, 566, 270, 0.72) +
      cherryTree(paints, 744, 276, 0.86) +
      kite(paints, 344, 160, 0.7, ['#ffe27a', '#ff8a70'], 16) +
      kite(paints, 470, 148, 0.42, ['#c9b5ff', '#8f7ae6'], -14) +
      songbird(paints, 560, 162, 0.5),
  )
}

function springFoot(): string {
  const paints = new Paints()
  const places: Point[] = [
    [8, 120],
    [38, 104],
    [722, 110],
    [746, 128],
    [372, 96],
    [250, 98],
    [500, 100],
  ]
  return paints.svg(
    750,
    250,
    shape('M0 0H750V250H0Z', paints.down('#93d670', '#7cc662')) +
      shape('M0 52Q180 20 375 42T750 34V250H0Z', paints.down('#aee37c', '#6fbe55')) +
      shape('M0 150Q180 122 375 140T750 132V250H0Z', paints.down('#9ddb6e', '#5cae4a')) +
      each([70, 190, 320, 440, 580, 680], (x, index) => tuft(x, 110 + (index % 2) * 6, 0.9)) +
      each(places, ([x, y], index) => tulip(paints, x, y, 0.8, tulipTones[index % 4]!)) +
      many(16, index => daisy(paints, chance(index, 8) * 750, 100 + chance(index, 9) * 140, 0.6)),
  )
}

function grassyEdge(): string {
  const paints = new Paints()
  const tufts = many(25, index => {
    const x = 18 + index * 29.7
    return tuft(x, 36 - (index % 2) * 2, 0.62 + chance(index, 3) * 0.24, index % 2 ? '#7fcb58' : '#5fb04a')
  })
  const flowers = each([26, 118, 246, 396, 520, 640, 722], (x, index) =>
    daisy(paints, x, 24 + (index % 2) * 5, 0.78),
  )
  return paints.svg(
    750,
    48,
    solid(paints, tufts + shape(slab(8, 30, 734, 8, 4), '#6fbe50'), 2.4, '#2a5a1a') + flowers,
  )
}

function picnicBasket(): string {
  const paints = new Paints()
  const straw = paints.down('#d9bd8a', '#b3945f')
  const weave = each([58, 68, 78], (y, row) =>
    many(8, index => stroke(`M${10 + index * 11 - (row % 2) * 5} ${y}h6`, '#8a6c3c', 3.4, 0.5)),
  )
  const checks =
    many(7, index => shape(`M${10 + index * 12} 20h6v40h-6Z`, '#8fbf8a', 0.75)) +
    shape('M0 30H100V36H0ZM0 42H100V47H0Z', '#8fbf8a', 0.6)
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#3a4a1a') +
      stroke('M20 44C20 2 80 2 80 44', paints.across('#d9bd8a', '#a5844f'), 8) +
      paints.piece('M9 44H91L85 84Q84 90 77 90H23Q16 90 15 84Z', straw, {
        ...mossy,
        dark: '#5a3a1a',
        on: weave,
      }) +
      paints.piece(
        'M7 36Q50 26 93 36Q95 46 90 56Q82 48 74 58Q66 48 58 60Q50 50 42 60Q34 48 26 58Q18 48 10 56Q5 46 7 36Z',
        '#f4f7e6',
        {
          ...mossy,
          on: checks,
        },
      ),
  )
}

function birdhouse(): string {
  const paints = new Paints()
  const boards = stroke('M34 30V92M50 30V92M66 30V92', '#6f9a68', 2, 0.55)
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#3a4a1a') +
      paints.piece('M18 40L50 14L82 40V84Q82 90 76 90H24Q18 90 18 84Z', paints.down('#c4dcae', '#94bb86'), {
        ...mossy,
        on: boards,
      }) +
      paints.piece(
        'M50 4L97 41Q100 46 96 50Q91 54 87 50L50 21L13 50Q9 54 4 50Q0 46 3 41Z',
        paints.down('#d8b88a', '#b08a58'),
        { ...mossy, dark: '#5a3a1a' },
      ) +
      disc(50, 52, 14, '#e8dfb8') +
      disc(50, 52, 10.5, '#5c6a48') +
      paints.piece(slab(44, 72, 12, 6, 3), '#b08a58', { depth: 1.6 }) +
      at(27, 80, shape('M0 0Q-8 -8 0 -16Q8 -8 0 0Z', '#7cab70')) +
      daisy(paints, 74, 80, 0.7),
  )
}

function vineNet(): string {
  const paints = new Paints()
  const { cords, rim, knots } = hangingNet()
  const leaf = ([x, y]: Point, index: number) =>
    at(x, y, shape('M0 0Q4 -7 11 -4Q9 3 0 0Z', index % 2 ? '#8ed45f' : '#6bbf4f'), { turn: index * 67 })
  return paints.svg(
    cell,
    cell,
    stroke(cords, '#ffffff', 3.4, 0.7) +
      stroke(rim, '#ffffff', 5.6, 0.9) +
      stroke(cords, '#7cc25c', 1.7) +
      stroke(rim, '#5aa94a', 2.8) +
      solid(
        paints,
        each(knots, leaf) +
          each(corners, ([x, y]) => at(x, y, around(3, shape('M0 0Q6 -9 15 -5Q12 5 0 0Z', '#6bbf4f')))),
        1.6,
        '#1f4a1a',
      ) +
      each(corners, ([x, y], index) =>
        at(x, y, blossom(paints, index % 3 ? ['#ffffff', '#b9a8d8'] : ['#ffd6e2', '#e0709a'], '#ffc23d'), {
          scale: 0.74,
        }),
      ),
  )
}

function springSign(): string {
  const paints = new Paints()
  const grain = stroke('M18 72Q90 66 162 74M18 128Q90 122 162 130', '#c98f4e', 2.4, 0.5)
  const garland: Point[] = [
    [20, 62],
    [16, 88],
    [20, 140],
    [46, 152],
    [160, 138],
    [136, 152],
    [166, 66],
  ]
  return paints.svg(
    180,
    168,
    `<g filter="${paints.blur(4)}">${shape(slab(18, 58, 144, 106, 26), '#2a4a1a', 0.45)}</g>` +
      shape(slab(14, 53, 152, 106, 26), '#a8702f') +
      paints.piece(slab(14, 48, 152, 106, 26), paints.down('#ffe2ac', '#e8b064'), {
        depth: 4,
        dark: '#8a4a10',
        on: grain,
      }) +
      paints.piece(slab(24, 58, 132, 86, 18), paints.down('#6cc46a', '#3a9450'), {
        depth: 4,
        dark: '#0f4a2a',
      }) +
      solid(
        paints,
        each(garland, ([x, y], index) =>
          at(x, y, shape('M0 0Q8 -12 20 -6Q16 8 0 0ZM0 0Q-8 12 -20 6Q-16 -8 0 0Z', '#7fcb58'), {
            turn: index * 50,
          }),
        ),
        2,
        '#1f4a1a',
      ) +
      each(garland, ([x, y], index) =>
        at(
          x,
          y,
          blossom(
            paints,
            [
              ['#ffffff', '#b9a8d8'],
              ['#ffd0de', '#e0709a'],
              ['#fff0a6', '#e8a02e'],
            ][index % 3] as Pair,
            '#ffc23d',
          ),
          { scale: 0.9 },
        ),
      ) +
      songbird(paints, 64, 51, 0.84) +
      note(paints, 112, 34, 0.46, '#ffffff', -8) +
      note(paints, 140, 24, 0.36, '#fff0a6', 10),
  )
}

function springMarker(): string {
  const paints = new Paints()
  return paints.svg(
    cell,
    cell,
    at(50, 50, solid(paints, around(10, oval(0, -34, 12.5, 15, '#ffffff')), 3, '#8a78c0', 0.5, 0)) +
      solid(paints, disc(50, 50, 32, paints.ball('#ffd95e', '#ff9d2e', '#ea6f1c')), 5, '#8a3a0a') +
      at(36, 34, oval(0, 0, 7, 4, '#ffffff', 0.7), { turn: -35 }),
  )
}

function springCard(): string {
  const paints = new Paints()
  const beds: [number, number][] = [
    [290, 1],
    [324, 0.9],
    [358, 1],
    [472, 0.9],
    [506, 1],
    [588, 0.95],
    [622, 1],
  ]
  return paints.svg(
    640,
    240,
    shape('M0 0H640V240H0Z', paints.down('#6ec6f6', '#c9effa', '#f4ffe0')) +
      halo(paints, 250, 20, 200, '#fffde4', 0.8) +
      cloud(paints, 300, 70, 0.7, 0.95) +
      cloud(paints, 60, 150, 0.8, 0.8) +
      shape('M0 164Q110 116 250 152T520 138T640 146V240H0Z', paints.down('#c8ee9a', '#9ad873')) +
      at(304, 172, house(paints, { wall: ['#fffaf0', '#f6dfba'], roof: ['#ff9a7c', '#e0603f'] }), {
        scale: 0.6,
      }) +
      shape('M0 194Q160 156 330 182T640 172V240H0Z', paints.down('#b4e67e', '#6fbe55')) +
      cherryTree(paints, 540, 204, 1.06) +
      kite(paints, 388, 58, 0.92, ['#ffe27a', '#ff8a70'], 18) +
      note(paints, 440, 142, 0.5, '#ffffff', -8) +
      note(paints, 434, 104, 0.4, '#ffffff', 12) +
      songbird(paints, 412, 214, 0.96) +
      each(beds, ([x, size], index) => tulip(paints, x, 238, size, tulipTones[index % 4]!)),
  )
}

export const world: World = {
  scene: springScene,
  foot: springFoot,
  ground: '#93d670',
  tray: { rim: ['#ffffff', '#f4f7dc'], side: '#5c8a3c', floor: ['#b5d68c', '#96c070'] },
  cells: {
    light: { top: '#fffef4', bottom: '#f8f6d8', edge: '#ccd49a' },
    dark: { top: '#fbfae2', bottom: '#eeefc2', edge: '#bfca88' },
    wanted,
    covered: { top: '#e2f3dc', bottom: '#c6e6c2', edge: '#94c490' },
    shut: { top: '#a5c884', bottom: '#b4d494', edge: '#6c9450' },
  },
  trimming: grassyEdge,
  boxes: [picnicBasket, birdhouse, picnicBasket],
  cover: { draw: vineNet },
  sign: {
    draw: springSign,
    width: 180,
    height: 168,
    title: { x: 90, y: 102, lines: 2, size: 42, fill: '#ffffff', edge: '#1f6a3a' },
  },
  marker: springMarker,
  preview: springCard,
}
