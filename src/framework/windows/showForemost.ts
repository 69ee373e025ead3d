import { touches } from '../../engine/input/touches'
import type { PayloadOf } from './payloads'
import { UIType } from './UIBase'
import { UIManager } from './UIManager'
import type { WindowID } from './WindowID'

/**
 * Opens a window that has to be answered before the game can go on: no talk, guide or offer lies over it, whichever
 * comes first.
 */
export function showForemost<Id extends WindowID>(id: Id, data?: PayloadOf<Id>): void {
  const ui = UIManager.Instance
  // A question that is already open would pass its buttons on to this one, with what they ask for first.
  ui.DestroyWindow(id)
  ui.ShowWindow(id, data, window => {
    window.node.zIndex = UIType.Guide + 100
    window.isForemost = true
    // A finger that is still on a button below would press it, and might close all dialogs.
    for (const touch of touches.all) touches.cancel(touch.id)
  })
}
