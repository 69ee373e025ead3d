import { Component } from '../../../engine/Component'
import type { Tween } from '../../../engine/Tween'

/** Base of the movements with which things arrive on the map. Plays once on the node that it is added to. */
export abstract class AnimBase extends Component {
  /** Called when the thing has arrived. Set it right after adding the component. */
  animFinishCb: (() => void) | null = null

  /** The arrival, which ends with the node as it stands now. */
  protected abstract arrive(): Tween<object>

  override onLoad(): void {
    this.arrive()
      .call(() => this.animFinishCb?.())
      .start()
  }
}
