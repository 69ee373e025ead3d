import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

/** People who wander about the map. Nobody does yet. */
export class NpcAutoMoveManager extends SavedSection<{ onMove: Record<string, unknown> }> {
  static get Instance(): NpcAutoMoveManager {
    return instanceOf(NpcAutoMoveManager)
  }

  protected readonly key = 'npcAutoMoveData'

  protected fresh(): { onMove: Record<string, unknown> } {
    return { onMove: {} }
  }

  /** Hides these people until `tempShowAllNpc`: they stand on the map elsewhere, for a conversation. */
  tempHideNpc(_ids: number[]): void {}

  tempHideAllNpc(): void {}

  tempShowAllNpc(): void {}

  /** Takes every wanderer off the map. */
  removeAll(): void {}
}
