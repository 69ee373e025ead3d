import { UIBase, UIType } from '../../framework/UIBase'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'

/** For whom the game is made. */
export class UIAgePrompt extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  onBackClick(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIAgePrompt)
  }
}
