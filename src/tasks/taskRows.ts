import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { awardsOf } from '../rewards/lists'

/** What a row of `task` is. */
export enum TaskRowType {
  /** On the map, for items. */
  BuildByItems = 1,
  /** On the board, for stars. */
  MergeOrder = 2,
  /** On the map, for stars. */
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

/** What a building task pays. Experience in its list only repeats the field for that. */
export function buildingAwards({ rewardExp, rewardList }: Task): AwardItemInfo[] {
  const others = awardsOf(rewardList).filter(({ itemType }) => itemType !== DropTpye.Xp)
  return [{ itemType: DropTpye.Xp, Num: rewardExp || 0 }, ...others]
}
