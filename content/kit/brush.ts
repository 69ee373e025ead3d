import { Paints } from './paints'

export type Point = [x: number, y: number]
/** A line across the land, and how wide it is at each point. */
export type Way = [x: number, y: number, width: number][]
export type Colours = [light: string, dark: string]
/** How far a box reaches from the foot point: to the left, up, to the right, down. */
export type Reach = [left: number, up: number, right: number, down: number]

/** A colour of a gradient, if needed with its place in it. */
type Stop = string | [colour: string, offset: number]

/** A finished picture, and the point in it that stands on the ground. */
export interface Drawing {
  width: number
  height: number
  foot: Point
  svg: string
}

/** Something that players build: as they find it, and as they leave it. */
export interface Buildable {
  before: Drawing
  after: Drawing
}

/** Paints of the town. Drawings put their foot at 0, 0. */
export class Brush extends Paints {
  /** A worn brush fades all colours, as on things that nobody has looked after. */
  constructor(readonly worn = false) {
    super()
  }

  tone(colour: string): string {
    return this.worn ? faded(colour) : colour
  }

  override ball(...stops: Stop[]): string {
    return super.ball(...this.toned(stops))
  }

  override down(...stops: Stop[]): string {
    return super.down(...this.toned(stops))
  }

  override across(...stops: Stop[]): string {
    return super.across(...this.toned(stops))
  }

  override slant(...stops: Stop[]): string {
    return super.slant(...this.toned(stops))
  }

  private toned(stops: Stop[]): Stop[] {
    return stops.map(stop => (typeof stop === 'string' ? this.tone(stop) : [this.tone(stop[0]), stop[1]]))
  }

  /** Soft edges of light and dark over everything in `body`. */
  soft(body: string, depth = 5, shade = 0.26, shine = 0.36): string {
    return `<g filter="${this.volume({ depth, shade, shine })}">${body}</g>`
  }

  shadow(x: number, y: number, rx: number, ry: number, opacity = 0.36, colour = '#35521a'): string {
    return ellipse(x, y, rx, ry, this.glow(colour, colour, `${colour}00`), opacity)
  }

  cut(path: string, body: string): string {
    return `<g clip-path="${this.clip(path)}">${body}</g>`
  }

  finish([left, up, right, down]: Reach, body: string): Drawing {
    const [width, height] = [left + right, up + down]
    return {
      width,
      height,
      foot: [left, up],
      svg: this.svg(width, height, body, `${-left} ${-up} ${width} ${height}`),
    }
  }
}

/** Puts a finished drawing into another one, with its foot at x, y. */
export function stand(drawing: Drawing, x: number, y: number, scale = 1, mirrored = false): string {
  const { width, height, foot, svg } = drawing
  const inner = svg.replace(/^<svg [^>]*viewBox="([^"]+)">/, (_, box) => {
    return `<svg x="${-foot[0]}" y="${-foot[1]}" width="${width}" height="${height}" viewBox="${box}">`
  })
  return `<g transform="translate(${short(x)} ${short(y)}) scale(${mirrored ? -scale : scale} ${scale})">${inner}</g>`
}

export const short = (value: number): number => Math.round(value * 10) / 10
export const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: Math.max(0, Math.round(count)) }, (_, index) => make(index))
export const many = (count: number, make: (index: number) => string): string => times(count, make).join('')

/** Dice that fall the same way each time. */
export function dice(seed: number): () => number {
  let state = seed * 7919 + 13
  return () => {
    state = (state * 16807) % 2147483647
    return state / 2147483647
  }
}

// Colours

const channels = (colour: string) => [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16))

export function mix(from: string, to: string, share: number): string {
  const other = channels(to)
  const mixed = channels(from).map((value, index) => Math.round(value + (other[index]! - value) * share))
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`
}
export const lighter = (colour: string, share = 0.2): string => mix(colour, '#ffffff', share)
export const darker = (colour: string, share = 0.2): string => mix(colour, '#4a2410', share)

function faded(colour: string): string {
  if (!/^#[0-9a-f]{6}/i.test(colour)) return colour
  const [red, green, blue] = channels(colour) as [number, number, number]
  const grey = Math.round(red * 0.35 + green * 0.5 + blue * 0.15)
  const level = grey.toString(16).padStart(2, '0')
  return mix(mix(colour, `#${level}${level}${level}`, 0.36), '#a98660', 0.3) + colour.slice(7)
}

// Shapes

const seen = (opacity: number) => (opacity === 1 ? '' : ` fill-opacity="${opacity}"`)

export const shape = (path: string, fill: string, opacity = 1): string =>
  `<path d="${path}" fill="${fill}"${seen(opacity)}/>`
/** A shape with a soft edge of another colour. */
export const edged = (path: string, fill: string, edge: string, width: number): string =>
  `<path d="${path}" fill="${fill}" stroke="${edge}" stroke-width="${width}" stroke-linejoin="round"/>`
export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  radius = 0,
  opacity = 1,
): string =>
  `<rect x="${short(x)}" y="${short(y)}" width="${short(width)}" height="${short(height)}"` +
  ` rx="${short(radius)}" fill="${fill}"${seen(opacity)}/>`
export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, opacity = 1): string =>
  `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(rx)}" ry="${short(ry)}" fill="${fill}"${seen(opacity)}/>`
export const dot = (x: number, y: number, radius: number, fill: string, opacity = 1): string =>
  ellipse(x, y, radius, radius, fill, opacity)

/** Turned clockwise around a point. */
export const turned = (body: string, degrees: number, x = 0, y = 0): string =>
  `<g transform="rotate(${short(degrees)} ${short(x)} ${short(y)})">${body}</g>`

/** A smooth line through the points; further numbers of a point change smoothly too. */
export function smooth(points: number[][], steps = 10): number[][] {
  const line: number[][] = []
  for (let index = 0; index < points.length - 1; index++) {
    const from = points[index]!
    const to = points[index + 1]!
    const before = points[index - 1] ?? from
    const after = points[index + 2] ?? to
    for (let step = 0; step < steps; step++) {
      const t = step / steps
      line.push(
        from.map((value, axis) => {
          const [a, c, d] = [before[axis]!, to[axis]!, after[axis]!]
          const square = 2 * a - 5 * value + 4 * c - d
          const cube = d - a + 3 * (value - c)
          return 0.5 * (2 * value + (c - a) * t + square * t * t + cube * t ** 3)
        }),
      )
    }
  }
  line.push(points.at(-1)!)
  return line
}

export const curve = (points: number[][]): string =>
  `M${smooth(points)
    .map(([x, y]) => `${short(x!)} ${short(y!)}`)
    .join('L')}`

/** The outline of a way. */
export function band(way: Way, wider = 0): string {
  const line = smooth(way)
  const left: string[] = []
  const right: string[] = []
  line.forEach(([x, y, width], index) => {
    const before = line[Math.max(index - 1, 0)]!
    const after = line[Math.min(index + 1, line.length - 1)]!
    const [dx, dy] = [after[0]! - before[0]!, after[1]! - before[1]!]
    const half = (width! + wider) / 2 / (Math.hypot(dx, dy) || 1)
    left.push(`${short(x! - dy * half)} ${short(y! + dx * half)}`)
    right.push(`${short(x! + dy * half)} ${short(y! - dx * half)}`)
  })
  return `M${[...left, ...right.reverse()].join('L')}Z`
}
