import type { RichText } from '../../engine/widgets/RichText'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { rulesOf } from './rulesText'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIChristmasHelpView]: { actId: RowId }
  }
}

/** The rules of a festival. */
export class UIChristmasHelpView extends UIBase<{ actId: RowId }> {
  rules!: RichText

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { actId: RowId }): void {
    super.Show(data)
    const act = ConfigManager.Instance.getDataByID('act', data.actId)
    if (act?.actRules) this.rules.text = rulesOf(act)
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIChristmasHelpView)
  }
}
