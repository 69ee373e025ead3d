import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import type { GameSaveData } from './saveSections'

/**
 * Decides between the server's copy of the save and the device's. What a player has cleared stays cleared; otherwise
 * the server's wins if it was written more often, or if it has more finished tasks of those that never come again.
 */
export function chooseSave(server: GameSaveData | null | undefined, local: GameSaveData): GameSaveData {
  if (!server) return local
  const resets = count(server.resetCnt) - count(local.resetCnt)
  if (resets !== 0) return resets > 0 ? server : local
  if (count(server.saveCnt) > count(local.saveCnt)) return server
  return finishedTasks(server) > finishedTasks(local) ? server : local
}

function count(value: unknown): number {
  return Number(value) || 0
}

/** NaN when there is no list, so that it decides nothing. */
function finishedTasks({ task }: GameSaveData): number {
  const { taskFinish } = (task ?? {}) as { taskFinish?: unknown }
  return Array.isArray(taskFinish) ? taskFinish.filter(isForGood).length : Number.NaN
}

/** Orders of rounds and of festivals leave the list when they begin anew: a newer save may have fewer of them. */
function isForGood(task: RowId): boolean {
  const row = ConfigManager.Instance.getDataByID('task', task)
  return !row?.group && !row?.actid
}
