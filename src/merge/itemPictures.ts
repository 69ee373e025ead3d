import { log } from '../framework/log'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import type { Pair } from '../framework/tables/fields'
import { firstItemId } from '../framework/tables/LevelUtils'
import { host } from '../host/Host'
import { propOf } from './rules/kinds'

/** How long a screen waits for its pictures. */
export const preloadTimeoutMs = 10_000

/** The items among what a task wants or pays. */
export function itemsIn(pairs: readonly Pair[] = []): number[] {
  return pairs.map(([id]) => id).filter(id => id >= firstItemId)
}

/** The items that a task asks for. */
export function itemsOfTask(taskId: RowId): number[] {
  return itemsIn(ConfigManager.Instance.getDataByID('task', taskId)?.itemList)
}

/** Loads the pictures of items, and calls back once: when all are there, or when it has taken too long. */
export function preloadPictures(ids: number[], done: () => void): void {
  let missing = 1
  const timer = host.after(preloadTimeoutMs, () => {
    missing = 0
    done()
  })
  const arrive = () => {
    if (--missing !== 0) return
    host.cancelTimer(timer)
    done()
  }
  for (const id of new Set(ids)) {
    if (!propOf(id)) {
      log.error('task itemLimit 不存在', id)
      continue
    }
    missing++
    ConfigUtils.setImg(id, arrive)
  }
  arrive()
}
