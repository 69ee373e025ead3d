import { UserManager } from '../data/UserManager'
import type { ActivitGuidType } from '../framework/tables/LevelUtils'
import type { Progress } from './shape'

const user = () => UserManager.Instance

/** The step of the main guide. */
export const mainStep: Progress = {
  get: () => user().getGuidStepID(),
  set: step => user().setGuidStepID(step),
}

/** A mark of an activity's guide; those of activity 1 are the hints of the main board. */
export const guideMark = (activity: number, key: number): Progress => ({
  get: () => Number(user().getActivityGuidStep(activity, key) ?? 0),
  set: value => user().setActivityGuidStep(activity, key, value),
})

/** The step that the guide of the activity board in use has come to. */
export const boardStep: Progress = {
  get: () => Number(user().getActivityGuidStepID()),
  set: step => user().setActivityGuidStepID(step),
}

/** Whether a run of the activity board in use is finished: 1 once it is. Several can be finished together. */
export const finished = (...runs: number[]): Progress => ({
  get: () => (user().getActivityMultipleGuidStepIDIsExistExt(runs[0]!) ? 1 : 0),
  set: () => {
    for (const run of runs) user().setActivityMultipleGuidStepID(run)
  },
})

/** Progress that all activity boards share. */
export const sharedStep = (type: ActivitGuidType): Progress => ({
  get: () => user().getActivityOtherGuidStepID(type),
  set: value => user().setActivityOtherGuidStepID(type, value),
})
