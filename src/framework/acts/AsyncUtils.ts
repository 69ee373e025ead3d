import { instanceOf } from '../../host/instances'
import { log } from '../log'

interface Waiting {
  eventFunc: () => void
  triggerCount: number
  context?: unknown
}

/** Calls back once something has happened a given number of times, or at once if it already has. */
export class AsyncUtils {
  static get Instance(): AsyncUtils {
    return instanceOf(AsyncUtils)
  }

  /** Whether each check is logged. */
  Log = true
  private readonly eventCount = new Map<string, number>()
  private readonly eventHandle = new Map<string, Waiting>()

  setEventHandle(name: string, triggerCount: number, eventFunc: () => void, context?: unknown): void {
    this.eventHandle.set(name, { eventFunc, triggerCount, context })
    this.checkEvent(name)
  }

  /** Counts one more occurrence of an event. */
  setEventCount(name: string): void {
    this.eventCount.set(name, (this.eventCount.get(name) ?? 0) + 1)
    this.checkEvent(name)
  }

  checkEvent(name: string): void {
    const waiting = this.eventHandle.get(name)
    if (!waiting) return
    const { eventFunc, triggerCount, context } = waiting
    const count = this.eventCount.get(name) ?? 0
    if (this.Log) log.info(`AsyncUtils - checkEvent - ${name} - ${count}/${triggerCount}`)
    if (count < triggerCount) return
    // Forgotten first: the callback may wait for the same thing again.
    this.eventCount.delete(name)
    this.eventHandle.delete(name)
    eventFunc.call(context)
  }
}
