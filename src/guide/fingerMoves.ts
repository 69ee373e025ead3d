import type { Node, Point } from '../engine/Node'
import { stopTweens, tween } from '../engine/Tween'

const pressSeconds = 0.5
/** How far the hand is lifted before and after a press. */
const pressHeight = 30

/** Makes the hand point the other way, or back. Its size stays. */
export function mirror(hands: Node, isMirrored: boolean): void {
  hands.scaleX = Math.abs(hands.scaleX) * (isMirrored ? -1 : 1)
}

/** Shows the pictures of a tap one after another, for ever or `beats` times. */
export function tapOn(hands: Node, frameSeconds: number, beats = Number.POSITIVE_INFINITY): void {
  const frames = [...hands.children]
  const show = (shown: Node) => () => {
    for (const frame of frames) frame.active = frame === shown
  }
  stopTweens(hands)
  show(frames[0]!)()
  const loop = tween(hands)
  for (const frame of frames) loop.call(show(frame)).delay(frameSeconds)
  // The hand is up at the end, ready for the next tap.
  loop.call(show(frames[0]!)).repeat(beats).start()
}

/** Presses, moves to a point and lets go, over and over. `hands`: one that presses and one that drags. */
export function dragTo(finger: Node, hands: Node, end: Point): void {
  const [pressing, dragging] = hands.children as [Node, Node]
  const start = { x: finger.x, y: finger.y }
  const show = (hand: Node, isShown: boolean) => () => {
    hand.active = isShown
  }
  for (const one of [finger, pressing, dragging]) stopTweens(one)
  for (const hand of hands.children) hand.active = false
  const press = (from: number, to: number) => {
    const move = tween(pressing).set({ y: from }).to(pressSeconds, { y: to })
    return tween(finger).call(show(pressing, true)).include(move).call(show(pressing, false))
  }
  tween(finger)
    .set(start)
    .include(press(pressHeight, 0))
    .call(show(dragging, true))
    .to(1, { x: end.x, y: end.y })
    .call(show(dragging, false))
    .include(press(0, pressHeight))
    .delay(0.5)
    .repeat()
    .start()
}
