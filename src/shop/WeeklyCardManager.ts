import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

/** Weekly cards. */
export class WeeklyCardManager extends SavedSection<Record<string, unknown>> {
  static get Instance(): WeeklyCardManager {
    return instanceOf(WeeklyCardManager)
  }

  protected readonly key = 'weeklyCardData'

  protected fresh(): Record<string, unknown> {
    return {}
  }
}
