import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  around,
  both,
  boxShadow,
  cell,
  cloud,
  type HouseLook,
  heart,
  house,
  type Pair,
  type Point,
  resized,
  solid,
  type World,
  wanted,
} from '../kit/drawing'

const rosy = { depth: 3, dark: '#8a2a5a', shade: 0.42, shine: 0.6 }

const roseTones: [string, string, string][] = [
  ['#ffb3c4', '#f2607f', '#c4335a'],
  ['#ffffff', '#ffe0e9', '#ee9cb6'],
  ['#ffd0c2', '#ff9a8c', '#d9586a'],
]

interface Bloom {
  x: number
  y: number
  radius: number
  tone?: number
}

/** Roses with their leaves. Drawing many at once gives them a common edge of light and shadow. */
function roses(paints: Paints, blooms: Bloom[], leaf = 1.25): string {
  const leaves = each(blooms, ({ x, y, radius }, index) => {
    const [turn, reach] = [index * 77, radius * leaf]
    const blade = `M0 0Q${reach * 0.5} ${-reach * 0.62} ${reach * 1.3} 0Q${reach * 0.5} ${reach * 0.62} 0 0Z`
    return each([0, 150], more =>
      at(x, y, shape(blade, index % 2 ? '#7cc77a' : '#5fae6a'), { turn: turn + more }),
    )
  })
  const flower = ({ x, y, radius, tone = 0 }: Bloom) => {
    const petal = paints.ball(...roseTones[tone]!)
    const curl = stroke('M-7 3C-9 -7 6 -11 8 -2C9 6 -3 7 -3 1C-3 -3 3 -4 3 0', roseTones[tone]![2], 3, 0.7)
    return at(x, y, around(5, oval(0, -10, 13, 11, petal)) + disc(0, 0, 13, petal) + curl, {
      scale: radius / 22,
    })
  }
  return solid(paints, leaves, 2.4, '#1a4a20') + solid(paints, each(blooms, flower), 2.4, '#7a0a3a', 0.4)
}

/** Roses along a curve that stands on two feet. */
function roseArch(
  paints: Paints,
  left: number,
  right: number,
  foot: number,
  shoulder: number,
  top: number,
): string {
  const [middle, reach] = [(left + right) / 2, (right - left) / 2]
  const points: Point[] = []
  for (let y = foot; y > shoulder; y -= 20) points.push([left, y])
  const count = Math.round((reach * 2.7) / 21)
  for (let step = 0; step <= count; step++) {
    const angle = Math.PI * (1 + step / count)
    points.push([middle + reach * Math.cos(angle), shoulder + (shoulder - top) * Math.sin(angle)])
  }
  for (let y = shoulder + 20; y <= foot; y += 20) points.push([right, y])
  const line = `M${points.map(point => point.map(value => value.toFixed(1)).join(' ')).join('L')}`
  const green = each(points, ([x, y], index) =>
    disc(x + (index % 3) * 5 - 5, y, 13 + (index % 2) * 2, index % 2 ? '#86cc80' : '#69b574'),
  )
  const blooms = points.map(([x, y], index) => ({
    x: x + (index % 2 ? 6 : -6),
    y: y + (index % 3) * 4 - 4,
    radius: 12 + (index % 3) * 2,
    tone: [0, 1, 0, 2][index % 4]!,
  }))
  return stroke(line, '#ffffff', 11) + solid(paints, green, 5, '#1a5a2a') + roses(paints, blooms, 1.2)
}

function heartBalloon(paints: Paints, x: number, y: number, radius: number, tone: Pair, cord = 90): string {
  return (
    stroke(`M${x} ${y + radius}q8 ${cord * 0.3} 0 ${cord * 0.6}t2 ${cord * 0.4}`, '#ffffff', 2.4, 0.9) +
    solid(paints, heart(x, y, radius, paints.ball(...tone)), 4, '#8a1a4a') +
    at(x - radius * 0.42, y - radius * 0.5, oval(0, 0, radius * 0.2, radius * 0.12, '#ffffff', 0.8), {
      turn: -30,
    })
  )
}

/** x and y are the middle of the foot; 96 high. */
function mailbox(paints: Paints, x: number, y: number, scale = 1): string {
  const body = 'M-30 -46V-68A18 18 0 0 1 -12 -86H14A18 18 0 0 1 32 -68V-46Q32 -42 28 -42H-26Q-30 -42 -30 -46Z'
  return at(
    x,
    y,
    oval(0, 0, 26, 5, '#8a3a5a', 0.3) +
      paints.piece(slab(-5, -44, 11, 44, 3), paints.across('#ffffff', '#e6c4cc'), { depth: 2 }) +
      paints.piece(body, paints.down('#ff9aae', '#e2506f'), { depth: 4 }) +
      shape('M-24 -50V-66A12 12 0 0 1 0 -66V-50Z', '#b8355a') +
      at(
        -12,
        -62,
        paints.piece(slab(-14, -9, 28, 19, 3), '#ffffff', { depth: 1.6 }) + heart(0, 0, 6, '#f2607f'),
        { turn: -8 },
      ) +
      stroke('M24 -62V-92', '#ffffff', 4) +
      paints.piece('M24 -96H42L36 -89L42 -82H24Z', '#ffd75e', { depth: 2 }),
    { scale },
  )
}

const roseHouses: HouseLook[] = [
  { wall: ['#fff6f0', '#ffdccf'], roof: ['#ff9fb4', '#dd6486'] },
  { wall: ['#fffaf2', '#ffe3d6'], roof: ['#c9a8f0', '#9473cc'] },
  { wall: ['#fff1ee', '#ffd3cd'], roof: ['#ffb48c', '#e57a5c'] },
]

function roseScene(): string {
  const paints = new Paints()
  return paints.svg(
    750,
    430,
    shape('M0 0H750V430H0Z', paints.down('#f07aa6', '#ff9fb8', '#ffcfca', ['#ffe9d6', 1])) +
      halo(paints, 375, 240, 330, '#fff6dc', 0.85) +
      cloud(paints, 150, 206, 0.9, 0.9, '#d97aa6') +
      cloud(paints, 616, 196, 1, 0.9, '#d97aa6') +
      shape('M0 262Q160 226 330 248T750 240V430H0Z', paints.down('#d5e8b0', '#a9d498')) +
      each([126, 212, 282, 470, 552, 634], (x, index) =>
        at(x, 270 - (index % 2) * 6, house(paints, roseHouses[index % 3]!), {
          scale: [0.6, 0.48, 0.54][index % 3]!,
        }),
      ) +
      shape('M0 300Q180 276 375 288T750 282V430H0Z', paints.down('#c2e4a0', '#8cc886')) +
      shape('M0 380Q180 356 375 368T750 362V430H0Z', paints.down('#a9d890', '#74b878')) +
      roseArch(paints, 26, 724, 424, 262, 150) +
      mailbox(paints, 74, 418, 0.94) +
      heartBalloon(paints, 672, 300, 24, ['#ffb0c2', '#ee4f78'], 110) +
      heartBalloon(paints, 690, 356, 19, ['#ffffff', '#ffc4d4'], 70),
  )
}

function roseFoot(): string {
  const paints = new Paints()
  const lace = many(16, index => disc(index * 50, 58, 27, '#ffffff'))
  const holes = many(
    16,
    index => disc(index * 50, 62, 7, '#f59ab4') + disc(index * 50 + 25, 50, 4, '#f59ab4'),
  )
  return paints.svg(
    750,
    250,
    shape('M0 0H750V250H0Z', paints.down('#f7a2b8', '#e26f94')) +
      many(36, index =>
        heart(
          (index % 9) * 94 + (Math.floor(index / 9) % 2) * 47,
          112 + Math.floor(index / 9) * 40,
          9,
          '#ffffff',
          0,
          0.22,
        ),
      ) +
      `<g filter="${paints.blur(4)}">${at(0, 7, lace.replaceAll('#ffffff', '#a82a5c'))}</g>` +
      shape('M0 0H750V58H0Z', '#ffffff') +
      lace +
      holes,
  )
}

function roseEdge(): string {
  const paints = new Paints()
  const corner: Bloom[] = [
    { x: 18, y: 25, radius: 16 },
    { x: 46, y: 21, radius: 12, tone: 1 },
    { x: 69, y: 25, radius: 9, tone: 2 },
  ]
  return paints.svg(
    750,
    48,
    roses(paints, [...corner, ...corner.map(bloom => ({ ...bloom, x: 750 - bloom.x }))]),
  )
}

function chocolateBox(): string {
  const paints = new Paints()
  const path = 'M50 90C6 62 4 24 28 18C40 15 48 22 50 30C52 22 60 15 72 18C96 24 94 62 50 90Z'
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#6a1a40') +
      at(0, 4, shape(path, '#a8486c')) +
      paints.piece(path, paints.ball('#f3b3c2', '#d9819c', '#bd6384'), {
        ...rosy,
        depth: 4,
        on: stroke('M14 74L90 26', '#fff0ea', 11) + stroke('M14 74L90 26', '#f0c2b8', 2),
      }) +
      at(
        56,
        47,
        solid(
          paints,
          shape('M0 0C-8 -16 -24 -14 -22 -4C-20 6 -8 6 0 0C8 6 20 6 22 -4C24 -14 8 -16 0 0Z', '#fff4ee'),
          2.6,
          '#a0406a',
        ) + disc(0, -1, 4.5, '#f0c2b8'),
        {
          turn: -32,
        },
      ),
  )
}

function hatBox(): string {
  const paints = new Paints()
  const stripes = many(6, index =>
    shape(`M${10 + index * 15} 40H${17.5 + index * 15}V96H${10 + index * 15}Z`, '#ffe9e6', 0.7),
  )
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#6a1a40') +
      paints.piece(
        'M12 42Q50 54 88 42V78Q88 91 50 91T12 78Z',
        paints.across('#e5a0b4', '#cc7c98', '#b0607f'),
        { ...rosy, on: stripes },
      ) +
      paints.piece('M7 32Q7 18 50 18T93 32V44Q93 56 50 56T7 44Z', paints.down('#f6c3cf', '#d98aa4'), rosy) +
      oval(50, 32, 40, 11.5, '#fbdbe1') +
      paints.piece(
        'M50 30C40 12 20 14 22 24C24 34 40 36 50 30C60 36 76 34 78 24C80 14 60 12 50 30Z',
        paints.down('#ffffff', '#ffdfe4'),
        { depth: 3, dark: '#a0406a' },
      ) +
      solid(paints, disc(50, 28, 6, '#f2a3b4'), 2),
  )
}

/** A veil of lace, with a rose in one corner. */
function laceVeil(): string {
  const paints = new Paints()
  const sides: Point[] = [
    [1, 0],
    [0, 1],
    [-1, 0],
    [0, -1],
  ]
  const scallops = sides.map(([dx, dy]) => `a7.3 7.3 0 0 1 ${dx * 13.6} ${dy * 13.6}`.repeat(6))
  const cloth = `M9.2 9.2${scallops.join('')}Z`
  const dots = many(25, index => {
    const [column, row] = [index % 5, Math.floor(index / 5)]
    return disc(18 + column * 16, 18 + row * 16, 1.9, '#ffffff', 0.95)
  })
  const folds = stroke('M30 12Q22 50 34 90M68 10Q78 48 66 90', '#ffffff', 5, 0.4)
  return paints.svg(
    cell,
    cell,
    shape(cloth, paints.slant('#ffffff88', '#ffe3ec55', '#ffc9da88')) +
      folds +
      dots +
      stroke(cloth, '#f08aa8', 4.4, 0.5) +
      stroke(cloth, '#ffffff', 2.8) +
      roses(paints, [
        { x: 83, y: 17, radius: 12 },
        { x: 17, y: 84, radius: 8, tone: 1 },
      ]),
  )
}

function roseSign(): string {
  const paints = new Paints()
  const lace = both(
    many(11, index => disc(280 - index * 21, 32, 13, '#ffffff') + disc(280 - index * 21, 98, 13, '#ffffff')),
    280,
  )
  const ends = both(
    disc(52, 48, 13, '#ffffff') + disc(46, 65, 13, '#ffffff') + disc(52, 82, 13, '#ffffff'),
    280,
  )
  const bunch: Bloom[] = [
    { x: 56, y: 72, radius: 25 },
    { x: 90, y: 92, radius: 15, tone: 1 },
    { x: 36, y: 44, radius: 14, tone: 2 },
  ]
  return paints.svg(
    560,
    124,
    `<g filter="${paints.blur(5)}">${shape(slab(44, 34, 472, 80, 34), '#7a1a4a', 0.45)}</g>` +
      solid(paints, lace + ends + shape(slab(46, 26, 468, 78, 30), '#ffffff'), 3, '#c4497a', 0.4) +
      paints.piece(slab(56, 32, 448, 66, 28), paints.down('#ff86a2', '#d93d68'), {
        depth: 5,
        dark: '#7a0a3a',
      }) +
      shape(slab(110, 37, 340, 8, 4), '#ffffff', 0.3) +
      roses(paints, [...bunch, ...bunch.map(bloom => ({ ...bloom, x: 560 - bloom.x }))]) +
      solid(paints, heart(280, 22, 17, '#ff5f82'), 3, '#7a0a3a') +
      oval(273, 14, 4, 2.6, '#ffffff', 0.8),
  )
}

function roseMarker(): string {
  const paints = new Paints()
  const path = 'M50 95C2 66 -2 20 26 11C39 7 47 13 50 21C53 13 61 7 74 11C102 20 98 66 50 95Z'
  const red = paints.ball('#ff9fb4', '#ee4f78', '#bd2456')
  return paints.svg(
    cell,
    cell,
    resized(
      stroke(path, '#ffffff', 9) + paints.piece(path, red, { depth: 6, dark: '#6a0a3a' }),
      0.9,
      [50, 50],
    ) + at(27, 28, oval(0, 0, 9, 5, '#ffffff', 0.75), { turn: -35 }),
  )
}

function roseCard(): string {
  const paints = new Paints()
  const cup = (x: number) =>
    at(
      x,
      152,
      oval(0, 2, 20, 4, '#e8b8c4') +
        paints.piece('M-14 -20H14Q14 0 4 0H-4Q-14 0 -14 -20Z', paints.down('#ffffff', '#ffdbe4'), {
          depth: 2.4,
        }) +
        `<path d="M14 -16q10 0 7 7q-2 5 -10 4" fill="none" stroke="#ffe9ee" stroke-width="3.5"/>` +
        stroke('M-4 -26q-4 -5 0 -10t0 -9M5 -26q-4 -5 0 -10t0 -9', '#ffffff', 3, 0.8),
    )
  const cake =
    paints.piece('M-26 0V-22Q0 -30 26 -22V0Q0 8 -26 0Z', paints.down('#fff4ea', '#ffd9c8'), {
      depth: 3,
      on: stroke('M-28 -10Q0 -2 28 -10', '#ff8fa8', 5),
    }) +
    oval(0, -23, 26, 7, '#ffffff') +
    roses(
      paints,
      [
        { x: 0, y: -34, radius: 12 },
        { x: -15, y: -27, radius: 6, tone: 1 },
        { x: 15, y: -27, radius: 6, tone: 1 },
      ],
      1,
    )
  const table =
    paints.piece('M-6 -4H6L9 62H-9Z', paints.across('#ffffff', '#e9c4cc'), { depth: 2 }) +
    paints.piece(
      'M-88 0Q-88 -14 0 -14T88 0Q92 22 82 26Q70 14 60 30Q44 16 32 32Q16 18 0 34Q-16 18 -32 32Q-44 16 -60 30Q-70 14 -82 26Q-92 22 -88 0Z',
      paints.down('#ffffff', '#ffdbe2'),
      {
        depth: 4,
        dark: '#b0507a',
      },
    )
  return paints.svg(
    640,
    240,
    shape('M0 0H640V240H0Z', paints.down('#f58aae', '#ffb6c4', '#ffe6da')) +
      halo(paints, 480, 130, 250, '#fff6dc', 0.95) +
      cloud(paints, 90, 176, 1, 0.75, '#d97aa6') +
      cloud(paints, 270, 92, 0.7, 0.85, '#d97aa6') +
      shape('M0 196Q160 168 330 184T640 176V240H0Z', paints.down('#cbe8a4', '#8cc886')) +
      at(300, 204, house(paints, roseHouses[0]!), { scale: 0.76 }) +
      shape('M0 214Q160 196 330 206T640 200V240H0Z', paints.down('#b4de94', '#7cbf7c')) +
      roseArch(paints, 364, 596, 236, 130, 26) +
      at(480, 166, table) +
      cup(428) +
      cup(534) +
      at(480, 158, cake) +
      heartBalloon(paints, 320, 74, 24, ['#ffb0c2', '#ee4f78'], 90) +
      heartBalloon(paints, 290, 110, 16, ['#ffffff', '#ffc4d4'], 60) +
      roses(paints, [
        { x: 620, y: 222, radius: 20 },
        { x: 596, y: 232, radius: 14, tone: 1 },
        { x: 344, y: 226, radius: 15, tone: 2 },
      ]),
  )
}

export const world: World = {
  scene: roseScene,
  foot: roseFoot,
  ground: '#f7a2b8',
  tray: { rim: ['#ffffff', '#ffe6ea'], side: '#b8486e', floor: ['#f2a3b8', '#de829e'] },
  cells: {
    light: { top: '#fffdfb', bottom: '#ffeef0', edge: '#ecb4c2' },
    dark: { top: '#fff3f3', bottom: '#ffdfe5', edge: '#e8a6b8' },
    wanted,
    covered: { top: '#fbdbe6', bottom: '#f2bdd0', edge: '#d98ca8' },
    shut: { top: '#e291aa', bottom: '#eba3b8', edge: '#b85a7c' },
  },
  trimming: roseEdge,
  boxes: [chocolateBox, hatBox, chocolateBox],
  cover: { draw: laceVeil },
  sign: {
    draw: roseSign,
    width: 560,
    height: 124,
    title: { x: 280, y: 66, lines: 1, size: 48, fill: '#ffffff', edge: '#a01a4c' },
  },
  marker: roseMarker,
  preview: roseCard,
}
