import { StrengthManager } from '../../data/StrengthManager'
import { UserManager } from '../../data/UserManager'
import { taps } from '../../engine/input/taps'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ShopManager } from '../ShopManager'
import { buyEnergy, EnergyOffer, energyDeal } from './energyOffers'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIStrengthInfoView]: string | undefined
  }
}

/** The place of the gifts that are offered together with energy. */
const giftPlace = 6

const barWidth = 364

/** How long after a late answer somebody may still be tapping for the old price. */
const unseenSeconds = 0.25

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
  /** What comes back by itself, and when. */
  bar!: Node
  amount!: Label
  unit!: Label
  time!: Label

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.refreshData()
  }

  override Show(reason?: string): void {
    super.Show(reason)
    this.title.text = reason === 'info' ? '体力说明' : '体力不足'
    this.offerGift()
    this.OnShow = () => tellGuides('energyShown', { isReady: StrengthManager.Instance.getStrength() < 1 })
  }

  override update(): void {
    const energy = StrengthManager.Instance
    const [now, cap] = [energy.getStrength(), energy.getAutoStrength()]
    this.amount.text = `${now}/${cap}`
    this.bar.width = barWidth * Math.min(now / cap, 1)
    this.time.text = energy.canAutoStrength()
      ? TimeUtils.cdTimeToString2(energy.getStrengthAutoTime())
      : '已满'
  }

  private offerGift(): void {
    if (!UserManager.Instance.checkSystemIsOpen('showLB')) return
    const shopType = ShopManager.Instance.getCurScreenShopType(giftPlace)
    if (shopType)
      UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType, isInStrength: true })
  }

  refreshData(): void {
    this.unit.text = `+${SettingUtils.auto_strength_unit ?? 1}`
    const [byDiamonds, byVideo] = [energyDeal(EnergyOffer.Diamonds), energyDeal(EnergyOffer.Video)]
    this.leftNum1.text = leftText(byDiamonds.left)
    this.leftNum2.text = leftText(byVideo.left)
    this.videoOffer.active = byVideo.left > 0
    this.diamondBtn.text = `${byDiamonds.isDoubling ? 'x' : ''}${byDiamonds.price}`
    this.addStrengthNum.text = `+${byDiamonds.energy}`
    this.addStrengthNum1.text = `+${byVideo.energy}`
  }

  onDiamondClick(): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    tellGuides('energyBought')
    if (energyDeal(EnergyOffer.Diamonds).left > 0) this.buy(EnergyOffer.Diamonds)
    else UIManager.Instance.ShowTips('今日钻石兑换体力次数达上限，明天再试吧!')
  }

  onVideoClick(): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    this.buy(EnergyOffer.Video)
  }

  /** The window may be gone when the server answers or the video ends. */
  private buy(offer: EnergyOffer): void {
    let isLate = false
    buyEnergy(offer, outcome => {
      if (outcome !== 'paid' || !this.isValid) return
      const effect = { effectName: 'strength', node: this.strengthIcon }
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, effect)
      this.refreshData()
      // Whoever has tapped on while the server was asked hasn't seen the next price yet.
      if (isLate) taps.noteChange(unseenSeconds)
    })
    isLate = true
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
