import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { awardsOf } from '../rewards/lists'

/** What a row of `task` is. */
export enum TaskRowType {
  /** On the map; costs items. */
  BuildByItems = 1,
  /** On the board; pays stars. */
  MergeOrder = 2,
  /** On the map; costs stars. */
  BuildByTicket = 3,
  PassOrder = 5,
  RaffleOrder = 6,
  IntegralOrder = 7,
}

export type Task = RowOf<'task'>

export function taskOf(id: RowId): Task | undefined {
  return ConfigManager.Instance.getDataByID('task', id)
}

export function isBuilding({ type }: Pick<Task, 'type'>): boolean {
  return type === TaskRowType.BuildByItems || type === TaskRowType.BuildByTicket
}

/** What a building task pays. Experience in `rewardList` only repeats `rewardExp`. */
export function buildingAwards({ rewardExp, rewardList }: Task): AwardItemInfo[] {
  const others = awardsOf(rewardList).filter(({ itemType }) => itemType !== DropTpye.Xp)
  return [{ itemType: DropTpye.Xp, Num: rewardExp || 0 }, ...others]
}
