import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

/** The shops where points of activities are spent. */
export class ActiveShopManager extends SavedSection<Record<string, unknown>> {
  static get Instance(): ActiveShopManager {
    return instanceOf(ActiveShopManager)
  }

  protected readonly key = 'activeShopData'

  protected fresh(): Record<string, unknown> {
    return {}
  }
}
