// What this part registers with the rest of the game. It imports managers, never views.
import './besides/mapEntries'
import './besides/sales'
import './payment/money'
import './offers/mapEntries'
import './shortages'
import { UserManager } from '../data/UserManager'
import { SpriteFrame } from '../engine/assets/types'
import { AppUtils } from '../framework/AppUtils'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { onDeed } from '../framework/registers/deeds'
import { defineRedDot } from '../framework/registers/RedManager'
import { isPlayerBusy } from '../framework/registers/screens'
import { defineOffers, definePreloadedWindows, defineStartStep } from '../framework/registers/start'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import { guideEnd } from '../framework/tables/LevelUtils'
import { onceClosed } from '../framework/windows/onceClosed'
import { WindowID } from '../framework/windows/WindowID'
import { offerInTown } from '../guide/townFree'
import { host } from '../host/Host'
import { describePlayer } from '../platform/TAManager'
import { grantAndShowAwards } from '../rewards/awards'
import { defineSale } from '../rewards/purchase'
import { GiftBagManager, type GiftOrder } from './GiftBagManager'
import { balloonGift, numberFor } from './model/types'
import { PayManager } from './payment/PayManager'
import { ShopManager, type ShopOrder } from './ShopManager'
import { WeeklyCardManager } from './WeeklyCardManager'

defineRedDot('ShopRed', (_, isSeen) => !isSeen)

defineOffers(1, () => ShopManager.Instance.getSreenShowQueue(1) ?? [])
/** Whether the balloon is due now. `isItsLevel` gets the lowest level to which it comes. */
function isBalloonDue(isItsLevel: (minLevel: number) => boolean): boolean {
  const shop = ShopManager.Instance
  return (
    !isPlayerBusy() &&
    shop.checkBalloonTodayShow(balloonGift) &&
    isItsLevel(shop.getBalloonLevel(balloonGift)) &&
    shop.checkIsBalloonTime(balloonGift)
  )
}

defineOffers(3, () => {
  const user = UserManager.Instance
  const isDue = () => isBalloonDue(minLevel => user.getLevel() >= minLevel)
  return user.checkSystemIsOpen('activity') ? [{ window: WindowID.UIBalloonGiftView, isDue }] : []
})
/** The balloon also comes when the player has just reached its level, after the celebration. */
onDeed('reachLevel', () => {
  const isNow = isBalloonDue(minLevel => UserManager.Instance.getLevel() === minLevel)
  if (isNow) {
    onceClosed(WindowID.UILevelInfoView, () => offerInTown(WindowID.UIBalloonGiftView))
  }
})

definePreloadedWindows([WindowID.UINewShopPanelView], true)
defineStartStep({
  name: 'dir',
  failure: 'PreloadIcon fail',
  run(done) {
    const user = UserManager.Instance
    const isOpen = user.getGuidStepID() >= guideEnd && user.getLevel() > 3
    if (isOpen) ConfigUtils.preloadImgAtlas('shop', done)
    else done()
  },
})

/** Preloads the pictures of the weekly card, which no layout names, after everything that the start needs. */
defineStartStep({
  name: 'weeklyCard',
  failure: 'Preload weeklyCard fail',
  run(done) {
    const cards = WeeklyCardManager.Instance
    const card = cards.cardOf(cards.getCurrentWeeklyId())
    const isSold = !AppUtils.isVideoVersion && UserManager.Instance.checkSystemIsOpen('weeklyCard')
    const pictures = card && isSold ? [card.titleImg, card.bg_Img] : []
    host.after(5000, () => {
      for (const path of pictures) LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, () => {})
    })
    done()
  },
})

describePlayer(() => ({ total_pay_amount: PayManager.Instance.getTotalPayAmount() }))

onDeed('reachLevel', () => GiftBagManager.Instance.refreshLevelGiftByLv())
onDeed('finishOrder', () => GiftBagManager.Instance.refreshLvGiftByTask())

// Delivers what was sold for money, once the payment has come.
defineSale('test', ({ awardData }: { awardData: AwardItemInfo[] }) =>
  grantAndShowAwards({ data: awardData, isHead: true }),
)
defineSale('shopItem', (order: PaidOrder) => deliverGoods(order, false))
defineSale('shopGroup', (order: PaidOrder) => {
  ShopManager.Instance.setLifeTimes(order.shopType, order.shopIndex)
  return deliverGoods(order, true)
})
defineSale('levelGiftBag', ({ giftName, giftId, recordAwardData, ...offered }: GiftOrder) =>
  GiftBagManager.Instance.RMBCostCallBack(giftName, giftId, recordAwardData, offered),
)

type PaidOrder = ShopOrder & { price?: number }

function deliverGoods({ recordData, shopType, shopIndex, price }: PaidOrder, isGroup: boolean): boolean {
  const shop = ShopManager.Instance
  const paid = price ?? numberFor(shop.getShopInfo(shopType)?.itemPrice, shopIndex)
  return shop.RMBCostCallBack(recordData, shopType, shopIndex, isGroup, paid)
}
