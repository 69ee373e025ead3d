import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { ChannalID } from '../../framework/channels'
import type { TextButton } from '../../framework/widgets/buttons'
import { showForemost } from '../../framework/windows/showForemost'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIPrivacyPolicyDesView2]: { hideBtn?: number } | undefined
  }
}

/** The privacy policy with the question whether the player agrees. With `hideBtn` it is only there to be read. */
export class UIPrivacyPolicyDesView2 extends UIBase<{ hideBtn?: number }> {
  confirm!: TextButton
  refuse!: TextButton

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data?: { hideBtn?: number }): void {
    super.Show(data)
    if (!data?.hideBtn) return
    this.refuse.node.active = false
    this.confirm.node.x = 0
    this.confirm.text = '关闭'
  }

  /** Closing the text counts as consent, too: the player has seen it. */
  onConfirmClick(): void {
    const user = UserManager.Instance
    user.setExtraData({ ...user.getExtraData(), policy: 1 })
    UIManager.Instance.DestroyWindow(WindowID.UIPrivacyPolicyDesView2)
  }

  onRefuseClick(): void {
    showForemost(WindowID.UIPolicyConfirmView, {
      desc: '是否退出游戏？',
      cancelCb: () => {
        if (AppUtils.channalID === ChannalID.QQ) PlatAdaptorManager.Instance.exit()
      },
    })
  }
}
