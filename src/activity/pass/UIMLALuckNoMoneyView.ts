import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { setLuckyDrawPic } from '../../rewards/pictures'
import { MLAManager } from '../MLAManager'

interface CardForDiamonds {
  MLAId: RowId
  /** The price in diamonds, and in draw coins. */
  price: number
  count: number
  /** Pays and turns the card. `done` is told whether it did. */
  cb: (done: (isPaid: boolean) => void) => void
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIMLALuckNoMoneyView]: CardForDiamonds
  }
}

/** Offers a card for diamonds to those who have too few draw coins. */
export class UIMLALuckNoMoneyView extends UIBase<CardForDiamonds> {
  text!: Label
  cost!: Label
  coin!: Sprite
  downTime!: Label
  private offer!: CardForDiamonds
  private isPaying = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.tick, this)
    EventMonitor.Instance.on(GameEvent.payCheck, this.OnCloseBtnClicked, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(offer: CardForDiamonds): void {
    super.Show(offer)
    this.offer = offer
    this.text.text = `抽奖券不足${offer.count}张\n是否花费${offer.price}钻石进行抽奖？`
    this.cost.text = `-${offer.price}`
    setLuckyDrawPic(offer.MLAId, this.coin.node)
    this.tick()
  }

  private tick(): void {
    if (this.offer) TimeUtils.setTime(MLAManager.Instance.getCanReceiveTime(this.offer.MLAId), this.downTime)
  }

  onDrawClick(): void {
    if (this.isPaying || !this.takesTaps) return
    this.PlayClickAudio()
    this.isPaying = true
    this.offer.cb(isPaid => {
      this.isPaying = false
      if (isPaid && this.isValid) this.OnCloseBtnClicked()
    })
  }

  OnCloseBtnClicked(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIMLALuckNoMoneyView)
  }
}
