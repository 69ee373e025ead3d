import { SavedSection } from '../data/SavedSection'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import type { RowId } from '../framework/tables/ConfigManager'
import { instanceOf } from '../host/instances'

/** The points of each activity. They are kept when it is over. */
export class IntegralManager extends SavedSection<Record<string, { instanceNum: number }>> {
  static get Instance(): IntegralManager {
    return instanceOf(IntegralManager)
  }

  protected readonly key = 'integralData'

  protected fresh(): Record<string, { instanceNum: number }> {
    return {}
  }

  /** Begins to count the points of an activity. */
  enterIntegral(actId: RowId): void {
    this.data[actId] ??= { instanceNum: 0 }
  }

  getIntegral(actId: RowId): number {
    return this.data[actId]?.instanceNum ?? 0
  }

  addIntegral(actId: RowId, points: number): void {
    this.data[actId] = { instanceNum: this.getIntegral(actId) + points }
    EventMonitor.Instance.Dispach(GameEvent.RefreshIntegral)
    this.saveData()
  }

  /** Spends points, given as a negative number. False, and nothing changes, when there are not enough. */
  useIntegral(actId: RowId, points: number): boolean {
    if (!(points <= 0) || this.getIntegral(actId) < -points) return false
    this.addIntegral(actId, points)
    return true
  }
}
