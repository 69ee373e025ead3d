import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import type { RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MLAManager } from '../MLAManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMLAChoiceStoreyView]: { MLAId: RowId }
  }
}

/** All storeys of the draw, to go up and down. */
export class UIMLAChoiceStoreyView extends UIBase<{ MLAId: RowId }> {
  list!: scrollViewIntegrate

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { MLAId: RowId }): void {
    super.Show(data)
    this.list.framingLoad(MLAManager.Instance.draw.allStoreys(data.MLAId))
  }

  OnCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIMLAChoiceStoreyView)
  }
}
