import { isOwned } from '../../rewards/kinds'
import { isBeingPaid, type Order } from '../../rewards/purchase'
import { yuanFor } from '../../rewards/worth'
import { ShopManager, type ShopOrder } from '../ShopManager'
import { BuyState, numberFor, type ShopItemInfo, ShopType, valueFor } from './types'

/** What one of the goods, or a group of them, costs now. */
export interface Deal {
  kind: BuyState
  /** In the currency of its kind, without the videos. */
  price: number
  /** How often it can still be bought in this period. */
  left: number
  /** How often it can be bought in each period; infinite without a limit. */
  maxPurchases: number
  /** Videos that it takes, and how many of them were watched. */
  videos: number
  watched: number
  /**
   * The product in the table `pay`, and whether payments for all that is left are under way. Goods without a
   * limit say so during any payment, but can still be bought.
   */
  product: number
  isBeingPaid: boolean
  isForSale: boolean
}

/** Limits from this number on mean that there is none. */
const noLimit = 91
/** How much dearer some goods get with each purchase. */
const steps: Partial<Record<BuyState, number>> = {
  [BuyState.GlodType1]: 10,
  [BuyState.GlodType2]: 15,
  [BuyState.GlodType3]: 20,
}
/** What costs nothing in any currency. */
const isUnpriced = (kind: BuyState) => kind === BuyState.GetFree || kind === BuyState.GetByAd

/** The order for what is sold for money, by its shelf and its place there. */
export function orderFor(
  sale: 'shopItem' | 'shopGroup',
  shopType: number,
  shopIndex: number,
  left: number,
  recordData: ShopItemInfo | ShopItemInfo[] = [],
): Order {
  const about: ShopOrder = { recordData, shopType, shopIndex }
  return { sale, about, limit: { of: { shopType, shopIndex }, left } }
}

/** In percent of the full price. */
export function discountOf(shopType: number, index: number): number {
  return numberFor(ShopManager.Instance.getShopInfo(shopType)?.dicount, index) || 100
}

/** A slot for a look that tickets open. */
export const isLockedSlot = ({ itemId, itemType, pricetype }: ShopItemInfo) =>
  pricetype === BuyState.SkinTicket && !itemId && !itemType

/** The deal for goods that are sold one by one. */
export function dealFor(shopType: number, index: number, goods: ShopItemInfo): Deal {
  const shop = ShopManager.Instance
  const row = shop.getShopInfo(shopType)
  const bought = shop.getCurShopItemBuyTime(shopType, index)
  const limit = numberFor(row?.shopNums, index)
  const maxPurchases = limit >= noLimit ? Number.POSITIVE_INFINITY : limit
  const [kind, base] = tagOf(shopType, index, goods)
  const price = priceOf(kind, base, bought, discountOf(shopType, index))
  const left = Math.max(maxPurchases - bought, 0)
  return {
    kind,
    price,
    left,
    maxPurchases,
    videos: kind === BuyState.GetByAd ? numberFor(row?.vedioNum, index) || 1 : 0,
    watched: shop.getVedioTimes(shopType)[index] ?? 0,
    product: numberFor(row?.goodid, index),
    isBeingPaid:
      kind === BuyState.RMB &&
      isBeingPaid(orderFor('shopItem', shopType, index, Number.isFinite(left) ? left : 1)),
    isForSale: left > 0 && !isLockedSlot(goods) && !isOwned(goods) && (price > 0 || isUnpriced(kind)),
  }
}

/** How it is paid for, and the price on its tag: goods that were drawn bring their own. */
function tagOf(shopType: number, index: number, goods: ShopItemInfo): [kind: BuyState, price: number] {
  if (shopType === ShopType.LimitTimeGift) {
    const isGold = ShopManager.Instance.getRandomGiftByIndex(3)[index]?.isGold === 1
    return isGold ? [BuyState.Glod, goods.Goldprices ?? 0] : [BuyState.Diamond, goods.Diamondprices ?? 0]
  }
  if (shopType === ShopType.LimitTimeSkinGift) return [goods.pricetype ?? BuyState.GetFree, goods.prices ?? 0]
  const row = ShopManager.Instance.getShopInfo(shopType)
  const [kind, price] = [numberFor(row?.btnType, index), numberFor(row?.itemPrice, index)]
  return [kind, kind === BuyState.RMB ? yuanFor(numberFor(row?.goodid, index)) : price]
}

function priceOf(kind: BuyState, base: number, bought: number, percent: number): number {
  if (base <= 0 || isUnpriced(kind)) return 0
  if (kind === BuyState.DiamondType) return base * 2 ** bought
  if (kind === BuyState.Diamond || kind === BuyState.Glod) return Math.ceil(base * (percent / 100))
  return base + (steps[kind] ?? 0) * bought
}

/** The deal for a group that is bought whole. Its price is the same each time. */
export function groupDealFor(shopType: number, index: number): Deal {
  const shop = ShopManager.Instance
  const isSelected = shopType === ShopType.SelectGift
  const row = isSelected ? shop.getCurSelectGiftData() : shop.getShopInfo(shopType)
  const kind: BuyState = valueFor(row?.btnType, index) ?? (isSelected ? BuyState.GetByAd : 0)
  const limit =
    isSelected || kind === BuyState.GetFree ? 1 : numberFor(shop.getShopInfo(shopType)?.shopNums, index)
  const maxPurchases = limit || 1
  const left = Math.max(maxPurchases - shop.getCurShopItemBuyTime(shopType, index), 0)
  const written = isSelected
    ? (shop.getCurSelectGiftPrice(index) ?? 0)
    : numberFor(shop.getShopInfo(shopType)?.itemPrice, index)
  const price = kind === BuyState.RMB ? yuanFor(row?.goodid[index]) : written
  return {
    kind,
    price: isUnpriced(kind) ? 0 : price,
    left,
    maxPurchases,
    videos: kind === BuyState.GetByAd ? numberFor(row?.vedioNum, index) || 1 : 0,
    watched: shop.getVedioTimes(shopType)[index] ?? 0,
    product: row?.goodid[index] || 0,
    isBeingPaid: kind === BuyState.RMB && isBeingPaid(orderFor('shopGroup', shopType, index, left)),
    isForSale: left > 0 && !!row && (isUnpriced(kind) || price > 0),
  }
}
