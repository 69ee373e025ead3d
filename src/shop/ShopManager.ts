import type { SpriteFrame } from '../engine/assets/types'
import { AppUtils } from '../framework/AppUtils'
import { AdVideoType, ChannalID } from '../framework/channels'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import type { RowId, RowOf } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { instanceOf } from '../host/instances'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { TAManager } from '../platform/TAManager'
import { grantAndShowAwards } from '../rewards/awards'
import { deliver, type Order, type Outcome, purchase } from '../rewards/purchase'
import { ScreenGifts } from './model/ScreenGifts'
import { BuyState, type ShopItemInfo, type ShopRecord, ShopType, valueFor } from './model/types'

export { ShopType, shopKeys } from './model/types'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.RefreshShopInfoIndx]: [shopType?: number]
  }
  interface WindowPayloads {
    /** The place from which the shop is opened: 1, 2 for coins, 3 for diamonds, or an activity. */
    [WindowID.UINewShopPanelView]: number
  }
}

/** What is needed to deliver the shop's goods once they are paid for. */
export interface ShopOrder {
  recordData: ShopItemInfo | ShopItemInfo[]
  shopType: number
  shopIndex: number
}

/** The price that is reported for goods that nobody paid for. */
const unpaidPrice = 10

/** What analytics call the blocks, and what they call the ways to pay. */
const reportNames: Record<number, string> = {
  [ShopType.SelectGift]: 'shop_jingxuan',
  [ShopType.DailyBuy]: 'shop_meiri',
  [ShopType.LimitTimeGift]: 'shop_xianshi',
  [ShopType.SupriseGift]: 'shop_taojiuhuo',
  [ShopType.SpecialGift]: 'shop_chaoneng',
  [ShopType.VitalityGift]: 'shop_tili',
  [ShopType.DiamondGift]: 'shop_zuanshi',
  [ShopType.GoldGift]: 'shop_jinbi',
  [ShopType.SelectGift1]: 'shop_jingxuan',
  [ShopType.TreasureChest]: 'shop_chaozhibaoxiang',
  [ShopType.TreasureTrial]: 'shop_zhenpinshiyon',
  [ShopType.BestSellingGift]: 'shop_changxiaolibao',
  [ShopType.BestSellingHpAndDiamond]: 'shop_tizuanchangxiang',
  [ShopType.FoodGift]: 'shop_shiwu',
  [ShopType.HpAndAccGift]: 'shop_tilijiasu',
  [ShopType.DeliverVegetablesHome]: 'shop_soncaihuijia',
  [ShopType.FoodOverproduction]: 'shop_shiwujiachan',
  [ShopType.FoodSupermarket]: 'shop_shiwuchaoshi',
  [ShopType.ActivityProp]: 'shop_huodondaoju',
  [ShopType.SuperpowerProp]: 'shop_chaonengdaoju',
}
const coinWords = { type: 'goldGet', name: '金币' }
const diamondWords = { type: 'diamondGet', name: '钻石' }
const payWords: Partial<Record<BuyState, { type: string; name: string }>> = {
  [BuyState.GetFree]: { type: 'free', name: '免费' },
  [BuyState.GlodType1]: coinWords,
  [BuyState.GlodType2]: coinWords,
  [BuyState.GlodType3]: coinWords,
  [BuyState.Glod]: coinWords,
  [BuyState.DiamondType]: diamondWords,
  [BuyState.Diamond]: diamondWords,
  [BuyState.GetByAd]: { type: 'videoGet', name: '广告' },
  [BuyState.RMB]: { type: 'rmbGet', name: '人名币' },
}

/** The shop: what it sells, what was bought, and how it is reported. */
export class ShopManager extends ScreenGifts {
  static get Instance(): ShopManager {
    return instanceOf(ShopManager)
  }

  private playerClubPic: SpriteFrame | null = null

  constructor() {
    super()
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { ShopManagerr: this })
  }

  /** Opens the shop from a place: a number out of its shelves' `placeType`. A build without its window shows a tip. */
  open(place: number): void {
    UIManager.Instance.ShowWindow(WindowID.UINewShopPanelView, place, undefined, () =>
      UIManager.Instance.ShowTips('小店还在装修，过些天再来吧'),
    )
  }

  /** The blocks that are sold where the shop is opened from this place, in their order. */
  shelvesAt(place: number): ShopRecord[] {
    const isHere = ({ isShow, placeType }: RowOf<'shop'>) => isShow !== 1 && placeType.includes(place)
    return this.rows()
      .filter(isHere)
      .flatMap(({ id }) => this.getShopInfoByType(id) ?? [])
      .filter(({ ShopItems }) => ShopItems.length > 0)
      .sort((a, b) => a.sortId - b.sortId)
  }

  // Buying

  /** Counts a purchase and reports it. */
  BuyShopItem(
    shopType: number,
    index: number,
    buyState?: BuyState,
    price = 0,
    items: ShopItemInfo | ShopItemInfo[] = [],
  ): void {
    this.countPurchase(shopType, index)
    const words = buyState === undefined ? undefined : payWords[buyState]
    const title = this.getShopInfo(shopType)?.shopTitle
    TAManager.Instance.track('shop_buy', {
      shop_id: shopType,
      shop_name: (valueFor(title, index) || title?.join('|')) ?? '',
      cons_token_id: words ? buyState : 0,
      cons_token_name: words?.name ?? '免费',
      cons_token_num: words ? price : 0,
      get_item_detail: [items].flat().map(({ itemId, itemType, Num }) => ({
        ...(itemId !== 0 && { item_id: itemId }),
        ...(itemType && { item_name: DropTpye[itemType] }),
        ...(Num && { item_num: Num }),
      })),
    })
  }

  /** Reports that something of a block was touched, or has been bought. */
  subDataToSrever(shopType: number, success = false, buyState = BuyState.GetByAd): void {
    const [name, words] = [reportNames[shopType], payWords[buyState]]
    if (name && words) {
      AnalyticsManager.Instance.sendEvent(name + (success ? 'suc' : 'click'), { type: words.type })
    }
  }

  /** Shows one of the videos that goods ask for, and counts it. */
  playVedioNumType(shopType: number, index: number, callback?: () => void): void {
    this.watch(shopType, () => this.RecordVedioTimes(shopType, index), callback)
  }

  /** Sells for a single video. */
  playVedio(
    items: ShopItemInfo | ShopItemInfo[],
    shopType: number,
    index: number,
    buyState: BuyState,
    price: number,
    callback?: () => void,
  ): void {
    this.watch(
      shopType,
      () => this.deliverGoods('shopVideo', items, shopType, index, buyState, price),
      callback,
    )
  }

  private watch(shopType: number, gives: () => void, callback?: () => void): void {
    purchase({ price: { kind: 'video', place: AdVideoType.Shop }, gives, reason: 'shopVideo' }, outcome => {
      if (outcome !== 'paid') return
      this.subDataToSrever(shopType, true)
      callback?.()
    })
  }

  /** Gives what was paid for, shows it and counts the purchase, all in one save. */
  deliverGoods(
    msg: string,
    items: ShopItemInfo | ShopItemInfo[],
    shopType: number,
    index: number,
    buyState: BuyState,
    price: number,
  ): void {
    SectionStorage.Instance.inOneSave(() => {
      const activityId = this.getShopInfo(shopType)?.activityId
      const exter = { shopType, shopIndex: index }
      grantAndShowAwards({ msg, data: [items].flat(), activityId, isHead: true, exter })
      this.BuyShopItem(shopType, index, buyState, price, items)
    })
  }

  /** Delivers goods, or a group of them, that were paid for with money. False when there are none. */
  RMBCostCallBack(
    items: ShopItemInfo | ShopItemInfo[] | undefined,
    shopType: number,
    index: number,
    isGroup: boolean,
    price: number,
  ): boolean {
    if (!items) return false
    this.subDataToSrever(shopType, false, BuyState.RMB)
    this.deliverGoods('shopRmb', items, shopType, index, BuyState.RMB, price)
    reportChoice([items].flat(), shopType, isGroup)
    return true
  }

  /** Sells for money. The sale named in the order delivers after the payment, perhaps after a restart. */
  rmbCost(goodid: RowId = 0, order: Order, done?: (outcome: Outcome) => void): void {
    if (AppUtils.channalID === ChannalID.Web) {
      const isGranted = this.testAward(order)
      done?.(isGranted ? 'paid' : 'failed')
      return
    }
    purchase({ price: { kind: 'money', product: goodid }, gives: order, reason: order.sale }, done)
  }

  /** Nobody can pay in a browser: what is sold for money in the shop and its gifts is given there. */
  testAward({ sale, about }: Order): boolean {
    const isGiven = ['test', 'levelGiftBag', 'shopItem', 'shopGroup'].includes(sale)
    const gives = { sale, about: { ...(about as object), price: unpaidPrice } }
    return isGiven && deliver({ gives, reason: sale })
  }

  // The players' club

  getPlayerClubPic(): SpriteFrame | null {
    return this.playerClubPic
  }

  setPlayerClubPic(picture: SpriteFrame): void {
    this.playerClubPic = picture
  }
}

/** Reports what the player has picked out of several things. */
export function reportChoice(items: AwardItemInfo[], giftId: RowId, isGroup: boolean): void {
  const choice = items.find(({ replacePropId }) => replacePropId)?.replacePropId
  if (!choice) return
  const selectPropId = isGroup ? JSON.stringify({ item0: choice }) : choice
  AnalyticsManager.Instance.sendEvent('chooseBuy', { giftId, selectPropId })
}
