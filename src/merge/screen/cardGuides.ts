import { UserManager } from '../../data/UserManager'
import type { RowId } from '../../framework/ConfigManager'
import { MergeType } from '../../framework/LevelUtils'
import { GuideManager } from '../../guide/GuideManager'
import type { Task } from '../taskRows'

// What orders tell the guides

const firstChainOrder = 1005
const newYearOrder = 214011
/** Orders of the main guide, and the steps that end with them. */
const guidedOrders: Record<number, number> = { 2001: 9, 2002: 18 }

/** An order was drawn anew. */
export function tellCardGuide(taskId: number, isComplete: boolean, actid?: RowId): void {
  const user = UserManager.Instance
  const isMain = user.getEnterMergeType() === MergeType.Common
  if (isMain && taskId === firstChainOrder) {
    const seen = Number(user.getActivityGuidStep(1, 1) ?? 0)
    if (isComplete && seen < 2) user.setActivityGuidStep(1, 1, 2)
    if (!isComplete && seen < 1) user.setActivityGuidStep(1, 1, 1)
    if (!isComplete && seen < 2) GuideManager.Instance.show({ step: 36 })
  }
  if (!isComplete || taskId !== newYearOrder || Number(actid) !== 202) return
  if (!user.getActivityMultipleGuidStepIDIsExistExt(1)) {
    GuideManager.Instance.show({ step: 1, system: 'newYearActivity' })
  }
}

/** An order was handed in, or leads to the map. */
export function tellFinishGuide(taskId: number): void {
  const user = UserManager.Instance
  const step = guidedOrders[taskId]
  if (user.getEnterMergeType() !== MergeType.Common || !step || user.getGuidStepID() !== step) return
  user.setGuidStepID(step + 1)
  GuideManager.Instance.hide()
}

/** The points of an activity's order are on their way. */
export function tellClaimGuide({ id, actid }: Task): void {
  const user = UserManager.Instance
  const order = Number(id)
  if (actid === 201 && order === 211301 && user.getActivityGuidStepID() === 4) {
    user.setActivityGuidStepID(5)
  } else if (actid === 202 && order === newYearOrder && !user.getActivityMultipleGuidStepIDIsExistExt(1)) {
    user.setActivityMultipleGuidStepID(1)
  } else if (actid === 204 && order === 218001 && user.getActivityGuidStep(204, 1) === 3) {
    user.setActivityGuidStep(204, 1, 4)
  } else return
  GuideManager.Instance.hide()
}
