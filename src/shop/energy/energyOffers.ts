import { AdVideoType } from '../../framework/channels'
import { tell } from '../../framework/registers/deeds'
import { CurrencyChangeChannel, CurrencyChangeType, DropTpye } from '../../framework/tables/LevelUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { grantAwards } from '../../rewards/awards'
import { type Outcome, purchase } from '../../rewards/purchase'
import { dealFor } from '../model/deals'
import { BuyState } from '../model/types'
import { ShopManager, ShopType } from '../ShopManager'

/** What is offered when energy runs out: the two goods of the shop's row for energy. */
export enum EnergyOffer {
  Diamonds = 0,
  Video = 1,
}

export interface EnergyDeal {
  energy: number
  /** How often it can still be had today. */
  left: number
  /** In diamonds. */
  price: number
  isDoubling: boolean
}

export function energyDeal(offer: EnergyOffer): EnergyDeal {
  const shop = ShopManager.Instance
  // Asking for the time left refills the shelf on a new day.
  shop.getShopRefreshTimeByType(ShopType.VitalityGift)
  const goods = shop.singlesOf(ShopType.VitalityGift)[offer]!
  const { left, price, kind } = dealFor(ShopType.VitalityGift, offer, goods)
  return { energy: goods.Num, left, price, isDoubling: kind === BuyState.DiamondType }
}

/** Buys energy for diamonds or for a video. `done` may be called much later. */
export function buyEnergy(offer: EnergyOffer, done?: (outcome: Outcome) => void): void {
  const { energy, left, price } = energyDeal(offer)
  if (left <= 0) {
    done?.('failed')
    return
  }
  const isVideo = offer === EnergyOffer.Video
  const channnal = isVideo ? CurrencyChangeChannel.ViewAdGetHp : CurrencyChangeChannel.ViewBuyHp
  const log = [{ type: CurrencyChangeType.GetHp, channnal, count: energy }]
  if (!isVideo) log.unshift({ type: CurrencyChangeType.UseDiamond, channnal, count: price })
  const gives = () => {
    grantAwards({ data: [{ itemType: DropTpye.Strength, Num: energy }], inAni: true })
    ShopManager.Instance.BuyShopItem(ShopType.VitalityGift, offer)
  }
  purchase(
    {
      price: isVideo ? { kind: 'video', place: AdVideoType.Strength } : { kind: 'diamond', amount: price },
      gives,
      reason: 'payStrength',
      log,
    },
    outcome => {
      if (outcome === 'paid') {
        if (isVideo) AnalyticsManager.Instance.sendEvent('popup_till_suc', { type: 'videodGet' })
        else AnalyticsManager.Instance.sendEvent('popup_till_suc2', { type: 'diamondGet' })
        tell('buyEnergy', 1, isVideo ? 'video' : 'diamonds')
      }
      done?.(outcome)
    },
  )
}
