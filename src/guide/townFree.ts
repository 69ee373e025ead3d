import { play } from '../framework/acts/Script'
import { isPlayerBusy } from '../framework/registers/screens'
import type { PayloadOf } from '../framework/windows/payloads'
import { UIManager } from '../framework/windows/UIManager'
import type { UIMaskView } from '../framework/windows/UIMaskView'
import { WindowID } from '../framework/windows/WindowID'
import { GuideManager } from './GuideManager'

/** Windows that are always open in the town, and don't count. */
const around = ['UIMainView', 'UIMapView', 'UITopView', 'UIEffectView', 'UIMaskView', 'UIBalloonGiftView']

/** Whether the game plays something that must not be disturbed: nothing can be touched. */
export const isTouchBlocked = (): boolean =>
  !!UIManager.Instance.FindWindow<UIMaskView>(WindowID.UIMaskView)?.mask.active

/**
 * Whether the player looks at the town and nothing else is going on there or about to begin, so that something new can
 * open by itself.
 */
export function isTownFree(): boolean {
  const ui = UIManager.Instance
  if (!ui.FindWindow(WindowID.UIMapView)?.isOpen || GuideManager.Instance.isRunning) return false
  if (isTouchBlocked() || ui.isOpening) return false
  return [...ui.FindAllWindow()].every(([name, { isOpen }]) => !isOpen || around.includes(name))
}

/** Whether the player looks at a board and nothing else is going on there. */
export function isBoardFree(): boolean {
  const ui = UIManager.Instance
  if (!isPlayerBusy() || GuideManager.Instance.isRunning) return false
  return !isTouchBlocked() && !ui.isCovered && !ui.FindWindow(WindowID.UICrossingView)?.isOpen
}

/**
 * Opens a window by itself, once the town is free. It doesn't open if the player has gone to a board
 * meanwhile, or if `isDue` says no by then.
 */
export function offerInTown<Id extends WindowID>(id: Id, data?: PayloadOf<Id>, isDue = () => true): void {
  const ui = UIManager.Instance
  const offer = () => {
    if (!isPlayerBusy() && isDue()) ui.ShowWindow(id, data)
  }
  // Once preloaded, the window opens at once, and no other can come between.
  ui.PreloadWindows([id], () => play([{ until: () => isTownFree() || isPlayerBusy() }, offer]))
}
