import type { EditBox } from '../../engine/widgets/EditBox'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { type MailEntry, MailManager } from './MailManager'

/** Takes a gift code and hands out what it is worth. */
export class UIRedeemCodeView extends UIBase {
  codeBox!: EditBox

  private codes: MailEntry[] = []

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.codes = MailManager.Instance.getRedeemCodeData()
  }

  onConfirmBtnClick(): void {
    this.PlayClickAudio()
    // Copied codes often have spaces around them.
    const text = this.codeBox.text.trim()
    const code = this.codes.find(({ content }) => String(content) === text)
    if (!code?.reward) UIManager.Instance.ShowTips('兑换码错误或已过期')
    else if (MailManager.Instance.redeem(code)) this.codeBox.text = ''
    else UIManager.Instance.ShowTips('该兑换码使用过了~')
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIRedeemCodeView)
  }
}
