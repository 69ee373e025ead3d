import { SavedSection } from '../data/SavedSection'
import type { RowId } from '../framework/ConfigManager'
import { instanceOf } from '../host/instances'

export enum ActivityState {
  None,
  Locked,
  Preview,
  StartOpen,
  Opening,
  Award,
  Closed,
}

/** The calendar of limited-time activities. None is running yet. */
export class ActivityManager extends SavedSection<Record<string, { state: ActivityState }>> {
  static get Instance(): ActivityManager {
    return instanceOf(ActivityManager)
  }

  protected readonly key = 'actInfo'

  protected fresh(): Record<string, { state: ActivityState }> {
    return {}
  }

  /** Set when an activity has newly opened. */
  firstOpen = false

  checkActIsOpen(_actId: RowId): boolean {
    return false
  }

  checkActIsStart(_actId: RowId): boolean {
    return Object.keys(this.data).length === 0
  }

  judgeActNoEnter(actId: RowId): boolean {
    return !this.data[actId]
  }
}
