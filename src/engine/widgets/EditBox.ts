import { defineWidget, type WidgetProps } from '../jsx/elements'
import { Node } from '../Node'
import { Label } from './Label'
import { pageKeyboard } from './pageKeyboard'
import { Sprite } from './Sprite'
import { addSettings } from './settings'

/** Lets the player type: it writes to the box's `text`, and calls `endEditing` when it closes. */
export interface Keyboard {
  open(box: EditBox): void
  close(): void
}

const placeholderOpacity = 110

/** A field that the player types in. Its own picture is the field. */
export class EditBox extends Sprite {
  static override copied = [...Sprite.copied, 'onReturn']
  /** The page's keyboard by default. A host without a page sets its own. */
  static keyboard: Keyboard | null = pageKeyboard

  declare text: string
  /** Shown while the text is empty. */
  declare placeholder: string
  declare maxLength: number
  /** Font size. */
  declare size: number
  declare textColor: number
  /** Distance between the text and the left and right edges. */
  declare inset: number
  /** The player has pressed the return key. */
  onReturn: ((box: this) => void) | null = null
  isEditing = false

  override onLoad(): void {
    this.node.on('touchend', this.edit, this)
    if (!this.node.child('text')) {
      const text = new Node('text')
      text.addComponent(Label)
      this.node.addChild(text)
    }
    this.refresh()
  }

  override onDisable(): void {
    if (this.isEditing) EditBox.keyboard?.close()
  }

  override refresh(): void {
    super.refresh()
    if (this.text.length > this.maxLength) this.text = this.text.slice(0, this.maxLength)
    const node = this.node.child('text')
    if (!node) return
    const { x, y, width, height } = this.node.rect
    node.setPosition(x + width / 2, y + height / 2)
    node.setSize(width - 2 * this.inset, height)
    node.color = this.textColor
    node.opacity = this.text ? 255 : placeholderOpacity
    node.active = !this.isEditing
    const label = node.getComponent(Label)!
    label.size = this.size
    label.text = this.text || this.placeholder
  }

  /** Opens the keyboard. */
  edit(): void {
    if (this.isEditing || !this.isRunning || !EditBox.keyboard) return
    this.isEditing = true
    this.refresh()
    EditBox.keyboard.open(this)
  }

  /** The keyboard has closed, by its return key or otherwise. */
  endEditing(isReturn: boolean): void {
    if (!this.isEditing) return
    this.isEditing = false
    this.refresh()
    if (isReturn) this.onReturn?.(this)
  }
}

addSettings(EditBox, {
  text: '',
  placeholder: '',
  maxLength: 100,
  size: 30,
  textColor: 0x000000,
  inset: 24,
})

defineWidget('textfield', EditBox)
declare module '../jsx/elements' {
  interface Elements {
    textfield: WidgetProps<EditBox>
  }
}
