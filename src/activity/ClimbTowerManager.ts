import { SavedSection } from '../data/SavedSection'
import type { RowId } from '../framework/ConfigManager'
import { instanceOf } from '../host/instances'

/** The tower sweep. */
export class ClimbTowerManager extends SavedSection<Record<string, unknown>> {
  static get Instance(): ClimbTowerManager {
    return instanceOf(ClimbTowerManager)
  }

  protected readonly key = 'climbTowerData'

  protected fresh(): Record<string, unknown> {
    return {}
  }

  judgeShowRed(_towerId: RowId): boolean {
    return false
  }
}
