import { log } from '../../framework/log'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { DropTpye, ExtraType, MergeItemStatus } from '../../framework/tables/LevelUtils'
import { grantAwards } from '../../rewards/awards'
import { isUsable } from '../Board'
import type { MergeBoard } from '../MergeBoard'
import type { MergeCellData, MergeItemInfo } from '../types'
import { producerOf, propOf, refillOf } from './kinds'
import { drawEntry, entriesOf, type Production, placeItem, productionDrop } from './produce'

/** What a producer is like after a tap. */
export type Aftermath =
  | { kind: 'ready' }
  /** It has run empty, and works again after a while. */
  | { kind: 'cooling' }
  | { kind: 'gone' }
  /** Another item has taken its place. */
  | { kind: 'turned'; successor: Production }

export type Tap =
  | { kind: 'locked' }
  | { kind: 'cooling' }
  /** Not a producer, or one whose drops the tables lack. */
  | { kind: 'idle' }
  /** It was used up for experience, coins, diamonds or energy, which the player has by now. */
  | { kind: 'currency'; type: DropTpye; num: number }
  /** An item came out, or nothing did, as the table wants it. */
  | { kind: 'produced'; production?: Production; after: Aftermath }
  /** Nothing came out, and no charge is spent. */
  | { kind: 'failed'; production: Production }

/** Taps a producer: draws from its drops, puts the item down, spends a charge. `pay` spends the energy. */
export function tapProducer(board: MergeBoard, cell: number, pay: () => boolean): Tap {
  const item = board.board.at(cell)
  const row = item && producerOf(item.id)
  if (!row || !isUsable(item)) return { kind: 'idle' }
  if (item.state === MergeItemStatus.Lock) return { kind: 'locked' }
  if (item.lockTime || isCooling(item, board.now)) return { kind: 'cooling' }
  if (!row.useDropId) return { kind: 'produced', after: spendCharge(board, cell) }

  const drops = ConfigManager.Instance.getDataByID('drop', row.useDropId)
  const entry = drops && drawEntry(entriesOf(drops))
  if (!entry) {
    log.error(`表drop不存在id为${row.useDropId}的数据`)
    return { kind: 'idle' }
  }
  const [type, propId, num, , extra] = entry
  return board.inOneSave((): Tap => {
    if (type !== DropTpye.Prop) {
      if (type > DropTpye.Strength) return { kind: 'idle' }
      board.removeMultipleItemInMain([cell])
      grantCurrency(type, num)
      return { kind: 'currency', type, num }
    }
    const scripted = board.checkFixedItem(item.id)
    const info = scripted
      ? { id: scripted }
      : dueItemOr(board, item.id, { id: propId ?? 0, state: extra, type })
    const production = productionDrop(board, info, cell, row.consumeEnergy ? undefined : pay)
    if (production.kind !== 'made' && production.kind !== 'waits') return { kind: 'failed', production }
    if (!scripted) board.addBottomLineCount(item.id, info.id)
    return { kind: 'produced', production, after: spendCharge(board, cell) }
  })
}

export function grantCurrency(itemType: DropTpye, Num: number): void {
  // The player record logs experience by itself.
  const msg = itemType === DropTpye.Xp ? undefined : 'merge'
  grantAwards({ data: [{ itemType, Num }], msg, inAni: true })
}

/** The drawn item, or the one that the producer owes by now. */
function dueItemOr(board: MergeBoard, producer: RowId, drawn: MergeItemInfo): MergeItemInfo {
  const due = board.getBottomLineID(producer)
  return due === -1 ? drawn : { ...drawn, id: due }
}

/** How many charges must come back to an empty producer before it works again. */
export function chargesToWork(id: RowId): number {
  return Math.max(1, producerOf(id)?.startStorage || 0)
}

/** Whether a producer has run empty and not yet enough has come back. */
export function isCooling(item: MergeCellData, now: number): boolean {
  if (!refillOf(producerOf(item.id)) || (item.storgeCount ?? 0) > 0) return false
  return stockOf(item, now).count < chargesToWork(item.id)
}

/** What a producer holds by now, and the start of the refill that is under way. */
export function stockOf(item: MergeCellData, now: number): { count: number; since: number } {
  const row = producerOf(item.id)
  const refill = refillOf(row)
  const count = item.storgeCount ?? 0
  if (!refill || (row?.notAutoEnterCool && count !== 0)) return { count, since: now }
  const since = item.storgeTime ?? now
  const periods = Math.max(0, Math.floor((now - since) / 1000 / refill.seconds))
  return { count: count + periods * refill.charges, since: since + periods * refill.seconds * 1000 }
}

/** Takes the charge of one production, and lets the producer cool, turn or vanish with its last one. */
function spendCharge(board: MergeBoard, cell: number): Aftermath {
  const { id } = board.board.at(cell)!
  if (!spending.includes(kindOf(id)) || takeCharge(board, cell) > 0) return { kind: 'ready' }
  return runEmpty(board, cell, !!refillOf(producerOf(id)))
}

/** Takes a charge, and returns how many are left. */
export function takeCharge(board: MergeBoard, cell: number): number {
  const item = board.board.at(cell)!
  const { now } = board
  const row = producerOf(item.id)
  const total = row?.totalStorage || 0
  const stored = item.storgeCount ?? 0
  const isRefilled = !!refillOf(row)
  const stock = stockOf(item, now)
  // A full producer begins its refill with this tap; one above its limit has only what is stored.
  const isFull = isRefilled && (stored > total || stock.count >= total)
  const before = isFull ? Math.max(stored, total) : stock.count
  const since = isFull ? now : stock.since
  board.updateUseItemData(cell, isRefilled ? since : undefined, before - 1 - stored)
  return before - 1
}

/** What becomes of a producer with its last charge. */
function runEmpty(board: MergeBoard, cell: number, isRefilled: boolean): Aftermath {
  const { id } = board.board.at(cell)!
  const kind = kindOf(id)
  // "3|7": the third time it runs empty it turns into what row 7 drops.
  const [first = 0, lastDrop] = propOf(id)?.extraValue ?? []
  const isLimited = kind === ExtraType.LimitedCycles
  if (isRefilled && (isLimited || kind === ExtraType.None)) {
    const round = board.useDropPropEnterCd(cell)
    const isLast = isLimited && round >= first
    if (!isLast) return { kind: 'cooling' }
  }
  const nextDrop = kind === ExtraType.ConsumeAndOutput ? first : isLimited && lastDrop
  const successor = nextDrop && turnInto(board, cell, nextDrop)
  if (successor) return { kind: 'turned', successor }
  board.removeMultipleItemInMain([cell])
  return { kind: 'gone' }
}

function kindOf(id: RowId): ExtraType {
  return propOf(id)?.extraType || ExtraType.None
}

/** The other kinds of producers never run empty. */
const spending = [ExtraType.None, ExtraType.Consume, ExtraType.ConsumeAndOutput, ExtraType.LimitedCycles]

/** Puts the first item of a drop row in the place of an item. Where there is none, nothing changes. */
export function turnInto(board: MergeBoard, cell: number, dropId?: RowId): Production | undefined {
  const row = ConfigManager.Instance.getDataByID('drop', dropId)
  const [type, id, , , state] = (row && entriesOf(row)[0]) ?? []
  if (!id || !board.canMake(id)) {
    log.error(`表drop不存在id为${dropId}的数据`)
    return undefined
  }
  return board.inOneSave(() => {
    board.removeMultipleItemInMain([cell])
    return placeItem(board, { id, state, type }, cell)
  })
}
