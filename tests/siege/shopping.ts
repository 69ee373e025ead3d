import { ClimbTowerManager } from '../../src/activity/ClimbTowerManager'
import { MLAManager } from '../../src/activity/MLAManager'
import { buySweep, priceOf } from '../../src/activity/tower/sweeps'
import { ConfigManager, type RowId } from '../../src/framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../../src/framework/tables/ConfigUtils'
import { DropTpye, MLAGear, MLAType } from '../../src/framework/tables/LevelUtils'
import { GiftBagManager } from '../../src/shop/GiftBagManager'
import { GrowthfundManager } from '../../src/shop/GrowthfundManager'
import { LoopShopManager } from '../../src/shop/LoopShopManager'
import { buyGoods, buyGroup, resolveChoice } from '../../src/shop/model/buying'
import { type Deal, dealFor, groupDealFor } from '../../src/shop/model/deals'
import { BuyState, type ShopItemInfo } from '../../src/shop/model/types'
import { ShopManager } from '../../src/shop/ShopManager'
import { noCard, WeeklyCardManager } from '../../src/shop/WeeklyCardManager'
import type { Order } from './Books'
import { type Deed, doing } from './Deed'
import type { Dice } from './Dice'
import { goodsOf, sum, takenFrom, times } from './goods'

const table = () => ConfigManager.Instance

/** All that is on sale now, for whatever it costs. */
export function offers(dice: Dice): Deed[] {
  const all = [
    ...shelves(dice),
    ...levelGifts(),
    ...weeklyCard(),
    ...fund(),
    ...passCards(),
    ...pedlar(),
    ...towers(),
  ]
  return all.map(deed => ({ ...deed, isEager: !!deed.product }))
}

function dealOf({ kind, price, product }: Deal, awards: AwardItemInfo[]): Pick<Deed, 'gives' | 'product'> {
  const gives = goodsOf(awards)
  if (kind === BuyState.RMB) return { gives, product }
  const wallet = takenFrom[kind]
  return { gives: wallet ? sum(gives, { [wallet]: -price }) : gives }
}

/** The shop in the town, and the gifts that come to the player. */
function shelves(dice: Dice): Deed[] {
  const shop = ShopManager.Instance
  const gifts = [
    ...[1, 2, 3, 4, 5, 6].map(place => shop.getCurScreenShopType(place)),
    ...[0, 7].flatMap(place => shop.getExtraScreenShopType('mla', place) ?? []),
    ...[0, 1, 7].flatMap(place => shop.getExtraScreenShopType('activity', place) ?? []),
  ]
  const types = new Set([
    ...[1, 2, 3].flatMap(place => shop.shelvesAt(place).map(one => one.shopType)),
    ...gifts,
  ])
  types.delete(0)
  return [...types].flatMap(type => {
    shop.getShopRefreshTimeByType(type)
    const choose = (goods: ShopItemInfo) => {
      if (goods.itemType !== DropTpye.choice) return goods
      return { ...goods, replacePropId: dice.pick(goods.choices ?? [])?.[0] }
    }
    const singles = shop.singlesOf(type).flatMap((shown, index): Deed[] => {
      const goods = choose(shown)
      const deal = dealFor(type, index, goods)
      if (!deal.isForSale) return []
      const what = `goods ${index} of shelf ${type}`
      return [
        { what, ...dealOf(deal, [resolveChoice(goods)]), act: done => buyGoods(type, index, goods, done) },
      ]
    })
    const groups = shop.groupsOf(type).flatMap((shown, index): Deed[] => {
      const group = shown.map(choose)
      const deal = groupDealFor(type, index)
      if (!deal.isForSale || shop.checkLifeTimes(type)?.[index] === false) return []
      const what = `group ${index} of shelf ${type}`
      const act: Deed['act'] = done => buyGroup(type, index, group, 'shop', done)
      return [{ what, ...dealOf(deal, group.map(resolveChoice)), act }]
    })
    return [...singles, ...groups]
  })
}

function levelGifts(): Deed[] {
  const gifts = GiftBagManager.Instance
  return gifts.getMainViewBtns().flatMap((id): Deed[] => {
    const deal = gifts.dealOf('levelBag', id)
    if (!deal?.isMoney || !gifts.getCurLeftTime(id)) return []
    const act = () => ShopManager.Instance.rmbCost(deal.product, gifts.orderFor('levelBag', id))
    return [{ what: `gift ${id} of a level`, product: deal.product, gives: goodsOf(deal.awards), act }]
  })
}

/** The pedlar offers one thing after the other. */
function pedlar(): Deed[] {
  const shop = LoopShopManager.Instance
  return shop.refreshOpenShops().flatMap((id): Deed[] => {
    const reward = shop.getCurAwardId(id) ?? 0
    const price = shop.priceOf(reward)
    if (!price) return []
    const isMoney = price.kind === 'money'
    const cost = isMoney || price.kind === 'video' ? {} : { [`${price.kind}s`]: -price.amount }
    const product = isMoney ? shop.rewardOf(reward)!.payId : undefined
    const act: Deed['act'] = done => shop.buy(id, reward, done)
    return [
      {
        what: `step ${reward} of pedlar ${id}`,
        product,
        gives: sum(goodsOf(shop.itemsOf(reward)), cost),
        act,
      },
    ]
  })
}

/** Floor by floor. None is sold for money. */
function towers(): Deed[] {
  const manager = ClimbTowerManager.Instance
  return manager.running().flatMap(({ id }): Deed[] => {
    manager.openTotal(id)
    const floor = manager.getCurTowerData(id)
    const price = priceOf(id, 1)
    if (!floor || price.kind === 'video' || price.kind === 'money') return []
    const what = `floor ${manager.getCurProgress(id) + 1} of tower ${id}`
    const gives = goodsOf(manager.awardsOf([floor]))
    const cost = 'amount' in price ? { [`${price.kind}s`]: -price.amount } : {}
    return [
      doing(what, sum(gives, cost), () => {
        const before = manager.getCurProgress(id)
        buySweep(id, price, 1)
        return manager.getCurProgress(id) > before
      }),
    ]
  })
}

function weeklyCard(): Deed[] {
  const cards = WeeklyCardManager.Instance
  const id = cards.getCurrentWeeklyId()
  if (id === noCard || cards.getPlayerWeeklyById(id)) return []
  const gives = sum(goodsOf(cards.getGetNowListById(id)), times(7, goodsOf(cards.getEveryDayListById(id))))
  const product = cards.cardOf(id)!.payId
  return [{ what: `weekly card ${id}`, product, gives, act: () => cards.payForWeeklyCard(id, () => {}) }]
}

function fund(): Deed[] {
  const fund = GrowthfundManager.Instance
  if (fund.judgeIsPay()) return []
  const gives = sum(
    ...fund.rungs.map(({ fundaward }) => goodsOf(ConfigUtils.getItemInfoByDropId(fundaward, 'drop'))),
  )
  const product = 10_001
  return [{ what: 'fund', product, gives, unique: onceOnly('fund', product), act: () => fund.buy() }]
}

function passCards(): Deed[] {
  const passes = MLAManager.Instance
  return passes.getActivity(MLAType.Open).flatMap(id =>
    [MLAGear.Gear30, MLAGear.Gear88].flatMap((gear, index): Deed[] => {
      const product = table().getDataByID('MainlineActivity', id)?.payId[index]
      if (!product || passes.judgeIsUnlock(id, gear)) return []
      const what = `${MLAGear[gear]} of pass ${id}`
      return [
        {
          what,
          product,
          gives: { [what]: 1 },
          unique: onceOnly(what, product),
          act: () => passes.pay(id, gear),
        },
      ]
    }),
  )
}

/** Whoever pays for it again gets diamonds, as many for each yuan as in the largest pack that this money buys. */
function onceOnly(name: string, product: RowId): Order['unique'] {
  const { dropIds, itemPrice, goodid } = table().getDataByID('shop', 7)!
  const yuan = yuanFor(product)
  const packs = dropIds.flatMap((drop, index) =>
    goodid[index]
      ? [{ price: itemPrice[index]!, diamonds: ConfigUtils.getItemInfoByDropId(drop)[0]!.Num }]
      : [],
  )
  const pack = packs.findLast(({ price }) => price <= yuan) ?? packs[0]!
  return { name, instead: { diamonds: Math.ceil((yuan * pack.diamonds) / pack.price) } }
}

export const yuanFor = (product: RowId) => table().getDataByID('pay', product)!.price
