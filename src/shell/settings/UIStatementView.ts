import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import type { Toggle } from '../../engine/widgets/Toggle'
import { AppUtils } from '../../framework/AppUtils'
import { ChannalID } from '../../framework/channels'
import { phrase } from '../../framework/text/phrases'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { host } from '../../host/Host'
import { hasConsent, storeConsent } from './consent'

/** Channels whose players agree in a separate window, and may refuse. */
const askingChannels = [ChannalID.Oppo, ChannalID.Vivo, ChannalID.WX]

/** What players should know before they begin, with their consent to it. */
export class UIStatementView extends UIBase {
  toggleRow!: Node
  toggle!: Toggle
  refuse!: Button
  confirm!: Button

  private readonly asks = askingChannels.includes(AppUtils.channalID)

  override onLoad(): void {
    this.UIType = UIType.Window
  }

  /** Skips the usual opening: no other window is there yet. */
  override Show(): void {
    this.toggleRow.active = !this.asks
    this.refuse.node.active = this.asks
    this.confirm.node.width = this.asks ? 247 : 397
    this.confirm.node.x = this.asks ? 162 : 0
    if (!this.asks) this.toggle.isChecked = hasConsent()
    else if (!hasConsent()) UIManager.Instance.ShowWindow(WindowID.UIPrivacyAgreementView)
  }

  onToggleClick(): void {
    storeConsent(this.toggle.isChecked)
  }

  onConfirmClick(): void {
    if (!this.asks && !this.toggle.isChecked) {
      UIManager.Instance.ShowTips(phrase('test.confirmTip3'))
      return
    }
    UIManager.Instance.DestroyWindow(WindowID.UIStatementView)
    UIManager.Instance.ShowWindow(AppUtils.isLogin ? WindowID.UILoginView : WindowID.UILoading)
  }

  onRefuseClick(): void {
    host.exit()
  }
}
