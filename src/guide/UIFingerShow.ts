import { Component } from '../engine/Component'
import type { Node, Point } from '../engine/Node'
import { stopTweens } from '../engine/Tween'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { dragTo, mirror, tapOn } from './fingerMoves'
import { GuideManager } from './GuideManager'

/** What the finger does. */
export enum FingerShowMode {
  /** Taps. */
  LeftOrRight = 1,
  /** Taps with the hand that drags. */
  UpOrDown,
  /** Drags to the point set by `setNextPos`. */
  MovePos,
}

/** Where the finger points when a red dot's tag shows it: beside a number below a picture, or at the picture's top. */
const besideTag = { below: { x: 34, y: -52 }, above: { x: 10, y: 56 } }
/** After this many taps it rests, so that nothing moves for ever in the corner of the eye. */
const beatsOfTag = 3
const frameSeconds = 0.4

/**
 * All fingers that point at something now, the oldest first. Only one is visible, and none during a guide,
 * which has a finger of its own.
 */
const pointing = new Set<UIFingerShow>()

/** A finger that shows where to tap or how to drag. */
export class UIFingerShow extends Component {
  /** Two pictures of a hand that taps. */
  click2!: Node
  /** A hand that presses, and one that drags. */
  drag!: Node
  /** The tag whose state shows and hides the finger. */
  finglerNmae = ''
  private recordPos: Point | null = null
  /** `UpOrDown` is for orders that can be handed in: their finger comes before all others. */
  mode = FingerShowMode.LeftOrRight

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.RefreshRedState, this.onRefreshRedState, this)
  }

  override onEnable(): void {
    pointing.add(this)
    this.update()
  }

  override onDisable(): void {
    pointing.delete(this)
  }

  override update(): void {
    const all = [...pointing]
    const first = all.find(({ mode }) => mode === FingerShowMode.UpOrDown) ?? all[0]
    this.node.opacity = first === this && !GuideManager.Instance.isRunning ? 255 : 0
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Binds the finger to a tag, and shows or hides it. */
  setFingler(tag: string, isShow = true): void {
    this.finglerNmae = tag
    this.showAtTag(isShow)
  }

  private showAtTag(isShow: boolean): void {
    const { node } = this
    if (isShow) this.shownodeData(node.angle ? besideTag.above : besideTag.below, true)
    else node.active = false
  }

  /** Tells where the next drag ends. */
  setNextPos(end: Point): void {
    this.recordPos = end
  }

  /** Shows the finger at a point of its parent. */
  shownodeData({ x, y }: Point, isMirrored: boolean, mode = FingerShowMode.LeftOrRight): void {
    this.mode = mode
    const { node, click2, drag } = this
    const hands = mode === FingerShowMode.LeftOrRight ? click2 : drag
    for (const one of [node, click2, drag, ...drag.children]) stopTweens(one)
    for (const one of [...click2.children, ...drag.children]) one.active = false
    node.active = true
    node.setPosition(x, y)
    mirror(hands, isMirrored)
    if (mode !== FingerShowMode.MovePos) tapOn(hands, frameSeconds, this.finglerNmae ? beatsOfTag : undefined)
    else if (this.recordPos) dragTo(node, hands, this.recordPos)
  }

  private onRefreshRedState(_name: string, { redTag, isShow }: { redTag: string; isShow: boolean }): void {
    if (redTag === this.finglerNmae && isShow !== this.node.active) this.showAtTag(isShow)
  }
}
