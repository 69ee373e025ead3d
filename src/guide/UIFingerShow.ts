import { Component } from '../engine/Component'
import type { Node, Point } from '../engine/Node'
import { stopTweens, tween } from '../engine/Tween'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { RedManager } from '../framework/RedManager'

/** What the finger does. */
export enum FingerShowMode {
  /** Taps. */
  LeftOrRight = 1,
  /** Taps with the hand that drags. */
  UpOrDown,
  /** Drags to the point that `setNextPos` was told. */
  MovePos,
}

/** Where the finger points from when a red dot's tag shows it. */
const besideTag: Point = { x: 20, y: -20 }
const frameSeconds = 0.4
const pressSeconds = 0.5
/** How far above the screen the hand comes from. */
const pressHeight = 30

/** A finger that shows where to tap or how to drag. */
export class UIFingerShow extends Component {
  /** Two pictures of a hand that taps. */
  click2!: Node
  /** A hand that presses, and one that drags. */
  drag!: Node
  /** The tag whose state shows and hides the finger. */
  finglerNmae = ''
  private recordPos: Point | null = null

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.RefreshRedState, this.onRefreshRedState, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    if (this.finglerNmae) RedManager.Instance.resetFinger(this.finglerNmae)
  }

  /** Binds the finger to a tag, and shows or hides it. */
  setFingler(tag: string, isShow = true): void {
    this.finglerNmae = tag
    if (isShow) this.shownodeData(besideTag, true)
    else this.node.active = false
  }

  /** Tells where the next drag ends. */
  setNextPos(end: Point): void {
    this.recordPos = end
  }

  /** Shows the finger at a point of its parent. */
  shownodeData({ x, y }: Point, isMirrored: boolean, mode = FingerShowMode.LeftOrRight): void {
    const { node, click2, drag } = this
    const hands = mode === FingerShowMode.LeftOrRight ? click2 : drag
    for (const one of [node, click2, drag, ...drag.children]) stopTweens(one)
    for (const one of [...click2.children, ...drag.children]) one.active = false
    node.active = true
    node.setPosition(x, y)
    hands.scaleX = Math.abs(hands.scaleX) * (isMirrored ? -1 : 1)
    if (mode !== FingerShowMode.MovePos) this.tap(hands)
    else if (this.recordPos) this.dragTo(this.recordPos)
  }

  private onRefreshRedState(_name: string, { redTag, isShow }: { redTag: string; isShow: boolean }): void {
    if (redTag !== this.finglerNmae || isShow === this.node.active) return
    if (isShow) this.shownodeData(besideTag, true)
    else this.node.active = false
  }

  private tap(hands: Node): void {
    const [first, second] = hands.children as [Node, Node]
    const show = (isFirst: boolean) => () => {
      first.active = isFirst
      second.active = !isFirst
    }
    show(true)()
    tween(hands).delay(frameSeconds).call(show(false)).delay(frameSeconds).call(show(true)).repeat().start()
  }

  /** Presses, moves and lets go, over and over. */
  private dragTo(end: Point): void {
    const { node } = this
    const [pressing, dragging] = this.drag.children as [Node, Node]
    const start = { x: node.x, y: node.y }
    const show = (one: Node, isShown: boolean) => () => {
      one.active = isShown
    }
    const press = (from: number, to: number) => {
      const move = tween(pressing).set({ y: from }).to(pressSeconds, { y: to })
      return tween(node).call(show(pressing, true)).include(move).call(show(pressing, false))
    }
    tween(node)
      .set(start)
      .include(press(pressHeight, 0))
      .call(show(dragging, true))
      .to(1, end)
      .call(show(dragging, false))
      .include(press(0, pressHeight))
      .delay(0.5)
      .repeat()
      .start()
  }
}
