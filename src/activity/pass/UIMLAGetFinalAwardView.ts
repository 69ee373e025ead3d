import type { Label } from '../../engine/widgets/Label'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMLAGetFinalAwardView]: { isOpen: boolean }
  }
}

/** The player has found the grand prize of a storey. */
export class UIMLAGetFinalAwardView extends UIBase<{ isOpen: boolean }> {
  text!: Label
  note!: Label

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { isOpen: boolean }): void {
    super.Show(data)
    this.text.text = data.isOpen
      ? '恭喜！已抽得本层大奖! 可以开启下一层翻牌抽奖啦'
      : '恭喜！已抽得本层大奖!\n已到达最高层！'
    this.note.text = data.isOpen ? '(开启后也可回到本层继续抽取剩余奖励)' : '（可选择未集齐的层继续翻牌！）'
  }

  OnCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIMLAGetFinalAwardView)
  }
}
