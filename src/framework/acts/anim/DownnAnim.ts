import { ease } from '../../../engine/ease'
import { type Tween, tween } from '../../../engine/Tween'
import { AnimBase } from './AnimBase'

const dropHeight = 320

/** Falls from above and is squashed a little as it lands. */
export class DownnAnim extends AnimBase {
  protected arrive(): Tween<object> {
    const { node } = this
    const { y, scaleX, scaleY, opacity } = node
    node.y = y + dropHeight
    node.opacity = 0
    return tween(node)
      .together(tween(node).to(0.35, { y }, ease.quadIn), tween(node).to(0.15, { opacity }))
      .to(0.08, { scaleX: 1.12 * scaleX, scaleY: 0.85 * scaleY }, ease.quadOut)
      .to(0.25, { scaleX, scaleY }, ease.backOut)
  }
}
