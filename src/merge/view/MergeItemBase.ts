import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { stopTweens, tween } from '../../engine/Tween'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ConfigUtils } from '../../framework/ConfigUtils'
import { EffectType } from '../../framework/LevelUtils'
import { log } from '../../framework/log'
import { propOf } from '../rules/kinds'
import type { MergeCellData, PropDesData } from '../types'
import type { Checkerboard } from './Checkerboard'
import { type Place, placeOf } from './places'

/** Above all items that lie still. */
const flightLayer = 64
const dragLayer = 999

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

  /** Where it stands on its cell. */
  get place(): Place {
    return placeOf(this.index)
  }

  // Coming and going

  /** Takes a cell of a board and shows what lies there. */
  put(board: Checkerboard, index: number): void {
    this.board = board
    this.index = index
    this.record = board.manager.board.at(index)!
    this.node.setPosition(this.place.x, this.place.y)
    this.node.zIndex = index
    if (!this.row) log.error('该配置表不存在 表名:prop, id:', this.itemId)
    this.draw()
    this.refresh()
  }

  /** Shows what belongs to the item itself. */
  protected draw(): void {
    this.loadIcon(this.itemId, this.icon)
  }

  /** Shows the state that the record is in now. */
  refresh(): void {}

  /** Called once a second. */
  tick(): void {}

  /** Makes the node ready for another item. */
  reset(): void {
    this.setEffect(EffectType.None)
    stopTweens(this.node)
    stopTweens(this.icon.node)
    this.deselect()
    this.isFlying = false
    this.isHeld = false
    this.icon.frame = null
    Object.assign(this.node, { scale: 1, opacity: 255 })
    this.icon.node.scale = 1
  }

  /** Springs up where it lies. */
  appear(): void {
    this.node.scale = 0.5
    tween(this.node).to(0.25, { scale: 1 }, ease.backOut).start()
  }

  /** Pops past its size, as the prize of a merge. */
  pop(): void {
    const { node } = this
    stopTweens(node)
    node.scale = 0.3
    tween(node)
      .to(0.13, { scaleX: 1.22, scaleY: 1.3 }, ease.quadOut)
      .to(0.09, { scaleX: 1.1, scaleY: 0.88 }, ease.quadInOut)
      .to(0.16, { scaleX: 1, scaleY: 1 }, ease.backOut)
      .start()
  }

  /** Comes flying from a place, and lands with a puff. */
  flyIn(from: Place, onLanded?: () => void): void {
    const { node, place } = this
    this.isFlying = true
    this.setEffect(EffectType.None)
    node.setPosition(from.x, from.y)
    node.scale = 0.5
    node.zIndex = flightLayer
    const near = { x: from.x + 0.9 * (place.x - from.x), y: from.y + 0.9 * (place.y - from.y) }
    tween(node)
      .together(tween(node).to(0.25, near), tween(node).to(0.25, { scale: 1 }, ease.backOut))
      .delay(0.05)
      .call(() => this.board.mergeView.showBottomEffect(this.index, EffectType.Drop))
      .to(0.1, { ...place }, ease.quadOut)
      .call(() => {
        this.land()
        onLanded?.()
      })
      .start()
  }

  /** Slides to a cell, where its record lies already. */
  slideTo(index: number): void {
    this.isFlying = true
    this.setEffect(EffectType.None)
    this.index = index
    const { node, place } = this
    stopTweens(node)
    tween(node)
      .to(0.2, { ...place, scale: 1 }, ease.quadOut)
      .call(() => this.land())
      .start()
  }

  private land(): void {
    this.node.zIndex = this.index
    this.isFlying = false
    this.refresh()
  }

  // Dragging

  get isMove(): boolean {
    return this.isHeld
  }

  /** Follows the finger from now on. */
  pickUp(x: number, y: number): void {
    stopTweens(this.node)
    this.deselect()
    this.isHeld = true
    this.isFlying = false
    this.node.scale = 1.12
    this.node.setPosition(x, y)
    this.node.zIndex = dragLayer
    this.refresh()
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
  acceleratedCooling(): boolean {
    return false
  }
  stopCoolDown(): void {}
  recoveryCoolDown(_seconds?: number): void {}
  shortenCoolDown(): void {}

  // Selecting

  select(): void {
    this.isSelect = true
  }

  deselect(): void {
    this.isSelect = false
  }

  /** A tap on the selected item. */
  use(): void {}

  /** A little nod of the picture. */
  nod(depth = 0.8, seconds = 0.1): void {
    const { node } = this.icon
    stopTweens(node)
    node.scale = 1
    tween(node).to(seconds, { scale: depth }, ease.quadIn).to(seconds, { scale: 1 }, ease.backOut).start()
  }

  // What it shows

  /** A picture that comes late goes only to an item that still waits for it. */
  protected loadIcon(id: number, sprite: Sprite): void {
    const { record } = this
    ConfigUtils.setImg(id, picture => {
      if (sprite.isValid && this.record === record) sprite.frame = picture
    })
  }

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
