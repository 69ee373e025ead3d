import {
  CanvasSource,
  type Container,
  DOMAdapter,
  type ICanvasRenderingContext2D,
  Sprite,
  Texture,
} from 'pixi.js'
import { screen } from '../../screen'
import { fonts } from './fonts'
import type { Line } from './lines'

export interface TextStyle {
  size: number
  lineHeight: number
  /** The share of a line's free room that lies before its text: 0 for left, 0.5 for centred, 1 for right. */
  align: number
  color: number
  bold: boolean
  outline: number | null
  outlineWidth: number
  shadow: number | null
  shadowDrop: number
}

/** The canvas grows in steps of this size, so that a changing number seldom needs another one. */
const step = 64
/** Where the letters stand in a line, as a share of the font size below its middle. */
const baseline = 0.36
/** Letters lean out of their measured width by up to this share of the font size. */
const overhang = 0.15

/** The painted letters of a text. The painting waits until a renderer asks for it. */
export class TextPicture {
  readonly view = new Sprite()
  private canvas: CanvasSource | null = null
  private pen!: ICanvasRenderingContext2D
  private paint: (() => void) | null = null

  constructor() {
    this.view.onRender = () => {
      if (!this.paint || isHidden(this.view)) return
      this.paint()
      this.paint = null
    }
  }

  /** Shows these lines, the upper left corner of their block at (`left`, `top`) in PixiJS's space. */
  show(lines: readonly Line[], width: number, left: number, top: number, style: TextStyle): void {
    this.view.visible = lines.some(line => line.runs.length > 0)
    const margin = Math.ceil(style.size * overhang + style.outlineWidth + style.shadowDrop)
    this.view.position.set(left - margin, top - margin)
    const height = lines.length * style.lineHeight
    this.paint = () => {
      this.prepare(width + 2 * margin, height + 2 * margin)
      this.pen.translate(margin, margin)
      paintLines(this.pen, lines, width, style)
      this.canvas!.update()
    }
  }

  /** Clears the canvas, at the density of the screen and at least as large as this. */
  private prepare(width: number, height: number): void {
    const density = screen.pixelWidth / screen.width
    const pixelWidth = Math.ceil((width * density) / step) * step
    const pixelHeight = Math.ceil((height * density) / step) * step
    if (!this.canvas) {
      const resource = DOMAdapter.get().createCanvas(pixelWidth, pixelHeight)
      this.pen = resource.getContext('2d', { willReadFrequently: true })!
      this.canvas = new CanvasSource({ resource, resolution: density })
      this.view.texture = new Texture({ source: this.canvas, dynamic: true })
    }
    // The canvas element first, since PixiJS uploads it during `resize`.
    const { resource } = this.canvas
    if (resource.width !== pixelWidth) resource.width = pixelWidth
    if (resource.height !== pixelHeight) resource.height = pixelHeight
    this.canvas.resize(pixelWidth / density, pixelHeight / density, density)
    // The same number of pixels may cover another size in units now, which PixiJS doesn't notice by itself.
    this.view.texture.update()
    this.pen.setTransform(density, 0, 0, density, 0, 0)
    this.pen.clearRect(0, 0, this.canvas.width, this.canvas.height)
  }

  destroy(): void {
    if (this.canvas) this.view.texture.destroy(true)
    this.view.destroy()
  }
}

function paintLines(
  pen: ICanvasRenderingContext2D,
  lines: readonly Line[],
  width: number,
  style: TextStyle,
): void {
  const { size, lineHeight, align, color, bold, outline, outlineWidth, shadow, shadowDrop } = style
  pen.font = `${size}px ${fonts.family}`
  pen.textBaseline = 'alphabetic'
  pen.lineJoin = 'round'

  /** Paints all letters, first their edge when `edge` is wider than 0. */
  const paintAll = (drop: number, edge: number, colorOf: (own: number | null) => number) => {
    pen.lineWidth = 2 * edge
    for (const [index, line] of lines.entries()) {
      let x = (width - line.width * size) * align
      const y = (index + 0.5) * lineHeight + size * baseline + drop
      for (const run of line.runs) {
        pen.fillStyle = pen.strokeStyle = `#${colorOf(run.color).toString(16).padStart(6, '0')}`
        if (edge > 0) pen.strokeText(run.text, x, y)
        pen.fillText(run.text, x, y)
        for (const char of run.text) x += fonts.widthOf(char) * size
      }
    }
  }
  const weight = bold ? size * 0.03 : 0
  const edge = outline === null ? weight : outlineWidth + weight
  if (shadow !== null) paintAll(shadowDrop, edge, () => shadow)
  if (outline !== null) paintAll(0, edge, () => outline)
  paintAll(0, weight, own => own ?? color)
}

function isHidden(view: Container): boolean {
  return !view.visible || (view.parent !== null && isHidden(view.parent))
}
