import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import { ink } from '../../framework/widgets/look'

const chosen = 0x1f831f

/** An answer that the player can choose. Once tapped, it shows how many others chose it, if that is known. */
export class AnswerItem extends Component {
  /** As wide as the share of players who chose it. */
  maskNode!: Node
  des!: Label
  /** Marks the answer that was chosen. */
  tick!: Node
  normalWidth = 274
  /** In percent. */
  rate = 0
  /** The line that follows. */
  nextId = 0
  private text = ''
  private func: ((nextId: number) => void) | null = null

  hideItem(): void {
    this.node.active = false
    this.des.node.opacity = 0
    this.maskNode.opacity = 0
    this.tick.active = false
  }

  SetFunc(func: (nextId: number) => void): void {
    this.func = func
  }

  /** `rate` counts hundredths of a percent. */
  SetData(nextId: number, [text = '', rate = '0']: string[], isMirrored = false): void {
    const { node, des } = this
    Object.assign(this, { nextId, text, rate: Math.ceil(Number.parseInt(rate, 10) / 100) || 0 })
    des.node.scaleX = isMirrored ? -1 : 1
    des.node.color = ink
    des.node.opacity = 255
    des.text = text
    node.active = true
    node.scale = 0.6
    stopTweens(node)
    tween(node).to(0.15, { scale: 1.05 }).to(0.1, { scale: 1 }).start()
  }

  onClick(): void {
    if (this.rate > 0) this.showRate()
    this.func?.(this.nextId)
  }

  private showRate(): void {
    const { maskNode, des } = this
    maskNode.opacity = 255
    stopTweens(maskNode)
    maskNode.width = (this.normalWidth * this.rate) / 100
    des.node.color = chosen
    des.text = `${this.rate}%的人选择了\n"${this.text}"`
  }
}
