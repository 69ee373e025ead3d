import type { Label } from '../../engine/widgets/Label'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMLALuckDrawHelpView]: { MLAId: RowId }
  }
}

/** The rules of the cards in a season pass. */
export class UIMLALuckDrawHelpView extends UIBase<{ MLAId: RowId }> {
  heading!: Label
  text!: Label

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { MLAId: RowId }): void {
    super.Show(data)
    this.text.text = ConfigManager.Instance.getDataByID('luckyRule', data.MLAId)?.rule ?? ''
  }

  OnCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIMLALuckDrawHelpView)
  }
}
