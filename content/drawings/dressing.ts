import { type Footed, stand } from '../kit/brush'
import { Paints } from '../kit/paints'
import { oval } from '../kit/plain'
import { many } from '../kit/repeat'
import { at, shape, stroke } from '../kit/shapes'
import { drawFurniture, furniture } from './furniture'
import { clothesIcon, hatIcon } from './heroine'
import { bush, tree } from './town/nature'

// Where the heroine shows herself: a garden for her guests, and the room in which she dresses.

const block = (x: number, y: number, width: number, height: number, fill: string, radius = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`
function sparkle(x: number, y: number, size: number): string {
  const waist = size * 0.16
  const path = `M0 ${-size}Q${waist} ${-waist} ${size} 0Q${waist} ${waist} 0 ${size}Q${-waist} ${waist} ${-size} 0Q${-waist} ${-waist} 0 ${-size}Z`
  return at(x, y, shape(path, '#ffffff'))
}

const puffs = [
  [-70, 8, 40],
  [-30, -18, 50],
  [24, -26, 54],
  [70, 2, 42],
  [0, 16, 60],
] as const
function cloud(paints: Paints, x: number, y: number, scale: number): string {
  const body =
    puffs.map(([left, top, radius]) => oval(left, top, radius, radius * 0.82, '#ffffff')).join('') +
    block(-104, 6, 208, 44, '#ffffff', 22)
  const soft = `<g filter="${paints.volume({ depth: 12, dark: '#86b4ea', shade: 0.5, shine: 0 })}">${body}</g>`
  return at(x, y, soft, { scale })
}

/** How far scenes are drawn beyond their edges, to hide the light and dark rims of `volume`. */
const bleed = 30
const bled = (paints: Paints, height: number, body: string) => {
  const size = [750 + 2 * bleed, height + 2 * bleed] as const
  return paints.svg(...size, body, `${-bleed} ${-bleed} ${size.join(' ')}`)
}

/** Rounded boards of the terrace, 750 wide, from `top` down. */
function terrace(paints: Paints, top: number): string {
  const joints = many(7, index => {
    const x = 375 + (index - 3) * 130
    return stroke(`M${x} ${top - 10}L${375 + (index - 3) * 300} 1640`, '#d9a566', 3, 0.35)
  })
  const rows = [70, 190, 370, 560]
    .map(down =>
      stroke(`M-20 ${top + down + 16}Q375 ${top + down - 20} 770 ${top + down + 16}`, '#d9a566', 3, 0.35),
    )
    .join('')
  return paints.piece(
    `M-60 ${top + 26}Q375 ${top - 38} 810 ${top + 26}V1700H-60Z`,
    paints.down('#fff3d6', '#fbe2b0', '#f0c98a'),
    { depth: 6, dark: '#b97a3a', shade: 0.3, on: joints + rows },
  )
}

/** A garden by the sea, 750 x 1624: the player's card and the heroine stand before it. */
export function garden(): string {
  const paints = new Paints()
  const plant = (drawing: Footed, x: number, y: number, scale: number) => stand(drawing, x, y, scale)
  const [gate, gateSize] = [furniture.gate, 2]
  const pales = many(21, index => {
    const x = index * 40 - 28
    return shape(`M${x} 962V836L${x + 13} 818L${x + 26} 836V962Z`, paints.down('#ffffff', '#efe6d6'))
  })
  const [yellow, rose] = [
    ['#ffd95a', '#fff6d8'],
    ['#ff8fb4', '#ffffff'],
  ]
  return bled(
    paints,
    1624,
    block(-30, -30, 810, 1690, paints.down('#7cc8f7', ['#c9ebfa', 0.28], ['#fff6cf', 0.46], ['#fff0c0', 1])) +
      oval(375, 560, 420, 420, paints.glow('#fff9d0e0', '#fff6c000')) +
      cloud(paints, 90, 200, 1.2) +
      cloud(paints, 476, 112, 0.76) +
      cloud(paints, 650, 268, 1) +
      block(-30, 800, 810, 90, paints.down('#7fd4f2', '#4cb0e2')) +
      stroke('M60 826h60M200 846h90M470 830h80M610 852h70', '#ffffff', 4, 0.6) +
      block(-30, 876, 810, 200, paints.down('#b7e487', '#7cc458')) +
      plant(tree('pink', 2), 20, 950, 2.1) +
      plant(tree('pink', 5), 734, 952, 2.1) +
      block(-30, 858, 810, 14, '#e6dac4', 6) +
      block(-30, 918, 810, 14, '#e6dac4', 6) +
      pales +
      at(375 - (gateSize * gate.width) / 2, 990 - gateSize * gate.height, drawFurniture('gate', 'garden'), {
        scale: gateSize,
      }) +
      plant(bush('fresh', yellow, 2), 56, 1006, 1.35) +
      plant(bush('deep', rose, 3), 168, 1000, 1.2) +
      plant(bush('deep', yellow, 4), 590, 1000, 1.2) +
      plant(bush('fresh', rose, 5), 700, 1008, 1.35) +
      terrace(paints, 1012) +
      [
        [128, 420, 24],
        [640, 520, 28],
        [210, 640, 20],
        [608, 862, 22],
        [150, 892, 18],
      ]
        .map(([x, y, size]) => sparkle(x!, y!, size!))
        .join(''),
  )
}

/** The disc on which she stands, 600 x 210. The middle of its carpet lies at 300, 74. */
export function podium(carpet: [light: string, dark: string]): string {
  const paints = new Paints()
  const lamps = many(15, index => {
    const angle = (Math.PI * (index + 0.5)) / 15
    const [x, y] = [300 - Math.cos(angle) * 276, 100 + Math.sin(angle) * 62]
    return oval(x, y, 13, 13, paints.glow('#fff3b0', '#ffdf7a00')) + oval(x, y, 8, 8, '#fffbe0')
  })
  return paints.svg(
    600,
    210,
    `<g filter="${paints.blur(7)}">${oval(300, 138, 280, 56, '#6b3f1d', 0.35)}</g>` +
      paints.piece(
        'M8 74V104C8 146 138 180 300 180C462 180 592 146 592 104V74Z',
        paints.across('#f0b864', '#ffd995', '#e0a04e', '#b9763d'),
        { depth: 7, dark: '#7a3f10' },
      ) +
      lamps +
      paints.piece('M8 74A292 70 0 1 1 592 74A292 70 0 1 1 8 74Z', paints.down('#fffaf0', '#f7deb0'), {
        depth: 5,
      }) +
      oval(300, 74, 246, 55, '#ffffff') +
      oval(300, 74, 238, 50, paints.down(...carpet)),
  )
}

function curtain(paints: Paints): string {
  const folds = [26, 62, 98].map(x =>
    stroke(`M${x} -20C${x + 4} 260 ${x * 0.6} 420 ${x * 0.35} 560`, '#a32a3a', 12, 0.3),
  )
  const lights = [44, 80, 116].map(x =>
    stroke(`M${x} -20C${x + 4} 240 ${x * 0.66} 410 ${x * 0.4} 540`, '#ffd0bd', 6, 0.4),
  )
  return (
    paints.piece('M-60 500H46C60 640 58 800 52 1040H-60Z', paints.across('#f07660', '#d84d48'), {
      depth: 9,
      dark: '#5a0a2a',
      on: stroke('M-8 520V1000M16 520V1000M34 520V1000', '#a32a3a', 8, 0.3),
    }) +
    paints.piece(
      'M-60 -60H148C150 190 130 380 46 520L-60 556Z',
      paints.across('#ff9a80', '#ee6a56', '#d84d48'),
      {
        depth: 10,
        dark: '#5a0a2a',
        on: `<g filter="${paints.blur(4)}">${folds.join('')}${lights.join('')}</g>`,
      },
    ) +
    paints.piece('M-60 500Q20 532 54 486L68 514Q26 578 -60 548Z', paints.down('#ffe9a0', '#f2b43c'), {
      depth: 4,
      dark: '#8a4a10',
    })
  )
}

/** Her dressing room, 750 x 960: the wall, a window to the sea, what hangs about, and the floor. */
export function dressingRoom(): string {
  const paints = new Paints()
  const stripes = many(14, index => block((index - 1) * 60 + 30, -30, 30, 690, '#ffeccb'))
  const beach =
    block(200, 110, 350, 560, paints.down('#8fd6fa', ['#d8f3fd', 0.6], ['#d8f3fd', 1])) +
    cloud(paints, 246, 268, 0.6) +
    cloud(paints, 520, 300, 0.5) +
    block(200, 412, 350, 130, paints.down('#6fd0ee', '#45b2dc')) +
    stroke('M216 440h40M450 470h50M250 500h44', '#ffffff', 4, 0.6) +
    at(
      500,
      420,
      shape('M-26 0H26L16 16H-16Z', '#e8553f') + shape('M-2 -4V-60L-24 -4ZM3 -4V-66L28 -4Z', '#ffffff'),
    ) +
    shape('M200 540Q300 500 400 530T560 516V680H200Z', paints.down('#fff0c6', '#f6d08c'))
  const arch = 'M200 660V300A175 175 0 0 1 550 300V660Z'
  const rail =
    stroke('M104 326V690M64 326H172', '#b9763d', 12) +
    stroke('M104 326V690M64 326H172', '#e6ac6c', 5, 0.7) +
    stroke('M120 326V344L96 366M120 344L150 366', '#8a5c38', 5)
  const shelf = (y: number) =>
    block(576, y, 120, 15, paints.down('#f0bc7a', '#c98747'), 6) + block(582, y + 15, 100, 5, '#8a5426', 2)
  const dress = (name: 'sky' | 'lemon', x: number, y: number, size: number) =>
    at(x, y, clothesIcon(name), { scale: size / 256 })
  const boards = [0, 90, 190, 290, 375, 460, 560, 660, 750]
    .map(x => stroke(`M${375 + (x - 375) * 0.86} 690L${375 + (x - 375) * 1.8} 970`, '#9a5a2a', 4, 0.3))
    .join('')
  const valance = many(8, index => {
    const x = (index - 1) * 125
    return (
      paints.piece(
        `M${x - 3} -60H${x + 128}V36Q${x + 62} 92 ${x - 3} 36Z`,
        paints.down('#f47a64', '#e85a4c'),
        {
          depth: 6,
          dark: '#5a0a2a',
        },
      ) + stroke(`M${x} 38Q${x + 62} 92 ${x + 125} 38`, '#ffd873', 7)
    )
  })
  const knobs = many(7, index => oval(index * 125, 38, 11, 11, paints.ball('#fff3b0', '#ffcf4a', '#d98a1c')))
  return bled(
    paints,
    960,
    block(-30, -30, 810, 1020, '#fff8e9') +
      stripes +
      `<g clip-path="${paints.clip(arch)}">${beach}</g>` +
      stroke(arch, '#e8b878', 34) +
      stroke(arch, '#fffaf0', 26) +
      rail +
      dress('lemon', 40, 352, 120) +
      dress('sky', 80, 346, 128) +
      shelf(446) +
      shelf(590) +
      at(586, 366, hatIcon('straw'), { scale: 96 / 256 }) +
      paints.piece('M632 554H688L680 592H640Z', paints.across('#f0a06a', '#d0703c'), { depth: 3 }) +
      stroke('M660 554V516', '#4fa548', 6) +
      shape('M660 540Q630 540 626 512Q656 512 660 540ZM660 530Q690 528 694 500Q664 502 660 530Z', '#7fcf5a') +
      block(-30, 654, 810, 22, paints.down('#ffffff', '#f3e2c4')) +
      block(-30, 676, 810, 330, paints.down('#f3bf80', '#d9955a')) +
      boards +
      curtain(paints) +
      at(750, 0, curtain(paints), { mirrored: true }) +
      valance +
      knobs,
  )
}
