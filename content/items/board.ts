import type { ActDefaultItemRow } from '../../src/framework/tables/Tables'

export type Cell = Pick<ActDefaultItemRow, 'ItemId' | 'ItemState' | 'ItemStatus'>

/** A cell that holds nothing. */
export const empty: Cell = { ItemId: 0, ItemState: 0 }
export const free = (ItemId: number): Cell => ({ ItemId, ItemState: 0 })
export const web = (ItemId: number): Cell => ({ ItemId, ItemState: 1 })
/** `box` and `crate` differ only in their picture. When they open, their item is left in a cobweb. */
export const box = (ItemId: number): Cell => ({ ItemId, ItemState: 2 })
export const crate = (ItemId: number): Cell => ({ ItemId, ItemState: 3 })
/** A box on the board of an activity. When it opens, its item is free at once. */
export const gift = (ItemId: number): Cell => ({ ItemId, ItemState: 4, ItemStatus: 1 })

/** Rows of an opening board, drawn row by row. `activity` is 0 for the main one. */
export function boardOf(activity: number, cells: Cell[][]): Record<string, ActDefaultItemRow> {
  const rows = cells
    .flat()
    .map((cell, index) => [activity * 100 + index + 1, { PlayerLevelType: activity, index, ...cell }])
  return Object.fromEntries(rows)
}
