import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  around,
  blossom,
  both,
  boxShadow,
  cell,
  corners,
  hangingNet,
  lantern,
  type Point,
  solid,
  strung,
  type World,
  wanted,
} from '../kit/drawing'

const lacquer = { depth: 3, dark: '#5a0a24', shade: 0.5, shine: 0.45 }

/** A hall with upturned eaves, 170 wide; x and y are the middle of the foot. */
function hall(paints: Paints, x: number, y: number, scale = 1): string {
  const roof =
    'M-80 -62Q-92 -70 -84 -78Q-58 -82 -44 -110Q-42 -114 -36 -114H36Q42 -114 44 -110Q58 -82 84 -78Q92 -70 80 -62Q40 -54 0 -54T-80 -62Z'
  const tiles = many(9, index =>
    stroke(`M${-32 + index * 8} -112L${-72 + index * 18} -56`, '#2f5a6e', 2.6, 0.55),
  )
  const window = (centre: number) =>
    disc(centre, -30, 30, paints.glow(['#ffd97a99', 0], ['#ffc25a00', 1])) +
    shape(slab(centre - 12, -46, 24, 30, 4), '#a83a34') +
    shape(slab(centre - 9, -43, 18, 24, 2), paints.down('#fff6c0', '#ffbf4a')) +
    stroke(`M${centre} -43v24M${centre - 9} -31h18`, '#a83a34', 2)
  return at(
    x,
    y,
    paints.piece(slab(-62, -62, 124, 64, 3), paints.down('#fff0da', '#f5c694'), { depth: 4 }) +
      each([-62, -24, 16, 54], left =>
        paints.piece(slab(left, -62, 9, 64, 2), paints.across('#f0705c', '#b8343a'), { depth: 2 }),
      ) +
      window(-38) +
      window(38) +
      paints.piece('M-14 2V-36H14V2Z', paints.across('#c8473f', '#96283a'), {
        depth: 2,
        on: stroke('M0 -40V4', '#ffd873', 1.6),
      }) +
      paints.piece(roof, paints.down('#7fb2bd', '#4a7d92'), { depth: 4, dark: '#16324a', on: tiles }) +
      paints.piece(slab(-46, -121, 92, 11, 5.5), paints.down('#ffe08a', '#e89a35'), { depth: 2 }) +
      stroke('M-80 -62Q-40 -54 0 -54T80 -62', '#ffd873', 4) +
      each(
        [-62, 62],
        end => solid(paints, oval(end, -48, 8, 7, '#f2503c'), 2) + stroke(`M${end} -41v7`, '#ffcf5c', 2.4),
      ),
    { scale },
  )
}

function firework(x: number, y: number, radius: number, colour: string): string {
  return at(
    x,
    y,
    around(14, stroke(`M0 ${-radius * 0.36}V${-radius * 0.8}`, colour, 3.6) + disc(0, -radius, 3.2, colour)) +
      around(9, disc(0, -radius * 0.58, 2, '#ffffff'), 12),
  )
}

/** A curled cloud of gold, 100 wide. */
function goldenCloud(x: number, y: number, scale = 1, opacity = 1): string {
  const edge = 'M-46 14H48M-46 14C-64 2 -34 -24 -18 -8C-14 -38 30 -36 24 -6C46 -16 62 8 48 14'
  const curls = 'M-18 -8C-24 4 -8 10 -5 0M24 -6C22 6 7 6 7 -4'
  return at(x, y, `<g opacity="${opacity}">${stroke(edge, '#ffd873', 6) + stroke(curls, '#ffd873', 5)}</g>`, {
    scale,
  })
}

/** A branch of plum blossom that reaches to the left; 190 wide. */
function plumBranch(paints: Paints, x: number, y: number, scale = 1, mirrored = false): string {
  const flowers = [
    [-60, 22, 1],
    [-96, 30, 0.9],
    [-130, 20, 1.1],
    [-36, 44, 0.9],
    [-84, 56, 0.8],
    [-160, 34, 0.8],
    [-12, 16, 1.1],
    [-110, 48, 0.7],
  ] as const
  const buds: Point[] = [
    [-176, 24],
    [-146, 52],
    [-62, 62],
    [-118, 6],
  ]
  return at(
    x,
    y,
    solid(
      paints,
      stroke('M10 0Q-50 34 -100 30', '#7a4436', 9) +
        stroke(
          'M-60 24Q-110 22 -174 26M-40 26Q-64 50 -88 58M-96 30Q-130 40 -146 52M-90 28Q-106 14 -118 8',
          '#7a4436',
          5,
        ),
      2,
    ) +
      each(buds, ([budX, budY]) => solid(paints, disc(budX, budY, 5, '#ff9aa8'), 1.6)) +
      each(flowers, ([left, top, size]) =>
        at(left, top, blossom(paints, ['#fff0f2', '#ffb8c4'], '#ffc23d'), { scale: size }),
      ),
    { scale, mirrored },
  )
}

/** Its chin is at 0, 0; the ears reach up to -122. */
function rabbitHead(paints: Paints): string {
  const fur = paints.ball('#ffffff', '#fff8f4', '#f0d9da')
  const soft = { depth: 4, dark: '#b0607a', shade: 0.32 }
  const ear = paints.piece('M6 -62C6 -108 22 -126 34 -118C46 -108 40 -78 28 -52Z', fur, {
    ...soft,
    on: shape('M15 -62C15 -98 24 -112 31 -106C36 -98 32 -76 24 -56Z', '#ffb3c0'),
  })
  const skull = 'M-47 -34C-47 -64 -24 -76 0 -76C24 -76 47 -64 47 -34C47 -10 26 0 0 0C-26 0 -47 -10 -47 -34Z'
  return (
    both(ear) +
    paints.piece(skull, fur, soft) +
    both(
      oval(18, -36, 5.5, 6.5, '#4a2430') +
        disc(20, -39, 2.2, '#ffffff') +
        oval(31, -24, 8, 5, '#ff9aa6', 0.65),
    ) +
    oval(0, -28, 4.4, 3.2, '#ff7f90') +
    stroke('M-7 -22Q-3 -17 0 -22Q3 -17 7 -22', '#a04a5a', 2.8)
  )
}

/** A gold ingot in its traditional shape, 76 wide. */
function ingot(paints: Paints, x: number, y: number, scale = 1): string {
  const path =
    'M-38 -18C-26 -14 -22 -10 -20 -6C-20 -26 20 -26 20 -6C22 -10 26 -14 38 -18C38 4 26 14 0 14C-26 14 -38 4 -38 -18Z'
  return at(x, y, paints.piece(path, paints.down('#fff2a0', '#ffc935', '#ee9a1c'), { dark: '#8a4a10' }), {
    scale,
  })
}

/** The icon of the points that orders pay. */
export function goldIngot(): string {
  const paints = new Paints()
  return paints.svg(80, 56, ingot(paints, 40, 32))
}

function newYearScene(): string {
  const paints = new Paints()
  const moon = paints.ball('#fffbe0', '#ffe9a6', '#ffcf73')
  return paints.svg(
    750,
    430,
    shape(
      'M0 0H750V430H0Z',
      paints.down('#8a1436', ['#cf2f3c', 0.25], ['#f4744a', 0.5], ['#ffc884', 0.66], ['#ffd9a0', 1]),
    ) +
      halo(paints, 352, 186, 190, '#ffe9a6', 0.9) +
      disc(352, 186, 62, moon) +
      each(
        [
          [332, 168, 9],
          [372, 200, 12],
          [346, 214, 6],
          [382, 164, 5],
        ] as const,
        ([x, y, r]) => disc(x, y, r, '#f7bf62', 0.35),
      ) +
      firework(566, 172, 44, '#ffe48f') +
      firework(160, 156, 28, '#ffd0dc') +
      `<g opacity=".5">${shape('M0 250Q90 196 200 226T430 214T600 222T750 204V430H0Z', '#e2604e')}</g>` +
      goldenCloud(296, 238, 0.7, 0.85) +
      goldenCloud(520, 232, 0.8, 0.85) +
      shape('M0 262Q160 238 340 254T750 248V430H0Z', paints.down('#c2413c', '#8e2336')) +
      hall(paints, 352, 272, 0.72) +
      hall(paints, 566, 274, 0.8) +
      hall(paints, 158, 272, 0.64) +
      hall(paints, 738, 272, 0.74) +
      plumBranch(paints, 756, 122, 0.72) +
      strung([150, 112], [600, 112], 12, 4, '#7a1430', () => lantern(paints, 0, 30, 0.42)),
  )
}

function newYearFoot(): string {
  const paints = new Paints()
  const clouds = many(14, index => {
    const row = Math.floor(index / 5)
    return goldenCloud(40 + (index % 5) * 172 - (row % 2) * 86, 128 + row * 50, 0.9, 0.3)
  })
  return paints.svg(
    750,
    250,
    shape('M0 0H750V250H0Z', paints.down('#c23a3c', '#8e1f34')) +
      shape('M0 0H750V250H0Z', paints.glow(['#ffb05a55', 0], ['#ffb05a00', 1])) +
      clouds,
  )
}

/** Golden clouds on the corners of the tray, and a knot in its middle. */
function goldenEdge(): string {
  const paints = new Paints()
  const gold = paints.down('#fff0a6', '#f2a93a')
  const puffs = [
    [21, 25, 17],
    [49, 22, 14],
    [73, 26, 11],
    [93, 29, 8],
  ] as const
  const curl = 'M-7 2C-8 -8 7 -9 7 0C7 7 -2 7 -2 1'
  const corner =
    solid(
      paints,
      each(puffs, ([x, y, radius]) => disc(x, y, radius, gold)) + shape(slab(12, 26, 86, 11, 5), gold),
      3,
      '#8a3a0a',
      0.5,
      0.8,
    ) +
    each(puffs.slice(0, 3), ([x, y, radius]) =>
      at(x, y, stroke(curl, '#b8620f', 2.8, 0.65), { scale: radius / 15 }),
    )
  const knot = 'M375 6L393 24L375 42L357 24ZM349 14L367 24L349 34L339 24ZM401 14L411 24L401 34L383 24Z'
  return paints.svg(750, 48, both(corner, 375) + solid(paints, shape(knot, gold), 2.4, '#8a3a0a', 0.5, 0.8))
}

/** A box of sweets for guests. */
function sweetsBox(): string {
  const paints = new Paints()
  const red = paints.across('#d8625a', '#b23a42', '#8a2438')
  const gold = '#e9b25a'
  const lid = 'M10 44C10 22 30 14 50 14C70 14 90 22 90 44Q70 54 50 54T10 44Z'
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#4a0a1a') +
      paints.piece('M12 46Q50 62 88 46V74Q88 90 50 90T12 74Z', red, {
        ...lacquer,
        on: stroke('M8 72Q50 92 92 72', gold, 4) + stroke('M28 58v20M50 62v20M72 58v20', gold, 2.4, 0.6),
      }) +
      paints.piece(lid, paints.ball('#ee8576', '#c2484a', '#98293c'), {
        ...lacquer,
        on: stroke('M8 38Q50 54 92 38', gold, 3),
      }) +
      at(50, 30, solid(paints, around(5, oval(0, -5.5, 4.2, 5, gold)), 1.4)) +
      paints.piece(slab(43, 7, 14, 10, 5), paints.down('#ffe08a', '#dc9a3c'), { depth: 2 }),
  )
}

/** The drum that is beaten when the new year begins. */
function drum(): string {
  const paints = new Paints()
  const body = 'M16 28H84C95 46 95 62 84 82Q50 96 16 82C5 62 5 46 16 28Z'
  const nails = many(7, index =>
    disc(18 + index * 10.7, 40 + Math.sin((index / 6) * Math.PI) * 7, 2.6, '#f0c26a'),
  )
  const lower = many(7, index =>
    disc(18 + index * 10.7, 74 + Math.sin((index / 6) * Math.PI) * 8, 2.6, '#f0c26a'),
  )
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#4a0a1a') +
      paints.piece(body, paints.across('#d2605a', '#ae3a42', '#842238'), {
        ...lacquer,
        depth: 4,
        on: nails + lower,
      }) +
      oval(50, 28, 37, 13, '#8a2438') +
      oval(50, 27, 33, 10.5, paints.slant('#ffeccb', '#e2b98a')) +
      solid(paints, disc(50, 60, 8, '#e9b25a') + disc(50, 60, 4, '#a83440'), 1.6) +
      stroke('M30 10L62 28M72 8L42 26', '#c98a52', 5) +
      solid(paints, disc(62, 28, 5, '#e8705a') + disc(42, 26, 5, '#e8705a'), 2),
  )
}

/** Red cords with old coins in the corners. */
function cordNet(): string {
  const paints = new Paints()
  const { cords, rim, knots } = hangingNet()
  const coin = ([x, y]: Point) =>
    at(
      x,
      y,
      solid(paints, disc(0, 0, 9, '#ffd25a'), 2, '#8a4a10', 0.5, 0.9) +
        shape(slab(-3, -3, 6, 6, 1), '#b8433a'),
    )
  return paints.svg(
    cell,
    cell,
    at(0.5, 1.2, stroke(cords, '#8a1a2a', 3, 0.32)) +
      stroke(cords, '#fff3d8', 1.8) +
      stroke(rim, '#ffffff', 5.6, 0.9) +
      stroke(rim, '#ee5a4c', 2.8) +
      each(knots, ([x, y]) => disc(x, y, 2.2, '#ffd25a')) +
      each(corners, coin),
  )
}

/** A sign with a rabbit that looks over its edge. */
function newYearSign(): string {
  const paints = new Paints()
  const gold = paints.down('#fff0a6', '#f0a436')
  const notch = 12
  const plate = (inset: number) => {
    const [left, top, right, bottom] = [14 + inset, 50 + inset, 166 - inset, 156 - inset]
    const cut = `a${notch} ${notch} 0 0 0`
    return (
      `M${left + notch} ${top}H${right - notch}${cut} ${notch} ${notch}V${bottom - notch}${cut} ${-notch} ${notch}` +
      `H${left + notch}${cut} ${-notch} ${-notch}V${top + notch}${cut} ${notch} ${-notch}Z`
    )
  }
  const paw = paints.piece(slab(-9, -7, 18, 15, 7), '#ffffff', { depth: 2.4, dark: '#b0607a' })
  return paints.svg(
    180,
    168,
    `<g filter="${paints.blur(4)}">${at(0, 8, shape(plate(0), '#4a0a1a', 0.5))}</g>` +
      at(90, 62, rabbitHead(paints), { scale: 0.5 }) +
      at(0, 5, shape(plate(0), '#a8541e')) +
      paints.piece(plate(0), gold, { depth: 3, dark: '#8a3a0a' }) +
      paints.piece(plate(8), paints.down('#ee4f42', '#b81f34'), { depth: 4, dark: '#5a0a24' }) +
      at(66, 53, paw) +
      at(114, 53, paw),
  )
}

function newYearMarker(): string {
  const paints = new Paints()
  const body = 'M50 14C78 14 95 32 95 53C95 74 78 90 50 90C22 90 5 74 5 53C5 32 22 14 50 14Z'
  const ribs = each([-30, -11, 11, 30], offset =>
    stroke(`M${50 + offset * 0.6} 12Q${50 + offset * 1.6} 52 ${50 + offset * 0.6} 92`, '#a81e2a', 3, 0.3),
  )
  return paints.svg(
    cell,
    cell,
    stroke(body, '#ffffff', 6) +
      paints.piece(body, paints.ball('#ff9a76', '#ee4a3a', '#b81f34'), {
        depth: 6,
        dark: '#6a0a20',
        on: ribs,
      }) +
      solid(paints, shape(slab(30, 5, 40, 14, 6) + slab(30, 84, 40, 13, 6), '#ffd35a'), 2.4, '#8a4a10'),
  )
}

function newYearCard(): string {
  const paints = new Paints()
  const envelope = paints.piece(slab(-26, -36, 52, 70, 6), paints.down('#ff8a70', '#d0333a'), {
    depth: 4,
    on: stroke('M-28 -24Q0 6 28 -24', '#ffcf5c', 5),
  })
  return paints.svg(
    640,
    240,
    shape('M0 0H640V240H0Z', paints.down('#b01f36', '#e8503c', '#ffab5e')) +
      halo(paints, 470, 116, 250, '#ffe08a', 0.9) +
      disc(470, 104, 86, paints.ball('#fffbe0', '#ffe9a6', '#ffcf73')) +
      firework(330, 62, 36, '#ffe48f') +
      firework(258, 96, 20, '#ffffff') +
      goldenCloud(70, 206, 0.9, 0.6) +
      goldenCloud(196, 220, 0.8, 0.6) +
      hall(paints, 330, 214, 0.8) +
      hall(paints, 602, 212, 0.86) +
      shape('M0 214Q180 196 360 208T640 204V240H0Z', paints.down('#c2413c', '#8e2336')) +
      plumBranch(paints, 650, 6, 0.95) +
      lantern(paints, 396, 60, 0.5) +
      at(
        470,
        226,
        paints.piece(
          'M-52 0C-58 -46 -30 -60 0 -60C30 -60 58 -46 52 0Q0 12 -52 0Z',
          paints.down('#ff7f66', '#cc2f3a'),
          { depth: 6, dark: '#6a0a2a' },
        ),
      ) +
      at(470, 182, rabbitHead(paints), { scale: 1.06 }) +
      at(
        470,
        206,
        both(solid(paints, disc(24, 2, 13, '#ffffff'), 3, '#b0607a')) + ingot(paints, 0, 6, 0.86),
      ) +
      ingot(paints, 388, 222, 0.7) +
      at(556, 212, at(0, 0, envelope, { turn: 14, scale: 0.8 }) + disc(2, -6, 7, '#ffd75e')),
  )
}

export const world: World = {
  scene: newYearScene,
  foot: newYearFoot,
  ground: '#c23a3c',
  tray: { rim: ['#fff0a6', '#f2b04a'], side: '#8a3a1a', floor: ['#b8383c', '#98283a'] },
  cells: {
    light: { top: '#fffaf0', bottom: '#ffecd2', edge: '#e0b28a' },
    dark: { top: '#fff0dc', bottom: '#fbdcb8', edge: '#d8a478' },
    wanted,
    covered: { top: '#ffe6df', bottom: '#f8c9bf', edge: '#dc9486' },
    shut: { top: '#ad3840', bottom: '#bd4a4c', edge: '#7a1c30' },
  },
  trimming: goldenEdge,
  boxes: [sweetsBox, drum, sweetsBox],
  cover: { draw: cordNet },
  sign: {
    draw: newYearSign,
    width: 180,
    height: 168,
    title: { x: 90, y: 107, lines: 2, size: 41, fill: '#fff3b8', edge: '#8a1226' },
  },
  marker: newYearMarker,
  preview: newYearCard,
}
