import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'

const roundSeconds = 2

/** Something that turns for ever, such as a propeller. */
export class MapLXJ extends Component {
  center!: Node
  isPlayOnLoad = false
  /** How many times longer a round takes. */
  calm = 1

  override onEnable(): void {
    if (!this.isPlayOnLoad) return
    stopTweens(this.center)
    tween(this.center)
      .by(roundSeconds * this.calm, { angle: -360 })
      .repeat()
      .start()
  }
}
