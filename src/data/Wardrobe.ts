import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { SavedSection } from './SavedSection'

/** One kind of things to wear. The lists go by index; a hole counts as false or 0. */
export interface Worn {
  currentId: number | string
  unlockId: (boolean | null)[]
  unlockTimes: (number | null)[]
  redPoint: (boolean | null)[]
}

/** Things that the player owns, wears and has not looked at yet. */
export abstract class Wardrobe<Kind extends string> extends SavedSection<Record<Kind, Worn>> {
  /** The analytics event that reports each thing received. */
  protected abstract readonly report: string

  protected own(kind: Kind, index: number, id: number): void {
    const worn = this.data[kind]
    if (!worn.unlockId[index]) {
      worn.unlockId[index] = true
      worn.redPoint[index] = true
      EventMonitor.Instance.Dispach(GameEvent.RefreshHeadFrameRed)
    }
    const times = (worn.unlockTimes[index] ?? 0) + 1
    worn.unlockTimes[index] = times
    this.saveData()
    AnalyticsManager.Instance.sendEvent(this.report, { type: kind, id, times })
  }

  protected owns(kind: Kind, index: number): boolean {
    return !!this.data[kind].unlockId[index]
  }

  protected hasNew(kinds: readonly Kind[]): boolean {
    return kinds.some(kind => this.data[kind].redPoint.some(Boolean))
  }
}
