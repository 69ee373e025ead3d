import { SevenDayHappyManager, TaskEnum } from '../../activity/SevenDayHappyManager'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import { AdVideoType } from '../../framework/channels'
import { EventMonitor } from '../../framework/EventMonitor'
import { GameEvent } from '../../framework/GameEvent'
import { CurrencyChangeChannel, CurrencyChangeType, MergeType } from '../../framework/LevelUtils'
import { log } from '../../framework/log'
import { UIBase, UIType } from '../../framework/UIBase'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'
import type { TextButton } from '../../framework/widgets/buttons'
import { GuideManager } from '../../guide/GuideManager'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { ShopManager, ShopType } from '../../shop/ShopManager'
import { CurrencyNumChangeManager } from '../CurrencyNumChangeManager'
import { StrengthManager } from '../StrengthManager'
import { UserManager } from '../UserManager'

declare module '../../framework/payloads' {
  interface WindowPayloads {
    [WindowID.UIStrengthInfoView]: string | undefined
  }
}

/** The two goods of the shop's row for energy. */
enum Offer {
  Diamonds = 0,
  Video = 1,
}
/** Energy of each, where the shop doesn't say. */
const usualEnergy = [50, 40]
/** How the shop marks a price that doubles with each purchase. */
const doubling = 4

/** Where among the shop's gifts those stand that are offered together with energy. */
const giftPlace = 6
/** The hint that players get once: a mark of the main board's guides, and the step of the guide's window. */
const hint = { board: 1, mark: 3, step: 39 }

/** Explains energy ("info"), or offers more when there is too little ("get"). */
export class UIStrengthInfoView extends UIBase<string> {
  title!: Label
  diamondBtn!: TextButton
  videoBtn!: TextButton
  /** All that belongs to the video. */
  videoOffer!: Node
  addStrengthNum!: Label
  addStrengthNum1!: Label
  leftNum1!: RichText
  leftNum2!: RichText
  strengthIcon!: Node

  private price = 0
  private purchasesLeft = 0
  private energy = usualEnergy
  private showsHint = false
  /** Its buttons stand in their places. Until then a tap was meant for the board, and must not buy anything. */
  private isSettled = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.refreshData()
  }

  override Show(reason?: string): void {
    super.Show(reason)
    this.title.text = reason === 'info' ? '体力说明' : '体力不足'
    this.offerGift()
    this.isSettled = false
    this.OnShow = () => {
      this.isSettled = true
      this.giveHint()
    }
  }

  private offerGift(): void {
    if (!UserManager.Instance.checkSystemIsOpen('showLB')) return
    const shopType = ShopManager.Instance.getCurScreenShopType(giftPlace)
    if (shopType)
      UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType, isInStrength: true })
  }

  private giveHint(): void {
    const user = UserManager.Instance
    if (user.getActivityGuidStep(hint.board, hint.mark)) return
    if (user.getEnterMergeType() !== MergeType.Common) return
    this.showsHint = true
    user.setActivityGuidStep(hint.board, hint.mark)
    GuideManager.Instance.show({ step: hint.step })
  }

  refreshData(): void {
    const shop = ShopManager.Instance
    const row = shop.getShopInfo(ShopType.VitalityGift)
    const goods = shop.getShopInfoByType(ShopType.VitalityGift)?.ShopItems ?? []
    this.energy = usualEnergy.map((usual, offer) => Number(goods[offer]?.Num ?? usual))
    const limits = String(row?.shopNums ?? '').split('|')
    const bought = (offer: Offer) => shop.getCurShopItemBuyTime(ShopType.VitalityGift, offer)
    const left = (offer: Offer) => (Number(limits[offer]) || 0) - bought(offer)

    this.purchasesLeft = left(Offer.Diamonds)
    this.leftNum1.text = leftText(this.purchasesLeft)
    this.leftNum2.text = leftText(left(Offer.Video))
    this.videoOffer.active = left(Offer.Video) > 0

    const first = (value: unknown) => String(value ?? '').split('|')[0]!
    const isDoubling = Number(first(row?.btnType)) === doubling
    this.price = Number(first(row?.itemPrice)) * (isDoubling ? 2 ** bought(Offer.Diamonds) : 1)
    this.diamondBtn.text = isDoubling ? `x${this.price}` : first(row?.itemPrice)
    this.addStrengthNum.text = `+${this.energy[Offer.Diamonds]}`
    this.addStrengthNum1.text = `+${this.energy[Offer.Video]}`
  }

  onDiamondClick(): void {
    if (!this.isSettled) return
    this.PlayClickAudio()
    this.endHint()
    if (this.purchasesLeft <= 0) {
      UIManager.Instance.ShowTips('今日钻石兑换体力次数达上限，明天再试吧!')
      return
    }
    const { price } = this
    UserManager.Instance.useDiamond(price, false, 'payStrength', isPaid => {
      if (!isPaid) {
        log.info('钻石不足')
        return
      }
      const type = CurrencyChangeType.UseDiamond
      const channnal = CurrencyChangeChannel.ViewBuyHp
      CurrencyNumChangeManager.Instance.recordChange({ type, channnal, count: price })
      this.give(Offer.Diamonds, channnal)
      AnalyticsManager.Instance.sendEvent('popup_till_suc2', { type: 'diamondGet' })
      SevenDayHappyManager.Instance.taskRecord(TaskEnum.DiamondPayHp, 1)
    })
  }

  private endHint(): void {
    if (!this.showsHint || GuideManager.Instance.curGuideState !== 'new') return
    GuideManager.Instance.hide()
    this.showsHint = false
  }

  onVideoClick(): void {
    if (!this.isSettled) return
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.showVideoAd(AdVideoType.Strength, isWatched => {
      if (!isWatched) return
      this.give(Offer.Video, CurrencyChangeChannel.ViewAdGetHp)
      AnalyticsManager.Instance.sendEvent('popup_till_suc', { type: 'videodGet' })
      SevenDayHappyManager.Instance.taskRecord(TaskEnum.ShowAdGetHp, 1)
    })
  }

  /** The answer of the server, or the end of the video, may come when this window has gone: what is paid is given. */
  private give(offer: Offer, channnal: CurrencyChangeChannel): void {
    const count = this.energy[offer]!
    CurrencyNumChangeManager.Instance.recordChange({ type: CurrencyChangeType.GetHp, channnal, count })
    StrengthManager.Instance.addStrength(count, true)
    ShopManager.Instance.BuyShopItem(ShopType.VitalityGift, offer)
    if (!this.isValid) return
    EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'strength', node: this.strengthIcon })
    this.refreshData()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIStrengthInfoView)
    UIManager.Instance.DestroyWindow(WindowID.UIOpenScreenGiftView)
  }
}

function leftText(count: number): string {
  return `剩余<color=#FF501B>${count}</color>次`
}
