import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { host, type TimerHandle } from '../host/Host'
import { instanceOf } from '../host/instances'
import { SavedSection } from './SavedSection'

interface Counter {
  limit: number
  done?: () => void
  /** Seconds counted since the record was last written. */
  pending: number
  timer?: TimerHandle
}

const secondsBetweenSaves = 60

/** Counters of seconds that run while the game is in the foreground, each up to its limit. */
export class TimeManager extends SavedSection<Record<string, number>> {
  static get Instance(): TimeManager {
    return instanceOf(TimeManager)
  }

  protected readonly key = 'timeCoolDown'
  private readonly counters = new Map<string, Counter>()

  protected fresh(): Record<string, number> {
    return {}
  }

  override init(stored: Record<string, number> | null | undefined): void {
    super.init(stored)
    EventMonitor.Instance.on(GameEvent.AppEnterBackground, this.pause, this)
    EventMonitor.Instance.on(GameEvent.AppEnterForeground, this.resume, this)
  }

  startCoolDown(name: string | number, limitSeconds: number, done?: () => void): void {
    if (this.counters.has(String(name))) return
    this.data[name] ??= 0
    this.counters.set(String(name), { limit: limitSeconds, done, pending: 0 })
    this.run(String(name))
  }

  stopCoolDown(name: string | number): void {
    const counter = this.counters.get(String(name))
    if (!counter) return
    this.counters.delete(String(name))
    this.hold(String(name), counter)
  }

  /** The seconds counted so far. */
  getTime(name: string | number): number {
    return this.data[name] ?? 0
  }

  private run(name: string): void {
    const counter = this.counters.get(name)!
    if (counter.timer !== undefined) host.cancelTimer(counter.timer)
    counter.timer = host.every(1000, () => {
      counter.pending++
      if (counter.pending < secondsBetweenSaves) return
      this.write(name, counter)
      if (this.getTime(name) < counter.limit) return
      host.cancelTimer(counter.timer!)
      counter.done?.()
    })
  }

  private pause(): void {
    for (const [name, counter] of this.counters) this.hold(name, counter)
  }

  private resume(): void {
    for (const [name, counter] of this.counters) {
      if (this.getTime(name) < counter.limit) this.run(name)
    }
  }

  private hold(name: string, counter: Counter): void {
    if (counter.timer !== undefined) host.cancelTimer(counter.timer)
    this.write(name, counter)
  }

  private write(name: string, counter: Counter): void {
    this.data[name] = this.getTime(name) + counter.pending
    counter.pending = 0
    this.saveData()
  }
}
