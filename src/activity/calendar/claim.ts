import { SectionStorage } from '../../framework/save/SectionStorage'
import type { RowId } from '../../framework/tables/ConfigManager'
import { ActivityMergeManager } from '../../merge/ActivityMergeManager'
import { MergeManager } from '../../merge/MergeManager'
import { ActivityManager, ActivityState } from '../ActivityManager'

/** Brings what an activity still owes to the town's board, and closes it. Both are saved together, or neither. */
export function claimActivity(actId: RowId): void {
  const boards = ActivityMergeManager.Instance
  const activities = ActivityManager.Instance
  if (activities.getData()[actId]?.state !== ActivityState.Award) return
  SectionStorage.Instance.inOneSave(() => {
    for (const [id, count = 1] of boards.getAllRewardItemsById(actId) ?? []) {
      for (let n = 0; n < Number(count); n++) MergeManager.Instance.createItemToCache(id!)
    }
    boards.endById(actId)
    activities.getActAward(actId)
  })
}
