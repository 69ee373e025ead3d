import type { Label } from '../../engine/widgets/Label'

const letterSeconds = 0.1

/** Types a text letter by letter. */
export class Typewriter {
  /** Shows the text; null while it is out of sight. */
  label: Label | null = null
  /** Called with each letter. */
  onLetter: ((count: number) => void) | null = null
  private text = ''
  /** How many letters are shown. */
  private count = 0
  private letters: string[] = []
  private seconds = 0

  get isTyping(): boolean {
    return this.count < this.letters.length
  }

  start(text: string, label: Label | null): void {
    this.text = text
    this.letters = [...text]
    this.count = 0
    this.seconds = 0
    this.label = label
    this.show()
  }

  update(dt: number): void {
    this.seconds += dt
    if (this.seconds <= letterSeconds || !this.isTyping) return
    this.seconds = 0
    this.count++
    this.show()
    this.onLetter?.(this.count)
  }

  /** Shows all of the text at once. */
  complete(): void {
    this.count = this.letters.length
    this.show()
  }

  show(): void {
    const { label, text, count } = this
    if (label?.isValid) label.text = this.isTyping ? label.beginningOf(text, count) : text
  }
}
