import { AppUtils } from '../framework/AppUtils'
import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { instanceOf } from '../host/instances'
import { SavedSection } from './SavedSection'

export type Consumption = 'addDiamond' | 'useDiamond' | 'addStrength' | 'useStrength' | 'pay'

type Totals = Partial<Record<Consumption | 'ts', number>>

/** What the player has gained and spent today, in all. */
export class CousumeManager extends SavedSection<Totals> {
  static get Instance(): CousumeManager {
    return instanceOf(CousumeManager)
  }

  protected readonly key = 'cousumeData'

  constructor() {
    super()
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { CousumeManager: this })
  }

  protected fresh() {
    return {}
  }

  override init(stored: Totals | null | undefined): void {
    super.init(stored)
    log.info('初始化数据CousumeManager', JSON.stringify(this.data))
  }

  /** "ts" is the time of the last entry, and nothing that can be gained or spent. */
  recordConsume(kind: keyof Totals, amount: number): void {
    if (kind === 'ts') return
    this.data[kind] = (this.data[kind] ?? 0) + amount
    this.data.ts = gameNow()
    this.saveData()
  }
}
