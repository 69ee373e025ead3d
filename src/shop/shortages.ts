import { onDeed } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { GiftBagManager } from './GiftBagManager'
import { ShopManager, ShopType } from './ShopManager'

// What players are offered when they run short: first the gift for it, if one is live.

/** The dialog, and the place in the shop behind it. */
const dialogs = {
  coins: {
    gift: 'moneyBag',
    desc: '您的金币不足\n前往商店领取吧',
    isLockType: 2,
    shop: ShopType.GoldGift,
    place: 2,
  },
  diamonds: {
    gift: 'diamondBag',
    desc: '您的钻石不足\n前往商店领取吧',
    isLockType: 1,
    shop: ShopType.DiamondGift,
    place: 3,
  },
} as const

onDeed('runShort', (_times, { of, inShop }) => {
  if (of === 'energy') {
    GiftBagManager.Instance.isShowTypeGiftPanel('strengthBag', () =>
      UIManager.Instance.ShowWindow(WindowID.UIStrengthInfoView, 'get'),
    )
  } else offerMore(dialogs[of], inShop)
})

function offerMore(
  { gift, desc, isLockType, shop, place }: (typeof dialogs)['coins' | 'diamonds'],
  inShop?: boolean,
) {
  const okCb = () => {
    if (inShop) EventMonitor.Instance.Dispach(GameEvent.RefreshShopInfoIndx, shop)
    else ShopManager.Instance.open(place)
  }
  GiftBagManager.Instance.isShowTypeGiftPanel(gift, () =>
    UIManager.Instance.ShowWindow(WindowID.UIComTipsView2, { desc, isLockType, okCb, cancelCb: () => {} }),
  )
}
