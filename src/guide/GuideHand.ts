import { Component } from '../engine/Component'
import { ease } from '../engine/ease'
import type { Node, Point } from '../engine/Node'
import { stopTweens, tween } from '../engine/Tween'
import { dragTo, mirror, tapOn } from './fingerMoves'

/** What the finger of the guide does. */
export enum GuideFinger {
  None,
  /** Taps, in three pictures. */
  Click1,
  /** Taps, in two. */
  Click2,
  /** Presses, and a ring spreads. */
  Click3,
  /** Presses, moves and lets go. */
  Drag,
}

/** Gives the player time to see the result of the last step. */
const waitSeconds = 0.4

/** The finger of the guide's window. */
export class GuideHand extends Component {
  click1!: Node
  click2!: Node
  click3!: Node
  drag!: Node

  setFinger(kind: GuideFinger, { x, y }: Point = { x: 0, y: 0 }, end?: Point, isMirrored = false): void {
    const { node, click1, click2, click3, drag } = this
    for (const hands of [click1, click2, click3, drag]) hands.active = false
    stopTweens(node)
    node.active = kind !== GuideFinger.None
    if (!node.active) return
    node.setPosition(x, y)
    const hands = { [GuideFinger.Click1]: click1, [GuideFinger.Click2]: click2, [GuideFinger.Drag]: drag }
    const shown = hands[kind as keyof typeof hands] ?? click3
    shown.active = true
    mirror(shown, isMirrored)
    if (kind === GuideFinger.Drag) dragTo(node, shown, end ?? { x, y })
    else if (kind === GuideFinger.Click3) press(shown)
    else tapOn(shown, kind === GuideFinger.Click1 ? 0.3 : 0.4)
    node.opacity = 0
    tween(node).delay(waitSeconds).to(0.15, { opacity: 255 }).start()
  }
}

/** The ring spreads while the hand is down. */
function press(hands: Node): void {
  const [halo, hand] = [hands.child('guangquan')!, hands.child('finger')!]
  const [up, down] = hand.children as [Node, Node]
  const show = (isDown: boolean) => () => {
    up.active = !isDown
    down.active = isDown
  }
  for (const one of [halo, hand]) stopTweens(one)
  show(false)()
  halo.opacity = 0
  hand.scale = 1
  const fade = tween(halo).delay(0.3).to(0.1, { opacity: 0 })
  tween(halo)
    .delay(0.3)
    .set({ scale: 1, opacity: 255 })
    .together(tween(halo).to(0.4, { scale: 2 }), fade)
    .delay(0.3)
    .repeat()
    .start()
  tween(hand)
    .to(0.3, { scale: 0.8 }, ease.quadIn)
    .call(show(true))
    .delay(0.4)
    .call(show(false))
    .to(0.3, { scale: 1 }, ease.quadOut)
    .repeat()
    .start()
}
