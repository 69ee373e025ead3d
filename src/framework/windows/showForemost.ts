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
  // If it were still open, it would keep its old buttons, and the video or share that they ask for.
  ui.DestroyWindow(id)
  ui.ShowWindow(id, data, window => {
    window.node.zIndex = UIType.Guide + 100
    window.isForemost = true
    // A finger that is still on a button below would press it, and might close all dialogs.
    for (const touch of touches.all) touches.cancel(touch.id)
  })
}
