import { instanceOf } from '../host/instances'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { SavedSection } from './SavedSection'

export type Consumption = 'addDiamond' | 'useDiamond' | 'addStrength' | 'useStrength' | 'pay'

/** What the player has gained and spent today, in all. */
export class CousumeManager extends SavedSection<Partial<Record<Consumption | 'ts', number>>> {
  static get Instance(): CousumeManager {
    return instanceOf(CousumeManager)
  }

  protected readonly key = 'cousumeData'

  protected fresh() {
    return {}
  }

  recordConsume(kind: Consumption, amount: number): void {
    this.data[kind] = (this.data[kind] ?? 0) + amount
    this.data.ts = PlatAdaptorManager.Instance.getDateNow()
    this.saveData()
  }
}
