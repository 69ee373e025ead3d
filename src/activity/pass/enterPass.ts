import type { RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

/** From the map, or from the board, into a season pass, and back there afterwards. */
export function enterPass(MLAId: RowId, from = WindowID.UIMapView): void {
  const change = { preWindows: [from], nextWindow: WindowID.UIMLAView, enterWindow: from, MLAId }
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
}
