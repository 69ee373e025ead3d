import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { MapMotion } from './MapMotion'

const roundSeconds = 2

/** Something that turns for ever, such as a propeller. */
export class MapLXJ extends MapMotion {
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

  override onDisable(): void {
    stopTweens(this.center)
  }
}
