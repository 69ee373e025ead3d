import type { Node } from '../../engine/Node'
import type { RowId } from '../tables/ConfigManager'
import { UIManager } from '../windows/UIManager'
import type { WindowID } from '../windows/WindowID'

declare module '../windows/payloads' {
  interface WindowPayloads {
    [WindowID.UICrossingView]: CrossingParam
  }
}

/** What the next screen is told. A part that has more to tell adds its fields here, beside its screen. */
export interface ScreenParam {
  moveTaskId?: RowId
  refreshAborn?: number
  MLAId?: RowId
  rankId?: RowId
  enterWindow?: WindowID | WindowID[]
  actId?: RowId
  mergeToMap?: boolean
  towerId?: RowId
}

/** A change of screen behind the curtain. Everything may be left out. */
export interface CrossingParam extends ScreenParam {
  /** The screen that is left. */
  preWindows?: WindowID[]
  nextWindow?: WindowID
  /** The nodes of the map that is left for another map file. They are kept. */
  mapToMap?: Node
  /** The map file changes. */
  isPreloadMapFile?: boolean
  /** Called when the next screen is to be seen. */
  enterNextViewCallBack?: () => void
}

/** Something to do behind the closed curtain. The next screen opens once all have called `done`. */
type Step = (change: CrossingParam, done: () => void) => void

/** What a screen needs as players come and go. */
export interface ScreenNeeds {
  /** As the curtain begins to close on the way here: time to ask for pictures. */
  preload?(change: CrossingParam): void
  /** Before this screen opens, when the old one has gone. */
  prepare?: Step
  /** Before this screen goes. */
  leave?: Step
  /** On the way here, no other change can begin. */
  isExclusive?: boolean
  /** Players have their hands full here: what the town offers doesn't open by itself. */
  isBusy?: boolean
  /** Whether one can go there now; always, if nothing is said. */
  isOpen?(change: CrossingParam): boolean
}

const screens = new Map<WindowID, ScreenNeeds>()

/** Tells the curtain what a screen needs. Those that need nothing don't have to be known. */
export function defineScreen(id: WindowID, needs: ScreenNeeds): void {
  screens.set(id, needs)
}

export function screenNeedsOf(id: WindowID | undefined): ScreenNeeds {
  return (id && screens.get(id)) || {}
}

/** Whether a screen on which players have their hands full is there, shown or hidden. */
export function isPlayerBusy(): boolean {
  return [...screens].some(([id, { isBusy }]) => isBusy && UIManager.Instance.FindWindow(id))
}
