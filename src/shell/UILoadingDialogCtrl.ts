import { Component } from '../engine/Component'
import type { Node } from '../engine/Node'
import { stopTweens } from '../engine/Tween'
import { Label } from '../engine/widgets/Label'
import { ActionUtils } from '../framework/acts/ActionUtils'

interface Line {
  /** 0 for a pause, with both bubbles hidden. */
  speaker: 0 | 1 | 2
  text: string
}

/** The second speaker answers quickly. */
const letterSeconds = { 1: 0.1, 2: 0.02 }

/** Two people talk while the player waits, over and over. A tap ends a line that is being typed, or asks for the next. */
export class UILoadingDialogCtrl extends Component {
  /** The speakers' bubbles, each with its label as the first child. */
  dialog1!: Node
  dialog2!: Node
  dialogArr: Line[] = []
  /** Seconds for a line. */
  intervalTime = 2
  /** The line that comes next. */
  count = 0
  /** Shows all of the line that is being typed; null while none is. */
  typingFunc: (() => void) | null = null
  private m_tick = 0

  override onLoad(): void {
    this.dialogArr = [
      { speaker: 1, text: '从大城市回老家，你觉得怎么样啊？' },
      { speaker: 2, text: '你呆不下去了？' },
      { speaker: 1, text: '是啊，我被辞退了,没钱没房子。' },
      { speaker: 2, text: '那换个地方呆吧。' },
      { speaker: 1, text: '嗯！回老家！' },
      { speaker: 0, text: '' },
      { speaker: 0, text: '' },
    ]
    this.node.on('touchend', this.onTap, this)
    this.showNext()
  }

  override onDestroy(): void {
    this.node.off('touchend', this.onTap, this)
  }

  override update(dt: number): void {
    this.m_tick += dt
    if (this.m_tick <= this.intervalTime) return
    this.m_tick -= this.intervalTime
    this.showNext()
  }

  private onTap(): void {
    if (this.typingFunc) {
      this.typingFunc()
      return
    }
    this.m_tick = 0
    this.showNext()
  }

  private showNext(): void {
    const { speaker, text } = this.dialogArr[this.count]!
    this.count = (this.count + 1) % this.dialogArr.length
    this.dialog1.active = speaker === 1
    this.dialog2.active = speaker === 2
    this.typingFunc = null
    if (speaker === 0) return
    const label = (speaker === 1 ? this.dialog1 : this.dialog2).children[0]!.getComponent(Label)!
    stopTweens(label.node)
    this.typingFunc = () => {
      stopTweens(label.node)
      label.text = text
      this.typingFunc = null
    }
    ActionUtils.labelTypingAnim(label, text, letterSeconds[speaker], () => {
      this.typingFunc = null
    })
  }
}
