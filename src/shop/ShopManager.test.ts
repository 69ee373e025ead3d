import { beforeEach, expect, test, vi } from 'vitest'
import { type Player, rulesOnly } from '../../tests/kit/rulesOnly'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { MathUtils } from '../framework/MathUtils'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager, type RowOf } from '../framework/tables/ConfigManager'
import { DropTpye } from '../framework/tables/LevelUtils'
import { MergeManager } from '../merge/MergeManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { TAManager } from '../platform/TAManager'
import { grantAwards } from '../rewards/awards'
import { TaskManager } from '../tasks/TaskManager'
import { buyGoods, buyGroup } from './model/buying'
import { dealFor, groupDealFor } from './model/deals'
import { openSlot } from './model/looks'
import { leftOfPeriod } from './model/periods'
import type { ShopItemInfo } from './model/types'
import { buttonFaceOf } from './panel/PriceButton'
import { ShopManager, ShopType } from './ShopManager'

const shop = () => ShopManager.Instance
const user = () => UserManager.Instance
/** A time in China, on the day on which the tests play. */
const at = (text: string) => Date.parse(`${text}+08:00`)
const morning = at('2027-03-01T09:00:00')
const hour = 3_600_000

let player: Player
beforeEach(async () => {
  vi.restoreAllMocks()
  player = await rulesOnly(undefined, { now: morning })
})

const restart = async () => {
  player = await rulesOnly(player.storage, { now: player.host.now() })
}

/** The build in which money and gifts exist. */
function withMoney(): void {
  AppUtils.isVideoVersion = false
  shop().init(null)
}

/** Lets a block say something other than its row. */
function rewrite(fields: Partial<RowOf<'shop'>>): void {
  const row = shop().getShopInfo(ShopType.GoldGift)!
  vi.spyOn(shop(), 'getShopInfo').mockReturnValue({ ...row, ...fields })
}

test.each([
  ['05:59:59', 360, 0, 1],
  ['06:00:00', 360, 0, 21_600],
  ['17:00:00', 1000, 0, 58_800],
  ['17:00:00', 20_000, 0, 25_200],
  ['17:00:00', 0, 4, 54_000],
  ['17:00:00', 0, 0, 0],
])(
  'at %s in China a period of %i minutes or %i times six hours has %i seconds left',
  (time, r1, r2, left) => {
    expect(leftOfPeriod(r1, r2, at(`2027-03-04T${time}`), at('2027-03-01T23:10:00'))).toBe(left)
  },
)

test('a new player finds every shelf stocked, with a countdown unless its period never ends', async () => {
  const { shopRef, randomGift, isGetFirstGift } = shop().getData()
  expect([randomGift[1], isGetFirstGift, randomGift[3].length]).toEqual([1, 1, 6])
  expect(
    shop()
      .groupsOf(ShopType.SelectGift)
      .map(group => group.length),
  ).toEqual([2, 4])
  expect(shopRef[ShopType.LimitTimeGift]).toBe(at('2027-03-01T12:00:00'))
  expect(shop().getShopRefreshTimeByType(ShopType.LimitTimeGift)).toBe(3 * 3600)
  // A gift of the screen is a block, too, whose period begins with the first look.
  expect([shop().getShopInfo(12001)?.showType, shopRef[12001]]).toEqual([2, undefined])
  expect(shop().getShopRefreshTimeByType(12001)).toBeGreaterThan(0)
  rewrite({ resetTime1: 0 })
  expect(shop().getShopRefreshTimeByType(99)).toBe(0)
  vi.restoreAllMocks()
  expect(shop().getShopRefreshTimeByType(99)).toBeUndefined()
})

test('prices rise with each purchase or carry a discount, as the table row says', () => {
  const goods: ShopItemInfo = { itemType: DropTpye.Coin, itemId: 2, Num: 1 }
  const price = (btnType: number, itemPrice: number, ...dicount: number[]) => {
    shop().getData().shop = {}
    rewrite({ btnType: [btnType], itemPrice: [itemPrice], dicount, shopNums: [91] })
    return Array.from({ length: 4 }, () => {
      const deal = dealFor(ShopType.GoldGift, 0, goods)
      shop().BuyShopItem(ShopType.GoldGift, 0)
      return deal.price
    })
  }
  expect(price(1, 100)).toEqual([100, 110, 120, 130])
  expect(price(2, 100)).toEqual([100, 115, 130, 145])
  expect(price(4, 10)).toEqual([10, 20, 40, 80])
  expect([price(6, 100, 55)[0], price(8, 25, 28)[0], price(6, 100)[0]]).toEqual([56, 8, 100])
  // The discount is only for prices that stay the same.
  expect(price(2, 100, 55)[0]).toBe(100)
})

test('each purchase is charged and delivered once, up to a limit that the next period resets', async () => {
  const [chests, index] = [ShopType.TreasureChest, 0]
  const goods = shop().singlesOf(chests)[index]!
  user().addDiamond(970)
  const outcomes: string[] = []
  const buy = () => buyGoods(chests, index, goods, outcome => outcomes.push(outcome))
  buy()
  await restart()
  buy()
  buy()
  expect(outcomes).toEqual(['paid', 'paid', 'failed'])
  expect(user().getDiamond()).toBe(980)
  expect(MergeManager.Instance.getData().mergeCache.filter(id => id === goods.itemId)).toHaveLength(2)
  expect(dealFor(chests, index, goods)).toMatchObject({ left: 0, isForSale: false })
  player.host.advance(24 * hour)
  expect(shop().getShopRefreshTimeByType(chests)).toBeGreaterThan(0)
  expect(dealFor(chests, index, goods)).toMatchObject({ left: 2, isForSale: true })
})

test('three thousand taps, some of them double, and restarts in between: all that was paid and given adds up', async () => {
  user().addDiamond(3000)
  user().addCoin(60_000)
  const start = { coin: user().getCoin(), diamond: user().getDiamond(), items: 0 }
  const due = { ...start }
  const random = MathUtils.createRandomHandle(7)
  const pick = (count: number) => Math.floor(random(count))
  const shelves = [2, 3, 7, 8, 10, 20]
  let [paid, taps] = [0, 0]
  const tap = (shelf: number, index: number) => {
    const goods = { ...shop().singlesOf(shelf)[index]! }
    const { kind, price } = dealFor(shelf, index, goods)
    taps++
    buyGoods(shelf, index, goods, outcome => {
      if (outcome !== 'paid') return
      paid++
      if ([1, 2, 3, 8].includes(kind)) due.coin -= price
      if ([4, 6].includes(kind)) due.diamond -= price
      if (goods.itemType === DropTpye.Coin) due.coin += Number(goods.Num)
      if (goods.itemType === DropTpye.Diamonds) due.diamond += Number(goods.Num)
      if (goods.itemType === DropTpye.Prop) due.items += Number(goods.Num)
    })
  }
  while (taps < 3000) {
    const shelf = shelves[pick(shelves.length)]!
    shop().getShopRefreshTimeByType(shelf)
    const index = pick(shop().singlesOf(shelf).length)
    tap(shelf, index)
    if (pick(3) === 0) tap(shelf, index)
    if (pick(4) === 0) await player.wait(pick(6000))
    if (pick(20) === 0) player.host.advance(6 * hour)
    if (pick(100) === 0) await restart()
  }
  await player.wait(6000)
  const items = MergeManager.Instance.getMergeCache().length
  expect({ coin: user().getCoin(), diamond: user().getDiamond(), items }).toEqual(due)
  expect(paid).toBeGreaterThan(500)
})

test('coins buy goods of any kind, one by one and in groups, and the button says so', () => {
  user().addCoin(1000)
  const tickets: ShopItemInfo = { itemType: DropTpye.skinTicket, itemId: 10, Num: 5 }
  rewrite({ btnType: [8], itemPrice: [50], shopNums: [1] })
  const start = user().getCoin()
  buyGoods(ShopType.GoldGift, 0, tickets)
  expect([user().getSkinTicket(), start - user().getCoin()]).toEqual([5, 50])
  expect(buttonFaceOf(groupDealFor(ShopType.BestSellingGift, 0))).toEqual({
    look: 'orange',
    text: '50',
    sign: 'coin',
  })
  buyGroup(ShopType.BestSellingGift, 0, [tickets], 'screen')
  buyGroup(ShopType.BestSellingGift, 0, [tickets], 'screen')
  expect([user().getSkinTicket(), start - user().getCoin()]).toEqual([10, 100])
})

test('with too few coins nothing is bought, and the player is led to the coins in the shop', () => {
  user().useCoin(user().getCoin())
  const index = 3
  const goods = shop().singlesOf(ShopType.DailyBuy)[index]!
  const outcomes: string[] = []
  buyGoods(ShopType.DailyBuy, index, goods, outcome => outcomes.push(outcome))
  expect([outcomes, user().getCoin(), shop().getCurShopItemBuyTime(ShopType.DailyBuy, index)]).toEqual([
    ['short'],
    0,
    0,
  ])
  const [gift, tip] = player.windows
  expect([gift?.id, tip]).toEqual(['UILevelGiftBagView', undefined])
  ;(gift!.data.callFunc as () => void)()
  const { id, data } = player.windows[1]!
  expect([id, data.desc]).toEqual(['UIComTipsView2', '您的金币不足\n前往商店领取吧'])
  const scrolled = vi.fn()
  EventMonitor.Instance.on(GameEvent.RefreshShopInfoIndx, scrolled, {})
  ;(data.okCb as () => void)()
  expect(scrolled.mock.lastCall?.[1]).toBe(ShopType.GoldGift)
})

test('goods for three videos wait for the third, count only whole ones, and remember them over a restart', async () => {
  const index = 2
  const goods = () => shop().singlesOf(ShopType.DiamondGift)[index]!
  const watched = () => dealFor(ShopType.DiamondGift, index, goods()).watched
  const before = user().getDiamond()
  const watch = async () => {
    buyGoods(ShopType.DiamondGift, index, goods())
    await player.wait(6000)
  }
  await watch()
  await watch()
  vi.spyOn(PlatAdaptorManager.Instance, 'showVideoAd').mockImplementationOnce((_place, done) => done(false))
  await watch()
  expect(watched()).toBe(2)
  await restart()
  expect(watched()).toBe(2)
  await watch()
  expect([watched(), user().getDiamond()]).toEqual([3, before])
  await watch()
  await watch()
  expect([watched(), user().getDiamond()]).toEqual([0, before + 20])
})

test('limited-time goods stay for their period, except an item that the game no longer has', async () => {
  const drawn = () => shop().getData().randomGift[3]
  const first = structuredClone(drawn())
  const diamondsOnly = ({ itemId }: { itemId: number }) =>
    !ConfigManager.Instance.getDataByID('prop', itemId)!.goldprices
  expect(first.slice(0, 2).map(({ isGold }) => isGold)).toEqual([0, 0])
  expect(diamondsOnly(first[1]!)).toBe(true)
  await restart()
  expect(drawn()).toEqual(first)
  shop().getData().randomGift[3][1]!.itemId = 99_999
  shop().BuyShopItem(ShopType.LimitTimeGift, 3)
  shop().saveData()
  await restart()
  expect(drawn()).toEqual(first.filter((_, index) => index !== 1))
  expect(shop().singlesOf(ShopType.LimitTimeGift)).toHaveLength(5)
  expect(shop().getCurShopItemBuyTime(ShopType.LimitTimeGift, 2)).toBe(1)
  player.host.advance(6 * hour)
  shop().getShopRefreshTimeByType(ShopType.LimitTimeGift)
  expect(drawn()).toHaveLength(6)
})

test('the next gift is one for the newest task, and after that one not bought yet', () => {
  const tasks = vi.spyOn(TaskManager.Instance, 'getFinishTaskList').mockReturnValue([])
  vi.spyOn(TaskManager.Instance, 'getCurTaskList').mockReturnValue([])
  const gates = Object.values(ConfigManager.Instance.getDataList('giftBagFree')!).map(row => row.lvLimit)
  const next = () => {
    player.host.advance(24 * hour)
    shop().getShopRefreshTimeByType(ShopType.SelectGift)
    return shop().getData().randomGift[1]
  }
  expect([1, 2]).toContain(next())
  for (const gift of [1, 2]) {
    shop().getData().randomGift[1] = gift
    for (const group of [0, 1]) shop().BuyShopItem(ShopType.SelectGift, group)
  }
  expect(new Set(shop().getData().selectBuy.hasBuyGiftId)).toEqual(new Set([1, 2]))
  expect(next()).toBe(1)
  tasks.mockReturnValue([gates[2]!])
  expect([3, 4]).toContain(next())
  expect(shop().getData().selectBuy.curTaskId).toBe(gates[2])
  expect([3, 4]).toContain(next())
})

test('a choice gives what was picked, and stays a choice on the shelf', () => {
  const group = shop().groupsOf(ShopType.SelectGift)[1]!
  const choice = group.findIndex(({ itemType }) => itemType === DropTpye.choice)
  shop().getData().shopVedioTime[ShopType.SelectGift] = [0, 3]
  const outcome = vi.fn()
  buyGroup(ShopType.SelectGift, 1, group, 'shop', outcome)
  expect(outcome.mock.lastCall).toEqual(['failed'])
  const picked = String(group[choice]!.choices![1]![0])
  buyGroup(
    ShopType.SelectGift,
    1,
    group.map((one, index) => (index === choice ? { ...one, replacePropId: picked } : one)),
    'shop',
    outcome,
  )
  expect(outcome.mock.lastCall).toEqual(['paid'])
  expect(MergeManager.Instance.getData().mergeCache).toContain(Number(picked))
  expect(group[choice]!.itemType).toBe(DropTpye.choice)
  expect(groupDealFor(ShopType.SelectGift, 1).isForSale).toBe(false)
})

test('looks on sale are drawn without repeats and kept when saved; tickets open more slots', async () => {
  const config = ConfigManager.Instance
  // Number 3 is so common that it is always the first to be drawn.
  const forSale = [2, 3, 4, 5].map(id => ({
    id,
    Pricetype: 8,
    shopPrice: 600,
    shopRate: id === 3 ? 1e15 : 100,
  }))
  const rows = Object.fromEntries([{ id: 1 }, ...forSale].map(row => [row.id, row]))
  const tables: Record<string, object> = { roleBody: rows, roleHead: rows }
  const { getDataByID, getDataByLimit } = config
  vi.spyOn(config, 'getDataByID').mockImplementation((table, id) =>
    table in tables ? (tables[table] as never)[id as never] : getDataByID.call(config, table, id),
  )
  vi.spyOn(config, 'getDataByLimit').mockImplementation((table, isWanted) =>
    table in tables
      ? Object.values(tables[table]!).filter(row => isWanted(row as never))
      : getDataByLimit.call(config, table, isWanted as never),
  )
  const kept = () => shop().singlesOf(ShopType.LimitTimeSkinGift)
  const names = () => kept().map(({ itemType, itemId }) => `${itemType} ${itemId}`)
  shop().init(null)
  const drawn = names()
  expect([drawn.length, new Set(drawn.slice(0, 3)).size, drawn[3]]).toEqual([6, 3, '0 0'])
  expect([`${DropTpye.Clothes} 3`, `${DropTpye.Hairstyle} 3`]).toContain(drawn[0])
  // A saved look is still the same, though one of another kind has its number.
  shop().init(structuredClone(shop().getData()))
  expect(names()).toEqual(drawn)
  const older = structuredClone(shop().getData())
  older.randomGift[501][0] = { itemId: 1, itemType: DropTpye.Clothes, pricetype: 8 }
  shop().init(older)
  expect(names()[0]).not.toBe(`${DropTpye.Clothes} 1`)
  expect(names().slice(1)).toEqual(drawn.slice(1))
  expect([shop().selectSkinSuc(2), shop().selectSkinSuc(3)]).toEqual([false, true])
  expect(kept()[3]!.itemId).toBeTruthy()
})

test('tickets open a slot only while an unowned look is left, and are kept otherwise', () => {
  const kinds = [
    ['skin', DropTpye.Skin],
    ['roleBody', DropTpye.Clothes],
    ['roleHead', DropTpye.Hairstyle],
    ['roleHat', DropTpye.Hat],
  ] as const
  const sold = kinds.flatMap(([table, itemType]) =>
    ConfigManager.Instance.getDataByLimit(table, row => !!row.shopRate).map(({ id }) => ({
      itemType,
      itemId: id,
      Num: 1,
    })),
  )
  const shelf = () => shop().singlesOf(ShopType.LimitTimeSkinGift)
  const isShown = (look: ShopItemInfo) =>
    shelf().some(({ itemType, itemId }) => itemType === look.itemType && itemId === look.itemId)
  const [last, ...others] = sold.filter(look => !isShown(look))
  grantAwards({ data: others })
  user().getData().skinTicket = 500
  expect([openSlot(3, 70), openSlot(4, 140), user().getSkinTicket()]).toEqual([true, false, 430])
  expect(shelf()[3]).toMatchObject(last!)
})

test('a group that costs money is given at once in the browser, and only once', () => {
  withMoney()
  const track = vi.spyOn(TAManager.Instance, 'track')
  const before = user().getDiamond()
  const group = shop().groupsOf(12001)[0]!
  const { price, left } = groupDealFor(12001, 0)
  expect([price, left]).toEqual([1, 1])
  buyGroup(12001, 0, group, 'screen')
  buyGroup(12001, 0, group, 'screen')
  expect(user().getDiamond()).toBe(before + 10)
  expect(shop().checkLifeTimes(12001)).toEqual([false, true, true])
  expect(track.mock.lastCall).toMatchObject([
    'shop_buy',
    { shop_id: 12001, shop_name: '初次见面', cons_token_id: 7, cons_token_num: 10 },
  ])
})

test('a gift stays for its period, and none appears that is sold out, over or for other levels', () => {
  withMoney()
  expect(shop().getCurScreenShopType(1)).toBe(0)
  user().getData().level = 6
  const gift = shop().getCurScreenShopType(1)
  expect([12001, 12002, 12003]).toContain(gift)
  expect(Array.from({ length: 20 }, () => shop().getCurScreenShopType(1))).toEqual(Array(20).fill(gift))
  expect(shop().getMainScreenShopType()).toEqual([gift])
  for (const group of [0, 1, 2]) shop().setLifeTimes(12001, group)
  user().getData().level = 40
  const later = Array.from({ length: 20 }, () => {
    player.host.advance(72 * hour)
    return shop().getCurScreenShopType(1)
  })
  expect(new Set(later)).toEqual(new Set([12006, 12007]))
  player.host.advance(at('2030-01-01T09:00:00') - player.host.now())
  expect([shop().getCurScreenShopType(6), shop().checkIsBalloonTime(11001)]).toEqual([12101, false])
})

test('the balloon comes once a day', () => {
  const isNew = () => shop().checkBalloonTodayShow(11001)
  expect([isNew(), shop().checkIsBalloonTime(11001), shop().getBalloonLevel(11001)]).toEqual([true, true, 8])
  const midnight = new Date(player.host.now()).setHours(24, 0, 0, 0)
  player.host.advance(midnight - 60_000 - player.host.now())
  shop().setBalloonLastShowTime(11001)
  expect(isNew()).toBe(false)
  player.host.advance(120_000)
  expect(isNew()).toBe(true)
})

test('a shelf stocked while the clock was a year ahead is restocked once the clock is right', async () => {
  player = await rulesOnly(player.storage, { now: morning + 365 * 24 * hour })
  const ends = () => shop().getShopRefreshTimeByType(ShopType.GoldGift)!
  expect(ends()).toBeGreaterThan(0)
  player = await rulesOnly(player.storage, { now: morning })
  expect(ends()).toBeLessThanOrEqual(24 * 3600)
})
