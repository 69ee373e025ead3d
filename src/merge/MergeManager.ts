import { progress } from '../data/progress'
import { UserManager } from '../data/UserManager'
import { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { MergeItemStatus } from '../framework/tables/LevelUtils'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { type Outcome, purchase } from '../rewards/purchase'
import { Board, emptyBoard, hasItems, resume } from './Board'
import { FixedDrops } from './FixedDrops'
import { itemsIn, itemsOfTask, preloadPictures, preloadTimeoutMs } from './itemPictures'
import { MergeBoard } from './MergeBoard'
import { capStartTimes } from './rules/capStartTimes'
import { propOf } from './rules/kinds'
import { swapRenumberedItems } from './rules/olderItems'
import type { FreeDepotData, MergeCellData, MergeData } from './types'

/** The row of the table `house` for slots that friends hold open. */
const slotOfFriends = 1

/** The main board, with its warehouse and the collection book. */
export class MergeManager extends MergeBoard {
  static get Instance(): MergeManager {
    return instanceOf(MergeManager)
  }

  board = new Board(emptyBoard())

  protected get main(): MergeManager {
    return this
  }

  /** Includes later changes of the same save: the board is read only when it is written to the device. */
  protected write(): void {
    ConfigManager.Instance.setLocalStorage('mergeData', { toJSON: () => this.boardToSave() })
  }

  // The record

  /** Takes the stored board, or lays out the opening one where there is none to play on. */
  init(data?: MergeData | null): void {
    if (data && hasItems(data)) {
      capStartTimes(data, this.now)
      this.board = new Board(swapRenumberedItems(new Board(data).data))
    } else this.resetData()
    this.verifyData()
    this.initItemMap()
    this.initFixedItem()
    FixedDrops.Instance.initBottomLine()
    FixedDrops.Instance.initPackBottom()
    // The finished tasks are loaded after the board.
    host.after(0, () => this.updateFixedItemList())
    for (const [, item] of this.board.items()) {
      if (!item.storgeCount || item.storgeCount >= 0) continue
      item.storgeCount = 0
      item.storgeTime = this.now
    }
    this.saveData()
  }

  boardToSave(): MergeData {
    return swapRenumberedItems(this.board.data)
  }

  resetData(): void {
    this.board = new Board(emptyBoard())
    for (const { index, ItemId, ItemState } of ConfigManager.Instance.getDataByField(
      'defaultProp',
      'PlayerLevelType',
      0,
    )) {
      if (ItemId) this.pushItemToMain(ItemId, index, openingState(ItemState), true)
    }
    log.info('重置道具背包数据......................', this.board.data)
    this.saveData()
  }

  /** Fills in what older records lack. */
  verifyData(): void {
    this.board.data.freeDepotNum ??= {}
  }

  override getData(): MergeData {
    return this.board.data
  }

  /** Replaces the record. */
  setData(data: MergeData): void {
    this.board = new Board(data)
    this.verifyData()
    this.initItemMap()
    this.initFixedItem()
    host.after(0, () => this.updateFixedItemList())
    log.info('setData', data)
    this.saveData()
  }

  /** Whether the collection book has a reward to claim. */
  hasCanAwardAtlas(): boolean {
    const openLevel = Number(ConfigManager.Instance.getDataByID('system', 'atlas')?.openLevel)
    if (openLevel > UserManager.Instance.getLevel()) return false
    return Object.values(this.board.data.mergeCartography).includes(1)
  }

  // The warehouse

  getBaseDepotNum(): number {
    return this.board.data.depotNum
  }

  /** The coins for the next slot; none when all are sold. */
  get depotPrice(): number | undefined {
    return ConfigManager.Instance.getDataByID('depot', this.getBaseDepotNum() + 1)?.CostCoin
  }

  /** Buys one more slot. */
  buyDepotSlot(done?: (outcome: Outcome) => void): void {
    const { data } = this.board
    const gives = () => {
      data.depotNum++
      this.saveData()
    }
    const price = { kind: 'coin', amount: this.depotPrice ?? 0 } as const
    purchase({ price, gives, reason: 'depot' }, outcome => {
      if (outcome === 'paid') {
        AnalyticsManager.Instance.sendEvent('depot_expand', { num: data.depotNum })
        tell('buyDepotSlot')
      }
      done?.(outcome)
    })
  }

  /** How many slots there are now. */
  getRealDepotNum(): number {
    this.checkTempDepot()
    return this.countSlots()
  }

  private countSlots(): number {
    const { depotNum, freeDepotNum } = this.board.data
    return Object.values(freeDepotNum).reduce((sum, grant) => sum + grant.depotNum, depotNum)
  }

  /** The granted slots one by one. */
  getFreeDepotDataList(): FreeDepotData[] {
    this.checkTempDepot()
    return Object.values(this.board.data.freeDepotNum).flatMap(grant =>
      Array<FreeDepotData>(grant.depotNum).fill(grant),
    )
  }

  checkDepotIsFilled(): boolean {
    return this.getRealDepotNum() <= this.board.data.mergeDepot.length
  }

  /** Grants slots. All slots of one source last as long as its newest ones. */
  addFreeDepot(houseId: RowId, count: number): void {
    const row = ConfigManager.Instance.getDataByID('house', houseId)
    if (!row) return
    const { freeDepotNum } = this.board.data
    const depotTime = row.time
    freeDepotNum[houseId] = {
      id: houseId,
      startTime: depotTime === -1 ? 0 : this.now,
      depotTime,
      depotNum: Math.min(row.maxNum, (freeDepotNum[houseId]?.depotNum ?? 0) + count),
    }
    this.saveData()
  }

  /** Grants a slot for each of `count` new friends, and those that are still missing for `all` friends. */
  lendSlots(count: number, all: number): void {
    if (count > 0) this.addFreeDepot(slotOfFriends, count)
    const missing = all - this.getFreeDepotDataList().length
    if (missing > 0) this.addFreeDepot(slotOfFriends, missing)
  }

  updateFreeDepot(): void {
    this.checkTempDepot()
  }

  /** Takes expired slots away, unless something lies in them. */
  checkTempDepot(): void {
    const { freeDepotNum, mergeDepot } = this.board.data
    const expired = Object.values(freeDepotNum).filter(
      ({ depotNum, depotTime, startTime }) =>
        depotNum > 0 && depotTime !== -1 && startTime + depotTime * 60_000 < this.now,
    )
    if (expired.length === 0) return
    let free = this.countSlots() - mergeDepot.length
    for (const grant of expired) {
      const gone = Math.max(0, Math.min(free, grant.depotNum))
      grant.depotNum -= gone
      free -= gone
    }
    this.saveData()
  }

  /** Stores an item. Returns false when there is no free slot, unless `isForced`. */
  pushItemToDepot(cell: number, slot: number, isForced = false): MergeCellData | false {
    const item = this.board.at(cell)
    if (!item) {
      log.error('pushItemToDepot出错', cell)
      return false
    }
    if (!isForced && this.checkDepotIsFilled()) return false
    if (item.storgeTime || item.autoStorgeTime) item.depotTime = this.now
    this.board.data.mergeDepot.splice(slot, 0, item)
    this.removeItemInMain(cell)
    return item
  }

  /** Takes an item out onto a free cell. Its producer clocks go on where they stood. */
  pushItemToMainFromDepot(slot: number, cell: number): MergeCellData | undefined {
    const { mergeDepot } = this.board.data
    const item = mergeDepot[slot]
    if (!item || !this.lay(item, cell)) {
      log.error('pushItemToMainFromDepot出错', cell)
      return undefined
    }
    mergeDepot.splice(slot, 1)
    resume(item, item.depotTime ?? this.now, this.now)
    delete item.depotTime
    this.countIn(item)
    this.saveData()
    return item
  }

  createItemFromDepot(slot: number, list: unknown, cell: number): MergeCellData | undefined {
    const item = this.pushItemToMainFromDepot(slot, cell)
    if (item) EventMonitor.Instance.Dispach(GameEvent.CreateItem, item, list, cell)
    return item
  }

  // Pictures

  /** Loads the pictures of the board and of its orders, but never waits long for them. */
  preloadUsedIcon(done: () => void): void {
    preloadPictures(this.usedIcons, done)
  }

  /** Loads the same pictures in the background, while the player is still in the town. */
  preloadIcons(): void {
    for (const id of new Set(this.usedIcons)) {
      const { imgPath } = propOf(id) ?? {}
      if (imgPath) LoaderManager.Instance.preloadAsset('atlas', `merge/${imgPath}`, SpriteFrame)
    }
  }

  private get usedIcons(): number[] {
    const onBoard = [...this.board.items()]
      .filter(([, { state }]) => state !== MergeItemStatus.Cover)
      .map(([, { id }]) => id)
    const wanted = progress()
      .openTasks()
      .flatMap(task => itemsOfTask(task))
    return [...onBoard, ...wanted]
  }

  /** Loads the pictures for the window of a building task. */
  preloadBuildingIcon(taskId: RowId, done: () => void): void {
    const row = ConfigManager.Instance.getDataByID('task', taskId)
    if (!row) {
      host.after(preloadTimeoutMs, done)
      return
    }
    preloadPictures([...itemsIn(row.itemList), ...itemsIn(row.rewardList)], done)
  }

  /** Loads an item's picture from the older table `item`, and preloads that of the next row. */
  setImg(id: RowId, callback: (picture: SpriteFrame | null) => void): void {
    const pathOf = (item: RowId) => {
      const row = ConfigManager.Instance.getDataByID('item', item)
      return row && `merge/${row.Icon}`
    }
    const [path, next] = [pathOf(id), pathOf(id + 1)]
    if (path) LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, callback)
    if (next) LoaderManager.Instance.preloadAsset('atlas', next, SpriteFrame)
  }
}

/** The state that the rows of an opening board give an item. All kinds of boxes become the same state. */
export function openingState(state: RowId): MergeItemStatus {
  return state > 1 ? MergeItemStatus.Cover : state
}
