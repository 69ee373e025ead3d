import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'

/** Asks for a good rating, in the host's own view. */
export class UICommentView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  onConfirmClick(): void {
    PlatAdaptorManager.Instance.channelExtraFunc('openRatingViewInApp')
  }

  onCloseClick(): void {
    UIManager.Instance.DestroyWindow(WindowID.UICommentView)
  }
}
