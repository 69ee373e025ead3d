import { SavedSection } from '../data/SavedSection'
import { ConfigManager } from '../framework/ConfigManager'
import { instanceOf } from '../host/instances'

interface GrowthFund {
  isPay: boolean
  reward: Record<string, unknown>
}

/** The growth fund, which pays with the levels. */
export class GrowthfundManager extends SavedSection<GrowthFund | null> {
  static get Instance(): GrowthfundManager {
    return instanceOf(GrowthfundManager)
  }

  protected readonly key = 'growthfund'

  protected fresh(): GrowthFund | null {
    return { isPay: false, reward: {} }
  }

  /** After a reset nothing is kept, until the next start begins anew. */
  override resetData(): void {
    super.resetData()
    ConfigManager.Instance.setLocalStorage(this.key, null)
  }

  judgeShowRed(flag: boolean): boolean {
    return this.data?.isPay ? false : flag
  }
}
