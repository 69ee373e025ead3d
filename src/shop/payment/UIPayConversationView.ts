import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

interface ConversationParam {
  cb: () => void
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIPayConversationView]: ConversationParam
  }
}

/** Explains how to pay in the chat with customer service, and leads there. */
export class UIPayConversationView extends UIBase<ConversationParam> {
  private openChat = () => {}

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: ConversationParam): void {
    super.Show(data)
    this.openChat = data.cb
  }

  onOkClick(): void {
    this.PlayClickAudio()
    this.openChat()
    UIManager.Instance.DestroyWindow(WindowID.UIPayConversationView)
  }
}
