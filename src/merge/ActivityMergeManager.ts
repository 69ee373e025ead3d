import { instanceOf } from '../host/instances'

/** The boards of activities. There are none yet. */
export class ActivityMergeManager {
  static get Instance(): ActivityMergeManager {
    return instanceOf(ActivityMergeManager)
  }

  /** The activity whose board is in use. */
  actId?: number
}
