import { log } from '../../framework/log'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import type { DropEntry } from '../../framework/tables/ConfigUtils'
import { DropTpye, ExtraType, MergeItemStatus } from '../../framework/tables/LevelUtils'
import { host } from '../../host/Host'
import { grantAwards } from '../../rewards/awards'
import { isPlain } from '../Board'
import type { MergeManager } from '../MergeManager'
import { columnOf, neighboursOf } from '../rules/cells'
import { canSplit, levelBelow, producerOf, propOf, refillOf } from '../rules/kinds'
import { drawEntry, entriesOf } from '../rules/produce'
import { sellValueOf } from '../rules/selling'
import { grantCurrency, takeCharge } from '../rules/tapProducer'
import { recordTimeSaved } from '../rules/timers'
import type { MergeCellData } from '../types'

// Where the older cells play differently from the board of today. All else they leave to its rules.

// Producers

export type Tap =
  /** A charge is spent, for an item or for one of the currencies. */
  | { kind: 'given'; currency?: DropTpye }
  | { kind: 'full' }
  /** Too little energy, or nothing that could come out. */
  | { kind: 'failed' }

/**
 * Taps a producer that holds charges. Unlike today's, it has no pity counter, and a currency costs it one
 * charge instead of using it up.
 */
export function tap(board: MergeManager, cell: number, pay: () => boolean): Tap {
  const { id } = board.board.at(cell)!
  const { useDropId, consumeEnergy } = producerOf(id)!
  const entry = useDropId ? drawFrom(useDropId) : undefined
  if (useDropId && !entry) return { kind: 'failed' }
  return board.inOneSave((): Tap => {
    if (entry) {
      log.debug('生成道具', entry)
      const [type, propId, num, , code] = entry
      if (type < DropTpye.Prop) {
        grantCurrency(type, num)
        spend(board, cell)
        return { kind: 'given', currency: type }
      }
      if (type > DropTpye.Prop || !propId || !board.canMake(propId)) {
        log.error('生成道具出错', entry)
        return { kind: 'failed' }
      }
      const target = board.calcNewIdx(cell)
      if (target < 0) return { kind: 'full' }
      if (!consumeEnergy && !pay()) return { kind: 'failed' }
      const scripted = board.checkFixedItem(id)
      board.createItem(scripted ?? propId, null, target, cell, !scripted && Number(code) === 5)
    }
    spend(board, cell)
    return { kind: 'given' }
  })
}

function drawFrom(dropId?: RowId): DropEntry | undefined {
  const row = ConfigManager.Instance.getDataByID('drop', dropId)
  return row && drawEntry(entriesOf(row))
}

/** With its last charge a producer rests, leaves something else behind, or goes. */
function spend(board: MergeManager, cell: number): void {
  if (takeCharge(board, cell) > 0) return
  const { id } = board.board.at(cell)!
  const { extraType, extraValue } = propOf(id)!
  const leavesItem = extraType === ExtraType.ConsumeAndOutput
  if (!leavesItem && refillOf(producerOf(id))) return
  board.removeMultipleItemInMain([cell])
  const [, next] = (leavesItem && drawFrom(extraValue[0])) || []
  if (next) board.createItem(next, null, cell, cell)
}

/** Starts the clocks of items that could produce nothing yet when their record was made. */
export function startClocks(board: MergeManager, cell: number): void {
  const item = board.board.at(cell)
  if (!item || item.state) return
  const producer = producerOf(item.id)
  if (refillOf(producer) && !item.storgeTime) {
    board.updateUseItemData(cell, board.now, producer?.startStorageMerge || 0, true)
  }
  const drops = ConfigManager.Instance.getDataByID('selfDropProp', item.id)
  if (drops && !item.autoStorgeTime) board.updateSelfItemData(cell, board.now, 1)
}

// Self-droppers

/** How many drops beyond their limit may fall at once. None of these stay owed. */
const spareDrops = 8

/** Lets a self-dropper drop what it owes into free cells that touch it. True when something has fallen. */
export function dropAround(board: MergeManager, cell: number): boolean {
  const item = board.board.at(cell)
  const row = ConfigManager.Instance.getDataByID('selfDropProp', item?.id)
  if (!item || !row || item.state || producerOf(item.id)) return false
  recordTimeSaved(board, cell)
  const { now } = board
  const { autoStorgeCount: stored = 0, autoStorgeTime: since = now } = item
  const { selfDropMax: maxOwed, selfDropCD } = row
  const periods = stored < maxOwed ? Math.max(0, Math.floor((now - since) / 1000 / selfDropCD)) : 0
  const owed = Math.min(stored + periods, maxOwed + spareDrops)
  const freeCells = freeCellsAround(board, cell).slice(0, owed)
  if (periods === 0 && freeCells.length === 0) return false

  const drops = ConfigManager.Instance.getDataByID('drop', row.selfDropId)
  const [, id] = (drops && entriesOf(drops)[0]) ?? []
  if (!id || !board.canMake(id)) return false
  return board.inOneSave(() => {
    for (const target of freeCells) {
      log.debug('自动掉落', id, target)
      board.createItem(id, null, target, cell)
    }
    // A self-dropper that was full starts its next drop now.
    const start = owed >= maxOwed ? now : since + periods * selfDropCD * 1000
    board.updateSelfItemData(cell, start, owed - freeCells.length)
    return freeCells.length > 0
  })
}

/** The free cells around one, column by column. */
function freeCellsAround(board: MergeManager, cell: number): number[] {
  const free = neighboursOf(cell).filter(board.board.isFree)
  return free.sort((one, other) => columnOf(one) - columnOf(other) || one - other)
}

// Merging and cutting

/** What an item and an equal one merge into; false when they don't merge. The caller puts it down. */
export function mergeWith(board: MergeManager, cell: number, otherId: number): DropEntry[] | false {
  const item = board.board.at(cell)
  const isReady = !item?.state || [MergeItemStatus.Trap, MergeItemStatus.Lock].includes(item.state)
  if (item?.id !== otherId || !isReady) return false
  const row = ConfigManager.Instance.getDataByID('drop', propOf(otherId)?.mergeDropId)
  if (!row) {
    log.error('drop配置表错误', otherId)
    return false
  }
  return entriesOf(row).filter(([, , , weight]) => host.random() * 10_000 < weight)
}

/** The highest level that a card of each level cuts. */
const cutLevels = [0, 4, 6, 20]

export function canCut(board: MergeManager, cell: number, cardLevel: number): boolean {
  const item = board.board.at(cell)
  const row = propOf(item?.id)
  const isFree = !!item && !item.state && !item.lockTime
  return isFree && !!row && row.itemLv <= (cutLevels[cardLevel] ?? 0) && canSplit(item, row)
}

/** Leaves two items of the level below: one in its place, one in the nearest free cell. */
export function cut(board: MergeManager, cell: number): void {
  const row = propOf(board.board.at(cell)?.id)
  const half = row && levelBelow(row)
  if (!half || !board.canMake(half)) return
  board.inOneSave(() => {
    board.removeMultipleItemInMain([cell])
    board.createItem(half, null, cell, cell)
    const beside = board.calcNewIdx(cell)
    if (beside >= 0) board.createItem(half, null, beside, cell)
  })
}

// Selling

/** Of these chains the player keeps the best piece. */
const preciouGroup = [1, 4, 11, 22, 27]

/** Sells what lies on a cell, and gives its record back; null when it must stay. */
export function sellItemInMain(board: MergeManager, cell: number): MergeCellData | null {
  const record = board.board.at(cell)
  if (!record) return null
  if (isBestPiece(board, record)) {
    log.info('这是最高级的珍贵物品', record.id)
    return null
  }
  SectionStorage.Instance.inOneSave(() => {
    board.removeItemInMain(cell)
    grantAwards({ data: [{ itemType: DropTpye.Coin, Num: sellValueOf(record) }], msg: 'sell' })
  })
  return record
}

/** Whether this is the best piece of a precious chain, with no equal free on the board or in the warehouse. */
function isBestPiece({ board }: MergeManager, record: MergeCellData): boolean {
  const row = propOf(record.id)
  if (!row || !preciouGroup.includes(row.itemGroup)) return false
  const free = board.data.mergeMain.filter(item => item && item !== record && isPlain(item))
  return ![...free, ...board.data.mergeDepot].some(item => {
    const other = propOf(item?.id)
    return other?.itemGroup === row.itemGroup && other.itemLv >= row.itemLv
  })
}
