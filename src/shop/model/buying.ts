import { boards } from '../../data/boards'
import { progress } from '../../data/progress'
import { UserManager } from '../../data/UserManager'
import { tell } from '../../framework/registers/deeds'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { CurrencyChangeChannel, CurrencyChangeType, DropTpye } from '../../framework/tables/LevelUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { grantAwards } from '../../rewards/awards'
import { amountOf } from '../../rewards/kinds'
import { type Outcome, type Price, purchase } from '../../rewards/purchase'
import { reportChoice, ShopManager } from '../ShopManager'
import { type Deal, dealFor, groupDealFor, orderFor } from './deals'
import { BuyState, type ShopItemInfo } from './types'

type Done = (outcome: Outcome) => void

/** What the wallets hold flies to them; items fly to the board. All else is shown by the popup. */
const flying = [DropTpye.Coin, DropTpye.Diamonds, DropTpye.Strength, DropTpye.Prop]
export const fliesToCounter = ({ itemType }: AwardItemInfo) => flying.includes(itemType)

/** A choice in which nothing is chosen yet. */
export const isOpenChoice = ({ itemType, replacePropId }: AwardItemInfo) =>
  itemType === DropTpye.choice && !replacePropId

/** What the player gets of the goods: from a choice, the thing chosen. The shelf keeps the whole choice. */
export function resolveChoice(goods: ShopItemInfo): ShopItemInfo {
  if (goods.itemType !== DropTpye.choice) return { ...goods }
  const { choices, ...rest } = goods
  return { ...rest, itemType: DropTpye.Prop, itemId: Number(goods.replacePropId), Num: amountOf(goods) }
}

/** The wallet that a price is taken from. Videos, money and tickets go other ways. */
function walletFor({ kind, price: amount }: Deal): Price | undefined {
  if (kind === BuyState.GetFree) return { kind: 'free' }
  if (kind === BuyState.DiamondType || kind === BuyState.Diamond) return { kind: 'diamond', amount }
  if (kind !== BuyState.GetByAd && kind !== BuyState.RMB && kind !== BuyState.SkinTicket) {
    return { kind: 'coin', amount }
  }
  return undefined
}

/** Whether a deal still stands: a second tap, or the end of the period, may have come during the payment. */
const isSame = (deal: Deal, now: Deal) => now.isForSale && now.kind === deal.kind && now.price === deal.price

function report(name: string, about: Record<string, number | string>): void {
  AnalyticsManager.Instance.sendEvent(name, {
    ...about,
    commonLevel: UserManager.Instance.getLevel(),
    activityLevel: boards().standing(progress().activity() ?? 0)?.level ?? 0,
  })
}

// Goods one by one

/** Buys one of the goods. Looks that cost tickets are sold by their own dialog. */
export function buyGoods(shopType: number, index: number, goods: ShopItemInfo, done?: Done): void {
  const shop = ShopManager.Instance
  const deal = dealFor(shopType, index, goods)
  if (!deal.isForSale || isOpenChoice(goods)) {
    done?.('failed')
    return
  }
  const item = resolveChoice(goods)
  shop.subDataToSrever(shopType, false, deal.kind)
  if (deal.kind === BuyState.RMB) {
    shop.rmbCost(deal.product, orderFor('shopItem', shopType, index, deal.left, item), done)
    return
  }
  if (deal.kind === BuyState.GetByAd) {
    watchFor(deal, 'shopVideo', item, shopType, index, outcome => {
      if (outcome === 'paid') tellVideo(item)
      done?.(outcome)
    })
    return
  }
  const price = walletFor(deal)
  if (!price) return
  const gives = () => {
    if (!isSame(deal, dealFor(shopType, index, goods))) return false
    if (fliesToCounter(item)) {
      const activityId = shop.getShopInfo(shopType)?.activityId
      grantAwards({ msg: 'shopItem', data: [item], activityId, isHead: true, inAni: true })
      shop.BuyShopItem(shopType, index, deal.kind, deal.price, item)
    } else {
      shop.deliverGoods('shop', item, shopType, index, deal.kind, deal.price)
    }
    return true
  }
  const log = recordsFor(item).map(record => ({ ...record, shopType, shopIndex: index }))
  purchase({ price, gives, reason: 'shopitem', inShop: true, log }, outcome => {
    if (outcome === 'paid') {
      if (price.kind === 'diamond') tellDiamonds(item)
      reportChoice([item], deal.product, false)
      shop.subDataToSrever(shopType, true, deal.kind)
      report('shangpin_daoju', { propId: item.itemId ?? 0 })
    }
    done?.(outcome)
  })
}

function recordsFor({ itemType }: ShopItemInfo) {
  const used = (channnal: CurrencyChangeChannel) => ({ type: CurrencyChangeType.UseDiamond, channnal })
  if (itemType === DropTpye.Coin) {
    const got = { type: CurrencyChangeType.GetGoldCoin, channnal: CurrencyChangeChannel.ShopGetGold }
    return [used(CurrencyChangeChannel.ShopBuyGold), got]
  }
  if (itemType === DropTpye.Strength) {
    const got = { type: CurrencyChangeType.GetHp, channnal: CurrencyChangeChannel.ShopGetHp }
    return [used(CurrencyChangeChannel.ShopBuyHp), got]
  }
  return itemType === DropTpye.Prop ? [used(CurrencyChangeChannel.ShopBuyProp)] : []
}

function tellDiamonds({ itemType }: ShopItemInfo): void {
  if (itemType === DropTpye.Strength) tell('buyEnergy', 1, 'diamonds')
  if (itemType === DropTpye.Prop) tell('buyItem')
}

function tellVideo({ itemType }: ShopItemInfo): void {
  if (itemType === DropTpye.Strength) tell('buyEnergy', 1, 'video')
  if (itemType === DropTpye.Diamonds) tell('earnDiamonds')
}

/** Shows the next of the videos that it takes. After the last of several, another tap brings the goods. */
function watchFor(
  deal: Deal,
  msg: string,
  items: ShopItemInfo | ShopItemInfo[],
  shopType: number,
  index: number,
  done?: Done,
): void {
  const shop = ShopManager.Instance
  if (deal.videos === 1) {
    shop.playVedio(items, shopType, index, deal.kind, deal.videos, () => done?.('paid'))
  } else if (deal.watched < deal.videos) {
    shop.playVedioNumType(shopType, index)
  } else {
    shop.deliverGoods(msg, items, shopType, index, deal.kind, deal.videos)
    done?.('paid')
  }
}

// Groups

/** The names of a group's source in reports, by the place and the way of payment. */
const sources = {
  shop: { free: 'shopVideo', coin: 'shopCoin', diamond: 'shopdiamond', reason: 'shopGroup' },
  screen: { free: 'showLbVideo', coin: 'showLbCoin', diamond: 'showLbDiamond', reason: 'shopItem' },
}

/** Buys a group whole, in the shop or from the window of a gift. */
export function buyGroup(
  shopType: number,
  index: number,
  group: ShopItemInfo[],
  place: keyof typeof sources,
  done?: Done,
): void {
  const shop = ShopManager.Instance
  const deal = groupDealFor(shopType, index)
  if (!deal.isForSale || group.some(isOpenChoice)) {
    done?.('failed')
    return
  }
  const items = group.map(resolveChoice)
  const source = sources[place]
  const finish = (outcome: Outcome) => {
    if (outcome === 'paid') reportChoice(items, deal.product, true)
    done?.(outcome)
  }
  shop.subDataToSrever(shopType, false, deal.kind)
  report('shangpin_libao', { shopId: shopType })
  if (deal.kind === BuyState.RMB) {
    // The choice is reported on delivery.
    shop.rmbCost(deal.product, orderFor('shopGroup', shopType, index, deal.left, items), done)
    return
  }
  if (deal.kind === BuyState.GetByAd) {
    watchFor(deal, source.free, items, shopType, index, finish)
    return
  }
  const price = walletFor(deal)
  if (!price) return
  const gives = () => {
    if (!isSame(deal, groupDealFor(shopType, index))) return false
    shop.deliverGoods(
      source[price.kind as 'free' | 'coin' | 'diamond'],
      items,
      shopType,
      index,
      deal.kind,
      deal.price,
    )
    return true
  }
  purchase({ price, gives, reason: source.reason, inShop: true }, finish)
}
