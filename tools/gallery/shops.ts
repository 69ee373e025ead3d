import { StrengthManager } from '../../src/data/StrengthManager'
import { UserManager } from '../../src/data/UserManager'
import { AppUtils } from '../../src/framework/AppUtils'
import { ConfigManager } from '../../src/framework/ConfigManager'
import { UIManager } from '../../src/framework/UIManager'
import { WindowID } from '../../src/framework/WindowID'
import { ShopManager, ShopType } from '../../src/shop/ShopManager'

const ui = () => UIManager.Instance

/** A player who can afford something, before the top bar shows it. */
function earn(): void {
  Object.assign(UserManager.Instance.getData(), { level: 12, coin: 3420, diamond: 128, skinTicket: 90 })
  Object.assign(StrengthManager.Instance.getData(), { strength: 86 })
  ShopManager.Instance.init(null)
  ui().ShowWindow(WindowID.UITopView)
}

/** The build in which money is taken. */
function takeMoney(): void {
  AppUtils.isVideoVersion = false
  ShopManager.Instance.init(null)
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
  Object.assign(shelf, { dicount: '100|80|100|100|100|100' })
  shop.BuyShopItem(ShopType.DailyBuy, 1)
  shop.BuyShopItem(ShopType.LimitTimeGift, 4)
  shop.RecordVedioTimes(ShopType.DiamondGift, 1)
}

/** The shop with its gifts, as `tools/gallery/samples.ts` lists it. */
export const shops: Record<string, () => void> = {
  UINewShopPanelView: shopAt(1, trade),
  UINewShopPanelView_coins: shopAt(2, trade),
  UINewShopPanelView_diamonds: shopAt(3, trade),
  UINewShopPanelView_money: shopAt(3, takeMoney),
  UIChoiceItemView: () => {
    const choice = ConfigManager.Instance.getDataByID('shopDrop', 3011)!
    const [ids, counts] = [choice.propId, choice.num].map(list => String(list).split(',')[1]!)
    const wordPos = { x: 260, y: 1000 }
    ui().ShowWindow(WindowID.UIChoiceItemView, { wordPos, propData: [ids!, counts!] })
  },
  UISkinSelectView: () => {
    earn()
    ui().ShowWindow(WindowID.UISkinSelectView, { type: 0, prices: 70, index: 3 })
  },
}
