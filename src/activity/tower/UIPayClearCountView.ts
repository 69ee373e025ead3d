import type { Label } from '../../engine/widgets/Label'
import type { Toggle } from '../../engine/widgets/Toggle'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ClimbTowerManager } from '../ClimbTowerManager'
import { buyCoinsAndSweep, coinOffer } from './sweeps'

interface Offer {
  towerId: RowId
  payCount: 1 | 10
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIPayClearCountView]: Offer
  }
}

/** Sells coins, and sweeps with them. */
export class UIPayClearCountView extends UIBase<Offer> {
  price!: Label
  goods!: Label
  buyBtn!: TextButton
  toggle!: Toggle
  private offer!: Offer

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(offer: Offer): void {
    super.Show(offer)
    this.offer = offer
    const { cost, coins } = coinOffer(offer.towerId, offer.payCount)
    this.price.text = `是否花费${cost}`
    this.goods.text = `购买${coins}金币并获赠${offer.payCount}次高\n级清扫机会？`
  }

  onPayBtnClicked(): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    const { towerId, payCount } = this.offer
    buyCoinsAndSweep(towerId, payCount, () => {
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'coin', node: this.buyBtn.node })
      this.onCloseBtnClicked()
    })
  }

  onCloseBtnClicked(): void {
    if (this.toggle.isChecked) ClimbTowerManager.Instance.changeIsNoTip(this.offer.towerId)
    UIManager.Instance.DestroyWindow(WindowID.UIPayClearCountView)
  }
}
