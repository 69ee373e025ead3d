import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'

/** Offers to put the game on the phone's desktop. */
export class UIDeskTopView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  onAddClick(): void {
    PlatAdaptorManager.Instance.deskTopInstalled(() => {})
  }

  onCloseClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIDeskTopView)
  }
}
