import { Component } from '../../engine/Component'
import { ActionUtils } from '../acts/ActionUtils'

/** Wobbles its node, a red dot, for as long as it is shown. */
export class RedAct extends Component {
  override onEnable(): void {
    this.node.angle = 0
    ActionUtils.redPointAction(this.node)
  }
}
