import { screen } from '../screen'
import type { EditBox, Keyboard } from './EditBox'
import { fonts } from './text/fonts'

/**
 * Lays an input field of the page over an edit box while the player types in it: that way phones bring up their
 * keyboard, and every input method works.
 */
class PageKeyboard implements Keyboard {
  private box: EditBox | null = null
  private input: HTMLInputElement | null = null
  private readonly place = () => this.placeInput()
  private readonly touchElsewhere = (event: Event) => {
    if (event.target !== this.input) this.close()
  }

  open(box: EditBox): void {
    this.close()
    const input = document.createElement('input')
    input.value = box.text
    input.maxLength = box.maxLength
    input.enterKeyHint = 'done'
    input.addEventListener('input', () => {
      box.text = input.value
    })
    input.addEventListener('keydown', event => {
      // Within an input method the same key only chooses a word.
      if (event.key === 'Enter' && !event.isComposing) this.end(true)
    })
    input.addEventListener('blur', () => this.close())
    this.box = box
    this.input = input
    this.placeInput()
    document.body.append(input)
    document.addEventListener('pointerdown', this.touchElsewhere, true)
    screen.onChange(this.place)
    input.focus()
  }

  close(): void {
    this.end(false)
  }

  private end(isReturn: boolean): void {
    const { box, input } = this
    if (!box || !input) return
    // Removing the input makes it lose the focus, which leads back here.
    this.box = null
    this.input = null
    document.removeEventListener('pointerdown', this.touchElsewhere, true)
    screen.offChange(this.place)
    input.remove()
    box.endEditing(isReturn)
  }

  private placeInput(): void {
    const { box, input } = this
    if (!box || !input) return
    const { left, top, width, height } = screen.toPage(box.node.worldRect)
    const { scale } = screen
    Object.assign(input.style, {
      position: 'fixed',
      left: `${left}px`,
      top: `${top}px`,
      width: `${width}px`,
      height: `${height}px`,
      boxSizing: 'border-box',
      padding: `0 ${box.inset * scale}px`,
      border: 'none',
      outline: 'none',
      background: 'none',
      textAlign: 'center',
      font: `${box.size * scale}px ${fonts.family}`,
      color: `#${box.textColor.toString(16).padStart(6, '0')}`,
    })
  }
}

export const pageKeyboard = typeof document === 'undefined' ? null : new PageKeyboard()
