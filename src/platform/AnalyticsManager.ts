import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'

interface PlayEvent {
  name: string
  time: number
  properties: Record<string, number | string>
}

/** How long events are collected before they are sent together. */
const batchMs = 10_000
/** While the server can't be reached, only this many of the newest events are kept. */
const maxWaitingEvents = 500

/** Reports what players do. Nothing waits for a report, and errors never reach the game. */
export class AnalyticsManager {
  static get Instance(): AnalyticsManager {
    return instanceOf(AnalyticsManager)
  }

  private waiting: PlayEvent[] = []
  private isTimed = false

  constructor() {
    EventMonitor.Instance.on(GameEvent.AppEnterBackground, this.flush, this)
  }

  sendEvent(name: string, properties: Record<string, number | string> = {}): void {
    try {
      host.analytics.send('game', name, properties)
      this.enqueue({ name, time: host.now(), properties })
    } catch (error) {
      log.error('An event was not reported:', name, error)
    }
  }

  /** Reports how far a new player has come in the tutorial. */
  sendNewUserEvent(name: 'new', properties: { step: number | string }): void {
    this.sendEvent(name, properties)
  }

  private enqueue(event: PlayEvent): void {
    if (!AppUtils.eventsUrl) return
    this.waiting.push(event)
    if (this.isTimed) return
    this.isTimed = true
    host.after(batchMs, () => {
      this.isTimed = false
      this.flush()
    })
  }

  private flush(): void {
    const events = this.waiting
    if (events.length === 0) return
    this.waiting = []
    const keep = () => {
      this.waiting = [...events, ...this.waiting].slice(-maxWaitingEvents)
    }
    const headers = { 'content-type': 'application/json' }
    const body = JSON.stringify({ version: AppUtils.version, events })
    host.request(AppUtils.eventsUrl, { method: 'POST', headers, body }).then(({ status }) => {
      if (status >= 500) keep()
    }, keep)
  }
}
