import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import { MLAGear, MLAType } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { MLAManager } from '../MLAManager'
import { cardPrice } from './MLAReward'

interface CardOffer {
  type: MLAGear
  MLAId: RowId
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIPayMLAView]: CardOffer
  }
}

/** Offers the silver or the gold card of a season pass. */
export class UIPayMLAView extends UIBase<CardOffer> {
  heading!: Label
  ka!: Sprite
  btn!: TextButton
  des!: Label
  downTime!: Label
  private offer!: CardOffer

  override onLoad(): void {
    this.UIType = UIType.Dialog
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.tick, this)
    EventMonitor.Instance.on(GameEvent.payCheck, this.OnCloseBtnClicked, this)
    EventMonitor.Instance.on(GameEvent.PaymentsChanged, this.showPrice, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(offer: CardOffer): void {
    super.Show(offer)
    this.offer = offer
    const isGold = offer.type === MLAGear.Gear88
    const name = isGold ? '金卡' : '银卡'
    this.heading.text = name
    this.ka.frame = `prefabs:pass/${isGold ? 'gold' : 'silver'}Card`
    this.btn.wear(isGold ? 'orange' : 'blue')
    this.showPrice()
    const hasEnded = MLAManager.Instance.judgePassOpen(offer.MLAId) === MLAType.End
    this.des.text = hasEnded
      ? `购买${name}可获得对应特权奖励\n（活动已结束，不可获取/使用抽奖券）`
      : `购买${name}\n领取${name}对应特权奖励`
    this.tick()
  }

  private showPrice(): void {
    if (!this.offer) return
    const { MLAId, type } = this.offer
    this.btn.text = cardPrice(MLAId, type)
  }

  private tick(): void {
    if (this.offer) TimeUtils.setTime(MLAManager.Instance.getCanReceiveTime(this.offer.MLAId), this.downTime)
  }

  OnPayBtnClicked(): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    MLAManager.Instance.pay(this.offer.MLAId, this.offer.type)
  }

  OnCloseBtnClicked(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIPayMLAView)
  }
}
