import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

/** Says that there are presents for whoever invites friends. */
export class UIInviteFriendView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.isPlayAnim = true
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIInviteFriendView)
  }
}
