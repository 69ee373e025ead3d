import { MLAManager } from '../../activity/MLAManager'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { grantAwards } from '../../rewards/awards'
import { type Outcome, purchase } from '../../rewards/purchase'
import { isPlain, isUsable } from '../Board'
import type { MergeBoard } from '../MergeBoard'
import type { MergeCellData } from '../types'
import { findFreeCells } from './cells'
import { propOf } from './kinds'

/** The best piece of these chains stays with the player. */
const shieldArr = [10, 13, 20, 21, 36, 74, 75, 76, 77, 78, 79, 339]

/** What was sold, so that it can be taken back. */
export interface Sale {
  cell: number
  record: MergeCellData
  price: number
}

/** The coins for an item. A running time machine brings none. */
export function sellValueOf({ id, accelerateStartTime }: MergeCellData): number {
  return accelerateStartTime ? 0 : Math.max(0, propOf(id)?.sellCoin || 0)
}

/** Whether an item may go: not the only piece of the highest level in a chain that the player should keep. */
export function judgeIsCanSell(board: MergeBoard, id: number): boolean {
  const row = propOf(id)
  if (!row || !shieldArr.includes(row.itemGroup)) return !!row
  const free = [...board.board.items()].flatMap(([, item]) => (isPlain(item) ? [item] : []))
  if (free.filter(item => item.id === id).length >= 2) return true
  return free.some(item => {
    const other = propOf(item.id)
    return other?.itemGroup === row.itemGroup && other.itemLv > row.itemLv
  })
}

/** Sells what lies on a cell. Items of a pass that has ended can be sold even for 0 coins. */
export function sellItem(board: MergeBoard, cell: number): Sale | undefined {
  const record = board.board.at(cell)
  if (!record || !isUsable(record)) return undefined
  const price = sellValueOf(record)
  const isWanted = price > 0 && judgeIsCanSell(board, record.id)
  if (!isWanted && !MLAManager.Instance.judgeIsCanSell(record.id)) return undefined
  SectionStorage.Instance.inOneSave(() => {
    board.removeMultipleItemInMain([cell])
    grantAwards({ data: [{ itemType: DropTpye.Coin, Num: price }], msg: 'sell' })
  })
  AnalyticsManager.Instance.sendEvent('item_sells', { propId: record.id })
  return { cell, record, price }
}

/**
 * Takes a sale back for the coins that it has brought. The item returns to its cell or near it; without room
 * it waits in the queue. `done` gets its cell.
 */
export function takeBack(
  board: MergeBoard,
  { cell, record, price }: Sale,
  done: (outcome: Outcome, cell?: number) => void,
): void {
  let found: number | undefined
  const gives = () => {
    const [free] = findFreeCells(board.board.isFree, cell, 1, true, true)
    if (free !== undefined && board.recoveryItemToMain(free, record)) found = free
    else board.createItemToCache(record.id)
  }
  purchase(
    { price: price > 0 ? { kind: 'coin', amount: price } : { kind: 'free' }, gives, reason: 'sell' },
    outcome => done(outcome, found),
  )
}
