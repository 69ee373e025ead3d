import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, halo, oval, shape } from '../../kit/plain'
import { each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  around,
  beam,
  both,
  boxShadow,
  cell,
  lantern,
  type Pair,
  solid,
  type World,
  wanted,
  within,
} from '../kit/drawing'

const navy = { depth: 3, dark: '#0a1a4a', shade: 0.5, shine: 0.45 }

/** Waves like overlapping scales, a traditional pattern on cloth. */
function waveCloth(width: number, height: number, back: string, line: string, radius = 26): string {
  const scale = (x: number, y: number) =>
    each(
      [1, 0.68, 0.36],
      share =>
        `<circle cx="${x}" cy="${y}" r="${radius * share}" fill="${back}" stroke="${line}" stroke-width="2.4"/>`,
    )
  const columns = Math.ceil(width / (2 * radius)) + 1
  return many(Math.ceil(height / (radius / 2)) + 2, row =>
    many(columns, column => scale(column * 2 * radius + (row % 2) * radius, row * radius * 0.5)),
  )
}

function smile(x: number, y: number, colour = '#4a2622'): string {
  return (
    disc(x - 10, y, 3, colour) +
    disc(x + 10, y, 3, colour) +
    stroke(`M${x - 4} ${y + 3}q4 5 8 0`, colour, 2.4) +
    oval(x - 17, y + 5, 4.5, 3, '#ff7f7a', 0.6) +
    oval(x + 17, y + 5, 4.5, 3, '#ff7f7a', 0.6)
  )
}

type Topping = 'salmon' | 'egg' | 'shrimp'

/** A rice ball with a topping, 88 wide and 56 high; x and y are the middle of the foot. */
function sushi(paints: Paints, x: number, y: number, scale: number, topping: Topping): string {
  const fish = 'M-44 -20C-40 -45 -22 -50 0 -50C22 -50 40 -45 44 -20Q22 -28 0 -28Q-22 -28 -44 -20Z'
  const lines = (colour: string) =>
    each([-28, -10, 8, 26], line => stroke(`M${line} -52l-9 32`, colour, 4, 0.9))
  const toppings = {
    salmon: () => paints.piece(fish, paints.down('#ffb88c', '#ff7f50'), { depth: 4, on: lines('#ffe6d6') }),
    shrimp: () =>
      paints.piece('M38 -34L58 -46Q60 -34 54 -30Q60 -24 54 -16L38 -24Z', '#ff7a5f', { depth: 2 }) +
      paints.piece(fish, paints.down('#ffe9de', '#ffc2ac'), { depth: 4, on: lines('#ff8a6a') }),
    egg: () =>
      paints.piece(
        'M-40 -22Q-42 -46 -30 -47H30Q42 -46 40 -22Q0 -30 -40 -22Z',
        paints.down('#fff0a0', '#ffc83d'),
        { depth: 4 },
      ) + paints.piece('M-9 -49H9V-3H-9Z', '#2f4a44', { depth: 2, dark: '#06201c' }),
  }
  const rice = 'M-36 0C-40 -22 -26 -28 0 -28C26 -28 40 -22 36 0C34 8 -34 8 -36 0Z'
  return at(
    x,
    y,
    paints.piece(rice, paints.down('#ffffff', '#f1e8dc'), { dark: '#8a6a5a' }) +
      toppings[topping]() +
      (topping === 'egg' ? '' : smile(0, -12)),
    { scale },
  )
}

/** An upright thick roll, 56 wide; x and y are the middle of the foot. */
function roll(paints: Paints, x: number, y: number, scale: number): string {
  return at(
    x,
    y,
    paints.piece('M-28 -42H28V-2Q28 8 0 8Q-28 8 -28 -2Z', paints.across('#47756a', '#24433c'), {
      dark: '#06201c',
    }) +
      oval(0, -42, 28, 11, '#ffffff') +
      oval(0, -42, 20, 7.5, '#fff1e0') +
      oval(-4, -43, 7, 4, '#ff8a5c') +
      oval(6, -41, 6, 3.5, '#8fd06a') +
      disc(-9, -18, 3, '#ffffff') +
      disc(9, -18, 3, '#ffffff') +
      stroke('M-4 -14q4 5 8 0', '#ffffff', 2.4),
    { scale },
  )
}

/** The short curtain of a shop, cut into strips. */
function shopCurtain(
  paints: Paints,
  x: number,
  y: number,
  width: number,
  height: number,
  strips: number,
): string {
  const step = width / strips
  const cloth = `M2 0H${step - 2}L${step - 1} ${height}Q${step / 2} ${height + 9} 1 ${height}Z`
  const crest =
    `<circle r="14" fill="none" stroke="#ffffff" stroke-width="4"/>` +
    stroke('M-9 2q4.5 -7 9 0t9 0', '#ffffff', 4)
  const blue = paints.down('#3f6cc4', '#27489a')
  const strip = (index: number) => {
    const on = index % 2 ? '' : at(step / 2, height * 0.56, crest)
    return at(x + index * step, y, paints.piece(cloth, blue, { ...navy, depth: 4, on }))
  }
  return (
    many(strips, strip) +
    shape(slab(x - 14, y - 9, width + 28, 13, 6.5), paints.down('#ffe6b8', '#d9a25c', '#a8702f'))
  )
}

function sakeBottle(paints: Paints, x: number, y: number, scale: number, tone: Pair): string {
  const flask = 'M-6 -52H6Q8 -40 14 -32Q20 -24 18 -8Q17 0 8 0H-8Q-17 0 -18 -8Q-20 -24 -14 -32Q-8 -40 -6 -52Z'
  return at(
    x,
    y,
    paints.piece(flask, paints.across(...tone), {
      depth: 3,
      on: stroke('M-20 -18q5 -6 10 0t10 0t10 0t10 0', '#ffffff', 3, 0.85),
    }) + oval(0, -52, 8, 3, '#ffffff'),
    { scale },
  )
}

/** A pile of bowls; x and y are the middle of the foot. */
function bowls(x: number, y: number, colours: string[]): string {
  const bowl = 'M-20 -14H20Q18 0 8 0H-8Q-18 0 -20 -14Z'
  return each(colours, (colour, index) =>
    at(x, y - index * 9, shape(bowl, colour) + shape(slab(-21, -16, 42, 4, 2), '#ffffff')),
  )
}

function sushiScene(): string {
  const paints = new Paints()
  const planks = many(9, index => stroke(`M${index * 94 + 2} 0V430`, '#c08a52', 3, 0.45))
  return paints.svg(
    750,
    430,
    shape('M0 0H750V430H0Z', paints.down('#e8b276', '#ffdca8', '#ffe8c4')) +
      planks +
      `<g filter="${paints.blur(8)}">${shape('M0 170H750V196H0Z', '#6a3a12', 0.28)}</g>` +
      halo(paints, 350, 200, 150, '#fff6d0', 0.95) +
      halo(paints, 566, 200, 150, '#fff6d0', 0.95) +
      shape('M0 0H750V112H0Z', paints.down('#23408c', '#3a66bc')) +
      within(paints, 'M0 0H750V112H0Z', waveCloth(750, 112, '#2c52a4', '#8fb8f0'), 0.32) +
      shopCurtain(paints, -8, 118, 766, 54, 8) +
      beam(paints, 256, 750, 14, ['#e0a466', '#b0703a']) +
      sakeBottle(paints, 326, 257, 0.86, ['#ffffff', '#c9d8f0']) +
      bowls(372, 257, ['#4f7fd0', '#e8705a', '#4f7fd0']) +
      sushi(paints, 566, 254, 0.78, 'salmon') +
      sakeBottle(paints, 166, 257, 0.8, ['#8fb0ea', '#4f74c4']) +
      bowls(734, 257, ['#e8705a', '#4f7fd0']) +
      lantern(paints, 566, 190, 0.4) +
      lantern(paints, 350, 190, 0.4) +
      shape('M0 270H750V430H0Z', paints.down('#c98a50', '#a66a36')) +
      beam(paints, 400, 750, 30, ['#dca262', '#b87a42']),
  )
}

function sushiFoot(): string {
  const paints = new Paints()
  const front = 'M0 70H750V250H0Z'
  return paints.svg(
    750,
    250,
    shape('M0 0H750V250H0Z', paints.down('#b4763e', '#96592b')) +
      shape(front, '#27489a') +
      within(paints, front, at(0, 84, waveCloth(750, 180, '#27489a', '#8fb8f0', 30)), 0.42) +
      beam(paints, 46, 750, 28, ['#f6cf94', '#d0935a']),
  )
}

/** Leaves of bamboo on both corners. */
function bambooEdge(): string {
  const paints = new Paints()
  const leaf = (turn: number, length: number) =>
    at(
      0,
      0,
      shape(`M0 0Q${length * 0.4} -9 ${length} 0Q${length * 0.4} 8 0 0Z`, turn % 2 ? '#7fca62' : '#57ac50'),
      { turn },
    )
  const corner = at(
    14,
    22,
    each(
      [
        [-8, 58],
        [9, 74],
        [27, 46],
        [60, 26],
      ] as const,
      ([turn, length]) => leaf(turn, length),
    ),
  )
  return paints.svg(
    750,
    48,
    solid(paints, both(corner, 375), 2.4, '#1a4a20') + sushi(paints, 375, 36, 0.5, 'shrimp'),
  )
}

/** A lacquered lunch box. */
function lunchBox(): string {
  const paints = new Paints()
  const gold = '#d0ae72'
  const waves =
    stroke('M0 48q8 -9 16 0t16 0t16 0t16 0t16 0t16 0t16 0', gold, 3) +
    stroke('M0 40q8 -9 16 0t16 0t16 0t16 0t16 0t16 0t16 0', gold, 2, 0.5)
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#0a1440') +
      paints.piece(slab(9, 46, 82, 43, 9), paints.down('#4a66a4', '#34497f'), {
        ...navy,
        on: stroke('M0 76H100', gold, 3),
      }) +
      paints.piece(slab(6, 20, 88, 38, 10), paints.down('#6884c2', '#4763a4'), { ...navy, on: waves }) +
      paints.piece(slab(41, 18, 18, 73, 4), paints.across('#a3b6dd', '#7c93c4'), { ...navy, depth: 2.4 }) +
      paints.piece(
        'M50 20C40 6 24 8 26 18C28 27 42 28 50 20C58 28 72 27 74 18C76 8 60 6 50 20Z',
        paints.down('#b6c6e8', '#8299ca'),
        { ...navy, depth: 2.4 },
      ),
  )
}

/** Something wrapped in a cloth. */
function clothBundle(): string {
  const paints = new Paints()
  const rings = each(
    [
      [22, 60],
      [40, 74],
      [62, 74],
      [80, 60],
      [50, 54],
      [30, 88],
      [72, 88],
    ] as const,
    ([x, y]) => disc(x, y, 6, '#a9c0e8', 0.75) + disc(x, y, 2.8, '#5874b0'),
  )
  return paints.svg(
    cell,
    cell,
    boxShadow(paints, '#0a1440') +
      paints.piece(
        'M50 30C72 32 92 50 92 70C92 88 76 91 50 91C24 91 8 88 8 70C8 50 28 32 50 30Z',
        paints.ball('#8aa4d8', '#5c78b6', '#415a94'),
        { ...navy, depth: 4, on: rings },
      ) +
      stroke('M44 38Q28 50 24 68M56 38Q72 50 76 68M50 40V58', '#34497f', 2.6, 0.5) +
      paints.piece('M48 32C34 34 16 28 12 12C28 8 44 16 52 28Z', paints.slant('#9db4e2', '#5c78b6'), navy) +
      paints.piece('M52 32C66 34 84 28 88 12C72 8 56 16 48 28Z', paints.slant('#9db4e2', '#5c78b6'), navy) +
      paints.piece(slab(39, 23, 22, 18, 8), paints.down('#a9c0e8', '#6480bc'), navy),
  )
}

/** The transparent lid of a plate on the conveyor belt. */
function plateLid(): string {
  const paints = new Paints()
  const gleam =
    stroke('M20 62Q20 34 38 23', '#ffffff', 7, 0.95) + stroke('M80 66Q82 50 76 38', '#ffffff', 4, 0.7)
  const dome = 'M9 76C8 34 24 12 50 12C76 12 92 34 91 76Q50 90 9 76Z'
  return paints.svg(
    cell,
    cell,
    shape('M3 78Q50 60 97 78Q96 92 50 94Q4 92 3 78Z', paints.down('#ffffff66', '#dfe9fa')) +
      shape(dome, paints.ball('#ffffff90', '#dff0ff30', '#8fb8f078')) +
      `<g filter="${paints.blur(0.8)}">${gleam}</g>` +
      stroke(dome, '#5f8fd8', 3.6, 0.45) +
      stroke(dome, '#ffffff', 2.2) +
      paints.piece('M3 77Q50 96 97 77Q97 93 50 95Q3 93 3 77Z', paints.across('#5f8fe0', '#2f5ab4'), {
        depth: 2,
        dark: '#0a1a4a',
        on: stroke('M2 83Q50 101 98 83', '#ffffff', 2, 0.8),
      }) +
      paints.piece(slab(42, 4, 16, 12, 6), paints.down('#ff9a7c', '#e2523f'), { depth: 2 }),
  )
}

function sushiSign(): string {
  const paints = new Paints()
  const panel = slab(24, 58, 132, 86, 14)
  return paints.svg(
    180,
    168,
    `<g filter="${paints.blur(4)}">${shape(slab(18, 58, 144, 106, 18), '#2a1440', 0.45)}</g>` +
      shape(slab(14, 53, 152, 106, 20), '#8a5222') +
      paints.piece(slab(14, 48, 152, 106, 20), paints.down('#ffdfa8', '#dca25c'), {
        depth: 4,
        dark: '#6a3a10',
      }) +
      paints.piece(panel, paints.down('#3765c0', '#213f8c'), {
        ...navy,
        depth: 4,
        on: `<g opacity=".22">${at(24, 62, waveCloth(132, 90, '#2c52a4', '#a9c8ff', 18))}</g>`,
      }) +
      sushi(paints, 90, 51, 0.88, 'salmon'),
  )
}

/** A roll seen from above. */
function sushiMarker(): string {
  const paints = new Paints()
  return paints.svg(
    cell,
    cell,
    disc(50, 50, 49, '#ffffff') +
      solid(paints, disc(50, 50, 46, '#2f5348'), 4, '#06201c') +
      disc(50, 50, 40, '#fffdf6') +
      at(50, 50, around(20, oval(0, -35.5, 2, 4, '#e0d4c2', 0.9))) +
      solid(paints, disc(50, 50, 31, paints.ball('#ffb088', '#ff7a48', '#e2532c')), 5, '#8a1a10') +
      at(37, 33, oval(0, 0, 8, 4, '#ffffff', 0.65), { turn: -35 }),
  )
}

function sushiCard(): string {
  const paints = new Paints()
  const plate = (x: number, colour: string) =>
    at(
      x,
      192,
      oval(0, 12, 54, 10, '#5a2a10', 0.3) +
        paints.piece('M-54 0Q0 12 54 0Q48 16 0 17Q-48 16 -54 0Z', colour, { depth: 2.4 }) +
        oval(0, 0, 54, 7, '#ffffff'),
    )
  return paints.svg(
    640,
    240,
    shape('M0 0H640V240H0Z', paints.down('#23408c', '#3f74c8')) +
      `<g opacity=".4">${at(0, 40, waveCloth(640, 200, '#2c52a4', '#8fb8f0'))}</g>` +
      halo(paints, 470, 130, 240, '#cfe4ff', 0.9) +
      shopCurtain(paints, 300, 10, 350, 50, 5) +
      lantern(paints, 342, 106, 0.5) +
      lantern(paints, 604, 106, 0.5) +
      beam(paints, 196, 640, 46, ['#f6c588', '#d18f50']) +
      plate(372, '#ff9a86') +
      plate(474, '#7fb0f0') +
      plate(576, '#ffd57a') +
      roll(paints, 352, 190, 0.86) +
      sushi(paints, 394, 194, 0.66, 'egg') +
      sushi(paints, 474, 188, 1.1, 'salmon') +
      sushi(paints, 576, 190, 0.96, 'shrimp') +
      sakeBottle(paints, 292, 206, 1, ['#ffffff', '#c9d8f0']),
  )
}

export const world: World = {
  scene: sushiScene,
  foot: sushiFoot,
  ground: '#b4763e',
  tray: { rim: ['#ffe2b0', '#e8b472'], side: '#7a4620', floor: ['#5c7abc', '#4865a6'] },
  cells: {
    light: { top: '#fffdf6', bottom: '#f9f0de', edge: '#cfc0a4' },
    dark: { top: '#f7f3ea', bottom: '#ebe4d4', edge: '#bdb098' },
    wanted,
    covered: { top: '#e2ecfb', bottom: '#c6d8f4', edge: '#8fabd8' },
    shut: { top: '#4f69ac', bottom: '#5d78ba', edge: '#2c4282' },
  },
  trimming: bambooEdge,
  boxes: [lunchBox, clothBundle, lunchBox],
  cover: { draw: plateLid, item: { size: 62, drop: 6 } },
  sign: {
    draw: sushiSign,
    width: 180,
    height: 168,
    title: { x: 90, y: 102, lines: 2, size: 42, fill: '#ffffff', edge: '#14296a' },
  },
  marker: sushiMarker,
  preview: sushiCard,
}
