import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'

const margin = 48

/** The toast: a text on a small bar that is as wide as the text needs. */
export class UITipView extends Component {
  bgImage!: Node
  msgLabel!: Label

  Init(text: string): void {
    this.msgLabel.text = text
    this.update()
  }

  /** The size of the text changes when missing letters have been loaded. */
  override update(): void {
    const { textWidth, textHeight } = this.msgLabel
    this.bgImage.setSize(textWidth + 2 * margin, textHeight + margin)
  }
}
