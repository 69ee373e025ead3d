import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { NodePool } from '../../engine/NodePool'
import { tween } from '../../engine/Tween'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { type About, type Moment, tellGuides } from '../../framework/registers/moments'
import type { RowId } from '../../framework/tables/ConfigManager'
import { type EffectType, MergeItemStatus, MergeType } from '../../framework/tables/LevelUtils'
import { GuideManager } from '../../guide/GuideManager'
import { ActivityMergeManager, boardOf } from '../ActivityMergeManager'
import { isUsable } from '../Board'
import type { MergeBoard } from '../MergeBoard'
import { columns, findFreeCells, rows } from '../rules/cells'
import { type Arrival, placeItem } from '../rules/produce'
import type { MergeCellData } from '../types'
import { BoardHints } from './BoardHints'
import { BoardPlays } from './BoardPlays'
import { BoardTouch } from './BoardTouch'
import { type BoardPoint, cellAt, centreOf } from './boardPoints'
import type { MergeBase } from './MergeBase'
import { MergeItemBase } from './MergeItemBase'
import { skinOf } from './skins'

/** A cell as others see it. */
export interface CheckerboardEntry {
  Node: Node
  Data: MergeCellData
}

/**
 * Draws a board: 63 cells in 7 columns. The rules change the record; `sync` then brings the items on the screen in
 * line with it, and lets them fly, slide or spring up on the way.
 */
export class Checkerboard extends Component {
  // Templates, one for each kind of cell. The first name is part of the layouts.
  itme_box!: Prefab
  item_cobweb!: Prefab
  item_common!: Prefab
  item_activity!: Prefab
  item_flowerpot!: Prefab
  /** The layer above all items. */
  fictitiousView!: Node
  recordFingerPre!: Prefab

  mergeView!: MergeBase
  manager: MergeBoard = boardOf(false)
  mergeType = MergeType.Common
  /** The activity that the board belongs to; 0 for the main one. */
  activityId = 0
  skin = skinOf(0)
  /** The selected cell, or -1. */
  selectIndex = -1
  /** New items pop up from now on. */
  private isLaidOut = false

  readonly plays = new BoardPlays(this)
  readonly hints = new BoardHints(this)
  private readonly touch = new BoardTouch(this)
  private readonly items = new Map<number, MergeItemBase>()
  private readonly pools = new Map<Prefab, NodePool>()

  override onLoad(): void {
    this.touch.listen()
    const events = EventMonitor.Instance
    events.on(GameEvent.DepotPushToMain, this.onDepotPush, this)
    events.on(GameEvent.MergeTaskRefresh, this.refreshMarks, this)
    events.on(GameEvent.TaskFinish, this.refreshMarks, this)
    events.on(GameEvent.AppEnterForeground, this.tick, this)
    events.on(GameEvent.CreatorBubbleToTest, this.onBubbleTest, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    for (const pool of this.pools.values()) pool.clear()
  }

  // Opening

  /** Shows a board from its record, one row a frame. */
  init({ merge, mergeType }: { merge: MergeBase; mergeType: MergeType }): void {
    this.unscheduleAll()
    this.clear()
    this.mergeView = merge
    this.mergeType = mergeType
    const isActivity = mergeType === MergeType.Activity
    this.manager = boardOf(isActivity)
    this.activityId = (isActivity && ActivityMergeManager.Instance.actId) || 0
    this.skin = skinOf(this.activityId)
    merge.tray.frame = this.skin.tray
    this.selectIndex = -1
    this.isLaidOut = false
    this.showMask(true)
    let row = 0
    const build = () => {
      const last = columns * ++row
      this.sync([], last)
      if (row < rows) return
      this.unschedule(build)
      this.isLaidOut = true
      this.showMask(false)
      this.begin()
    }
    this.schedule(build)
  }

  private clear(): void {
    for (const [cell, item] of [...this.items]) this.discard(cell, item)
    this.fictitiousView.destroyChildren()
    this.hints.reset()
    this.plays.reset()
  }

  private begin(): void {
    this.schedule(() => this.tick(), 1)
    this.tick()
    this.plays.retryBlockedItems()
    this.hints.setMergeTips(true)
    this.tell('boardShown')
    this.scheduleOnce(() => this.markBenefits(), 1)
  }

  /** Tells guides what happens here. */
  tell(moment: Moment, about?: About): void {
    tellGuides(moment, { board: this.activityId, ...about })
  }

  /** Marks the player as ready for the daily benefits, if no guide has run since the main board opened. */
  private markBenefits(): void {
    const [guide, user] = [GuideManager.Instance, UserManager.Instance]
    if (this.activityId || guide.hasGuided || guide.isRunning || user.getTodayBenefitsTag()) return
    user.setTodayBenefitsTag()
  }

  showMask(isShow: boolean): void {
    EventMonitor.Instance.Dispach(GameEvent.ShowMergeMask, { isShow })
  }

  // The items on the screen

  /** Brings the screen in line with the record. Arrivals fly in from where they come, others spring up. */
  sync(arrivals: Arrival[] = [], end = columns * rows): void {
    const from = new Map(arrivals.filter(({ cell, from }) => cell !== from).map(one => [one.cell, one.from]))
    this.follow(end)
    for (const [cell, record] of this.manager.board.items()) {
      if (cell >= end || this.items.has(cell)) continue
      const item = this.create(cell, record)
      const source = from.get(cell)
      if (source === undefined) {
        if (this.isLaidOut) item.appear()
      } else item.flyIn(centreOf(source))
      this.tell('itemShown', { id: record.id, index: cell, isReady: isUsable(record) })
    }
  }

  /** Lets items go where their records are now, and takes away those that have gone or are another kind of thing. */
  private follow(end: number): void {
    const cells = new Map<MergeCellData, number>()
    for (const [cell, record] of this.manager.board.items()) if (cell < end) cells.set(record, cell)
    const before = [...this.items]
    this.items.clear()
    for (const [cell, item] of before) {
      const now = cells.get(item.record)
      if (now === undefined || this.templateOf(item.record) !== this.templates.get(item)) {
        this.discard(cell, item)
        continue
      }
      this.items.set(now, item)
      if (now !== cell) item.slideTo(now)
      else item.refresh()
    }
  }

  private readonly templates = new WeakMap<MergeItemBase, Prefab>()

  private templateOf({ state }: MergeCellData): Prefab {
    if (state === MergeItemStatus.Trap) return this.item_cobweb
    if (state === MergeItemStatus.Cover) return this.itme_box
    if (state === MergeItemStatus.Activity) return this.item_activity
    if (state === MergeItemStatus.Flowerpot) return this.item_flowerpot
    return this.item_common
  }

  private create(cell: number, record: MergeCellData): MergeItemBase {
    const template = this.templateOf(record)
    const node = this.pools.get(template)?.get() ?? template.create()
    const item = node.getComponent(MergeItemBase)!
    this.templates.set(item, template)
    this.items.set(cell, item)
    this.node.addChild(node, cell)
    item.put(this, cell)
    return item
  }

  private discard(cell: number, item: MergeItemBase): void {
    if (this.items.get(cell) === item) this.items.delete(cell)
    item.reset()
    const template = this.templates.get(item)!
    const pool = this.pools.get(template) ?? new NodePool()
    this.pools.set(template, pool)
    pool.put(item.node)
  }

  /**
   * Takes an item out of the game and lets it shrink away at a place: at another cell, where it has gone into
   * something, or on the screen, where an order wants it.
   */
  sendOff(cell: number, end: BoardPoint, seconds: number, scale = 0): void {
    const item = this.items.get(cell)
    if (!item) return
    this.items.delete(cell)
    item.deselect()
    const { node } = item
    const { x, y } = node.toWorld()
    this.fictitiousView.addChild(node)
    node.setPosition(...toPair(this.fictitiousView.toLocal(x, y)))
    tween(node)
      .to(seconds, { ...end, scale }, ease.sineOut)
      .call(() => this.discard(cell, item))
      .start()
  }

  /** An order takes the item: it flies there, or vanishes on the spot. What has waited for its room comes after it. */
  flyToTask(cell: number, target?: BoardPoint): void {
    const end = target ? this.fictitiousView.toLocal(target.x, target.y) : centreOf(cell)
    const seconds = target ? 0.8 : 0.3
    this.sendOff(cell, end, seconds)
    this.checkSelection()
    this.scheduleOnce(() => this.plays.retryBlockedItems(), seconds)
  }

  at(cell: number): MergeItemBase | undefined {
    return this.items.get(this.manager.board.headOf(cell))
  }

  all(): MergeItemBase[] {
    return [...this.items.values()]
  }

  private tick(): void {
    for (const item of this.all()) if (item.node.isLive) item.tick()
  }

  private refreshMarks(): void {
    for (const item of this.all()) item.refreshTaskBg()
  }

  // Selecting

  /** The record of the selected item, even if something else comes to lie on its cell. */
  private selectedRecord?: MergeCellData

  get selected(): MergeItemBase | undefined {
    return this.items.get(this.selectIndex)
  }

  selectCell(cell: number): void {
    if (cell !== this.selectIndex) this.selected?.deselect()
    this.selectIndex = cell
    this.selected?.select()
    this.selectedRecord = this.selected?.record
    this.showInfo()
  }

  /** Tells the info bar about the selected item. */
  showInfo(item = this.selected): void {
    if (item) this.mergeView.changePropDesView111(item.index, item.itemId, item.info)
    else this.mergeView.changePropDesView111(-1, 0, {})
  }

  /** Ends the selection when its item has gone, even if something else lies there now. */
  checkSelection(): void {
    if (this.selectIndex === -1 || (this.selected && this.selected.record === this.selectedRecord)) return
    this.selected?.deselect()
    this.selectIndex = -1
    this.selectedRecord = undefined
    this.showInfo()
  }

  /** Selects the first free item of a kind. */
  forceSelect(id: number): void {
    const cell = this.getAppointidGetIndex(id)
    if (cell >= 0) this.selectCell(cell)
    this.plays.retryBlockedItems()
  }

  // Arrivals from outside. Their records lie on the board already.

  /** An item of the warehouse was laid onto a cell. */
  createItemFromDepot(cell: number): void {
    const wasSelected = this.selectIndex === cell
    playLanding()
    this.sync()
    if (wasSelected) this.selectCell(cell)
    this.checkSelection()
  }

  /** Items that were taken out in the warehouse window. */
  private onDepotPush(_event: string, cells: Record<string, unknown>): void {
    for (const cell of Object.keys(cells))
      this.arriveFrom(Number(cell), this.mergeView.depotDoor, playLanding)
  }

  /** An item that has waited for room. */
  cretorItemFromCacheCtrl(cell: number): void {
    this.arriveFrom(cell, this.mergeView.mergeCacheCtrl)
  }

  private arriveFrom(cell: number, door: Node, onLanded?: () => void): void {
    this.sync()
    const { x, y } = door.toWorld()
    this.items.get(cell)?.flyIn(this.node.toLocal(x, y), onLanded)
  }

  private onBubbleTest(_event: string, id: RowId): void {
    const [cell] = this.getAllEmptyIndex(1, 1, true)
    if (cell === undefined) return
    placeItem(this.manager, { id, state: MergeItemStatus.Bubble }, cell)
    this.sync()
  }

  /** Frees an item from its cobweb in place. Merges do so by themselves, so nothing calls this at present. */
  unLockItem(cell: number): void {
    if (this.at(cell)?.record.state !== MergeItemStatus.Trap) return
    this.manager.unlockCoverItem([cell])
    this.sync()
    if (this.selectIndex === cell) this.selectCell(cell)
  }

  // What others ask

  getAllEmptyIndex(centre: number, count = 1, withCentre = false): number[] {
    return findFreeCells(this.manager.board.isFree, centre, count, true, withCentre)
  }

  /** The first free cell with a free one below it; -1 when there is none. */
  getPotEmptyIndex(): number {
    const { isFree } = this.manager.board
    for (let cell = 0; cell < columns * (rows - 1); cell++) {
      if (isFree(cell) && isFree(cell + columns)) return cell
    }
    return -1
  }

  /** The cell at a point of the screen, or -1. */
  judgePosInCheckerboard({ x, y }: BoardPoint): number {
    return cellAt(this.node.toLocal(x, y))
  }

  getData(cell: number): CheckerboardEntry | undefined {
    const item = this.at(cell)
    return item && { Node: item.node, Data: item.record }
  }

  getAppointidGetIndex(id: number, state = MergeItemStatus.Normal): number {
    const matches = ({ record }: MergeItemBase) => record.id === id && (record.state ?? 0) === state
    const cells = this.all().flatMap(item => (matches(item) ? [item.index] : []))
    return cells.length > 0 ? Math.min(...cells) : -1
  }

  /** Where the first such item is on the screen. */
  getAppointidPos(id: number, state = MergeItemStatus.Normal): BoardPoint {
    return this.getAppointidPosByIndex(this.getAppointidGetIndex(id, state)) ?? { x: 0, y: 0 }
  }

  getAppointidPosByIndex(cell: number): BoardPoint | undefined {
    if (!this.at(cell)) return undefined
    const { x, y } = centreOf(cell)
    return this.node.toWorld(x, y)
  }

  getCoolSurplusTime(cell: number): number {
    return this.at(cell)?.getCoolSurplusTime() ?? 0
  }

  showTopEffect(cell: number, type: EffectType): void {
    this.mergeView.showTopEffect(cell, type)
  }
}

function playLanding(): void {
  AudioManager.Instance.playSoundEffectByName('other/yx_diao')
}

function toPair({ x, y }: BoardPoint): [number, number] {
  return [x, y]
}
