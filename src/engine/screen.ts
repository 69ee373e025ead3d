import type { Container } from 'pixi.js'
import type { Rect } from './Node'

/** Width of the design, in the units that all layouts use. */
const designWidth = 750
const minHeight = 1500
const maxHeight = 1700

/**
 * The game's area on the page: upright, 750 units wide and 1500 to 1700 high, as large as fits and centred.
 * Whatever the page's shape, nothing is cut off or squeezed.
 */
class Screen {
  /** Size of the area in design units. */
  width = designWidth
  height = 1624
  /** Size of the area on the device, in its pixels. */
  pixelWidth = designWidth
  pixelHeight = 1624
  /** Page pixels for one design unit. */
  scale = 1
  /** Where the area's upper left corner lies on the page. */
  left = 0
  top = 0
  private readonly listeners = new Set<() => void>()

  /** Fits the area into a page of this size; `ratio` is the device's pixels for one page pixel. */
  fit(pageWidth: number, pageHeight: number, ratio = 1): void {
    this.height = Math.min(Math.max((designWidth * pageHeight) / pageWidth, minHeight), maxHeight)
    this.scale = Math.min(pageWidth / designWidth, pageHeight / this.height)
    this.left = (pageWidth - designWidth * this.scale) / 2
    this.top = (pageHeight - this.height * this.scale) / 2
    this.pixelWidth = Math.round(this.width * this.scale * ratio)
    this.pixelHeight = Math.round(this.height * this.scale * ratio)
    for (const listener of [...this.listeners]) listener()
  }

  onChange(listener: () => void): void {
    this.listeners.add(listener)
  }

  offChange(listener: () => void): void {
    this.listeners.delete(listener)
  }

  /** A point of the page, in page pixels, as a point of the world. */
  toWorld(pageX: number, pageY: number): { x: number; y: number } {
    return { x: (pageX - this.left) / this.scale, y: this.height - (pageY - this.top) / this.scale }
  }

  /** Where a rectangle of the world lies on the page, in page pixels from its upper left corner. */
  toPage({ x, y, width, height }: Rect): { left: number; top: number; width: number; height: number } {
    const { scale } = this
    return {
      left: this.left + x * scale,
      top: this.top + (this.height - y - height) * scale,
      width: width * scale,
      height: height * scale,
    }
  }

  /** Lays the stage, whose origin is the lower left corner, onto the canvas, which is as large as the area. */
  place(stage: Container): void {
    stage.scale.set(this.scale)
    stage.position.set(0, this.height * this.scale)
  }
}

export const screen = new Screen()
