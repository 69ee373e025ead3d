import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import type { Pair } from '../framework/tables/fields'
import { ExtraType, MergeItemStatus, PackMode } from '../framework/tables/LevelUtils'
import { host } from '../host/Host'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { type Board, isUsable } from './Board'
import { FixedDrops } from './FixedDrops'
import type { MergeManager } from './MergeManager'
import { blockAt, calcIdx, calcXY } from './rules/cells'
import { fullPotId, producerOf, propOf } from './rules/kinds'
import type { MergeCellData, MergeCellExtra, MergeData, MergePackData } from './types'

/** Keeps the record of the board in use: makes items, puts them down, counts them and saves. */
export abstract class BoardKeeper {
  /** The board in use. If there is none, an empty one that is never saved. */
  abstract get board(): Board
  /** The main board, whose collection book and scripts serve all boards. */
  protected abstract get main(): MergeManager
  /** Writes the section of the save. */
  protected abstract write(): void

  private untoldChanges = 0

  get now(): number {
    return gameNow()
  }

  protected get isMain(): boolean {
    return (this as BoardKeeper) === this.main
  }

  /** The live record. */
  getData(): MergeData | undefined {
    return this.board.data
  }

  saveData(): void {
    this.write()
  }

  /** Runs changes that belong together, and saves once after them. */
  inOneSave<T>(changes: () => T): T {
    return SectionStorage.Instance.inOneSave(changes)
  }

  calcIdx = calcIdx
  calcXY = calcXY

  // Making items

  /** Whether the tables know this item and let it give something. */
  canMake(id: RowId): boolean {
    const row = propOf(id)
    if (!row || isDead(producerOf(id))) return false
    const isContainer = row.extraType === ExtraType.Activity
    return !isContainer || ConfigManager.Instance.getDataByField('pack', 'itemId', id).length > 0
  }

  /** Makes the record of a new item. Nothing for unknown items, or those that could never give anything. */
  calcDataInfo(
    id: RowId,
    state: MergeItemStatus | undefined,
    cell: number,
    potProduct?: RowId,
  ): MergeCellData | undefined {
    const { now } = this
    const row = propOf(id)
    if (!row) return undefined
    const item: MergeCellData = { id, timeStamp: now }

    const producer = producerOf(id)
    if (isDead(producer)) {
      log.error('掉落表不能都为0', id)
      return undefined
    }
    const charges = producer?.startStorageMerge || 0
    const isRefilled = !!producer && ConfigUtils.hasRefreshStorageTime(producer)
    if (isRefilled) item.storgeTime = now
    if (isRefilled || charges) item.storgeCount = charges
    const dropper = ConfigManager.Instance.getDataByID('selfDropProp', id)
    if (dropper) {
      item.autoStorgeTime = now
      item.autoStorgeCount = dropper.selfDropStart || 0
    }

    const kind = state || naturalStates[row.extraType ?? ExtraType.None]
    if (kind === MergeItemStatus.Activity) {
      const pack = this.drawPack(item.id)
      if (!pack) return undefined
      item.extra = { pack }
    } else if (kind === MergeItemStatus.TrashCan) {
      item.extra = { putProgress: 0 }
    } else if (kind === MergeItemStatus.Flowerpot) {
      const isFull = item.id === fullPotId && potProduct
      item.extra = { headIndex: cell, ...(isFull ? { dropPropId: potProduct } : { inputProp: [] }) }
    } else if (kind === MergeItemStatus.Bubble) {
      item.bubbleTime = now
    }
    if (kind) item.state = kind
    else if (row.boxUnlockTime) item.state = MergeItemStatus.Lock
    return item
  }

  /** Draws what a container will want: a scripted variant, else one that is due, else one by its weight. */
  private drawPack(id: number): MergePackData | undefined {
    const variants = ConfigManager.Instance.getDataByField('pack', 'itemId', id)
    const scripted = variants[Number(this.checkFixedItem(id, false)) - 1]
    if (scripted) return [PackMode.Single, readNeeds(scripted.itemList), scripted.changeItemId]

    const { packBottom } = FixedDrops.Instance
    const due = packBottom.take(id)
    const total = variants.reduce((sum, { ratio }) => sum + (ratio || 0), 0)
    let left = host.random() * total
    const drawn =
      variants.find(variant => variant.id === due) ??
      variants.find(({ ratio }) => {
        left -= ratio || 0
        return left <= 0
      })
    if (!drawn) {
      log.error(`pack表不存在id为${id}的数据`)
      return undefined
    }
    packBottom.count(id, drawn.id)
    const { mode, itemList, changeItemId } = drawn
    return mode === PackMode.Single
      ? [PackMode.Single, readNeeds(itemList), changeItemId]
      : [PackMode.Group, itemList.flat().map(String), changeItemId]
  }

  /**
   * Returns the next scripted output of a producer, and counts it as given. Producers ask only while the
   * board has a free cell.
   */
  checkFixedItem(producer: RowId, needsFreeCell = true): RowId | null {
    const outputs = FixedDrops.Instance.fixedItemMap[producer]
    if (!outputs || (needsFreeCell && !this.board.hasFreeCell())) return null
    const { mergeFixed } = this.board.data
    const given = mergeFixed[producer] ?? 0
    const next = outputs[given]
    if (!next) return null
    mergeFixed[producer] = given + 1
    this.saveData()
    return next
  }

  // Putting items down

  /**
   * Makes an item on a free cell. A flowerpot that lacks room there waits in the holding queue instead. Silent
   * placements are neither counted nor saved.
   */
  pushItemToMain(
    id: RowId,
    cell: number,
    state?: MergeItemStatus,
    isSilent = false,
    extra?: MergeCellExtra,
    potProduct?: RowId,
  ): MergeCellData | undefined {
    if (!this.board.isFree(cell)) {
      log.error('pushItemToMain出错', cell)
      return undefined
    }
    const item = this.calcDataInfo(id, state, cell, potProduct)
    if (!item) return undefined
    if (!this.lay(item, cell)) {
      if (isSilent) this.board.data.mergeCache.push(item.id)
      else this.createItemToCache(item.id)
      return undefined
    }
    if (extra) item.extra = { ...item.extra, ...extra }
    if (isSilent) return item
    this.countIn(item)
    this.saveData()
    return item
  }

  /** Whether a new item of this kind finds room with its head on this cell. */
  hasRoomFor(id: RowId, cell: number, isFree = this.board.isFree): boolean {
    return blockOf(id, cell)?.every(isFree) ?? false
  }

  /** Puts a record on its cells. Returns false, and changes nothing, when one of them is taken. */
  protected lay(item: MergeCellData, cell: number): boolean {
    const isPot = item.state === MergeItemStatus.Flowerpot
    const block = isPot ? blockOf(item.id, cell) : [cell]
    if (!block?.every(this.board.isFree)) return false
    if (isPot) item.extra = { ...item.extra, headIndex: cell }
    for (const each of block) {
      this.board.set(each, each === cell ? item : { ...item, extra: { headIndex: cell } })
    }
    return true
  }

  /** Puts another item in the place of this one. A flowerpot that is too big for it waits in the holding queue. */
  protected replace(cell: number, item: MergeCellData): void {
    this.board.take(cell)
    if (this.lay(item, cell)) this.countIn(item)
    else this.createItemToCache(item.id)
  }

  abstract createItemToCache(id: RowId, isHead?: boolean, actId?: RowId): void

  // Counting

  protected countIn(item: MergeCellData): void {
    if (isUsable(item)) this.addItemMap(item.id)
  }

  protected countOut(item: MergeCellData): void {
    if (isUsable(item)) this.reduceItemMap(item.id)
  }

  /** Counts all usable items anew. */
  initItemMap(): void {
    this.board.clearCount()
    for (const [, item] of this.board.items()) this.countIn(item)
  }

  addItemMap(id: number): void {
    this.board.count(id, 1)
    this.addCartography(id)
    this.tellChange()
  }

  reduceItemMap(id: number): void {
    this.board.count(id, -1)
    this.tellChange()
  }

  /** Announces each change on the next tick, once everything that belongs to it is saved. */
  private tellChange(): void {
    this.untoldChanges++
    if (this.untoldChanges > 1) return
    host.after(0, () => {
      const changes = this.untoldChanges
      this.untoldChanges = 0
      for (let n = 0; n < changes; n++) EventMonitor.Instance.Dispach(GameEvent.ChangeItem)
    })
  }

  // The collection book, which the main board keeps for all

  /** Notes that the player has had an item. */
  addCartography(id: RowId): void {
    const book = this.main.getData().mergeCartography
    if (book[id]) return
    AnalyticsManager.Instance.sendEvent('handbook_canGet', { itemId: id })
    book[id] = 1
    this.main.saveData()
  }

  /** `value` is 2 once the reward was claimed. Items that the player never had stay unknown. */
  setCartography(id: RowId, value: number): void {
    const book = this.main.getData().mergeCartography
    if (!book[id]) return
    book[id] = value
    this.main.saveData()
  }

  getCartographyState(id: RowId): number | undefined {
    return this.main.getData().mergeCartography[id]
  }
}

/** States that come with the kind of an item. */
const naturalStates: Partial<Record<number, MergeItemStatus>> = {
  [ExtraType.Activity]: MergeItemStatus.Activity,
  [ExtraType.TrashCan]: MergeItemStatus.TrashCan,
  [ExtraType.Flowerpot]: MergeItemStatus.Flowerpot,
}

/** A producer that neither begins with charges nor ever gets any. */
function isDead(row?: RowOf<'useDropProp'>): boolean {
  return !!row && !row.refreshStorageTime[0] && !row.startStorageMerge
}

/** The cells that an item covers with its head on this one; nothing when it sticks out. */
function blockOf(id: RowId, head: number): number[] | undefined {
  const row = propOf(id)
  if (row?.extraType !== ExtraType.Flowerpot || !row.extraValue.length) return [head]
  const [width, height] = row.extraValue
  return blockAt(head, width || 1, height || 1)
}

/** What a container wants, with nothing delivered yet. Saved records hold strings here. */
function readNeeds(itemList: readonly Pair[]): [string, string, number][] {
  return itemList.map(([id, need]) => [String(id), String(need), 0])
}
