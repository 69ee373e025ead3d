import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { beingPaidText, isBeingPaid } from '../../rewards/purchase'
import { GiftBagManager, type GiftDeal, type GiftParam } from '../GiftBagManager'
import type { ButtonFace } from '../panel/PriceButton'
import { ShopManager } from '../ShopManager'
import type { OfferCard } from './OfferCard'

const tickSeconds = 0.2

/** Offers the gift of a level, or one for a player who runs short of something. */
export class UILevelGiftBagView extends UIBase<GiftParam> {
  card!: OfferCard
  private gift!: GiftParam

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.card.onBuy = () => this.onBtnGet()
    EventMonitor.Instance.on(GameEvent.RefreshLevelGift, this.refreshPanelData, this)
    EventMonitor.Instance.on(GameEvent.PaymentsChanged, this.refreshPanelData, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    EventMonitor.Instance.Dispach(GameEvent.RefreshLevelGiftBtn)
  }

  override Show(gift: GiftParam): void {
    super.Show(gift)
    this.gift = gift
    this.refreshPanelData()
    this.schedule(this.tick, tickSeconds)
  }

  private refreshPanelData(): void {
    const { giftName, giftId } = this.gift
    const gifts = GiftBagManager.Instance
    const deal = gifts.dealOf(giftName, giftId)
    if (!deal) return
    const { title, awards, isMoney, videos, watched, textPrice } = deal
    const isLong = !isMoney && videos > 1
    this.card.show(
      {
        title,
        goods: awards,
        face: isBeingPaid(gifts.orderFor(giftName, giftId))
          ? { look: 'green', text: beingPaidText }
          : buttonFaceOf(deal),
        time: this.leftTime(),
        line: isMoney ? textPrice : isLong ? '观看指定数量视频，可免费获得礼包' : '',
        limit: isLong ? `看${watched}/${videos}次可领取` : '限购1次',
        videos: isMoney ? undefined : { all: videos, watched },
      },
      (cell, goods) => cell.SetData2(goods),
    )
  }

  private leftTime(): string {
    if (this.gift.giftName !== 'levelBag') return ''
    return TimeUtils.cdTimeToString(GiftBagManager.Instance.getCurLeftTime(this.gift.giftId) ?? 0)
  }

  /** Closes the window when the gift's time is up. */
  private readonly tick = () => {
    const { giftName, giftId } = this.gift
    if (giftName !== 'levelBag' || !this.isOpen) return
    if (GiftBagManager.Instance.getCurLeftTime(giftId) === 0) {
      UIManager.Instance.DestroyWindow(WindowID.UILevelGiftBagView)
    } else this.card.showTime(this.leftTime())
  }

  onBtnGet(): void {
    const gifts = GiftBagManager.Instance
    const { giftName, giftId } = this.gift
    const deal = gifts.dealOf(giftName, giftId)
    if (!deal || !this.isOpen) return
    const { isMoney, product, videos, watched, awards } = deal
    if (isMoney) ShopManager.Instance.rmbCost(product, gifts.orderFor(giftName, giftId))
    else if (watched >= videos) gifts.claim(giftName, giftId)
    else gifts.playVedioShow(giftName, giftId, videos === 1 ? awards : undefined)
  }

  onBtnClose(): void {
    if (!this.isOpen || !this.takesTaps) return
    this.PlayClickAudio()
    this.gift.callFunc?.()
    UIManager.Instance.DestroyWindow(WindowID.UILevelGiftBagView)
  }
}

function buttonFaceOf({ isMoney, price, videos, watched }: GiftDeal): ButtonFace {
  if (isMoney) return { look: 'green', text: `${price}元` }
  if (watched >= videos) return { look: 'green', text: '免费' }
  return { look: 'green', text: videos > 1 ? `视频${watched}/${videos}` : '免费', sign: 'video' }
}
