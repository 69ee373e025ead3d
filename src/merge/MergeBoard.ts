import { UserManager } from '../data/UserManager'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { MergeItemStatus, PackMode } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { copyOf, findItem, isConsumable, removeOne, resume } from './Board'
import { BoardKeeper } from './BoardKeeper'
import { FixedDrops } from './FixedDrops'
import { calcIdx, isCell } from './rules/cells'
import { producerOf, propOf } from './rules/kinds'
import { hourglassMs, recordTimeSaved } from './rules/timers'
import type { ConsumeInfo, MergeCellData } from './types'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.CousumeItem]: [cell: number, info?: ConsumeInfo]
    [GameEvent.RemoveItem]: [cell: number]
    [GameEvent.CreateItem]: [
      item: MergeCellData,
      list: unknown,
      cell: number,
      source?: number,
      isTrap?: boolean,
      no?: null,
    ]
    [GameEvent.ActivityCreateItem]: [itemId: number, isHead: boolean, actId: RowId]
    [GameEvent.CreateItemToCache]: [{ itemId: number; isHead: boolean; actId?: RowId }]
    [GameEvent.CreatorBubbleToTest]: [id: RowId]
  }
}

/** A cell and the item on it. */
export type MergeTip = [cell: number, id: number]

/** Steps to the neighbours of a cell, for a search that wraps around at the ends of rows. */
const steps = [-7, 1, 7, -1, -8, -6, 6, 8]

/** The clocks that can run in a record, in order of precedence. */
const clocks = ['lockTime', 'autoStorgeTime', 'storgeTime'] as const

/**
 * All that can happen to the items on a board, by the names that its view and the cells use. Every change is saved
 * at once. Without a board in use nothing happens. Others import the two managers, and this one only as a type.
 */
export abstract class MergeBoard extends BoardKeeper {
  // Reading

  /** A copy of one record, or of all of them. */
  getMergeMainData(): (MergeCellData | null)[]
  getMergeMainData(cell: number): MergeCellData | null
  getMergeMainData(cell?: number) {
    return copyOf(cell === undefined ? this.board.data.mergeMain : this.board.at(cell))
  }

  /** How many of each item can be used. */
  checkItems(ids: RowId[]): number[] {
    return ids.map(id => this.checkOneItem(id))
  }

  checkOneItem(id: RowId): number {
    return this.board.itemMap[id] ?? 0
  }

  /** Whether all of these can be handed in. Closed chests, trash cans and flowerpots can't, though they are usable. */
  canConsumeItems(ids: RowId[]): boolean {
    return this.findConsumable(ids).length === ids.length
  }

  getItemIndex(id: RowId): number {
    return findItem(this.board.data.mergeMain, id)
  }

  /** Whether a producer has something in stock. */
  checkCanProduct(): boolean {
    return this.board.data.mergeMain.some(item => item?.storgeCount)
  }

  /** Finds a free cell: the given one, or the first that a search around it reaches; -1 on a full board. */
  calcNewIdx(start: number): number {
    if (this.board.isFree(start)) return start
    const seen = new Set([start])
    for (const cell of seen) {
      for (const step of steps) {
        const next = cell + step
        if (!isCell(next)) continue
        if (this.board.isFree(next)) return next
        seen.add(next)
      }
    }
    return -1
  }

  /** Two items that go together: equal ones, or one and a container that wants it. */
  getItemMergeTips(): MergeTip[] | undefined {
    const seen = new Map<number, { cell: number; isHeld: boolean }>()
    for (const [cell, item] of this.board.items()) {
      const { id, state } = item
      if (state === MergeItemStatus.Activity) {
        const wanted = this.findWanted(item)
        if (wanted) return [wanted, [cell, id]]
      }
      if ((state && state !== MergeItemStatus.Trap) || item.accelerateStartTime) continue
      if (!propOf(id)?.mergeDropId) continue
      const other = seen.get(id)
      if (!other) seen.set(id, { cell, isHeld: !!state })
      else if (!state || !other.isHeld) {
        return [
          [other.cell, id],
          [cell, id],
        ]
      }
    }
    return undefined
  }

  /** An item on the board that a container still wants. */
  private findWanted({ extra }: MergeCellData): MergeTip | undefined {
    if (extra?.pack?.[0] !== PackMode.Single) return undefined
    const wanted = extra.pack[1].filter(([, need, have]) => Number(need) > have).map(([id]) => Number(id))
    for (const [cell, item] of this.board.items()) {
      if (isConsumable(item) && wanted.includes(item.id)) return [cell, item.id]
    }
    return undefined
  }

  // Taking and moving

  /**
   * Hands items in. `info` tells listeners where they fly. What was taken is removed from `ids`, which then
   * lists only what is missing.
   */
  consumeItems(ids: RowId[], info?: ConsumeInfo): void {
    this.inOneSave(() => {
      for (const cell of this.findConsumable(ids)) {
        const { id } = this.board.at(cell)!
        EventMonitor.Instance.Dispach(GameEvent.CousumeItem, cell, info)
        this.removeItemInMain(cell)
        removeOne(ids, id)
      }
    })
  }

  /** The cells from which these would be taken. */
  protected findConsumable(ids: RowId[], board = this.board): number[] {
    const wanted = ids.map(Number)
    const cells: number[] = []
    for (const [cell, item] of board.items()) {
      const n = isConsumable(item) ? wanted.indexOf(item.id) : -1
      if (n < 0) continue
      wanted.splice(n, 1)
      cells.push(cell)
    }
    return cells
  }

  removeItemInMain(cell: number): void {
    if (!this.board.at(cell)) return
    this.inOneSave(() => {
      recordTimeSaved(this, cell)
      this.countOut(this.board.take(cell)!)
      this.saveData()
    })
    EventMonitor.Instance.Dispach(GameEvent.RemoveItem, cell)
  }

  /** Removes what was merged, used up or sold. A flowerpot goes with all its cells. */
  removeMultipleItemInMain(cells: number[]): void {
    log.debug('移除item', cells)
    if (cells.length === 0) return
    this.inOneSave(() => {
      for (const cell of cells) {
        recordTimeSaved(this, cell)
        const item = this.board.take(cell)
        if (!item) continue
        this.countOut(item)
        if (item.state === MergeItemStatus.Trap) this.reportUnlock(cell, 'Trap')
        if (item.state === MergeItemStatus.Cover) this.reportUnlock(cell, 'Cover')
      }
      this.saveData()
    })
  }

  private reportUnlock(index: number, type: 'Trap' | 'Cover'): void {
    if (this.isMain) AnalyticsManager.Instance.sendEvent('item_default_unlock', { index, type })
  }

  /** Moves an item to an empty cell, or lets two change places. Each cell of a flowerpot moves by itself. */
  moveItemInMain(from: number, to: number): void {
    if (!isCell(from) || !isCell(to)) return
    this.inOneSave(() => {
      for (const cell of [from, to]) recordTimeSaved(this, cell)
      const [item, other] = [this.board.at(from), this.board.at(to)]
      this.putMoved(item, to, to - from)
      this.putMoved(other, from, from - to)
      this.saveData()
    })
  }

  private putMoved(item: MergeCellData | null, cell: number, way: number): void {
    if (item) item.timeStamp = this.now
    if (item?.state === MergeItemStatus.Flowerpot) item.extra!.headIndex! += way
    this.board.set(cell, item)
  }

  // Opening

  /** Opens boxes beside a merge. Some hold a free item, the others one in a cobweb. */
  unlockMultipleCoverItem(cells: number[]): void {
    for (const cell of cells.filter(isCell)) {
      const item = this.board.at(cell)
      if (item?.state === MergeItemStatus.Cover) {
        const isFree = !!item.extra?.itemStatus
        const opened = isFree && this.calcDataInfo(item.id, undefined, cell)
        if (opened) this.replace(cell, opened)
        else if (!isFree) item.state = MergeItemStatus.Trap
      }
      this.reportUnlock(cell, 'Cover')
    }
    this.saveData()
  }

  /** Frees items from their cobwebs. */
  unlockCoverItem(cells: number[]): void {
    for (const cell of cells.filter(isCell)) {
      const item = this.board.at(cell)
      if (item?.state === MergeItemStatus.Trap) {
        delete item.state
        item.timeStamp = this.now
        this.countIn(item)
      }
      this.reportUnlock(cell, 'Trap')
    }
    this.saveData()
  }

  /** Turns a box into a cobweb. */
  changeItemState(cell: number): boolean | undefined {
    if (!isCell(cell)) return undefined
    const item = this.board.at(cell)
    if (item?.state !== MergeItemStatus.Cover) return false
    item.state = MergeItemStatus.Trap
    this.saveData()
    return true
  }

  /** Begins to unlock a closed chest; opens one that is being unlocked. */
  unlockTreasureChest(cell: number): void {
    const item = this.board.at(cell)
    if (item?.state === MergeItemStatus.Lock && !item.lockTime) {
      delete item.state
      item.lockTime = this.now
      item.timeStamp = this.now
      tell('openChest')
    } else if (item?.lockTime) {
      delete item.state
      delete item.lockTime
    }
    this.saveData()
  }

  /** Frees an item from its bubble. It begins as a new one. */
  unlockBubble(cell: number): MergeCellData | null | undefined {
    const item = this.board.at(cell)
    if (item?.state === MergeItemStatus.Bubble && item.bubbleTime) {
      const freed = this.calcDataInfo(item.id, undefined, cell)
      if (!freed) return undefined
      this.replace(cell, freed)
      this.saveData()
    }
    tell('openBubble')
    return this.board.at(cell)
  }

  // Adding items

  /** Makes an item, in a cobweb if asked to. */
  createItem(
    id: RowId,
    list: unknown,
    cell: number,
    source: number,
    isTrap = false,
  ): MergeCellData | undefined {
    const item = this.pushItemToMain(id, cell, isTrap ? MergeItemStatus.Trap : undefined)
    if (item) EventMonitor.Instance.Dispach(GameEvent.CreateItem, item, list, cell, source, isTrap, null)
    return item
  }

  /** Puts an existing record on the board. */
  createItemByData(item: MergeCellData, list: unknown, cell: number, source: number): void {
    if (!this.recoveryItemToMain(cell, item)) return
    const isTrap = item.state === MergeItemStatus.Trap
    EventMonitor.Instance.Dispach(GameEvent.CreateItem, item, list, cell, source, isTrap)
  }

  /** Takes a sold item back. */
  recoveryItemToMain(cell: number, item: MergeCellData | null): boolean {
    if (!item || !this.lay(item, cell)) {
      log.error('恢复道具时,数据处理失败')
      return false
    }
    this.countIn(item)
    this.saveData()
    return true
  }

  // The holding queue

  getMergeCache(): number[] {
    return this.board.data.mergeCache
  }

  /** Lets a granted item wait for a free cell, on this board or on that of an activity. */
  createItemToCache(id: RowId, isHead = false, actId?: RowId): void {
    if (!propOf(id)) return
    if (actId) {
      EventMonitor.Instance.Dispach(GameEvent.ActivityCreateItem, id, isHead, actId)
      return
    }
    const { mergeCache } = this.board.data
    if (isHead) mergeCache.unshift(id)
    else mergeCache.push(id)
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.CreateItemToCache, { itemId: id, isHead, actId })
  }

  /** Puts the next waiting item on a free cell. If it doesn't fit there, it stays in the queue. */
  pushItemToMainFromCache(cell: number): MergeCellData | undefined {
    const { mergeCache } = this.board.data
    const id = mergeCache[0]
    if (id !== undefined && !this.canMake(id)) {
      // A newer version may have granted it. It moves to the end of the queue and waits for that version.
      mergeCache.push(...mergeCache.splice(0, 1))
      this.saveData()
      return undefined
    }
    if (id === undefined || !this.hasRoomFor(id, cell)) {
      log.error('pushItemToMainFromCahce出错', cell, id)
      return undefined
    }
    return this.inOneSave(() => {
      const item = this.pushItemToMain(id, cell)
      if (item) mergeCache.shift()
      return item
    })
  }

  removeAllCache(): void {
    this.board.data.mergeCache.length = 0
    this.saveData()
  }

  // Scripted outputs and pity

  updateFixedItemList(): void {
    FixedDrops.Instance.updateFixedItemList()
  }

  initFixedItem(): void {
    FixedDrops.Instance.listen()
  }

  /** The item that a producer owes by now, or -1. Its count then starts again. */
  getBottomLineID(producer: RowId): RowId {
    return FixedDrops.Instance.bottomLine.take(producer)
  }

  addBottomLineCount(producer: RowId, produced: RowId): void {
    FixedDrops.Instance.bottomLine.count(producer, produced)
  }

  getPackBottomID(container: RowId): RowId {
    return FixedDrops.Instance.packBottom.take(container)
  }

  addPackBottomCount(container: RowId, packId: RowId): void {
    FixedDrops.Instance.packBottom.count(container, packId)
  }

  // Producers and their clocks

  getBeforeSelfDropNum(cell: number): number {
    return this.board.at(cell)?.extra?.selfDropNum ?? 0
  }

  getuseDropPropEnterCdCount(cell: number): number {
    return this.board.at(cell)?.extra?.useDropPropEnterCdCount ?? 0
  }

  /** Notes that a producer has run empty, and returns how often it has. */
  useDropPropEnterCd(cell: number): number {
    const item = this.board.at(cell)
    if (!item) return 0
    const count = this.getuseDropPropEnterCdCount(cell) + 1
    item.extra = { ...item.extra, useDropPropEnterCdCount: count }
    this.saveData()
    return count
  }

  /** Changes the stock of a producer, and the start of its refill if given. Only `isForced` overfills it. */
  updateUseItemData(cell: number, storgeTime: number | undefined, change: number, isForced = false): void {
    const item = this.board.at(cell)
    const row = producerOf(item?.id)
    if (!item || !row) {
      log.error('更新点击掉落数据失败')
      return
    }
    if (storgeTime) {
      item.storgeTime = storgeTime
      item.timeStamp = this.now
    }
    const count = item.storgeCount ?? 0
    const total = row.totalStorage || 0
    if (change <= 0 || isForced) item.storgeCount = count + change
    else if (count > total) return
    else item.storgeCount = Math.min(count + change, total)
    this.saveData()
  }

  /** Sets what a self-dropper owes, and the start of its period where one is given. */
  updateSelfItemData(
    cell: number,
    autoStorgeTime: number | undefined,
    owed: number,
    hasDropped = false,
  ): void {
    const item = this.board.at(cell)
    const row = ConfigManager.Instance.getDataByID('selfDropProp', item?.id)
    if (!item || !row) {
      log.error('更新自动掉落数据失败')
      return
    }
    if (autoStorgeTime) {
      item.autoStorgeTime = autoStorgeTime
      item.timeStamp = this.now
    }
    if (hasDropped) item.extra = { ...item.extra, selfDropNum: this.getBeforeSelfDropNum(cell) + 1 }
    item.autoStorgeCount = Math.min(owed, row.selfDropMax)
    this.saveData()
  }

  /** Brings the running clock of an item this many seconds nearer to its end, or back when they are negative. */
  updateitemTime(cell: number, seconds: number): void {
    const item = this.board.at(cell)
    if (item) {
      const isBubble = item.state === MergeItemStatus.Bubble && item.bubbleTime
      const clock = isBubble ? 'bubbleTime' : clocks.find(name => item[name])
      if (clock) item[clock]! -= Math.round(seconds * 1000)
      item.timeStamp = this.now
    }
    this.saveData()
  }

  /** Moves all producers and chests forward by 1, 2 or 4 hours. */
  mergeHourglass(kind: number): void {
    const ms = hourglassMs[kind] ?? 0
    for (const [, item] of this.board.items()) {
      for (const clock of clocks) if (item[clock]) item[clock] -= ms
    }
    this.saveData()
  }

  /** Switches a time machine on. */
  recordAccelerateStartTime(cell: number): void {
    const item = this.board.at(cell)
    if (!item) {
      log.error('该位置没有数据')
      return
    }
    if (item.accelerateStartTime) return
    item.accelerateStartTime = this.now
    const user = UserManager.Instance
    if (user.isNewBehavior('firstUseTimeMachine')) {
      AnalyticsManager.Instance.sendEvent('act101_shijianclick')
      user.setNewBehavior('firstUseTimeMachine')
    }
    this.saveData()
  }

  recordAccelerateTimeStamp(cell: number): void {
    if (this.board.at(cell)) this.saveData()
    else log.error('该位置没有数据')
  }

  /** Whether a chest is being unlocked. */
  checkHasUnlocking(): boolean {
    return this.board.data.mergeMain.some(item => item?.state === MergeItemStatus.Lock && item.lockTime)
  }

  // Things that take items

  /** Adds to what is in a trash can, and returns the total. */
  trashCanAddPutProgress(cell: number, amount: number): number | undefined {
    const item = this.board.at(cell)
    if (item?.state !== MergeItemStatus.TrashCan) {
      log.error('这不是个垃圾桶 ', cell)
      return undefined
    }
    const putProgress = (item.extra?.putProgress ?? 0) + amount
    item.extra = { ...item.extra, putProgress }
    this.saveData()
    UIManager.Instance.ShowTips(`投入成功，进度+${amount}`)
    return putProgress
  }

  /** Counts one more delivered item for a wish of a container. */
  capacityAdd(cell: number, entry: number): void {
    const pack = this.board.at(cell)?.extra?.pack
    const need = pack?.[0] === PackMode.Single && pack[1][entry]
    if (!need) {
      log.error('不存在该容器', cell)
      return
    }
    need[2] = (need[2] || 0) + 1
    this.saveData()
  }

  /** Copies the record of an item into a flowerpot. If that worked, the caller removes it from its cell. */
  flowerpotInputProp(head: number, input: number): boolean {
    const pot = this.board.at(head)
    const data = this.board.at(input)
    if (!data || pot?.state !== MergeItemStatus.Flowerpot || pot.extra?.headIndex !== head) return false
    pot.extra.inputProp ??= []
    pot.extra.inputProp.push({ inputPotTime: this.now, data })
    this.saveData()
    return true
  }

  flowerpotInputClear(cell: number): void {
    const pot = this.board.at(cell)
    if (pot?.state !== MergeItemStatus.Flowerpot) return
    pot.extra = { ...pot.extra, inputProp: [] }
    this.saveData()
  }

  /** Gives both things in a flowerpot back, onto two free cells. Their producer clocks stood still meanwhile. */
  pushItemToMainFromPot(pot: number, ...cells: [number, number]): void {
    const inputs = this.board.at(pot)?.extra?.inputProp
    if (inputs?.length !== 2 || cells[0] === cells[1] || !cells.every(this.board.isFree)) return
    this.inOneSave(() => {
      for (const [n, { inputPotTime, data }] of inputs.entries()) {
        resume(data, inputPotTime, this.now)
        this.board.set(cells[n]!, data)
        this.countIn(data)
      }
      this.flowerpotInputClear(pot)
    })
  }

  // Nothing on the screen asks for these any more

  private aniCount = 0

  isInAni(): boolean {
    return this.aniCount > 0
  }
  addAniCount(): void {
    this.aniCount++
  }
  reduceAniCount(): void {
    this.aniCount--
  }
  resetAniCount(): void {
    this.aniCount = 0
  }

  /** The cell at a point, in the geometry of an older board. */
  calcInfoByPos(point: { x: number; y: number }): { x: number; y: number; idx: number } {
    const x = Math.floor((point.x + 356) / 100)
    const y = Math.floor((372 - point.y) / 100)
    return { x, y, idx: calcIdx(x, y) }
  }

  changeMergeMainData(): void {}
  removMLAItem(): void {}

  /** Makes a bubble, to try one out. */
  creatorBubbleTest(id: RowId): void {
    EventMonitor.Instance.Dispach(GameEvent.CreatorBubbleToTest, id)
  }
}
