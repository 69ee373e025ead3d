import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'

/** The privacy policy, to read. */
export class UIPrivacyPolicyDesView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Window
  }

  onBackClick(): void {
    UIManager.Instance.DestroyWindow(this.WindowID)
  }
}
