import { ConfigManager } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'

/** Asks for consent where the host shows the policy and the agreement itself. */
export class UIPolicyView extends UIBase {
  override onLoad(): void {
    this.UIType = UIType.SDK
  }

  onPrivacyClick(): void {
    PlatAdaptorManager.Instance.channelExtraFunc('privacyPolicyEvent')
  }

  onUserClick(): void {
    PlatAdaptorManager.Instance.channelExtraFunc('userAgreementEvent')
  }

  onDisagreeClick(): void {
    PlatAdaptorManager.Instance.exit()
  }

  onAgreeClick(): void {
    ConfigManager.Instance.setLocalStorage('policyState', true)
    UIManager.Instance.DestroyWindow(WindowID.UIPolicyView)
  }
}
