import type { RowId } from '../framework/tables/ConfigManager'

/** What the calendar asks of the boards of activities. */
export interface ActivityBoards {
  /** The player's level on a board, and all experience gained there. Nothing where there is no board. */
  standing(actId: RowId): { level: number; experience: number } | undefined
  /** What the player is still owed for a board. Nothing where there is no board. */
  owed(actId: RowId): unknown[] | undefined
  /** Forgets a board. */
  drop(actId: RowId): void
}

let current: ActivityBoards = { standing: () => undefined, owed: () => undefined, drop: () => {} }

export function activityBoards(): ActivityBoards {
  return current
}

export function useActivityBoards(source: ActivityBoards): void {
  current = source
}
