import type { RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils, type DropEntry } from '../../framework/tables/ConfigUtils'
import { host } from '../../host/Host'
import type { MergeBoard } from '../MergeBoard'
import type { MergeCellData, MergeItemInfo } from '../types'
import { findFreeCells } from './cells'
import { stateOf } from './kinds'

/** An item that has come onto the board. */
export interface Arrival {
  cell: number
  item: MergeCellData
  /** The cell that it flies out of; its own cell when it shows up in place. */
  from: number
}

export type Production =
  | { kind: 'made'; arrival: Arrival }
  /** A flowerpot without room for all its cells waits in the holding queue. */
  | { kind: 'waits'; id: number }
  | { kind: 'full' }
  /** The player has too little energy. */
  | { kind: 'unpaid' }
  /** The tables don't know such an item. */
  | { kind: 'unknown' }

/** The view may still show something on a cell that the record has freed. */
type IsFree = (cell: number) => boolean

/**
 * Makes an item in the free cell nearest to its source, other than the source's own cell. `pay` is asked once all else
 * is certain; without it the item is free.
 */
export function productionDrop(
  board: MergeBoard,
  info: MergeItemInfo,
  source: number,
  pay?: () => boolean,
  isFree: IsFree = board.board.isFree,
): Production {
  const [nearest] = findFreeCells(isFree, source)
  if (nearest === undefined) return { kind: 'full' }
  if (!board.canMake(info.id)) return { kind: 'unknown' }
  if (pay && !pay()) return { kind: 'unpaid' }
  const [cell = nearest] = findFreeCells(
    each => isFree(each) && board.hasRoomFor(info.id, each, isFree),
    source,
  )
  return placeItem(board, info, cell, source)
}

/** What has come onto the board with this, if anything. */
export function arrivalsOf(production?: Production): Arrival[] {
  return production?.kind === 'made' ? [production.arrival] : []
}

/** Makes an item on a free cell, in the state that its code stands for. */
export function placeItem(board: MergeBoard, info: MergeItemInfo, cell: number, from = cell): Production {
  const item = board.pushItemToMain(info.id, cell, stateOf(info), false, undefined, info.fullPotDropPropId)
  return item ? { kind: 'made', arrival: { cell, item, from } } : { kind: 'waits', id: info.id }
}

// What a producer gives

const parsedDrops = new WeakMap<RowOf<'drop'>, DropEntry[]>()

/** The entries of a drop row, read once. */
export function entriesOf(row: RowOf<'drop'>): DropEntry[] {
  let entries = parsedDrops.get(row)
  if (!entries) {
    entries = ConfigUtils.calcDropList(row)
    parsedDrops.set(row, entries)
  }
  return entries
}

/** Draws one entry by its weight. On the border between two the earlier one wins. */
export function drawEntry(entries: DropEntry[]): DropEntry | undefined {
  const total = entries.reduce((sum, [, , , weight]) => sum + weight, 0)
  let left = host.random() * total
  return entries.find(([, , , weight]) => {
    if (left <= weight) return true
    left -= weight
    return false
  })
}
