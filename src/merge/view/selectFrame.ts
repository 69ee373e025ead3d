import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'

/** Lets the frame around the selected item spring up, and breathe as long as it stays. */
export function showFrame(frame: Node): void {
  hideFrame(frame)
  frame.active = true
  frame.scale = 0.8
  frame.opacity = 255
  tween(frame)
    .to(0.2, { scale: 1 }, ease.elasticOut)
    .include(
      tween(frame)
        .to(1, { scale: 1.03, opacity: 150 }, ease.sineInOut)
        .to(1, { scale: 1, opacity: 255 }, ease.sineInOut)
        .repeat(),
    )
    .start()
}

export function hideFrame(frame: Node): void {
  stopTweens(frame)
  frame.active = false
}
