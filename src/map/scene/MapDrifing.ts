import { Component } from '../../engine/Component'
import { MapAnimationManager } from '../../world/MapAnimationManager'

/** People stand on drifting things, so these rise by only this share of the usual height. */
const calm = 0.16

/** Something that floats: all of one group rise and sink together. */
export class MapDrifing extends Component {
  drifingGroup = 0
  /** Switched off while something else moves it. */
  isOpenDrifing = true
  private height = 0

  override update(): void {
    if (!this.isOpenDrifing) return
    const manager = MapAnimationManager.Instance
    const time = manager.getDrifingTimeEdge(this.drifingGroup - 1)
    const height = Math.sin((time * manager.getDrifingSpeed()) / 8) * manager.getDrifingY() * calm
    this.node.y += height - this.height
    this.height = height
  }
}
