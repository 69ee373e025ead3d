import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Sprite } from '../../engine/widgets/Sprite'
import { log } from '../../framework/log'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { EffectType } from '../../framework/tables/LevelUtils'
import { propOf } from '../rules/kinds'
import type { MergeCellData, PropDesData } from '../types'
import { type BoardPoint, centreOf } from './boardPoints'
import type { Checkerboard } from './Checkerboard'
import { endMotions, giveWay, lean, nod, settle, swell } from './motions'
import { hideFrame, showFrame } from './selectFrame'

/** Above all items that lie still. */
const flightLayer = 64
const dragLayer = 999
/** Under the finger an item is larger, so that it can still be seen. */
const heldScale = 1.25
/** How much a thing gives way to what pops up beside it. */
const room = 8

/**
 * What stands on a cell of the board. It holds no state of the game: what it shows comes from the record of its cell,
 * so it can be drawn anew at any time.
 */
export class MergeItemBase extends Component {
  icon!: Sprite
  /** The cell; of a flowerpot its upper left one. */
  index = -1
  board!: Checkerboard
  /** The record that it was made for. */
  record!: MergeCellData
  isSelect = false
  /** In the air, on its way to a cell. */
  protected isFlying = false
  /** Under the finger. */
  private isHeld = false
  private effect = EffectType.None

  get itemId(): number {
    return this.record.id
  }

  get row() {
    return propOf(this.itemId)
  }

  /** What the info bar shows. */
  get info(): PropDesData {
    return {}
  }

  /** The middle of its cell, or of all its cells. */
  get centre(): BoardPoint {
    return centreOf(this.index)
  }

  // Coming and going

  /** Takes a cell of a board and shows what lies there. */
  put(board: Checkerboard, index: number): void {
    this.board = board
    this.index = index
    this.record = board.manager.board.at(index)!
    this.node.setPosition(this.centre.x, this.centre.y)
    this.node.zIndex = index
    if (!this.row) log.error('该配置表不存在 表名:prop, id:', this.itemId)
    this.draw()
    this.refresh()
  }

  /** Shows what belongs to the item itself. */
  protected draw(): void {
    ConfigUtils.showItem(this.itemId, this.icon)
  }

  /** Shows the state that the record is in now. */
  refresh(): void {}

  /** Called once a second. */
  tick(): void {}

  /** Makes the node ready for another item. */
  reset(): void {
    this.setEffect(EffectType.None)
    stopTweens(this.node)
    endMotions(this.icon.node)
    this.deselect()
    this.isFlying = false
    this.isHeld = false
    this.icon.frame = null
    Object.assign(this.node, { scale: 1, opacity: 255 })
  }

  /** Springs up where it lies. */
  appear(): void {
    this.node.scale = 0.5
    tween(this.node).to(0.25, { scale: 1 }, ease.backOut).start()
  }

  /** Pops past its size out of the flash of a merge, and wobbles into place. */
  pop(): void {
    const { node } = this
    this.takeOff()
    node.scale = 0
    tween(node)
      .delay(0.06)
      .to(0.13, { scaleX: 1.3, scaleY: 1.42 }, ease.quadOut)
      .to(0.09, { scaleX: 1.2, scaleY: 0.84 }, ease.quadInOut)
      .to(0.08, { scaleX: 0.94, scaleY: 1.08 }, ease.sineInOut)
      .to(0.08, { scaleX: 1, scaleY: 1 }, ease.sineInOut)
      .call(() => this.arrive())
      .start()
  }

  /** Comes flying from a place in an arc, and lands with a puff. */
  flyIn(from: BoardPoint, onLanded?: () => void): void {
    const { node, centre } = this
    const [x, y] = [0.9 * (centre.x - from.x), 0.9 * (centre.y - from.y)]
    const height = Math.min(30 + 0.15 * Math.hypot(x, y), 90)
    const bow = (share: number) =>
      node.setPosition(from.x + share * x, from.y + share * y + 4 * height * share * (1 - share))
    this.takeOff()
    bow(0)
    node.scale = 0.5
    tween(node)
      .together(tween(node).run(0.25, bow), tween(node).to(0.25, { scale: 1 }, ease.backOut))
      .delay(0.05)
      .call(() => this.board.mergeView.showBottomEffect(this.index, EffectType.Drop))
      .to(0.1, { ...centre }, ease.quadOut)
      .call(() => {
        this.land()
        onLanded?.()
      })
      .start()
  }

  /** Slides to a cell, where its record lies already. */
  slideTo(index: number): void {
    this.takeOff()
    this.index = index
    tween(this.node)
      .to(0.2, { ...this.centre, scale: 1 }, ease.quadOut)
      .call(() => this.land())
      .start()
  }

  private takeOff(): void {
    stopTweens(this.node)
    this.setEffect(EffectType.None)
    this.isFlying = true
    this.node.zIndex = flightLayer
  }

  private land(): void {
    settle(this.icon.node)
    this.arrive()
  }

  private arrive(): void {
    this.node.zIndex = this.index
    this.isFlying = false
    this.refresh()
    if (this.isSelect && this.frame) showFrame(this.frame)
  }

  /** Makes room for a moment for what has popped up at a place beside it. */
  giveWayTo({ x, y }: BoardPoint): void {
    if (this.isFlying || this.isHeld) return
    const { centre } = this
    const far = Math.hypot(centre.x - x, centre.y - y)
    giveWay(this.icon.node, (room * (centre.x - x)) / far, (room * (centre.y - y)) / far)
  }

  // Dragging

  get isMove(): boolean {
    return this.isHeld
  }

  /** Follows the finger from now on. */
  pickUp(x: number, y: number): void {
    const { node } = this
    stopTweens(node)
    this.deselect()
    this.isHeld = true
    this.isFlying = false
    node.setPosition(x, y)
    node.zIndex = dragLayer
    swell(node, heldScale)
    this.refresh()
  }

  /** Goes where the finger is, and hangs a little behind. */
  follow(x: number, y: number): void {
    lean(this.icon.node, x - this.node.x)
    this.node.setPosition(x, y)
  }

  /** The finger has let go. What has ended meanwhile happens now. */
  letGo(): void {
    if (!this.isHeld) return
    this.isHeld = false
    this.refresh()
    this.tick()
  }

  // Time

  getCoolSurplusTime(): number {
    return 0
  }

  // Selecting

  /** What shows that it is selected. */
  protected get frame(): Node | undefined {
    return undefined
  }

  /** An item on its way to a cell shows its selection only once it is there. */
  select(): void {
    this.isSelect = true
    if (this.isFlying) return
    nod(this.icon.node)
    if (this.frame) showFrame(this.frame)
  }

  deselect(): void {
    this.isSelect = false
    if (this.frame) hideFrame(this.frame)
  }

  /** A tap on the selected item. */
  use(): void {}

  // What it shows

  /** An effect that stays over the cell as long as the item lies there. */
  protected setEffect(effect: EffectType): void {
    const shown = this.isFlying || this.isHeld ? EffectType.None : effect
    if (shown === this.effect) return
    if (this.effect !== EffectType.None) this.board.mergeView.hideTopEffect(this.index)
    this.effect = shown
    if (shown !== EffectType.None) this.board.mergeView.showTopEffect(this.index, shown)
  }

  /** Marks what an order wants. */
  refreshTaskBg(): void {}
}
