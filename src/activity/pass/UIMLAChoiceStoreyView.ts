import type { RowId } from '../../framework/ConfigManager'
import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { UIBase, UIType } from '../../framework/UIBase'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'
import { MLAManager } from '../MLAManager'

declare module '../../framework/payloads' {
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
