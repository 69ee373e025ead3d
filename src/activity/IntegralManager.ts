import { SavedSection } from '../data/SavedSection'
import type { RowId } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { instanceOf } from '../host/instances'

/** Points of activities. */
export class IntegralManager extends SavedSection<Record<string, { instanceNum: number }>> {
  static get Instance(): IntegralManager {
    return instanceOf(IntegralManager)
  }

  protected readonly key = 'integralData'

  protected fresh(): Record<string, { instanceNum: number }> {
    return {}
  }

  getIntegral(actId: RowId): number {
    return this.data[actId]?.instanceNum ?? 0
  }

  addIntegral(actId: RowId, points: number): void {
    this.data[actId] = { instanceNum: this.getIntegral(actId) + points }
    EventMonitor.Instance.Dispach(GameEvent.RefreshIntegral)
    this.saveData()
  }

  /** Takes points, which are given as a negative number. False, and nothing changes, when there are too few. */
  useIntegral(actId: RowId, points: number): boolean {
    if (!(points <= 0) || this.getIntegral(actId) < -points) return false
    this.addIntegral(actId, points)
    return true
  }
}
