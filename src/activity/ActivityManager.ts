import { SavedSection } from '../data/SavedSection'
import type { RowId } from '../framework/ConfigManager'
import { instanceOf } from '../host/instances'

/** The calendar of limited-time activities. None is running yet. */
export class ActivityManager extends SavedSection<Record<string, { state: number }>> {
  static get Instance(): ActivityManager {
    return instanceOf(ActivityManager)
  }

  protected readonly key = 'actInfo'

  protected fresh(): Record<string, { state: number }> {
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
