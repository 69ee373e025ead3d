import type { RowId } from '../framework/tables/ConfigManager'

/** The player's progress in the town's tasks, for parts that must not import `TaskManager`. */
export interface Progress {
  /** The tasks that are on offer now. */
  openTasks(): number[]
  /** The finished tasks, in the order in which they were finished. */
  finished(): number[]
  /** The activity whose board is in use. */
  activity(): RowId | null
}

let current: Progress = { openTasks: () => [], finished: () => [], activity: () => null }

export function progress(): Progress {
  return current
}

export function provideProgress(source: Progress): void {
  current = source
}
