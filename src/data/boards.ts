import type { RowId } from '../framework/tables/ConfigManager'

/** The items of a board, as far as orders and buildings ask for them. */
export interface Stock {
  checkOneItem(id: RowId): number
  /** Whether all of these can be handed in. */
  canConsumeItems(ids: RowId[]): boolean
  /** Hands items in. They fly to a point of the screen. */
  consumeItems(ids: RowId[], info?: { wpos?: { x: number; y: number } }): void
}

/** What parts that must not import the boards need from them. */
export interface Boards {
  /** The board of the activity in use, or else that of the town. */
  stock(isActivity: boolean): Stock
  /** The player's level on the board of an activity, and all experience gained there. Nothing where there is no board. */
  standing(actId: RowId): { level: number; experience: number } | undefined
  /** The items that the player is still owed for a board, each with its count. Nothing where there is no board. */
  owed(actId: RowId): [itemId: RowId, count: number][] | undefined
  /** Forgets a board. */
  drop(actId: RowId): void
}

const empty: Stock = { checkOneItem: () => 0, canConsumeItems: () => false, consumeItems: () => {} }
let current: Boards = {
  stock: () => empty,
  standing: () => undefined,
  owed: () => undefined,
  drop: () => {},
}

export function boards(): Boards {
  return current
}

export function provideBoards(source: Boards): void {
  current = source
}
