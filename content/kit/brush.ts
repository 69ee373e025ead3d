import type { Moving } from '../../src/world/mapData'
import { faded } from './colours'
import { Paints, type Stop } from './paints'
import { ellipse, type Point, short } from './shapes'

/** How far a box reaches from the foot point: to the left, up, to the right, down. */
export type Reach = [left: number, up: number, right: number, down: number]

/** A finished picture, and the point in it that stands on the ground. */
export interface Footed {
  width: number
  height: number
  foot: Point
  svg: string
}

/** Something that players build: before and after its task. */
export interface Buildable {
  before: Footed
  after: Footed
}

/** Paints for things in the town, whose foot is at 0, 0. */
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

  finish([left, up, right, down]: Reach, body: string): Footed {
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
export function stand(drawing: Footed, x: number, y: number, scale = 1, mirrored = false): string {
  const { width, height, foot, svg } = drawing
  const inner = svg.replace(/^<svg [^>]*viewBox="([^"]+)">/, (_, box) => {
    return `<svg x="${-foot[0]}" y="${-foot[1]}" width="${width}" height="${height}" viewBox="${box}">`
  })
  return `<g transform="translate(${short(x)} ${short(y)}) scale(${mirrored ? -scale : scale} ${scale})">${inner}</g>`
}

/** A part that moves by itself after the task. It moves around its foot point. */
export interface MovingPart {
  how: Moving
  drawing: Footed
  /** From the foot of the thing, y down. */
  at: Point
}

/** How a thing looks with its moving parts at rest. */
export function atRest({ after, moving = [] }: Buildable & { moving?: MovingPart[] }): Footed {
  const { width, height, foot } = after
  const [left, up] = foot
  const nearestLast = [...moving].sort((a, b) => a.at[1] - b.at[1])
  const parts = nearestLast.map(({ drawing, at }) => stand(drawing, ...at)).join('')
  return new Brush().finish([left, up, width - left, height - up], stand(after, 0, 0) + parts)
}

/** Adds parts that move. */
export const withMoving =
  <T extends Buildable>(draw: () => T, parts: () => MovingPart[]) =>
  (): T & { moving: MovingPart[] } => ({ ...draw(), moving: parts() })
