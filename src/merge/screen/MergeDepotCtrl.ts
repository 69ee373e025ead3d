import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { type Touch, touches } from '../../engine/input/touches'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isFreeTo } from '../../guide/script'
import { MergeManager } from '../MergeManager'
import type { BoardPoint } from '../view/boardPoints'
import type { MergeBase } from '../view/MergeBase'

const itemPitch = 85
const leftEdge = 45
const iconScale = 0.8
/** How far a finger goes up or down before it takes an item out. */
const dragDistance = 5
const edgeReach = 10

/** The strip under the board that shows the warehouse. Items go in and out by dragging. */
export class MergeDepotCtrl extends Component {
  /** The area in which the strip takes items. */
  root!: Node
  mScrollView!: ScrollView
  depotBtn!: Node
  content!: Node
  /** Tells what an empty shelf is for. */
  emptyText!: Label
  /** One item; its first child is the picture. */
  depotItemTemp!: Prefab
  /** The picture that follows the finger. */
  depotDragItem!: Sprite
  /** The layer over the board in which it moves. */
  fictitiousView!: Node
  private mergeView!: MergeBase
  /** The place of the item that is being dragged; -1 for none. */
  private curSelectIdx = -1

  init(_flag: boolean, mergeView: MergeBase): void {
    this.mergeView = mergeView
    EventMonitor.Instance.ClearTarget(this)
    EventMonitor.Instance.on(GameEvent.UpdateMergeDepot, this.show, this)
    this.show()
  }

  override onLoad(): void {
    this.fictitiousView.on('touchmove', this.onDrag, this)
    this.fictitiousView.on('touchend', this.onDrop, this)
    this.fictitiousView.on('touchcancel', this.onDrop, this)
    // This layer only gets the touches that are handed to it, and lets all others through.
    this.fictitiousView.touchTest = () => false
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** The live list of what is stored. */
  private get data() {
    return MergeManager.Instance.getData().mergeDepot
  }

  // What lies there

  private show(): void {
    const { content, data } = this
    content.destroyChildren()
    this.emptyText.node.active = data.length === 0
    // The last item can be scrolled into view whole.
    content.width = itemPitch * data.length + leftEdge
    for (const [slot, { id }] of data.entries()) this.addItem(slot, id)
  }

  private addItem(slot: number, id: number): Node {
    const node = this.depotItemTemp.create()
    node.setPosition(itemPitch * slot + leftEdge, 0)
    this.content.addChild(node)
    const picture = node.children[0]!
    picture.scale = iconScale
    ConfigUtils.showItem(id, picture.getComponent(Sprite)!)
    node.on('touchmove', touch => this.onItemMove(slot, touch))
    return node
  }

  private popIn(slot: number): void {
    const item = this.content.children[slot]
    if (!item) return
    item.scale = 0.3
    tween(item).to(0.1, { scale: 1 }, ease.sineOut).start()
  }

  // Out of the warehouse

  private onItemMove(slot: number, touch: Touch): void {
    if (this.curSelectIdx >= 0 || Math.abs(touch.y - touch.startY) <= dragDistance) return
    this.curSelectIdx = slot
    const picture = this.content.children[slot]!.children[0]!
    this.depotDragItem.frame = picture.getComponent(Sprite)!.frame
    picture.scale = 0
    this.depotDragItem.node.active = true
    touches.claim(touch, this.fictitiousView)
    this.onDrag(touch)
  }

  private onDrag({ x, y }: Touch): void {
    const point = this.fictitiousView.toLocal(x, y)
    this.depotDragItem.node.setPosition(point.x, point.y)
  }

  private onDrop(touch: Touch): void {
    const slot = this.curSelectIdx
    if (slot < 0) return
    this.curSelectIdx = -1
    this.depotDragItem.node.active = false
    const { length } = this.data
    const isLaid = this.itemMoveEvent(touch, slot)
    this.show()
    // An item from the board has taken its place.
    if (isLaid && this.data.length === length) this.popIn(slot)
  }

  /** Lays a stored item onto a cell. A free item that lies there takes its slot. */
  itemMoveEvent(point: BoardPoint, slot: number): boolean {
    const manager = MergeManager.Instance
    const cell = this.mergeView.judgePosInCheckerboard(point)
    if (cell < 0) return false
    const there = manager.board.at(cell)
    const canGo = !there || (!there.lockTime && (!there.state || there.state === MergeItemStatus.Lock))
    if (!canGo) return false
    manager.inOneSave(() => {
      if (there) manager.pushItemToDepot(cell, slot + 1, true)
      manager.createItemFromDepot(slot, null, cell)
    })
    EventMonitor.Instance.Dispach(GameEvent.UpdateMergeInfo)
    this.mergeView.createItemFromDepot(cell)
    return true
  }

  // Into the warehouse

  /** Stores an item of the board that was dropped here. Returns undefined if it was dropped elsewhere. */
  checkPush(
    _id: number,
    cell: number,
    { x, y }: BoardPoint,
    done: (isTaken: boolean) => void,
  ): boolean | undefined {
    if (!this.node.active) return false
    if (!this.root.contains(x, y)) return undefined
    if (!isFreeTo('useDepot', 0)) return false
    const slot = MergeManager.Instance.checkDepotIsFilled() ? -1 : this.slotAt(x, y)
    if (slot < 0) {
      done(false)
      return false
    }
    MergeManager.Instance.pushItemToDepot(cell, slot, true)
    EventMonitor.Instance.Dispach(GameEvent.UpdateMergeInfo)
    this.show()
    this.popIn(slot)
    done(true)
    return true
  }

  private slotAt(x: number, y: number): number {
    if (this.depotBtn.contains(x, y)) {
      stopTweens(this.depotBtn)
      tween(this.depotBtn).to(0.1, { scale: 1.1 }).to(0.1, { scale: 1 }).start()
      return this.data.length
    }
    const { x: left, width } = this.mScrollView.node.worldRect
    if (x < left - edgeReach || x > left + width + edgeReach) return -1
    const point = this.content.toLocal(x, y)
    return Math.min(Math.max(0, Math.floor((point.x + leftEdge) / itemPitch)), this.data.length)
  }

  onDepotClick(): void {
    this.mergeView.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIMergeDepotView, undefined, () => tellGuides('depotShown'))
  }
}
