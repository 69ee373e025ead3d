import { log } from '../framework/log'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'

/** Reports what players do. Nobody waits for a report, and one that fails never reaches the game. */
export class AnalyticsManager {
  static get Instance(): AnalyticsManager {
    return instanceOf(AnalyticsManager)
  }

  sendEvent(name: string, properties: Record<string, number | string> = {}): void {
    try {
      host.analytics.send('game', name, properties)
    } catch (error) {
      log.error('An event was not reported:', name, error)
    }
  }

  /** Reports how far a new player has come in the tutorial. */
  sendNewUserEvent(name: 'new', properties: { step: number | string }): void {
    this.sendEvent(name, properties)
  }
}
