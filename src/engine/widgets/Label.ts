import { defineWidget, type WidgetProps } from '../jsx/elements'
import { screen } from '../screen'
import { SizedWidget } from './SizedWidget'
import { addSettings } from './settings'
import { fonts } from './text/fonts'
import { breakLines, type Line, type Run, widestOf } from './text/lines'
import { TextPicture } from './text/TextPicture'

/** Distance between lines as a share of the font size, where none is set. */
const defaultLineHeight = 1.25

/**
 * A text in the colour of its node. A node whose width the game has set makes it wrap, one whose height is set
 * too makes it shrink until it fits; along any other side the node becomes as large as the text.
 */
export class Label extends SizedWidget {
  declare text: string
  /** Font size. */
  declare size: number
  /** How wide the text may become in a node whose width the game has not set. */
  declare maxWidth: number
  /** Distance between lines; 0 for one that suits the font size. */
  declare lineHeight: number
  declare bold: boolean
  declare align: 'left' | 'center' | 'right'
  declare verticalAlign: 'top' | 'center' | 'bottom'
  /** Colour of a line around the letters; null for none. */
  declare outline: number | null
  declare outlineWidth: number
  /** Colour of a hard shadow below the letters; null for none. */
  declare shadow: number | null
  declare shadowDrop: number

  /** Size of the text itself, known as soon as the text is set. */
  textWidth = 0
  textHeight = 0

  private readonly picture = new TextPicture()
  private readonly redo = () => this.refresh()

  override onLoad(): void {
    this.node.attachView(this.picture.view)
    fonts.onChange(this.redo)
    screen.onChange(this.redo)
  }

  override onDestroy(): void {
    fonts.offChange(this.redo)
    screen.offChange(this.redo)
    this.node.detachView(this.picture.view)
    this.picture.destroy()
  }

  /** The text in pieces of one colour each. */
  protected get runs(): Run[] {
    return [{ text: this.text, color: null }]
  }

  /** What an outline adds to the letters on each side. */
  private get edge(): number {
    return this.outline === null ? 0 : this.outlineWidth
  }

  refresh(): void {
    this.readSize()
    const { edge, givenWidth, givenHeight } = this
    const { lines, size } = this.layOut(this.runs)
    const lineHeight = this.lineHeightOf(size)
    this.textWidth = widestOf(lines) * size + 2 * edge
    this.textHeight = lines.length * lineHeight
    this.writeSize(givenWidth ?? this.textWidth, givenHeight ?? this.textHeight)
    this.draw(lines, size, lineHeight)
  }

  /** The first `count` letters of a text, broken like the whole, so that no word jumps while it is typed. */
  beginningOf(text: string, count: number): string {
    let left = count
    const lines: string[] = []
    for (const { runs } of this.layOut([{ text, color: null }]).lines) {
      if (left <= 0) break
      const letters = runs.flatMap(run => [...run.text])
      lines.push(letters.slice(0, left).join(''))
      left -= letters.length
    }
    return lines.join('\n')
  }

  private layOut(runs: Run[]): { lines: Line[]; size: number } {
    const { edge, givenWidth, givenHeight } = this
    const room = givenWidth ?? this.maxWidth
    const shrinks = givenHeight !== null
    const options = { cutWords: !shrinks, isEven: this.align === 'center' }
    let size = this.size
    let lines = breakLines(runs, (room - 2 * edge) / size, options)
    while (shrinks && size > 1 && !this.fits(lines, size, room)) {
      size--
      lines = breakLines(runs, (room - 2 * edge) / size, options)
    }
    return { lines, size }
  }

  private lineHeightOf(size: number): number {
    return this.lineHeight > 0 ? (this.lineHeight * size) / this.size : size * defaultLineHeight
  }

  private fits(lines: Line[], size: number, room: number): boolean {
    // The space between lines may reach out of the box, the letters may not.
    const height = (lines.length - 1) * this.lineHeightOf(size) + size + 2 * this.edge
    return widestOf(lines) * size + 2 * this.edge <= room + 0.5 && height <= this.givenHeight!
  }

  private draw(lines: Line[], size: number, lineHeight: number): void {
    const { x, y, width, height } = this.node.rect
    const { edge, align, bold, outline, shadow, shadowDrop } = this
    const left = x + (width - this.textWidth) * shares[align] + edge
    const top = -y - height + (height - this.textHeight) * shares[this.verticalAlign]
    this.picture.view.renderable = this.enabled
    this.picture.show(lines, this.textWidth - 2 * edge, left, top, {
      size,
      lineHeight,
      align: shares[align],
      color: this.node.color,
      bold,
      outline,
      outlineWidth: edge,
      shadow,
      shadowDrop: shadow === null ? 0 : shadowDrop,
    })
  }
}

addSettings(Label, {
  text: '',
  size: 30,
  maxWidth: Number.POSITIVE_INFINITY,
  lineHeight: 0,
  bold: false,
  align: 'center',
  verticalAlign: 'center',
  outline: null,
  outlineWidth: 4,
  shadow: null,
  shadowDrop: 3,
})

/** Which share of the free room lies before the text. */
const shares = { left: 0, top: 0, center: 0.5, right: 1, bottom: 1 }

defineWidget('label', Label)
declare module '../jsx/elements' {
  interface Elements {
    label: WidgetProps<Label>
  }
}
