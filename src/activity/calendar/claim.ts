import { boards } from '../../data/boards'
import { SectionStorage } from '../../framework/save/SectionStorage'
import type { RowId } from '../../framework/tables/ConfigManager'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { grantAwards } from '../../rewards/awards'
import { ActivityManager, ActivityState } from '../ActivityManager'

/** Brings to the town's board what an activity still owes, and closes the activity, both in one save. */
export function claimActivity(actId: RowId): void {
  const activities = ActivityManager.Instance
  if (activities.getData()[actId]?.state !== ActivityState.Award) return
  SectionStorage.Instance.inOneSave(() => {
    const owed = boards().owed(actId) ?? []
    grantAwards({ data: owed.map(([itemId, Num]) => ({ itemType: DropTpye.Prop, itemId, Num })) })
    boards().drop(actId)
    activities.getActAward(actId)
  })
}
