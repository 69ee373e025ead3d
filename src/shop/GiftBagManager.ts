import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

/** Gifts that are offered when something runs short. None is live yet. */
export class GiftBagManager extends SavedSection<Record<string, unknown>> {
  static get Instance(): GiftBagManager {
    return instanceOf(GiftBagManager)
  }

  protected readonly key = 'typeGiftBagData'

  protected fresh(): Record<string, unknown> {
    return {}
  }

  /** Offers the gift, when it is live, before things go on. */
  isShowTypeGiftPanel(_gift: 'moneyBag' | 'diamondBag' | 'strengthBag', then: () => void): void {
    then()
  }

  /** The gifts of levels that are on offer now. */
  getMainViewBtns(): number[] {
    return []
  }

  /** Looks for gifts that the player's new level brings. */
  refreshLevelGiftByLv(): void {}

  /** Offers the gifts that have waited for a finished task. */
  refreshLvGiftByTask(done?: () => void): void {
    done?.()
  }
}
