import { EventMonitor } from '../registers/EventMonitor'
import { GameEvent } from '../registers/GameEvent'
import type { WindowID } from './WindowID'

/** Does something the next time this window closes. */
export function onceClosed(id: WindowID, then: () => void): void {
  const events = EventMonitor.Instance
  const context = {}
  events.on(
    GameEvent.CloseUI,
    (_name, window) => {
      if (window.WindowID !== id) return
      events.ClearTarget(context)
      then()
    },
    context,
  )
}
