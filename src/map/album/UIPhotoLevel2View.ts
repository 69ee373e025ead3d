import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

/** The photo album: its groups, one below the other. */
export class UIPhotoLevel2View extends UIBase {
  list!: scrollViewIntegrate

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.list.framingLoad(ConfigManager.Instance.getDataByLimit('photo', () => true))
  }

  OnCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIPhotoLevel2View)
  }
}
