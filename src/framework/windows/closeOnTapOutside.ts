import type { Touch } from '../../engine/input/touches'
import type { Node } from '../../engine/Node'
import { TouchBlocker } from '../../engine/widgets/TouchBlocker'
import { CloseButton } from '../widgets/buttons'
import type { UIBase } from './UIBase'

/** A finger that moves no further than this, in design units, has tapped. */
const tapDistance = 24

/** Lets a tap outside a dialog do what its cross does. `isHeld`: a guide leads the player, who has to stay. */
export function closeOnTapOutside(dialog: UIBase, isHeld: () => boolean): void {
  const { node } = dialog
  const cross = node.getComponentInChildren(CloseButton)
  if (!cross) return
  node.on('touchend', touch => {
    if (!dialog.takesTaps || cross.isOnlyWay || !cross.isRunning || isHeld()) return
    if (touch.distance <= tapDistance && isBeside(touch, cross.node.parent!)) cross.tap()
  })
}

/** Whether a touch has met nothing but the cover around the paper, in whose corner the cross is. */
function isBeside({ target, current, startX, startY }: Touch, paper: Node): boolean {
  if (target !== current && !target.getComponent(TouchBlocker)) return false
  const { x, y, width, height } = paper.worldRect
  return startX < x || startX > x + width || startY < y || startY > y + height
}
