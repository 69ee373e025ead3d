import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import type { SavedId } from '../framework/tables/ConfigManager'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { completeRecord } from './completeRecord'
import { SavedSection } from './SavedSection'

/** One kind of things to wear. The lists go by index; a hole counts as false or 0. */
export interface Worn {
  currentId: SavedId
  unlockId: (boolean | null)[]
  unlockTimes: (number | null)[]
  redPoint: (boolean | null)[]
}

/** Things that the player owns, wears and has not looked at yet. */
export abstract class Wardrobe<Kind extends string> extends SavedSection<Record<Kind, Worn>> {
  /** The prefix of its analytics events. */
  protected abstract readonly report: string

  protected override completed(
    stored: Partial<Record<Kind, Partial<Worn>>> | null | undefined,
  ): Record<Kind, Worn> {
    const kinds = Object.entries<Worn>(this.fresh()).map(([kind, fresh]) => {
      const kept = stored?.[kind as Kind]
      const currentId = Number.isInteger(Number(kept?.currentId ?? NaN)) ? kept!.currentId! : fresh.currentId
      return [kind, { ...completeRecord(kept, fresh), currentId }]
    })
    return Object.fromEntries(kinds)
  }

  /** `id` is what events call the thing at this index. */
  protected unlock(kind: Kind, index: number, id: number): void {
    const worn = this.kept(kind)
    if (!worn) return
    if (!worn.unlockId[index]) {
      worn.unlockId[index] = true
      worn.redPoint[index] = true
      EventMonitor.Instance.Dispach(GameEvent.RefreshHeadFrameRed)
    }
    const times = (worn.unlockTimes[index] ?? 0) + 1
    worn.unlockTimes[index] = times
    this.saveData()
    AnalyticsManager.Instance.sendEvent(`${this.report}Get`, { type: kind, id, times })
  }

  /** Puts on what is owned and isn't worn yet. */
  protected wear(kind: Kind, index: number, id: number): void {
    const worn = this.kept(kind)
    if (!worn?.unlockId[index] || Number(worn.currentId) === id) return
    worn.currentId = id
    this.saveData()
    AnalyticsManager.Instance.sendEvent(`${this.report}Use`, { type: kind, id })
  }

  protected markSeen(kind: Kind, index: number): void {
    this.data[kind].redPoint[index] = false
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshHeadFrameRed)
  }

  protected owns(kind: Kind, index: number): boolean {
    return !!this.data[kind].unlockId[index]
  }

  /** Whether something new of this kind waits to be looked at. */
  isTypeHavePoint(kind: Kind): boolean {
    return this.data[kind].redPoint.some(Boolean)
  }

  /** Whether anything new waits to be looked at. */
  isHavePoint(): boolean {
    return (Object.keys(this.data) as Kind[]).some(kind => this.isTypeHavePoint(kind))
  }

  private kept(kind: Kind): Worn | undefined {
    const worn = this.data[kind] as Worn | undefined
    if (!worn) log.error('There is no such kind of things to wear:', kind)
    return worn
  }
}
