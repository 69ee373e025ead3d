import { slab } from '../../kit/outlines'
import { Paints } from '../../kit/paints'
import { disc, oval, shape } from '../../kit/plain'
import { each, many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'

/**
 * The look of a festival's board. Each festival has its own scene, colours for the common tray and its cells,
 * boxes, a cover, a title sign, a level marker and a preview picture. In all of them, what is locked looks
 * calm, and what can be played with lies on light cells.
 */
export interface World {
  /** Behind the customers or the level panel, 750 x 430: the board begins at its lower edge. */
  scene: () => string
  /** Behind the bars below the board, 750 x 250. */
  foot: () => string
  /** The colour between the two, on tall screens. */
  ground: string
  tray: TrayColours
  cells: Record<CellKind, CellColours>
  /** Lies on the upper edge of the tray, which runs at y = 24; 750 x 48. */
  trimming: () => string
  /**
   * What covers an item until something merges beside it, 100 x 100: two kinds of boxes, and one whose item
   * is free at once.
   */
  boxes: [box: () => string, crate: () => string, gift: () => string]
  /** Lies over an item that can't be moved yet, 100 x 100. */
  cover: Cover
  sign: Sign
  /** The sign behind the level, which is written on its middle in white; 100 x 100. */
  marker: () => string
  /** The preview of the festival, 640 x 240. Its left half is calm, for text. */
  preview: () => string
}

export type Pair = [top: string, bottom: string]

export type Point = [x: number, y: number]

interface TrayColours {
  rim: Pair
  /** The thick edge below the tray. */
  side: string
  floor: Pair
}

interface CellColours {
  top: string
  bottom: string
  edge: string
}

/** `light` and `dark` alternate. `wanted` is for what a customer asks for, `shut` lies under a box. */
type CellKind = 'light' | 'dark' | 'wanted' | 'covered' | 'shut'

interface Cover {
  draw: () => string
  /** The size of the item below, and how far it is lowered, where a glass or lid leaves little room. */
  item?: { size: number; drop: number }
}

/**
 * The sign with the festival's title. Boards with customers have a narrow one on the left, at -8, 127 on the
 * screen, with the points below it. Boards with a level panel have a wide one in the middle, from y = 108.
 */
interface Sign {
  draw: () => string
  width: number
  height: number
  /** `x` and `y` are the middle of the title. Narrow signs have two lines. */
  title: { x: number; y: number; lines: 1 | 2; size: number; fill: string; edge: string }
}

export const cell = 100

const pitch = 104

/** The board without its cells, which begin 12 from its edge. Its shadow reaches 20 below its height. */
export function tray(colours: TrayColours, columns = 7, rows = 9): string {
  const paints = new Paints()
  const width = columns * pitch + 20
  const height = rows * pitch + 20
  return paints.svg(
    width,
    height + 20,
    `<g filter="${paints.blur(5)}">${shape(slab(4, 14, width - 8, height - 6, 28), '#1c0f2a', 0.4)}</g>` +
      shape(slab(0, 9, width, height, 30), colours.side) +
      shape(slab(0, 0, width, height, 30), paints.down(...colours.rim)) +
      shape(slab(6, 6, width - 12, height - 12, 24), paints.down(...colours.floor)),
  )
}

/** A shallow hollow in the tray. */
export function hollow({ top, bottom, edge }: CellColours): string {
  const paints = new Paints()
  const outline = slab(0, 0, cell, cell, 16)
  const shade = `<path d="${outline}" fill="none" stroke="${edge}" stroke-width="5" filter="${paints.blur(2)}"/>`
  return paints.svg(
    cell,
    cell,
    shape(outline, paints.down(top, bottom)) + within(paints, outline, at(0, 1, shade), 0.55),
  )
}

export const wanted: CellColours = { top: '#e3f9bd', bottom: '#a9df72', edge: '#74b545' }

/** Copies all around 0, 0. */
export function around(count: number, body: string, first = 0): string {
  return many(count, index => `<g transform="rotate(${first + (index * 360) / count})">${body}</g>`)
}

/** Clips a drawing to a shape. */
export function within(paints: Paints, path: string, body: string, opacity = 1): string {
  return `<g opacity="${opacity}"><g clip-path="${paints.clip(path)}">${body}</g></g>`
}

/** Scales a drawing around its own middle. */
export function resized(body: string, scale: number, [x, y]: Point): string {
  return `<g transform="translate(${x} ${y}) scale(${scale}) translate(${-x} ${-y})">${body}</g>`
}

/** Several shapes with one common edge of light and shadow. */
export function solid(
  paints: Paints,
  body: string,
  depth = 4,
  dark = '#5a2250',
  shade = 0.34,
  shine = 0.5,
): string {
  return `<g filter="${paints.volume({ depth, dark, shade, shine })}">${body}</g>`
}

/** The drawing and its mirror image about x = `middle`. */
export function both(body: string, middle = 0): string {
  return `${body}<g transform="matrix(-1 0 0 1 ${2 * middle} 0)">${body}</g>`
}

export function star(x: number, y: number, radius: number, fill: string, turn = 0): string {
  const corners = [...Array(10).keys()].map(index => {
    const angle = (index / 5 - 0.5) * Math.PI
    const reach = index % 2 ? 5.4 : 10
    return `${(reach * Math.cos(angle)).toFixed(1)} ${(reach * Math.sin(angle)).toFixed(1)}`
  })
  const round = `stroke="${fill}" stroke-width="3" stroke-linejoin="round"`
  return at(x, y, `<path d="M${corners.join('L')}Z" fill="${fill}" ${round}/>`, { scale: radius / 10, turn })
}

export function heart(x: number, y: number, radius: number, fill: string, turn = 0, opacity = 1): string {
  const path = 'M0 11C-18 -1 -13 -13 -6.5 -13Q-1.5 -13 0 -8Q1.5 -13 6.5 -13C13 -13 18 -1 0 11Z'
  return at(x, y, shape(path, fill, opacity), { scale: radius / 12, turn })
}

/** A board that runs beyond both sides of the picture. `volume` would shade its ends. */
export function beam(paints: Paints, y: number, width: number, height: number, tones: Pair): string {
  return (
    shape(`M0 ${y}H${width}V${y + height}H0Z`, paints.down(...tones)) +
    shape(`M0 ${y}H${width}V${y + 3}H0Z`, '#ffffff', 0.45) +
    shape(`M0 ${y + height - 4}H${width}V${y + height}H0Z`, '#3a1420', 0.22)
  )
}

/** A cord that sags between two points, and what hangs on it. */
export function strung(
  from: Point,
  to: Point,
  sag: number,
  count: number,
  cord: string,
  draw: (index: number) => string,
) {
  const bend: Point = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2 + sag * 2]
  const along = (axis: 0 | 1, t: number) =>
    (1 - t) ** 2 * from[axis] + 2 * t * (1 - t) * bend[axis] + t * t * to[axis]
  return (
    stroke(`M${from.join(' ')}Q${bend.join(' ')} ${to.join(' ')}`, cord, 3) +
    many(count, index => {
      const t = (index + 0.5) / count
      return at(along(0, t), along(1, t), draw(index))
    })
  )
}

export const lampColours = ['#ffd95e', '#ff8f7c', '#9be8a4', '#8fd8ff']

/** A small lamp that hangs on a cord. */
export function bulb(paints: Paints, colour: string): string {
  return (
    disc(0, 10, 20, paints.glow([`${colour}99`, 0], [`${colour}00`, 1])) +
    shape(slab(-3, -2, 6, 7, 2), '#3f4a6a') +
    oval(0, 11, 6, 7.5, colour) +
    disc(-2, 8, 2, '#ffffff')
  )
}

/** x and y are the middle of the foot; 120 wide. */
export function cloud(
  paints: Paints,
  x: number,
  y: number,
  scale = 1,
  opacity = 1,
  tint = '#7d9fd0',
): string {
  const puffs =
    disc(-34, -20, 21, '#ffffff') +
    disc(-6, -32, 29, '#ffffff') +
    disc(28, -22, 23, '#ffffff') +
    shape(slab(-60, -26, 120, 27, 13.5), '#ffffff')
  return at(x, y, `<g opacity="${opacity}">${solid(paints, puffs, 7, tint, 0.42, 0.2)}</g>`, { scale })
}

export interface HouseLook {
  wall: Pair
  roof: Pair
  lit?: boolean
  snow?: boolean
}

/** A house of the town, 130 wide and 130 high. The foot is at 0, 0. */
export function house(paints: Paints, { wall, roof, lit = false, snow = false }: HouseLook): string {
  const glass = lit ? paints.down('#fff6c0', '#ffbf4a') : paints.down('#dff6fd', '#8fcdea')
  const pane = (x: number) =>
    (lit ? disc(x, -34, 30, paints.glow(['#ffd97a99', 0], ['#ffc25a00', 1])) : '') +
    shape(slab(x - 13, -48, 26, 28, 7), '#ffffff') +
    shape(slab(x - 10, -45, 20, 22, 5), glass) +
    stroke(`M${x} -45v22M${x - 10} -34h20`, '#ffffff', 2.4)
  const tiles = each([-92, -76], y =>
    many(8, index => stroke(`M${-66 + index * 18 - (y % 8 ? 0 : 9)} ${y}q9 9 18 0`, roof[1], 2.6, 0.7)),
  )
  const slope =
    'M-66 -58L-48 -104Q-45 -110 -38 -110H38Q45 -110 48 -104L66 -58Q67 -52 60 -52H-60Q-67 -52 -66 -58Z'
  const drift =
    'M-57 -82L-48 -104Q-46 -112 -38 -113H38Q46 -112 48 -104L57 -82Q50 -72 42 -82Q32 -68 20 -80Q8 -66 -6 -80Q-18 -70 -28 -82' +
    'Q-40 -70 -48 -80Q-54 -74 -57 -82Z'
  return (
    paints.piece(slab(22, -128, 17, 30, 3), paints.across('#e9a184', '#b9654a'), { depth: 2 }) +
    (snow ? solid(paints, shape(slab(19, -133, 23, 10, 5), '#ffffff'), 2, '#5f86c8') : '') +
    paints.piece(slab(-52, -62, 104, 64, 5), paints.down(...wall), { depth: 4 }) +
    pane(-31) +
    pane(31) +
    paints.piece('M-11 2V-30A11 11 0 0 1 11 -30V2Z', paints.across('#c98656', '#96552f'), { depth: 2.4 }) +
    disc(6, -16, 1.8, '#ffe08a') +
    paints.piece(slope, paints.down(...roof), { depth: 4, on: tiles }) +
    (snow ? solid(paints, shape(drift, '#ffffff'), 3, '#5f86c8', 0.4, 0) : '')
  )
}

/** A red lantern on its cord, 84 wide. x and y are its middle. */
export function lantern(paints: Paints, x: number, y: number, scale = 1): string {
  const ribs = each([-20, -7, 7, 20], offset =>
    stroke(`M${offset} -30Q${offset * 1.7} 0 ${offset} 30`, '#a81e2a', 2.4, 0.3),
  )
  const body = 'M0 -32C28 -32 42 -18 42 1C42 20 28 34 0 34C-28 34 -42 20 -42 1C-42 -18 -28 -32 0 -32Z'
  return at(
    x,
    y,
    disc(0, 2, 70, paints.glow(['#ffd36acc', 0], ['#ffb04a55', 0.5], ['#ff9a3a00', 1])) +
      stroke('M0 -66V-34', '#ffd873', 4) +
      paints.piece(body, paints.ball('#ffb58a', '#f5503a', '#c9262f'), {
        depth: 5,
        dark: '#7a0a20',
        on: ribs,
      }) +
      solid(paints, shape(slab(-17, -39, 34, 10, 4) + slab(-17, 30, 34, 10, 4), '#ffd35a'), 2, '#8a4a10') +
      stroke('M-6 42V60M0 42V66M6 42V60', '#ffcf5c', 3.4),
    { scale },
  )
}

/**
 * A net over something round, with wide meshes in the middle. There are knots where the cords cross, except
 * where they would hide the item.
 */
export function hangingNet(): { cords: string; rim: string; knots: Point[] } {
  const offsets = [-1.02, -0.35, 0.35, 1.02]
  const place = (u: number, v: number): Point => {
    const along = (share: number) => 41 * Math.sin((share * Math.PI) / 2)
    const bulge = (share: number) => 1 + 0.09 * Math.cos((share * Math.PI) / 2)
    return [50 + along(u) * bulge(v), 50 + along(v) * bulge(u)]
  }
  const line = (from: Point, to: Point) => {
    const points = [...Array(13).keys()].map(step => {
      const between = (axis: 0 | 1) => from[axis] + ((to[axis] - from[axis]) * step) / 12
      return place(between(0), between(1))
        .map(value => value.toFixed(1))
        .join(' ')
    })
    return `M${points.join('L')}`
  }
  const crossing = offsets.map(offset => {
    const [from, to] = [Math.max(-1, offset - 1), Math.min(1, offset + 1)]
    return line([from, offset - from], [to, offset - to]) + line([from, from - offset], [to, to - offset])
  })
  const corners: Point[] = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ]
  return {
    cords: crossing.join(''),
    rim: corners.map((corner, index) => line(corner, corners[(index + 1) % 4]!)).join(''),
    knots: offsets
      .flatMap(a => offsets.map(b => place((a + b) / 2, (a - b) / 2)))
      .filter(([x, y]) => Math.hypot(x - 50, y - 50) > 30),
  }
}

export const corners: Point[] = [
  [10, 10],
  [90, 10],
  [10, 90],
  [90, 90],
]

export function boxShadow(paints: Paints, colour: string): string {
  return `<g filter="${paints.blur(3)}">${oval(52, 89, 42, 7, colour, 0.4)}</g>`
}

/** Five round petals, 26 wide. */
export function blossom(paints: Paints, petal: Pair, middle: string): string {
  const petals = solid(paints, around(5, oval(0, -7.4, 6, 6.8, petal[0])), 2, petal[1], 0.9, 0.3)
  return petals + disc(0, 0, 4, middle) + disc(-1, -1, 1.5, '#ffffff', 0.8)
}

export const straw = { depth: 3, dark: '#6a3a10', shade: 0.45, shine: 0.5 }

/** A striped awning whose upper edge lies at `y`; 100 high. */
export function awning(
  paints: Paints,
  x: number,
  y: number,
  width: number,
  count: number,
  height = 100,
): string {
  const step = width / count
  const middle = x + width / 2
  const upper = (lower: number) => middle + (lower - middle) * 0.93
  const stripe = (index: number) => {
    const [left, right] = [x + index * step, x + (index + 1) * step]
    const low = y + height - step / 2
    const scallop = `a${step / 2} ${step / 2.3} 0 0 1 ${-step} 0`
    const cloth =
      index % 2 ? paints.down('#fffdf4', '#ffeecd', '#f6d3a0') : paints.down('#ff8467', '#f2553f', '#d93c33')
    const hem = stroke(`M${right} ${low}${scallop}`, index % 2 ? '#f3b56a' : '#ffcf7a', 4)
    return shape(`M${upper(left)} ${y}H${upper(right)}L${right} ${low}${scallop}Z`, cloth) + hem
  }
  const seams = many(count - 1, index => {
    const seam = x + (index + 1) * step
    return stroke(`M${upper(seam)} ${y}L${seam} ${y + height - step / 2}`, '#7a1f2a', 4, 0.14)
  })
  return many(count, stripe) + seams
}
