import { taps } from '../../engine/input/taps'
import type { Touch } from '../../engine/input/touches'
import { AudioManager } from '../../framework/assets/AudioManager'
import { MergeItemStatus, MergeType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { canBeStored } from '../rules/dropOn'
import { type BoardPoint, cellAt, centreOf } from './boardPoints'
import type { Checkerboard } from './Checkerboard'
import type { MergeItemBase } from './MergeItemBase'
import { swell } from './motions'

/** How far a finger may wander before a tap becomes a drag. */
const dragDistance = 10
const areaWidth = 726
const areaHeight = 930

/** Turns touches on the board into taps and drags, one finger at a time. */
export class BoardTouch {
  private touch?: Touch
  private item?: MergeItemBase
  private isDragging = false

  constructor(private readonly board: Checkerboard) {}

  listen(): void {
    const { node } = this.board
    node.setSize(areaWidth, areaHeight)
    node.on('touchstart', this.start, this)
    node.on('touchmove', this.move, this)
    node.on('touchend', this.end, this)
    node.on('touchcancel', this.end, this)
  }

  private start(touch: Touch): void {
    if (this.touch) return
    const cell = cellAt(this.pointOf(touch))
    const item = cell < 0 ? undefined : this.board.at(cell)
    if (!item) return
    this.touch = touch
    this.item = item
    this.isDragging = false
    swell(item.icon.node, 0.94)
    // Other fingers wait until this one has let go.
    this.board.showMask(true)
    this.board.hints.setMergeTips(false)
  }

  private move(touch: Touch): void {
    const { item, board } = this
    if (touch !== this.touch || !item) return
    // The item may have gone while the finger lay on it.
    if (board.at(item.index) !== item) {
      this.reset()
      return
    }
    const { x, y } = this.pointOf(touch)
    if (this.isDragging) {
      item.follow(x, y)
      board.hints.showTaker(item, this.cellBelow(item, touch))
      return
    }
    const isFixed = item.record.state === MergeItemStatus.Trap || item.record.state === MergeItemStatus.Cover
    if (isFixed || touch.distance < dragDistance) return
    this.isDragging = true
    board.selected?.deselect()
    board.selectIndex = item.index
    item.pickUp(x, y)
    swell(item.icon.node, 1)
    AudioManager.Instance.playSoundEffectByName('board/lift')
    board.showInfo(item)
    board.hints.showTargets(item)
  }

  private end(touch: Touch): void {
    const { item, isDragging, board } = this
    if (touch !== this.touch) return
    this.reset()
    board.hints.setMergeTips(true)
    if (!item || board.at(item.index) !== item) return
    // The buttons below the board are for this item now.
    taps.allowRepeats()
    if (!isDragging) {
      swell(item.icon.node, 1)
      board.plays.tap(item)
      return
    }
    item.letGo()
    // Its time may have been up while it was held.
    if (board.at(item.index) !== item) return
    if (this.isStored(item, touch)) return
    board.plays.drop(item, this.cellBelow(item, touch))
  }

  /** A flowerpot is held by its middle; what counts is the cell below its head. */
  private cellBelow({ index, centre }: MergeItemBase, touch: Touch): number {
    const head = centreOf(index)
    const { x, y } = this.pointOf(touch)
    return cellAt({ x: x + head.x - centre.x, y: y + head.y - centre.y })
  }

  private reset(): void {
    this.board.showMask(false)
    this.board.hints.hideTargets()
    this.touch = undefined
    this.item = undefined
    this.isDragging = false
  }

  /** Beside the main board the warehouse takes items. */
  private isStored({ itemId, index, record }: MergeItemBase, touch: Touch): boolean {
    const { board } = this
    if (board.mergeType !== MergeType.Common || !canBeStored(record)) return false
    if (cellAt(this.pointOf(touch)) >= 0) return false
    const isTaken = board.mergeView.pushPropEnterDepotCtrl(itemId, index, touch, wasTaken => {
      if (!wasTaken) UIManager.Instance.ShowTips('仓库已满，快去增加位置')
    })
    if (!isTaken) return false
    board.sync()
    board.checkSelection()
    board.plays.retryBlockedItems()
    return true
  }

  private pointOf({ x, y }: Touch): BoardPoint {
    return this.board.node.toLocal(x, y)
  }
}
