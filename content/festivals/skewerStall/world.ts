import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  around,
  awning,
  beam,
  boxShadow,
  cell,
  house,
  lantern,
  type Pair,
  solid,
  star,
  straw,
  type World,
  wanted,
  within,
} from '../kit/drawing'

function duskTown(paints: Paints, x: number, y: number, scale: number, roof: Pair): string {
  return at(x, y, house(paints, { wall: ['#7a56a0', '#5a3a82'], roof, lit: true }), { scale })
}

function stallScene(): string {
  const paints = new Paints()
  const stars = many(46, index =>
    disc(
      chance(index, 1) * 750,
      chance(index, 2) * 150,
      0.8 + chance(index, 3) * 1.8,
      '#fff6d8',
      0.35 + chance(index, 4) * 0.6,
    ),
  )
  const boards = many(
    7,
    index =>
      stroke(`M${54 + index * 107} 190V440`, '#3a1420', 4, 0.35) +
      stroke(`M${57 + index * 107} 190V440`, '#ffb27a', 2, 0.14),
  )
  return paints.svg(
    750,
    430,
    shape('M0 0H750V240H0Z', paints.down('#1d1f57', '#46307f', '#a64d8c', '#f0876c')) +
      stars +
      halo(paints, 700, 34, 70, '#fff0b8', 0.8) +
      paints.piece('M700 12A24 24 0 1 0 724 42A20 20 0 1 1 700 12Z', '#ffe9a6', { depth: 2 }) +
      duskTown(paints, 40, 172, 0.56, ['#a8559a', '#7a3a78']) +
      duskTown(paints, 116, 172, 0.44, ['#7f5ab4', '#5a3f90']) +
      duskTown(paints, 630, 172, 0.44, ['#8f62b8', '#6a4498']) +
      duskTown(paints, 712, 172, 0.58, ['#c4629a', '#96407a']) +
      shape('M0 190H750V430H0Z', paints.down('#4b1f2b', '#7c3b2f', '#a85a38')) +
      boards +
      disc(375, 330, 400, paints.glow(['#ffb14a88', 0], ['#ff9a3a00', 1])) +
      `<g filter="${paints.blur(9)}">${shape('M0 236H750V274H0Z', '#2a0d18', 0.5)}</g>` +
      awning(paints, -13, 152, 776, 13) +
      paints.piece(slab(10, 145, 730, 15, 7), paints.down('#f7c27e', '#b9703a'), { depth: 3 }) +
      lantern(paints, 50, 330, 1.08) +
      lantern(paints, 700, 330, 1.08),
  )
}

function stallFoot(): string {
  const paints = new Paints()
  const boards = many(
    8,
    index =>
      stroke(`M${index * 107 + 2} 0V260`, '#2a0f20', 4, 0.35) +
      stroke(`M${index * 107 + 5} 0V260`, '#ffb27a', 2, 0.12),
  )
  return paints.svg(
    750,
    250,
    shape('M0 0H750V250H0Z', paints.down('#a0543a', '#7a3a30', '#4a2136')) +
      boards +
      disc(375, 120, 420, paints.glow(['#ffb14a70', 0], ['#ff9a3a00', 1])),
  )
}

function lampEdge(): string {
  const paints = new Paints()
  const lamps = many(15, index => {
    const x = 25 + index * 50
    return (
      disc(x, 26, 15, paints.glow(['#ffe9a0cc', 0], ['#ffc25a00', 1])) +
      disc(x, 26, 5.5, index % 2 ? '#ffffff' : '#fff0a0')
    )
  })
  return paints.svg(750, 48, lamps)
}

/** A bamboo steamer, with or without a tag. */
function steamer(tagged: boolean): string {
  const paints = new Paints()
  const weave = stroke(
    'M16 40Q48 50 84 36M13 49Q50 62 88 46M26 30Q52 38 75 28M30 58Q24 42 36 25M50 61Q46 42 52 23M70 58Q72 42 66 25',
    '#a8662c',
    2.4,
    0.45,
  )
  const tag = at(
    50,
    68,
    paints.piece(slab(-11, -14, 22, 28, 4), paints.down('#f08a6c', '#cf4c3c'), { depth: 2 }) +
      star(0, 0, 6, '#ffe08a'),
    { turn: -8 },
  )
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#5a2410') +
      paints.piece('M10 50V74Q10 90 50 90T90 74V50Z', paints.across('#f2c27a', '#dc9c50', '#b06c2e'), {
        ...straw,
        on:
          stroke('M6 68Q10 83 50 83T94 68', '#9a5a24', 3, 0.55) +
          stroke('M26 62V90M74 62V90', '#8a4d1e', 4, 0.5),
      }) +
      shape('M8 50Q8 66 50 66T92 50Q92 34 50 33T8 50Z', '#a8662c') +
      paints.piece(
        'M8 46Q10 62 50 62T92 46Q88 24 50 22Q12 24 8 46Z',
        paints.ball('#ffe6b0', '#f0bd74', '#c98744'),
        { ...straw, on: weave },
      ) +
      stroke('M41 25Q41 13 50 13T59 25', '#b87434', 6) +
      (tagged ? tag : ''),
  )
}

const plainSteamer = () => steamer(false)

/** A cover that keeps the flies away from food. */
function foodCover(): string {
  const paints = new Paints()
  const mesh =
    'M10 62Q50 76 90 62M14 48Q50 60 86 48M22 35Q50 44 78 35M50 20V86M33 84Q22 48 44 21M67 84Q78 48 56 21M19 80Q8 44 38 23M81 80Q92 44 62 23'
  const dome = 'M8 74Q8 22 50 20Q92 22 92 74Q92 86 50 87T8 74Z'
  return paints.svg(
    cell,
    cell,
    shape(dome, paints.ball('#ffffff50', '#ffe9f44a', '#f6b7d080')) +
      within(paints, dome, stroke(mesh, '#c8658c', 3.6, 0.45) + stroke(mesh, '#ffffff', 2.2)) +
      stroke(dome, '#ffffff', 2.6) +
      stroke('M8 74Q8 86 50 87T92 74', paints.across('#ff9cc0', '#f0628f'), 7) +
      disc(50, 17, 7, paints.ball('#ffd0e0', '#f0628f')),
  )
}

function stallSign(): string {
  const paints = new Paints()
  const lamps = many(15, index => {
    const x = 58 + index * 31.7
    return each(
      [26.5, 91.5],
      y =>
        disc(x, y, 9, paints.glow(['#fff3b0cc', 0], ['#fff3b000', 1])) +
        disc(x, y, 3.8, index % 2 ? '#ffffff' : '#fff2a8'),
    )
  })
  return paints.svg(
    560,
    124,
    `<g filter="${paints.blur(5)}">${shape(slab(22, 34, 516, 76, 32), '#3a0a18', 0.55)}</g>` +
      shape(slab(20, 29, 520, 74, 32), '#a8541e') +
      paints.piece(slab(20, 22, 520, 74, 32), paints.down('#ffe9a0', '#f0a63c'), {
        depth: 3,
        dark: '#8a4a10',
      }) +
      paints.piece(slab(29, 31, 502, 56, 24), paints.down('#ff8a5f', '#d93a34'), {
        depth: 4,
        dark: '#6a0a18',
      }) +
      shape(slab(56, 35, 448, 7, 3.5), '#ffffff', 0.28) +
      lamps,
  )
}

/** A wheel of the car that the stall is saving for. */
function stallMarker(): string {
  const paints = new Paints()
  return paints.svg(
    cell,
    cell,
    at(50, 50, around(16, shape(slab(-6, -49, 12, 10, 2.5), '#3a2e4c'))) +
      solid(paints, disc(50, 50, 46, '#54466a'), 4, '#140a20', 0.5) +
      disc(50, 50, 37, '#ffffff') +
      solid(paints, disc(50, 50, 33.5, paints.ball('#ffb46a', '#f5673f', '#cf3f2c')), 5, '#7a1a10') +
      at(37, 31, oval(0, 0, 8, 4, '#ffffff', 0.65), { turn: -35 }),
  )
}

/** Something on a stick that stands in the pot; 90 high. */
function skewer(
  paints: Paints,
  x: number,
  y: number,
  turn: number,
  [first, second, third]: string[],
): string {
  return at(
    x,
    y,
    stroke('M0 0V-88', '#d9a35c', 5) +
      solid(paints, disc(0, -70, 12, first!) + disc(0, -50, 12.5, second!) + disc(0, -30, 12, third!), 3.5),
    { turn },
  )
}

function stallCard(): string {
  const paints = new Paints()
  const pot =
    oval(0, -46, 62, 14, '#8a2418') +
    oval(0, -44, 56, 11, paints.down('#f0583a', '#c4301f')) +
    skewer(paints, -32, -24, -16, ['#ffb08a', '#fff0d8', '#f2705a']) +
    skewer(paints, -11, -26, -5, ['#8fd06a', '#d98a56', '#8fd06a']) +
    skewer(paints, 11, -26, 5, ['#fff0d8', '#ff9db0', '#fff0d8']) +
    skewer(paints, 32, -24, 16, ['#f2705a', '#ffd95e', '#d98a56']) +
    stroke('M-70 -30q-14 2 -10 14q4 8 14 6M70 -30q14 2 10 14q-4 8 -14 6', '#c98a2e', 7) +
    paints.piece(
      'M-66 -46Q0 -18 66 -46Q70 -4 40 6H-40Q-70 -4 -66 -46Z',
      paints.across('#ffe08a', '#f0b040', '#c47a20'),
      { depth: 5, dark: '#6a3a0a' },
    ) +
    stroke('M-64 -46Q0 -18 64 -46', '#fff0b8', 4)
  const steam = stroke(
    'M-30 -132q-8 -10 0 -20t0 -18M2 -138q-8 -10 0 -20t0 -18M34 -132q-8 -10 0 -20t0 -18',
    '#ffffff',
    8,
    0.6,
  )
  return paints.svg(
    640,
    240,
    shape('M0 0H640V240H0Z', paints.down('#23235f', '#5a3a90', '#c45c8e', '#f59a6c')) +
      many(30, index =>
        disc(chance(index, 1) * 640, chance(index, 2) * 110, 1 + chance(index, 3) * 1.6, '#fff6d8', 0.7),
      ) +
      duskTown(paints, 50, 220, 0.9, ['#a8559a', '#7a3a78']) +
      duskTown(paints, 166, 216, 0.72, ['#7f5ab4', '#5a3f90']) +
      duskTown(paints, 268, 220, 0.8, ['#c4629a', '#96407a']) +
      shape('M0 216Q160 204 340 214V240H0Z', paints.down('#6a3f8a', '#4a2a6c')) +
      shape('M330 40H640V240H330Z', paints.down('#5a2430', '#8f4834', '#b5683e')) +
      halo(paints, 480, 140, 190, '#ffcf7a', 0.75) +
      `<g filter="${paints.blur(2.4)}">${at(480, 214, steam, { scale: 0.7 })}</g>` +
      at(480, 196, pot, { scale: 0.9 }) +
      at(318, 0, beam(paints, 196, 330, 46, ['#e69f64', '#b0643a'])) +
      awning(paints, 316, 0, 336, 7, 62) +
      lantern(paints, 356, 122, 0.56) +
      lantern(paints, 606, 122, 0.56),
  )
}

export const world: World = {
  scene: stallScene,
  foot: stallFoot,
  ground: '#a0543a',
  tray: { rim: ['#ffe7b0', '#f3b765'], side: '#7d3a22', floor: ['#d58a4c', '#b4683a'] },
  cells: {
    light: { top: '#fff6de', bottom: '#fee9c4', edge: '#d8a868' },
    dark: { top: '#fde7bd', bottom: '#f8d8a5', edge: '#cf9a58' },
    wanted,
    covered: { top: '#ffe9ea', bottom: '#f8d0d4', edge: '#dc9aa0' },
    shut: { top: '#d3924f', bottom: '#dfa562', edge: '#9c6128' },
  },
  trimming: lampEdge,
  boxes: [plainSteamer, plainSteamer, () => steamer(true)],
  cover: { draw: foodCover, item: { size: 62, drop: 8 } },
  sign: {
    draw: stallSign,
    width: 560,
    height: 124,
    title: { x: 280, y: 59, lines: 1, size: 44, fill: '#ffffff', edge: '#a32524' },
  },
  marker: stallMarker,
  preview: stallCard,
}
