import { ease } from '../../../engine/ease'
import { type Tween, tween } from '../../../engine/Tween'
import { AnimBase } from './AnimBase'

/** Springs up from the ground, past its size and back. */
export class ScaleAnim extends AnimBase {
  protected arrive(): Tween<object> {
    const { node } = this
    const { scaleX: x, scaleY: y } = node
    const size = (width: number, height: number) => ({ scaleX: x * width, scaleY: y * height })
    Object.assign(node, size(0.3, 0.1))
    return tween(node)
      .to(0.24, size(0.9, 1.15), ease.quadOut)
      .to(0.12, size(1.06, 0.92), ease.sineInOut)
      .to(0.24, size(1, 1), ease.backOut)
  }
}
