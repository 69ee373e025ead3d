import { StrengthManager } from '../../src/data/StrengthManager'
import { UserManager } from '../../src/data/UserManager'
import { AppUtils } from '../../src/framework/AppUtils'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { ConfigUtils } from '../../src/framework/tables/ConfigUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { GiftBagManager } from '../../src/shop/GiftBagManager'
import type { UINewShopPanelView } from '../../src/shop/panel/UINewShopPanelView'
import { ShopManager, ShopType } from '../../src/shop/ShopManager'

const ui = () => UIManager.Instance

/** Gives the player money to spend, before the top bar shows it. */
function earn(): void {
  Object.assign(UserManager.Instance.getData(), {
    level: 12,
    lastGuidStepID: 99,
    coin: 3420,
    diamond: 128,
    skinTicket: 90,
  })
  Object.assign(StrengthManager.Instance.getData(), { strength: 86 })
  ShopManager.Instance.init(null)
  ui().ShowWindow(WindowID.UITopView)
}

/** Switches to a build that takes money. */
function takeMoney(): void {
  AppUtils.isVideoVersion = false
  ShopManager.Instance.init(null)
}

function openLevelGift(): void {
  GiftBagManager.Instance.getData().levelBag[9] = Date.now() - 3_600_000
  GiftBagManager.Instance.init(GiftBagManager.Instance.getData())
  GiftBagManager.Instance.showLevelGift(9)
}

const shopAt =
  (place: number, prepare = () => {}) =>
  () => {
    earn()
    prepare()
    ui().ShowWindow(WindowID.UINewShopPanelView, place)
  }

/** Some things are sold out, some are cheaper, and some videos were watched. */
function trade(): void {
  const shop = ShopManager.Instance
  const shelf = shop.getShopInfo(ShopType.TreasureChest)!
  Object.assign(shelf, { dicount: [100, 80, 100, 100, 100, 100] })
  shop.BuyShopItem(ShopType.DailyBuy, 1)
  shop.BuyShopItem(ShopType.LimitTimeGift, 4)
  shop.RecordVedioTimes(ShopType.DiamondGift, 1)
}

/** Opens a window whose place has these shelves only. */
const shelvesIn =
  (window: WindowID.UITodayBenefitsView | WindowID.UISkinShopView, place: number, ...shelves: number[]) =>
  () => {
    earn()
    for (const shelf of shelves)
      Object.assign(ShopManager.Instance.getShopInfo(shelf)!, { placeType: [place] })
    trade()
    ui().ShowWindow(window, place)
  }
const { DailyBuy, DiamondGift, GoldGift, LimitTimeSkinGift } = ShopType

/** The shop with its gifts, as `tools/gallery/samples.ts` lists it. */
export const shops: Record<string, () => void> = {
  UINewShopPanelView: shopAt(1, trade),
  UINewShopPanelView_looks: () => {
    earn()
    ui().ShowWindow<UINewShopPanelView>(WindowID.UINewShopPanelView, 1, window =>
      window.list.scrollToAnchor({ y: 0 }),
    )
  },
  UINewShopPanelView_coins: shopAt(2, trade),
  UINewShopPanelView_diamonds: shopAt(3, trade),
  UINewShopPanelView_money: shopAt(3, takeMoney),
  UITodayBenefitsView: shelvesIn(WindowID.UITodayBenefitsView, 4, DiamondGift),
  UITodayBenefitsView_two: shelvesIn(WindowID.UITodayBenefitsView, 4, DiamondGift, GoldGift),
  UITodayBenefitsView_more: shelvesIn(WindowID.UITodayBenefitsView, 4, DailyBuy, DiamondGift, GoldGift),
  UISkinShopView: shelvesIn(WindowID.UISkinShopView, 5, LimitTimeSkinGift, 21),
  UIChoiceItemView: () => {
    const { choices = [] } = ConfigUtils.getItemInfoByDropId(3011)[1]!
    ui().ShowWindow(WindowID.UIChoiceItemView, { wordPos: { x: 260, y: 1000 }, choices })
  },
  UILevelGiftBagView: () => {
    earn()
    takeMoney()
    openLevelGift()
  },
  UILevelGiftBagView_videos: () => {
    earn()
    openLevelGift()
    GiftBagManager.Instance.recordGiftBagVedioData('levelBag', 9)
  },
  UILevelGiftBagView_short: () => {
    earn()
    GiftBagManager.Instance.isShowTypeGiftPanel('moneyBag', () => {})
  },
  UIOpenScreenGiftView: () => {
    earn()
    takeMoney()
    ui().ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: 12002 })
  },
  UIOpenScreenGiftView_single: () => {
    earn()
    takeMoney()
    ui().ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: 11001, uiType: 1 })
  },
  UIOpenScreenGiftView_energy: () => {
    earn()
    takeMoney()
    UserManager.Instance.getData().activityGuidStep = {}
    ui().ShowWindow(WindowID.UIStrengthInfoView, 'get')
  },
  UIScreenGiftBagView: () => {
    const gifts = ConfigManager.Instance.getDataList('showLB')!
    for (const [index, id] of [12001, 12002, 12003].entries())
      gifts[101 + index] = { ...gifts[id]!, id: 101 + index }
    earn()
    takeMoney()
    ui().ShowWindow(WindowID.UIScreenGiftBagView)
  },
  UIBalloonGiftView: () => {
    earn()
    takeMoney()
    ui().ShowWindow(WindowID.UIBalloonGiftView)
  },
  UIMapView_gifts: () => {
    earn()
    takeMoney()
    const shop = ShopManager.Instance
    shop.getCurScreenShopType(1)
    shop.setBalloonLastShowTime(11001)
    GiftBagManager.Instance.getData().levelBag[8] = Date.now() - 3_600_000
    ui().DestroyWindow(WindowID.UIMapView)
    ui().ShowWindow(WindowID.UIMapView)
  },
  UISkinSelectView: () => {
    earn()
    ui().ShowWindow(WindowID.UISkinSelectView, { type: 0, prices: 70, index: 3 })
  },
}
