import type { Node } from '../../engine/Node'
import type { RowId } from '../tables/ConfigManager'
import { UIManager } from '../windows/UIManager'
import type { WindowID } from '../windows/WindowID'

declare module '../windows/payloads' {
  interface WindowPayloads {
    [WindowID.UICrossingView]: CrossingParam
  }
}

/** Arguments for the next screen. A part adds its own fields to this interface, beside its screen. */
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

/** A change of screen behind the curtain. All fields are optional. */
export interface CrossingParam extends ScreenParam {
  /** The screen that is left. */
  preWindows?: WindowID[]
  nextWindow?: WindowID
  /** The nodes of the map that the player leaves for one in another file. They are kept. */
  mapToMap?: Node
  /** The map file changes. */
  isPreloadMapFile?: boolean
  /** Called once the next screen is visible. */
  enterNextViewCallBack?: () => void
}

/** Something to do behind the closed curtain. The next screen opens once all have called `done`. */
type Step = (change: CrossingParam, done: () => void) => void

/** What a screen needs when players enter and leave it. */
export interface ScreenNeeds {
  /** Called as the curtain begins to close on the way here, to preload pictures. */
  preload?(change: CrossingParam): void
  /** Before this screen opens, when the old one has gone. */
  prepare?: Step
  /** Before this screen goes. */
  leave?: Step
  /** While this screen is being opened, no other change can begin. */
  isExclusive?: boolean
  /** Players are busy here, so the offers of the town don't open by themselves. */
  isBusy?: boolean
  /** Whether the screen can be opened now; always when absent. */
  isOpen?(change: CrossingParam): boolean
}

const screens = new Map<WindowID, ScreenNeeds>()

/** Registers what a screen needs. Screens that need nothing don't have to be registered. */
export function defineScreen(id: WindowID, needs: ScreenNeeds): void {
  screens.set(id, needs)
}

export function screenNeedsOf(id: WindowID | undefined): ScreenNeeds {
  return (id && screens.get(id)) || {}
}

/** Whether a screen on which players are busy exists, shown or hidden. */
export function isPlayerBusy(): boolean {
  return [...screens].some(([id, { isBusy }]) => isBusy && UIManager.Instance.FindWindow(id))
}
