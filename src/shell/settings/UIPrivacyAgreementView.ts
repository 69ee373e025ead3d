import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { storeConsent } from './consent'

/** Asks for consent to the privacy policy, over the statement. Without it the game ends. */
export class UIPrivacyAgreementView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.Window
  }

  onPrivacyClick(): void {
    UIManager.Instance.ShowWindow(WindowID.UIPrivacyPolicyDesView)
  }

  onDisagreeClick(): void {
    PlatAdaptorManager.Instance.exit()
  }

  onAgreeClick(): void {
    storeConsent(true)
    UIManager.Instance.DestroyWindow(WindowID.UIPrivacyAgreementView)
  }
}
