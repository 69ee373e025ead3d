import { createHash } from 'node:crypto'
import type { Drawing } from './draw'

/** A rendered picture without its transparent edges, as it goes into a sheet. */
export interface Pixels {
  /** One number for each pixel, with its alpha in the highest byte. */
  data: Uint32Array
  width: number
  height: number
  /** Where the first pixel lies, counted from the top left corner of the drawing's box. */
  left: number
  top: number
}

/** A finished picture, and where the upper left corner of its box lies on the ground. */
export type Stamp = [picture: Drawing, x: number, y: number]

/** A large ground with many small pictures on it. Each of them is drawn once, however often it is stamped. */
export class Collage {
  private whole: Promise<Pixels> | null = null

  constructor(
    readonly ground: Drawing,
    readonly stamps: Stamp[],
  ) {}

  /** The cache compares lists of pictures as JSON. With a hash, not every tile contains the whole ground. */
  toJSON(): string {
    const pictures = [...new Set(this.stamps.map(([picture]) => picture))]
    const places = this.stamps.map(([picture, x, y]) => [pictures.indexOf(picture), x, y])
    const content = JSON.stringify([this.ground, pictures, places])
    return createHash('sha256').update(content).digest('hex').slice(0, 16)
  }

  /** A rectangle of its pixels. What lies outside the ground is transparent. */
  async part(left: number, top: number, width: number, height: number, render: Render): Promise<Uint32Array> {
    this.whole ??= this.draw(render)
    const { data, width: wide, height: high } = await this.whole
    const part = new Uint32Array(width * height)
    for (let y = Math.max(0, -top); y < height && top + y < high; y++) {
      for (let x = Math.max(0, -left); x < width && left + x < wide; x++) {
        part[y * width + x] = data[(top + y) * wide + left + x]!
      }
    }
    return part
  }

  private async draw(render: Render): Promise<Pixels> {
    const { ground, stamps } = this
    const { scale } = ground
    const drawn = new Map<Drawing, Pixels>()
    for (const [picture] of stamps) {
      if (!drawn.has(picture)) drawn.set(picture, await render(picture.detailed(scale)))
    }
    const canvas = await render(ground, true)
    for (const [picture, x, y] of stamps) {
      const pixels = drawn.get(picture)!
      lay(pixels, canvas, Math.round(x * scale) + pixels.left, Math.round(y * scale) + pixels.top)
    }
    return canvas
  }
}

/** Draws a picture; `isWhole` keeps its transparent edges. */
type Render = (drawing: Drawing, isWhole?: boolean) => Promise<Pixels>

/** Draws one picture over another, and clips it there. */
function lay(from: Pixels, onto: Pixels, left: number, top: number): void {
  for (let y = Math.max(0, -top); y < from.height && top + y < onto.height; y++) {
    for (let x = Math.max(0, -left); x < from.width && left + x < onto.width; x++) {
      const at = (top + y) * onto.width + left + x
      onto.data[at] = over(from.data[y * from.width + x]!, onto.data[at]!)
    }
  }
}

/** Blends one pixel over another. Alpha is in the highest byte, and colours aren't premultiplied. */
function over(upper: number, lower: number): number {
  const above = (upper >>> 24) / 255
  if (above === 0) return lower
  if (above === 1) return upper
  const below = ((lower >>> 24) / 255) * (1 - above)
  const alpha = above + below
  const channel = (shift: number) => {
    const mixed = (((upper >>> shift) & 255) * above + ((lower >>> shift) & 255) * below) / alpha
    return Math.round(mixed) << shift
  }
  return ((Math.round(alpha * 255) << 24) | channel(16) | channel(8) | channel(0)) >>> 0
}
