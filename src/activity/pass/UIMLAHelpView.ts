import type { Label } from '../../engine/widgets/Label'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MLAManager } from '../MLAManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMLAHelpView]: { passId: RowId }
  }
}

/** What a season pass is about, and its rules. */
export class UIMLAHelpView extends UIBase<{ passId: RowId }> {
  heading!: Label
  text!: Label

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { passId: RowId }): void {
    super.Show(data)
    const { title = '', des = '' } = ConfigManager.Instance.getDataByID('MainlineActivity', data.passId) ?? {}
    this.heading.text = title
    // Where no cards are sold, nothing is said of them.
    const lines = des.split('\n').filter(line => MLAManager.Instance.sellsCards || !line.startsWith('银卡'))
    this.text.text = lines.join('\n')
  }

  OnCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIMLAHelpView)
  }
}
