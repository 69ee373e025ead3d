import { DOMAdapter, type ICanvasRenderingContext2D } from 'pixi.js'

/** Letters are measured once at this size; their widths grow with the size of the text. */
const measuredSize = 100
const wide = /[\u2e80-\ud7ff\uf900-\ufaff\ufe30-\ufe4f\uff00-\uff60\uffe0-\uffe6]|[\ud800-\udbff]/
const narrow = /[ .,:;'’!|ilI()[\]]/

/** The fonts of all texts, and how wide each character is. */
class Fonts {
  /** The game's fonts for Latin and for Chinese characters, then the fallbacks. */
  family = 'Fredoka, "ZCOOL KuaiLe", "Noto Sans SC", sans-serif'
  /** Loads the characters that the first view doesn't need. Returns null once nobody has to wait for them. */
  loadAllLetters: () => Promise<void> | null = () => null
  private readonly widths = new Map<string, number>()
  private readonly listeners = new Set<() => void>()
  private pen: ICanvasRenderingContext2D | null | undefined

  /** Width of one character as a share of the font size; estimated where there is nothing to measure with. */
  widthOf(char: string): number {
    let width = this.widths.get(char)
    if (width === undefined) {
      width = this.measure(char)
      this.widths.set(char, width)
    }
    return width
  }

  private measure(char: string): number {
    if (this.pen === undefined) this.pen = makePen(() => this.refresh())
    if (!this.pen) return wide.test(char) ? 1 : narrow.test(char) ? 0.3 : 0.6
    this.pen.font = `${measuredSize}px ${this.family}`
    return this.pen.measureText(char).width / measuredSize
  }

  /** Measures and draws all texts anew, after a font has arrived or `family` has changed. */
  refresh(): void {
    this.widths.clear()
    for (const listener of [...this.listeners]) listener()
  }

  onChange(listener: () => void): void {
    this.listeners.add(listener)
  }

  offChange(listener: () => void): void {
    this.listeners.delete(listener)
  }
}

/** A canvas to measure with, or null where there is none. */
function makePen(fontArrived: () => void): ICanvasRenderingContext2D | null {
  try {
    const pen = DOMAdapter.get().createCanvas(1, 1).getContext('2d')
    globalThis.document?.fonts?.addEventListener('loadingdone', fontArrived)
    return pen
  } catch {
    return null
  }
}

export const fonts = new Fonts()
