import { completeRecord } from '../data/completeRecord'
import type { RowId } from '../framework/tables/ConfigManager'
import { MergeItemStatus } from '../framework/tables/LevelUtils'
import { cellCount, isCell } from './rules/cells'
import type { MergeCellData, MergeData } from './types'

/** States in which an item still has to be freed. In all others it counts for orders. */
const held = [MergeItemStatus.Trap, MergeItemStatus.Cover, MergeItemStatus.Bubble]

/** A new record without any item. */
export function emptyBoard(): MergeData {
  return {
    mergeMain: [],
    mergeDepot: [],
    mergeCache: [],
    mergeCartography: {},
    mergeFixed: {},
    depotNum: 5,
    freeDepotNum: {},
  }
}

/** A board without a single item can't be played on. */
export function hasItems({ mergeMain, mergeDepot, mergeCache }: Partial<MergeData>): boolean {
  return [mergeMain, mergeDepot, mergeCache].some(list => Array.isArray(list) && list.some(Boolean))
}

/** A copy that can't change the record. */
export function copyOf<T>(value: T): T {
  return JSON.parse(JSON.stringify(value))
}

export function isUsable({ state }: MergeCellData): boolean {
  return !state || !held.includes(state)
}

/** Free to be taken, merged and moved: neither held nor in any other special state. */
export function isPlain({ state }: MergeCellData): boolean {
  return !state
}

/** Whether an order can take the item. */
export function isConsumable(item: MergeCellData): boolean {
  return isPlain(item) || item.state === MergeItemStatus.Activity
}

/** The first cell that holds this item, free or as a closed chest; -1 for none. */
export function findItem(cells: MergeData['mergeMain'], id: RowId): number {
  return cells.findIndex(item => item?.id === id && (isPlain(item) || item.state === MergeItemStatus.Lock))
}

/** Removes one occurrence of an id from a list. */
export function removeOne(ids: RowId[], id: number): void {
  ids.splice(ids.indexOf(id), 1)
}

/** Lets the producer clocks of an item, which stopped at `since`, go on from where they were. */
export function resume(item: MergeCellData, since: number, now: number): void {
  item.timeStamp = now
  if (item.storgeTime) item.storgeTime += now - since
  if (item.autoStorgeTime) item.autoStorgeTime += now - since
}

/**
 * The items on one board, with a count of those that can be used. It saves nothing, sends no events and reads
 * no tables. A flowerpot lies on several cells and counts once.
 */
export class Board {
  /** How many usable items there are of each id. */
  itemMap: Record<string, number> = {}

  readonly isFree = (cell: number): boolean => isCell(cell) && !this.data.mergeMain[cell]

  constructor(readonly data: MergeData) {
    // Older records lack some parts, and hold empty objects on empty cells.
    Object.assign(data, completeRecord(data, emptyBoard()))
    data.mergeMain = data.mergeMain.map(item => (item?.id ? item : null))
  }

  at(cell: number): MergeCellData | null {
    return this.data.mergeMain[cell] ?? null
  }

  /** Every item with its cell; of a flowerpot only its head. */
  *items(): Generator<[cell: number, item: MergeCellData]> {
    for (const [cell, item] of this.data.mergeMain.entries()) {
      if (item && this.headOf(cell) === cell) yield [cell, item]
    }
  }

  /** The cell that stands for what lies here: a flowerpot's top left one, else the cell itself. */
  headOf(cell: number): number {
    const item = this.at(cell)
    return item?.state === MergeItemStatus.Flowerpot ? (item.extra?.headIndex ?? cell) : cell
  }

  /** All cells of what lies here. */
  cellsOf(cell: number): number[] {
    const head = this.headOf(cell)
    if (this.at(cell)?.state !== MergeItemStatus.Flowerpot) return [cell]
    return this.data.mergeMain.flatMap((item, other) =>
      item?.state === MergeItemStatus.Flowerpot && this.headOf(other) === head ? [other] : [],
    )
  }

  set(cell: number, item: MergeCellData | null): void {
    const { mergeMain } = this.data
    while (mergeMain.length < cell) mergeMain.push(null)
    mergeMain[cell] = item
  }

  /** Takes away what lies here, with all its cells. */
  take(cell: number): MergeCellData | null {
    const item = this.at(this.headOf(cell))
    for (const each of item ? this.cellsOf(cell) : []) this.set(each, null)
    return item
  }

  hasFreeCell(): boolean {
    for (let cell = 0; cell < cellCount; cell++) if (this.isFree(cell)) return true
    return false
  }

  clearCount(): void {
    this.itemMap = {}
  }

  /** Changes the count of usable items. */
  count(id: number, change: 1 | -1): void {
    const number = (this.itemMap[id] ?? 0) + change
    if (number > 0) this.itemMap[id] = number
    else delete this.itemMap[id]
  }
}
