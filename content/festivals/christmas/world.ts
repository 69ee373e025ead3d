import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { chance, each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  both,
  boxShadow,
  bulb,
  cell,
  corners,
  type HouseLook,
  hangingNet,
  house,
  lampColours,
  type Point,
  solid,
  star,
  strung,
  type World,
  wanted,
} from '../kit/drawing'

const icy = { depth: 3, dark: '#2a4f96', shade: 0.42, shine: 0.6 }

/** x and y are the middle of the foot; 166 high. */
function fir(paints: Paints, x: number, y: number, scale = 1, decorated = false): string {
  type Tier = [top: number, half: number, height: number]
  const tiers: Tier[] = [
    [-84, 48, 54],
    [-122, 39, 48],
    [-156, 28, 42],
  ]
  const branch = ([top, half, height]: Tier) => {
    const low = top + height
    return (
      `M0 ${top}L${half} ${low}Q${half + 4} ${low + 9} ${half - 9} ${low + 8}Q0 ${low + 18} ${9 - half} ${low + 8}` +
      `Q${-half - 4} ${low + 9} ${-half} ${low}Z`
    )
  }
  const snow = ([top, half, height]: Tier) =>
    `M0 ${top - 3}L${half * 0.62} ${top + height * 0.6}q${-half * 0.18} 12 ${-half * 0.38} 1` +
    `q${-half * 0.22} 14 ${-half * 0.46} 0q${-half * 0.2} 12 ${-half * 0.4} -1Z`
  const green = paints.slant('#63cba2', '#1f7a6c')
  const lamps: Point[] = [
    [-18, -56],
    [14, -48],
    [-36, -42],
    [34, -46],
    [-8, -86],
    [20, -92],
    [-20, -100],
    [6, -124],
  ]
  return at(
    x,
    y,
    oval(4, 0, 46, 8, '#2b4a80', 0.25) +
      shape(slab(-8, -34, 16, 36, 5), '#8a5638') +
      each(tiers, tier => {
        const needles = paints.piece(branch(tier), green, { depth: 5, dark: '#0a3550' })
        return needles + solid(paints, shape(snow(tier), '#ffffff'), 3, '#6f9ad8', 0.4, 0)
      }) +
      (decorated
        ? each(lamps, ([lampX, lampY], index) => {
            const colour = lampColours[index % 4]!
            const shine = paints.glow([`${colour}bb`, 0], [`${colour}00`, 1])
            return (
              disc(lampX, lampY, 13, shine) +
              disc(lampX, lampY, 5.4, colour) +
              disc(lampX - 1.5, lampY - 2, 1.6, '#fff')
            )
          }) +
          halo(paints, 0, -160, 34, '#fff3a6') +
          solid(paints, star(0, -160, 15, '#ffd34d'), 2, '#a8620a')
        : ''),
    { scale },
  )
}

/** x and y are the middle of the foot; 112 high. */
function snowman(paints: Paints, x: number, y: number, scale = 1): string {
  const snow = paints.ball('#ffffff', '#f6fbff', '#cfe0f8')
  return at(
    x,
    y,
    oval(0, 0, 36, 7, '#4a6ab0', 0.35) +
      stroke('M-24 -36L-44 -52M-38 -47L-46 -44M24 -36L44 -54M38 -48L47 -48', '#8a5638', 4) +
      solid(paints, disc(0, -24, 28, snow), 5, '#5f86c8') +
      solid(paints, disc(0, -64, 22, snow), 4, '#5f86c8') +
      disc(0, -26, 3, '#4a4a7a') +
      disc(0, -14, 3, '#4a4a7a') +
      disc(-8, -68, 3, '#3a2a3a') +
      disc(8, -68, 3, '#3a2a3a') +
      oval(-14, -60, 4.5, 3, '#ff9f9a', 0.7) +
      oval(14, -60, 4.5, 3, '#ff9f9a', 0.7) +
      shape('M-2 -65L17 -60L-2 -57Z', '#ff9a3d') +
      solid(paints, shape(slab(-20, -51, 40, 11, 5) + slab(6, -47, 11, 25, 5), '#f2604e'), 2) +
      solid(paints, shape(slab(-23, -88, 46, 8, 4) + slab(-14, -110, 28, 26, 5), '#5a5aa4'), 3) +
      shape('M-14 -95H14V-88H-14Z', '#ff7a62'),
    { scale },
  )
}

function snowfall(width: number, height: number, count: number): string {
  return many(count, index =>
    disc(
      chance(index, 1) * width,
      chance(index, 2) * height,
      1.4 + chance(index, 3) * 3,
      '#ffffff',
      0.4 + chance(index, 4) * 0.5,
    ),
  )
}

const winterHouses: HouseLook[] = [
  { wall: ['#fff3df', '#f5cfa0'], roof: ['#f08a78', '#c24a52'], lit: true, snow: true },
  { wall: ['#e9f2ff', '#b9d0f2'], roof: ['#8f8be0', '#5a56b4'], lit: true, snow: true },
  { wall: ['#ffe9e2', '#f2bdae'], roof: ['#6fb7d6', '#3a7fae'], lit: true, snow: true },
]

function winterScene(): string {
  const paints = new Paints()
  const ranges = [
    shape(
      'M0 226L70 168L128 206L214 138L300 214L388 160L470 212L560 134L652 206L712 170L750 196V430H0Z',
      '#8db4ea',
      0.7,
    ),
    shape(
      'M214 138L238 159Q226 166 216 158Q206 168 190 159ZM560 134L586 156Q574 164 562 155Q552 166 536 155ZM388 160L406 175Q396 180 386 174Q378 180 370 175Z',
      '#ffffff',
      0.9,
    ),
  ]
  return paints.svg(
    750,
    430,
    shape('M0 0H750V430H0Z', paints.down('#1f3f94', '#3f6fd0', '#9cc2f4', ['#e2effe', 1])) +
      `<g filter="${paints.blur(16)}">${stroke('M-20 120Q180 40 380 110T770 70', '#7ff0d8', 26, 0.42)}` +
      `${stroke('M-20 160Q220 90 420 150T770 110', '#c9a2ff', 22, 0.4)}</g>` +
      ranges.join('') +
      shape('M0 244Q120 196 250 228T520 220T750 236V430H0Z', paints.down('#dbe9fd', '#b4cff2')) +
      each([18, 74, 176, 300, 408, 508, 640], (x, index) => fir(paints, x, 246 + (index % 2) * 6, 0.42)) +
      shape('M0 262Q160 232 340 256T750 246V430H0Z', paints.down('#ffffff', '#dbe9fd', '#c2d8f6')) +
      at(350, 268, house(paints, winterHouses[0]!), { scale: 0.86 }) +
      at(168, 264, house(paints, winterHouses[1]!), { scale: 0.62 }) +
      at(722, 270, house(paints, winterHouses[2]!), { scale: 0.8 }) +
      fir(paints, 566, 276, 0.92, true) +
      strung([-10, 122], [380, 124], 14, 9, '#2b3f7a', index => bulb(paints, lampColours[index % 4]!)) +
      strung([380, 124], [760, 122], 14, 9, '#2b3f7a', index => bulb(paints, lampColours[(index + 1) % 4]!)) +
      snowfall(750, 300, 80),
  )
}

function winterFoot(): string {
  const paints = new Paints()
  return paints.svg(
    750,
    250,
    shape('M0 0H750V250H0Z', paints.down('#bfd6f5', '#a9c8f0')) +
      shape('M0 40Q140 4 330 34T750 22V250H0Z', paints.down('#eef5ff', '#c3daf7')) +
      shape('M0 150Q200 108 420 142T750 128V250H0Z', paints.down('#ffffff', '#d3e4fa')) +
      fir(paints, 6, 146, 0.6) +
      fir(paints, 744, 140, 0.66) +
      snowfall(750, 250, 40),
  )
}

/** Snow and icicles on the edge of the tray. */
function snowyEdge(): string {
  const paints = new Paints()
  const icicle = (x: number, length: number) =>
    `M${x - 6} 28H${x + 6}L${x + 1} ${28 + length}Q${x} ${30 + length} ${x - 1} ${28 + length}Z`
  const ice = each([44, 62, 196, 330, 348, 482, 600, 690, 708], (x, index) => icicle(x, 11 + (index % 3) * 4))
  const snow =
    'M6 30Q0 18 16 14Q40 2 76 12Q120 4 160 14Q210 6 250 15Q300 4 350 13Q400 5 440 15Q500 5 540 14Q590 4 630 13Q680 2 712 12' +
    'Q752 14 744 30Q730 36 714 30Q690 40 664 30Q636 36 610 29Q570 38 530 29Q500 36 470 30Q440 38 404 29Q370 36 340 30' +
    'Q310 38 270 29Q230 36 196 30Q160 38 124 29Q90 38 60 30Q30 38 6 30Z'
  return paints.svg(
    750,
    48,
    at(
      0,
      5,
      shape(ice, paints.down('#ffffff', '#a9d8fb'), 0.95) +
        solid(paints, shape(snow, '#ffffff'), 4, '#5f8fd8', 0.42, 0),
    ),
  )
}

function wrappedGift(): string {
  const paints = new Paints()
  const paper = paints.down('#a3c6ee', '#7aa3d8')
  const dots = many(8, index =>
    disc(20 + (index % 4) * 20, 58 + Math.floor(index / 4) * 20, 2.6, '#ffffff', 0.55),
  )
  const ribbon = (y: number) => shape(slab(42, y, 16, 60), paints.across('#e6effb', '#c2d6f0'))
  const loops = 'M50 27C42 8 22 6 22 18C22 29 38 30 50 27C62 30 78 29 78 18C78 6 58 8 50 27Z'
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#1f3f86') +
      paints.piece(slab(13, 40, 74, 50, 8), paper, { ...icy, on: dots + ribbon(38) }) +
      paints.piece(slab(8, 27, 84, 19, 7), paints.down('#c3dcf8', '#94b8e8'), { ...icy, on: ribbon(20) }) +
      paints.piece(loops, paints.down('#eef5fe', '#c6daf3'), { depth: 3, dark: '#3f62a4' }) +
      solid(paints, disc(50, 24, 6.5, '#e59a94'), 2),
  )
}

function snowyCrate(): string {
  const paints = new Paints()
  const wood = { depth: 2.6, dark: '#4a3a6a', shade: 0.45, shine: 0.5 }
  const plank = paints.down('#c9ab9c', '#a98a86')
  const snow =
    'M8 34Q4 20 18 19Q26 8 42 14Q56 6 66 14Q82 10 84 20Q97 22 92 34Q88 42 82 35Q76 48 68 36Q60 42 54 36Q46 50 38 37Q30 42 24 36Q14 44 8 34Z'
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#1f3f86') +
      shape(slab(12, 30, 76, 58, 5), '#6f5a70') +
      each([31, 51, 71], y => paints.piece(slab(10, y, 80, 18, 5), plank, wood)) +
      each([9, 77], x => paints.piece(slab(x, 28, 14, 62, 5), paints.down('#d8bcab', '#b39490'), wood)) +
      paints.piece('M50 46L54 55L64 56L56.5 62L59 72L50 66.5L41 72L43.5 62L36 56L46 55Z', '#f4e3c8', {
        depth: 1.6,
      }) +
      solid(paints, shape(snow, '#e6f0fc'), 4, '#5f86c8', 0.4, 0.6),
  )
}

/** A net of little lamps. */
function lampNet(): string {
  const paints = new Paints()
  const { cords, rim, knots } = hangingNet()
  const lamp = ([x, y]: Point, index: number, size = 3.4) => {
    const colour = lampColours[index % 4]!
    return (
      disc(x, y, size * 2.6, paints.glow([`${colour}cc`, 0], [`${colour}00`, 1])) +
      disc(x, y, size, colour) +
      disc(x - size * 0.3, y - size * 0.35, size * 0.32, '#ffffff')
    )
  }
  return paints.svg(
    cell,
    cell,
    at(0.5, 1.2, stroke(cords, '#1f5a6a', 3, 0.3)) +
      stroke(cords, '#ffffff', 1.8) +
      stroke(rim, '#ffffff', 5.6, 0.9) +
      stroke(rim, '#4a9a84', 2.6) +
      each(knots, (knot, index) => lamp(knot, index)) +
      each(corners, (corner, index) => lamp(corner, index, 6)),
  )
}

function winterSign(): string {
  const paints = new Paints()
  const plate = slab(14, 34, 152, 116, 26)
  const canes = many(20, index => stroke(`M${-60 + index * 18} 160L${20 + index * 18} 20`, '#f0574c', 7))
  const snow =
    'M16 52Q8 34 28 34Q40 22 62 30Q84 22 104 31Q130 22 146 32Q172 34 164 52Q156 60 148 50Q138 64 126 50Q112 58 102 48Q90 62 78 48Q64 58 54 49Q42 64 32 51Q22 60 16 52Z'
  const hat =
    paints.piece(
      'M-30 8C-30 -26 -8 -40 12 -36C30 -32 40 -16 42 2C34 -8 28 -8 26 -4L30 8Z',
      paints.ball('#ff9a84', '#ee4f45', '#c22f3a'),
      { depth: 5 },
    ) +
    solid(paints, shape(slab(-36, 2, 72, 17, 8.5), '#ffffff'), 3, '#7a86b8') +
    solid(paints, disc(43, 6, 9, '#ffffff'), 3, '#7a86b8')
  const holly = at(
    150,
    142,
    both(
      paints.piece(
        'M0 0Q4 -10 14 -8Q18 -16 26 -12Q34 -10 36 -2Q28 2 26 8Q18 6 14 11Q6 10 0 0Z',
        paints.down('#7fd68f', '#2f8f5f'),
        { depth: 2.4 },
      ),
    ) +
      solid(
        paints,
        disc(-5, 2, 6.5, '#ff6a5c') + disc(6, 4, 6.5, '#ff6a5c') + disc(0, -6, 6.5, '#ff7f70'),
        2,
      ),
    { scale: 0.8 },
  )
  return paints.svg(
    180,
    164,
    `<g filter="${paints.blur(4)}">${shape(slab(18, 44, 144, 112, 26), '#10245a', 0.5)}</g>` +
      shape(slab(14, 39, 152, 116, 26), '#a8303a') +
      paints.piece(plate, '#fffaf2', { depth: 3, on: canes }) +
      paints.piece(slab(23, 43, 134, 98, 19), paints.down('#3f7fd8', '#2552ac'), {
        depth: 4,
        dark: '#0a1f5a',
      }) +
      solid(paints, shape(snow, '#ffffff'), 4, '#5f86c8', 0.4, 0) +
      holly +
      at(38, 30, hat, { turn: -16, scale: 0.86 }),
  )
}

/** A glass ball for the tree. */
function winterMarker(): string {
  const paints = new Paints()
  const stripe =
    stroke('M4 44Q50 62 96 44', '#ffffff', 5, 0.55) + stroke('M4 70Q50 88 96 70', '#ffffff', 5, 0.55)
  return paints.svg(
    cell,
    cell,
    paints.piece(slab(39, 2, 22, 16, 5), paints.down('#ffe79a', '#e8a436'), { depth: 2 }) +
      disc(50, 56, 43, '#ffffff') +
      paints.piece(
        'M50 17A39 39 0 0 1 50 95A39 39 0 0 1 50 17Z',
        paints.ball('#ff9f86', '#ee5148', '#b92a3c'),
        {
          depth: 6,
          on: stripe,
        },
      ) +
      oval(34, 34, 9, 5, '#ffffff', 0.75),
  )
}

function winterCard(): string {
  const paints = new Paints()
  return paints.svg(
    640,
    240,
    shape('M0 0H640V240H0Z', paints.down('#21469c', '#5d95e0', '#cfe2fb')) +
      halo(paints, 470, 110, 260, '#d6ecff', 0.75) +
      each([20, 92, 190, 262, 610], (x, index) => fir(paints, x, 176 - (index % 2) * 6, 0.44)) +
      shape('M0 176Q140 142 320 168T640 158V240H0Z', paints.down('#f4f9ff', '#bcd6f4')) +
      at(392, 196, house(paints, winterHouses[0]!), { scale: 1.1 }) +
      at(594, 190, house(paints, winterHouses[1]!), { scale: 0.9 }) +
      fir(paints, 494, 212, 1.12, true) +
      shape('M0 210Q160 184 360 204T640 194V240H0Z', paints.down('#ffffff', '#d6e6fb')) +
      snowman(paints, 318, 224, 0.92) +
      snowfall(640, 230, 70),
  )
}

export const world: World = {
  scene: winterScene,
  foot: winterFoot,
  ground: '#bfd6f5',
  tray: { rim: ['#ffffff', '#e3f0ff'], side: '#3f6cb8', floor: ['#8fb5e8', '#6f9bd8'] },
  cells: {
    light: { top: '#ffffff', bottom: '#eaf3ff', edge: '#a9c6ea' },
    dark: { top: '#f1f7ff', bottom: '#d9e8fb', edge: '#9dbde6' },
    wanted,
    covered: { top: '#dff3ec', bottom: '#c2e2dd', edge: '#8fbfc0' },
    shut: { top: '#7ba3da', bottom: '#8db3e6', edge: '#4a74b4' },
  },
  trimming: snowyEdge,
  boxes: [wrappedGift, snowyCrate, wrappedGift],
  cover: { draw: lampNet },
  sign: {
    draw: winterSign,
    width: 180,
    height: 164,
    title: { x: 90, y: 97, lines: 2, size: 46, fill: '#ffffff', edge: '#143a86' },
  },
  marker: winterMarker,
  preview: winterCard,
}
