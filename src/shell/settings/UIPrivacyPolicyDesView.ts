import { UIBase, UIType } from '../../framework/UIBase'
import { UIManager } from '../../framework/UIManager'

/** The privacy policy, to read. */
export class UIPrivacyPolicyDesView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Window
  }

  onBackClick(): void {
    UIManager.Instance.DestroyWindow(this.WindowID)
  }
}
