import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

/** Explains how one pays in the conversation with the customer service, and leads there. */
export class UIPayConversationView extends UIBase<{ cb: () => void }> {
  private openChat = () => {}

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { cb: () => void }): void {
    super.Show(data)
    this.openChat = data.cb
  }

  onOkClick(): void {
    this.PlayClickAudio()
    this.openChat()
    UIManager.Instance.DestroyWindow(WindowID.UIPayConversationView)
  }
}
