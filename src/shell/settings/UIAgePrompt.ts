import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

/** Says for which ages the game is made. */
export class UIAgePrompt extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  onBackClick(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIAgePrompt)
  }
}
