import type { Label } from '../../engine/widgets/Label'
import type { Toggle } from '../../engine/widgets/Toggle'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { DropTpye } from '../../framework/tables/LevelUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { grantAwards } from '../../rewards/awards'
import { purchase } from '../../rewards/purchase'
import { ClimbTowerManager } from '../ClimbTowerManager'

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
    const { cost, coins } = this.terms
    this.price.text = `是否花费${cost}`
    this.goods.text = `购买${coins}金币并获赠${offer.payCount}次高\n级清扫机会？`
  }

  private get terms(): { cost: number; coins: number } {
    const { towerId, payCount } = this.offer
    const row = ConfigManager.Instance.getDataByID('toweract', towerId)
    const cost = (payCount === 1 ? row?.mugenonedrop : row?.mugentendrop) ?? 0
    return { cost, coins: (row?.towerbuygold ?? 0) * payCount }
  }

  onPayBtnClicked(): void {
    this.PlayClickAudio()
    const { towerId, payCount } = this.offer
    const { cost, coins } = this.terms
    const tower = ClimbTowerManager.Instance
    const gives = () => {
      if (tower.secondsLeft(towerId) <= 0 || !this.isValid) return false
      const node = this.buyBtn.node
      grantAwards({ msg: 'payClearCount', data: [{ itemType: DropTpye.Coin, Num: coins }], inAni: true })
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'coin', node })
      tower.changeLoopPayGetDrawsCount(towerId, payCount)
      this.onCloseBtnClicked()
      EventMonitor.Instance.Dispach(GameEvent.LoopPayDrawsCount, { count: payCount })
      return true
    }
    purchase({ price: { kind: 'diamond', amount: cost }, gives, reason: 'payClearCount' })
  }

  onCloseBtnClicked(): void {
    if (this.toggle.isChecked) ClimbTowerManager.Instance.changeIsNoTip(this.offer.towerId)
    UIManager.Instance.DestroyWindow(WindowID.UIPayClearCountView)
  }
}
