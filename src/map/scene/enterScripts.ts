import { Component, type ComponentType } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { tween } from '../../engine/Tween'
import { ActionCodeName } from '../../world/GameConstant'

/** Animates its node into view, and calls `animFinishCb` at the end. */
export abstract class AnimBase extends Component {
  animFinishCb: () => void = () => {}
}

/** Springs up from the ground, past its size and back. */
export class ScaleAnim extends AnimBase {
  override onLoad(): void {
    const { node } = this
    const { scaleX: x, scaleY: y } = node
    const size = (width: number, height: number) => ({ scaleX: x * width, scaleY: y * height })
    Object.assign(node, size(0.3, 0.1))
    tween(node)
      .to(0.24, size(0.9, 1.15), ease.quadOut)
      .to(0.12, size(1.06, 0.92), ease.sineInOut)
      .to(0.24, size(1, 1), ease.backOut)
      .call(() => this.animFinishCb())
      .start()
  }
}

export const enterScripts: Partial<Record<ActionCodeName, ComponentType<AnimBase>>> = {
  [ActionCodeName.ScaleAnim]: ScaleAnim,
}
