import type { Button } from '../../engine/widgets/Button'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

interface SellParam {
  sellCb: () => unknown
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMergeSellView]: SellParam
  }
}

/** Asks before something rare is sold. */
export class UIMergeSellView extends UIBase<SellParam> {
  sellBtn!: Button
  private sellCb?: () => unknown

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Init(data?: SellParam): void {
    this.sellCb = data?.sellCb
  }

  onSellBtnClick(): void {
    // Hidden at once, so that nobody sells twice.
    this.sellBtn.node.active = false
    this.sellCb?.()
    this.onCloseBtnClick()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIMergeSellView)
  }
}
