import { SavedSection } from '../data/SavedSection'
import type { RowId } from '../framework/ConfigManager'
import { instanceOf } from '../host/instances'

/** Chains of offers, each opening the next. */
export class LoopShopManager extends SavedSection<Record<string, unknown>> {
  static get Instance(): LoopShopManager {
    return instanceOf(LoopShopManager)
  }

  protected readonly key = 'loopShopData'

  protected fresh(): Record<string, unknown> {
    return {}
  }

  /** Whether the current award of such a shop can be had at once. */
  judgeCurAwardIfShowRed(_shopId: RowId): boolean {
    return false
  }
}
