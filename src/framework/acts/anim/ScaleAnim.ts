import { ease } from '../../../engine/ease'
import { type Tween, tween } from '../../../engine/Tween'
import { AnimBase } from './AnimBase'

/** Pops up out of nothing, a little too large at first. */
export class ScaleAnim extends AnimBase {
  protected arrive(): Tween<object> {
    const { scaleX, scaleY } = this.node
    this.node.scale = 0
    return tween(this.node).to(0.45, { scaleX, scaleY }, ease.backOut)
  }
}
