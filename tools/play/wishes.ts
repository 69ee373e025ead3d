import { UserManager } from '../../src/data/UserManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { MergeManager } from '../../src/merge/MergeManager'
import { producerOf } from '../../src/merge/rules/kinds'
import { entriesOf } from '../../src/merge/rules/produce'
import { TaskManager } from '../../src/tasks/TaskManager'
import { type Task, TaskRowType, taskOf } from '../../src/tasks/taskRows'

export const chainOf = (id: number) => Math.floor(id / 100)
export const levelOf = (id: number) => id % 100
/** How many of the lowest level an item is made of. */
export const workOf = (id: number) => 2 ** (levelOf(id) - 1)

/** The tasks that the player sees now. */
export function tasksNow(): Task[] {
  const level = UserManager.Instance.getLevel()
  return TaskManager.Instance.getTaskListFilterAct()
    .map(id => taskOf(id)!)
    .filter(({ needLevel }) => Number(needLevel || 0) <= level)
}

/** Those that ask for items. */
export const ordersNow = () => tasksNow().filter(({ type }) => Number(type) !== TaskRowType.BuildByTicket)

/** How many of each item the orders want. */
export function wantedNow(): Map<number, number> {
  const wanted = new Map<number, number>()
  for (const [id, count] of ordersNow().flatMap(({ itemList }) => itemList)) {
    wanted.set(id, (wanted.get(id) ?? 0) + count)
  }
  return wanted
}

/** Whether something that is wanted can be made with this. */
export function isPartOf(id: number, wanted: Map<number, number>): boolean {
  return [...wanted.keys()].some(other => chainOf(other) === chainOf(id) && other >= id)
}

/** The chains of what comes out of an item. */
export function goodsOf(id: number): number[] {
  const row = ConfigManager.Instance.getDataByID('drop', producerOf(id)?.useDropId)
  const items = row ? entriesOf(row).filter(([type]) => type === DropTpye.Prop) : []
  return [...new Set(items.map(([, item]) => chainOf(Number(item))))]
}

/** The chains of what comes out of the item's higher levels. */
export function laterGoodsOf(id: number): number[] {
  if (!ConfigManager.Instance.getDataByID('prop', id + 1)) return []
  return [...goodsOf(id + 1), ...laterGoodsOf(id + 1)]
}

/** What is still to be produced for an order, by chains, in items of the lowest level. */
export function missingFor({ itemList }: Task): Map<number, number> {
  const missing = new Map<number, number>()
  const have = (id: number) => MergeManager.Instance.checkOneItem(id)
  for (const [id, count] of itemList) {
    if (have(id) >= count) continue
    let work = (count - have(id)) * workOf(id)
    for (let part = id - 1; levelOf(part) > 0; part--) work -= have(part) * workOf(part)
    missing.set(chainOf(id), (missing.get(chainOf(id)) ?? 0) + Math.max(1, work))
  }
  return missing
}
