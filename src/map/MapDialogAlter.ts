import { LoadingGate } from '../engine/assets/loading'
import { Component } from '../engine/Component'
import type { Point } from '../engine/Node'
import { stopTweens, tween } from '../engine/Tween'
import { Edges } from '../engine/widgets/Edges'
import { screenRectIn } from '../engine/widgets/screenRectIn'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { UIAdapter } from '../framework/windows/UIAdapter'
import { isTouchBlocked } from '../guide/townFree'

export enum AlterDirection {
  Up,
  Down,
  Left,
  Right,
}

const slideSeconds = 0.5
/** How far a pointing hand or a red dot may stick out above or below the node. */
const overhang = 90

/** Slides its node off the screen as a conversation begins, and back when it is over. */
export class MapDialogAlter extends Component {
  direction = AlterDirection.Up
  /** Where the node stood before it last slid away. */
  originPos: Point | null = null
  private isHome = true
  /** The conversation is over. */
  private isDue = false
  /** Waits for pictures that have left the graphics card meanwhile. */
  private gate!: LoadingGate

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.ChangeGameMaskState, this.onMaskChange, this)
    EventMonitor.Instance.on(GameEvent.DialogEnd, this.comeBack, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  private onMaskChange(_name: string, { isShow, pos }: { isShow: boolean; pos: string }): void {
    if (isShow || pos !== 'firstDialog') return
    const { node } = this
    this.holdEdges(false)
    // One conversation may follow another before the node is back in its place.
    if (this.isHome) this.originPos = { x: node.x, y: node.y }
    this.isHome = false
    this.isDue = false
    this.slide(this.hiddenPosition, () => {
      node.active = false
    })
  }

  private comeBack(): void {
    if (this.isHome) return
    stopTweens(this.node)
    this.node.active = true
    this.isDue = true
    this.gate = new LoadingGate(this.node)
  }

  /** Waits until the view has moved back and can be touched: before that the buttons wouldn't answer. */
  override update(dt: number): void {
    if (!this.isDue || isTouchBlocked() || !this.gate.isOpen(dt)) return
    this.isDue = false
    this.slide(this.originPos!, () => {
      this.isHome = true
      this.holdEdges(true)
    })
  }

  /** Puts the node back at once, for when no end of a conversation will do it. */
  putBack(): void {
    if (!this.originPos || this.isHome) return
    stopTweens(this.node)
    this.node.setPosition(this.originPos.x, this.originPos.y)
    this.node.active = true
    this.isHome = true
    this.isDue = false
    this.holdEdges(true)
  }

  private slide(to: Point, done: () => void): void {
    stopTweens(this.node)
    tween(this.node).to(slideSeconds, to).call(done).start()
  }

  /** Just beyond the edge of the screen. */
  private get hiddenPosition(): Point {
    const { node, direction } = this
    const area = screenRectIn(node.parent!)
    const { x, y } = node
    if (direction === AlterDirection.Up)
      return { x, y: area.y + area.height + node.anchorY * node.height + overhang }
    if (direction === AlterDirection.Down)
      return { x, y: area.y - (1 - node.anchorY) * node.height - overhang }
    if (direction === AlterDirection.Left) return { x: area.x - (1 - node.anchorX) * node.width, y }
    return { x: area.x + area.width + node.anchorX * node.width, y }
  }

  private holdEdges(isHeld: boolean): void {
    for (const holder of [this.getComponent(Edges), this.getComponent(UIAdapter)]) {
      if (holder) holder.enabled = isHeld
    }
  }
}
