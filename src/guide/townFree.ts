import { UIManager } from '../framework/windows/UIManager'
import type { UIMaskView } from '../framework/windows/UIMaskView'
import { WindowID } from '../framework/windows/WindowID'
import { GuideManager } from './GuideManager'

/** Always there with the town, and in nobody's way. */
const around = ['UIMainView', 'UIMapView', 'UITopView', 'UIEffectView', 'UIMaskView']

/** Whether the game plays something that must not be disturbed: nothing can be touched. */
export const isMasked = (): boolean =>
  !!UIManager.Instance.FindWindow<UIMaskView>(WindowID.UIMaskView)?.mask.active

/** Whether the player looks at the town and nothing else is going on, so that something new can open by itself. */
export function isTownFree(): boolean {
  const ui = UIManager.Instance
  if (!ui.FindWindow(WindowID.UIMapView)?.isOpen || GuideManager.Instance.isRunning) return false
  if (isMasked()) return false
  return [...ui.FindAllWindow()].every(([name, { isOpen }]) => !isOpen || around.includes(name))
}
