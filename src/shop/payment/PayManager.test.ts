import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from '../../../server/app'
import { SimulatedCashier } from '../../../server/cashier'
import { channelsFrom } from '../../../server/channels'
import { type Database, openDatabase } from '../../../server/database'
import { type Fate, type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { buySweep, isFloorBeingPaid } from '../../activity/tower/sweeps'
import { DataManager } from '../../data/DataManager'
import { StrengthManager } from '../../data/StrengthManager'
import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { onDeed } from '../../framework/registers/deeds'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { WindowID } from '../../framework/windows/WindowID'
import type { MemoryStorage } from '../../host/headless'
import type { PaymentCourse } from '../../host/simulation/SimulatedHost'
import { defineSale, isBeingPaid, purchase } from '../../rewards/purchase'
import { GiftBagManager } from '../GiftBagManager'
import { GrowthfundManager } from '../GrowthfundManager'
import { LoopShopManager } from '../LoopShopManager'
import { buyGoods, buyGroup } from '../model/buying'
import { dealFor, groupDealFor } from '../model/deals'
import { BuyState, ShopType } from '../model/types'
import { ShopManager } from '../ShopManager'
import { WeeklyCardManager } from '../WeeklyCardManager'
import { PayManager } from './PayManager'
import { PayOrderState } from './PayOrder'

const { Unpaid, Delivered, Abandoned } = PayOrderState
/** Sold to try payments, for 6 yuan. */
const product = 11
const threeHours = 10_800_000
/** The product that weekly cards are. */
const weekly = 7001
/** A pack of diamonds on the shelf of the shop, and the gift of a level. */
const [diamonds, gift] = [712, 4003]
let database: Database
let player: Player
let players = 0
let query: string
let clock = Date.UTC(2026, 0, 5, 4)
let server: ReturnType<typeof createApp>
let cashier: SimulatedCashier
/** What the server asks for each product. */
let pay: Record<number, { price: number; title: string; desc: string }>
let changePrice: (price: number) => void

beforeAll(async () => {
  database = await openDatabase()
})
afterAll(() => database.close())

beforeEach(() => {
  vi.restoreAllMocks()
  query = `player=payer-${++players}`
  const now = () => (player ? player.host.now() : clock)
  pay = {
    120010: { price: 1, title: '', desc: '' },
    [product]: { price: 6, title: '测试&礼包', desc: '' },
    10001: { price: 30, title: '', desc: '' },
    [weekly]: { price: 12, title: '', desc: '' },
    [diamonds]: { price: 6, title: '', desc: '' },
  }
  cashier = new SimulatedCashier(now)
  const tables = new Map<string, object>()
  server = createApp({ database, channels: channelsFrom({}), rules: { pay }, tables, cashier, now })
  // The game hears of new prices as it starts.
  changePrice = price => {
    pay[diamonds] = pay[gift] = { price, title: '', desc: '' }
    tables.set('WX', { pay })
  }
})

async function start(storage?: MemoryStorage, fate?: (path: string) => Fate) {
  if (player) clock = player.host.now()
  player = await rulesOnly(storage, { server, query, now: clock, fate })
  EventMonitor.Instance.Dispach(GameEvent.LoadingFinish)
  await player.wait(0)
}

/** Buys coins for money. */
function buy(coins: number, sale = 'test', goods = product) {
  const awardData = [{ itemType: DropTpye.Coin, Num: coins }]
  const done = vi.fn()
  const price = { kind: 'money', product: goods } as const
  purchase({ price, gives: { sale, about: { awardData } }, reason: sale }, done)
  return done
}
const states = () => Object.values(PayManager.Instance.getData()).map(({ state }) => state)
const coins = () => UserManager.Instance.getCoin()
const events = (name: string) => player.host.analytics.named(name)
async function comeBack() {
  player.simulated.hide('away')
  player.simulated.show('away')
  await player.wait(0)
}

test('a paid order is delivered and counted only once', async () => {
  await start()
  const before = coins()
  expect([PayManager.Instance.judgeIsFirst(product), UserManager.Instance.checkIsPay()]).toEqual([
    true,
    false,
  ])
  buy(100)
  // A double tap while the first order is being made.
  expect(buy(100)).toHaveBeenCalledWith('failed')
  await player.wait(20_000)
  expect([states(), coins() - before, PayManager.Instance.getTotalPayAmount()]).toEqual([[Delivered], 100, 6])
  expect([PayManager.Instance.judgeIsFirst('11'), UserManager.Instance.checkIsPay()]).toEqual([false, true])
  expect(player.asked('/pay/orderGive')).toBe(1)
  expect(events('pay_success')).toMatchObject([{ pay_amount: 6, payment_id: 11, is_first: true }])
  await comeBack()
  await start(player.storage)
  expect([states(), coins() - before]).toEqual([[Delivered], 100])
})

const courses: Record<PaymentCourse, [state: PayOrderState, isToldFailed: boolean]> = {
  pay: [Delivered, false],
  twice: [Delivered, false],
  late: [Delivered, false],
  refuse: [Unpaid, true],
  never: [Unpaid, true],
}
test.each(Object.entries(courses))('delivered once or failed: %s', async (course, [state, isToldFailed]) => {
  for (const isIos of [false, true]) {
    for (const chat of isIos ? [0, 1] : [0]) {
      query = `player=payer-${++players}`
      await start()
      player.simulated.change({ payment: course as PaymentCourse, isIos })
      SettingUtils.isUseconversationView = chat
      const before = coins()
      const done = buy(100)
      await player.wait(100)
      if (chat) player.screen.reply(true)
      await player.wait(40_000)
      await comeBack()
      await player.wait(20_000)
      expect([states(), coins() - before]).toEqual([[state], state === Delivered ? 100 : 0])
      expect(done.mock.calls).toEqual(isToldFailed ? [['failed']] : [])
    }
  }
})

test('a player who clears the save while the host asks for money can still buy afterwards', async () => {
  await start()
  player.screen.sendsCards = false
  buy(100)
  await player.wait(100)
  PayManager.Instance.resetData()
  await player.wait(10_000)
  expect(events('pay_fail')).toHaveLength(1)
  buy(100)
  await player.wait(10_000)
  expect(states()).toEqual([Unpaid])
})

test('a player who cancels at the host pays nothing, and the purchase fails at once', async () => {
  await start()
  player.screen.sendsCards = false
  const done = buy(100)
  await player.wait(10_000)
  expect([done.mock.calls, states()]).toEqual([[['failed']], [Unpaid]])
  expect(events('pay_fail')).toMatchObject([{ fail_reason: 'fail cancel', pay_method: '米大师' }])

  player.simulated.change({ isIos: true })
  SettingUtils.isUseconversationView = 1
  buy(100)
  await player.wait(100)
  player.screen.reply(false)
  await player.wait(0)
  expect(events('pay_fail').at(-1)).toMatchObject({ fail_reason: '用户点击取消' })
})

test('each payment method that fails is reported under its own name', async () => {
  await start()
  SettingUtils.isUseconversationView = 0
  const runtime = player.host.runtime!
  runtime.requestMidasPayment = ({ fail }) => fail?.({ errMsg: 'system error', errCode: -1 })
  runtime.navigateToMiniProgram = ({ fail }) => fail?.({ errMsg: 'not opened' })
  buy(100)
  await player.wait(1000)
  expect(events('pay_fail')).toMatchObject([
    { fail_reason: 'system error', pay_method: '米大师' },
    { fail_reason: 'not opened', pay_method: 'ios小程序' },
  ])
})

test('an order paid at the host is charged and delivered by the next start at the latest', async () => {
  // The first charge finds too little money, so the host sells some. The next request fails.
  let questions = 0
  const fates: Fate[] = ['passes', 'fails']
  const isAbout = (path: string) => /midasPay|pollingResult/.test(path)
  await start(undefined, path => (isAbout(path) ? (fates[questions++] ?? 'passes') : 'passes'))
  const before = coins()
  buy(100)
  await player.wait(10_000)
  expect([states(), coins() - before]).toEqual([[Delivered], 100])

  questions = 0
  fates.push(...Array<Fate>(20).fill('fails'))
  buy(10)
  await player.wait(40_000)
  expect([states(), coins() - before]).toEqual([[Delivered, Unpaid], 100])
  await start(player.storage)
  expect([states(), coins() - before]).toEqual([[Delivered, Delivered], 110])
  await comeBack()
  expect([coins() - before, player.asked('/pay/orderGive')]).toEqual([110, 1])
})

test('an order paid while the game was closed is delivered on return, and counts its old price', async () => {
  await start()
  player.simulated.change({ payment: 'late' })
  const before = coins()
  buy(100, 'test', diamonds)
  await player.wait(7000)
  changePrice(8)
  await start(player.storage)
  const counted = vi.fn()
  onDeed('payMoney', counted)
  await player.wait(10_000)
  expect([states(), coins() - before]).toEqual([[Delivered], 100])
  expect([events('pay_success')[0]?.pay_amount, counted.mock.calls]).toEqual([6, [[6, undefined]]])
})

test('progress from the first visit of a day survives even if none of it reached the server', async () => {
  await start()
  UserManager.Instance.addCoin(1000)
  // With enough energy none comes back, so that the day begins without any gain.
  StrengthManager.Instance.addStrength(200)
  await player.wait(5000)
  DataManager.Instance.uploadRemoteData()
  await player.wait(86_400_000)
  // The network fails as soon as the host has sold its money.
  let charges = 0
  const isGone = (path: string) =>
    path.endsWith('uploadUserData') || (/midasPay|pollingResult/.test(path) && charges++ > 0)
  await start(player.storage, path => (isGone(path) ? 'fails' : 'passes'))
  const before = coins()
  buy(100)
  UserManager.Instance.addCoin(10)
  await player.wait(40_000)
  expect([states(), coins() - before]).toEqual([[Unpaid], 10])
  await start(player.storage)
  expect([states(), coins() - before]).toEqual([[Delivered], 110])
})

/** How the payment of an order ends, and how long the player is at the host for it. */
const endings = {
  unanswered: { payment: 'never', awayMs: 100 },
  'not charged': { payment: 'pay', awayMs: 100 },
  'killed before': { payment: 'pay', awayMs: 60_000 },
  'killed after': { payment: 'late', awayMs: 100 },
  paid: { payment: 'pay', awayMs: 100 },
  late: { payment: 'late', awayMs: 100 },
} as const
type Ending = keyof typeof endings
const isPaid = (ending: Ending) => ending !== 'unanswered' && ending !== 'killed before'

test.each<[first: Ending, second: Ending]>([
  ['unanswered', 'paid'],
  ['unanswered', 'late'],
  ['unanswered', 'killed after'],
  ['killed before', 'paid'],
  ['killed before', 'late'],
  ['killed before', 'killed after'],
  ['killed after', 'unanswered'],
  ['not charged', 'paid'],
  ['not charged', 'unanswered'],
  ['not charged', 'killed after'],
])('the money of one order never pays for another: first %s, then %s', async (...both) => {
  for (const prices of [
    [product, weekly],
    [weekly, product],
    [product, product],
  ]) {
    query = `player=payer-${++players}`
    await start()
    const before = coins()
    for (const [n, ending] of both.entries()) {
      const { payment, awayMs } = endings[ending]
      player.simulated.change({ payment })
      player.screen.awayMs = awayMs
      buy([100, 10][n]!, 'test', prices[n])
      await player.wait(50)
      if (ending === 'not charged') player.fate = path => (path.includes('/pay/') ? 'fails' : 'passes')
      await player.wait(5000)
      if (ending.startsWith('killed')) await start(player.storage)
      await player.wait(20_000)
      player.fate = () => 'passes'
    }
    const wanted = (isPaid(both[0]) ? 100 : 0) + (isPaid(both[1]) ? 10 : 0)
    expect([prices, coins() - before]).toEqual([prices, wanted])
    await comeBack()
    await player.wait(20_000)
    await start(player.storage)
    await player.wait(20_000)
    expect([prices, coins() - before]).toEqual([prices, wanted])
    expect(cashier.balanceOf(`WX/${query.split('=')[1]}`)).toBe(0)
  }
})

test.each([
  [product, weekly],
  [weekly, product],
])('money for an order of an older save is not spent on a cheaper one (%i before %i)', async (...goods) => {
  await start()
  const before = coins()
  for (const one of goods) {
    player.screen.awayMs = 60_000
    buy(one === weekly ? 100 : 10, 'test', one)
    await player.wait(1000)
    await start(player.storage)
  }
  // The order is older than the server's queue, and the game didn't tell what it sells.
  await database.query("update pay_order set place = null, sale = ''")
  cashier.buy(`WX/${query.split('=')[1]}`, 1200)
  await start(player.storage)
  await player.wait(20_000)
  expect(coins() - before).toBe(100)
})

test.each([
  ['the growth fund', () => GrowthfundManager.Instance.buy(), 309],
  ['a weekly card', () => WeeklyCardManager.Instance.payForWeeklyCard(1, () => {}), 260],
])(
  '%s is not sold again while its payment is pending; if paid twice, it gives its worth in diamonds',
  async (_name, order, worth) => {
    const diamonds = () => UserManager.Instance.getDiamond()
    const orders = () => Object.values(PayManager.Instance.getData())
    await start()
    player.simulated.change({ payment: 'late' })
    order()
    await player.wait(7000)
    order()
    await player.wait(0)
    expect([orders().length, player.tips]).toEqual([1, ['支付确认中，到账后会自动发放']])
    const unreachable = (path: string): Fate => (path.includes('/pay/') ? 'fails' : 'passes')
    await start(player.storage, unreachable)
    await player.wait(20_000)
    order()
    expect([orders().length, player.tips.at(-1)]).toEqual([1, '支付确认中，到账后会自动发放'])
    player.fate = () => 'passes'
    await comeBack()
    await player.wait(20_000)
    expect(states()).toEqual([Delivered])
    const before = diamonds()
    order()
    await player.wait(0)
    expect(orders()).toHaveLength(1)

    const again = orders()[0]!
    const { goodid, type, extra } = again
    PayManager.Instance.pay(goodid, type, extra)
    await player.wait(40_000)
    expect([states(), diamonds() - before]).toEqual([[Delivered, Delivered], worth])
  },
)

const limited: [name: string, order: () => void, isBeingPaid: () => boolean][] = [
  [
    'a gift in groups',
    () => buyGroup(12001, 0, ShopManager.Instance.groupsOf(12001)[0]!, 'screen'),
    () => groupDealFor(12001, 0).isBeingPaid,
  ],
  [
    'a gift for players short of coins',
    () => ShopManager.Instance.rmbCost(product, GiftBagManager.Instance.orderFor('moneyBag', 1001)),
    () => isBeingPaid(GiftBagManager.Instance.orderFor('moneyBag', 1001)),
  ],
  [
    'a step of a loop shop',
    () => {
      Object.assign(LoopShopManager.Instance.rewardOf(1)!, { btnType: BuyState.RMB, payId: product })
      LoopShopManager.Instance.buy(1, 1, () => {})
    },
    () => LoopShopManager.Instance.isBeingPaid(1, 1),
  ],
  ['a floor of a tower', () => buySweep(1, { kind: 'money', product }, 1), () => isFloorBeingPaid(1)],
]
test.each(limited)(
  '%s cannot be bought again while its payment is pending, but can once that has failed',
  async (...goods) => {
    const [, order, isPaying] = goods
    await start()
    player.simulated.change({ payment: 'never' })
    order()
    await player.wait(7000)
    expect([isPaying(), player.tips]).toEqual([true, []])
    order()
    await player.wait(20_000)
    expect([isPaying(), states()]).toEqual([false, [Unpaid]])
    player.simulated.change({ payment: 'late' })
    for (let taps = 0; taps < 2; taps++) {
      order()
      await player.wait(7000)
    }
    expect([isPaying(), states()]).toEqual([true, [Unpaid, Unpaid]])
    await player.wait(20_000)
    expect([isPaying(), states()]).toEqual([false, [Unpaid, Delivered]])
  },
)

test('a pack of diamonds tells that it is being paid, and can be bought once more meanwhile', async () => {
  await start()
  const pack = ShopManager.Instance.singlesOf(ShopType.DiamondGift)[1]!
  const isBeingPaid = () => dealFor(ShopType.DiamondGift, 1, pack).isBeingPaid
  player.simulated.change({ payment: 'late' })
  for (let packs = 0; packs < 2; packs++) {
    buyGoods(ShopType.DiamondGift, 1, pack)
    await player.wait(7000)
    expect(isBeingPaid()).toBe(true)
  }
  await player.wait(20_000)
  expect([isBeingPaid(), states()]).toEqual([false, [Delivered, Delivered]])
})

test('a purchase that the host confirms late counts as pending again, and is then delivered', async () => {
  await start()
  vi.spyOn(cashier, 'buy').mockReturnValueOnce({ isPaid: true, answers: [20_000] })
  const fund = GrowthfundManager.Instance
  fund.buy()
  await player.wait(18_000)
  expect(fund.isBeingPaid()).toBe(false)
  await player.wait(20_000)
  expect(fund.isBeingPaid()).toBe(true)
  cashier.buy(`WX/${query.split('=')[1]}`, 3000)
  await comeBack()
  await player.wait(0)
  expect([states(), fund.judgeIsPay()]).toEqual([[Delivered], true])
})

test('no second order is made while the player is paying for the first at the host', async () => {
  await start()
  buy(100)
  await player.wait(500)
  expect([buy(10).mock.calls, player.tips]).toEqual([[['failed']], ['支付确认中，到账后会自动发放']])
  await player.wait(10_000)
  buy(1000)
  await player.wait(500)
  expect(states()).toEqual([Delivered, Unpaid])
})

test('on a slow network no second order is made before the host asks for the first payment', async () => {
  await start()
  const before = coins()
  player.fate = path => (path.endsWith('midasPay') ? 'is late' : 'passes')
  buy(100)
  await player.wait(1000)
  await comeBack()
  expect(buy(10).mock.calls).toEqual([['failed']])
  await player.wait(40_000)
  expect([states(), player.screen.excursions.length, coins() - before]).toEqual([[Delivered], 1, 100])
  player.fate = path => (path.endsWith('midasPay') ? 'fails' : 'passes')
  buy(10)
  await player.wait(1000)
  buy(10)
  await player.wait(1000)
  expect(states()).toEqual([Delivered, Unpaid, Unpaid])
})

test('a player who cancelled at the host can buy again at once', async () => {
  await start()
  player.screen.sendsCards = false
  GrowthfundManager.Instance.buy()
  await player.wait(7000)
  expect(GrowthfundManager.Instance.isBeingPaid()).toBe(false)
  player.screen.sendsCards = true
  GrowthfundManager.Instance.buy()
  await player.wait(20_000)
  expect([states(), GrowthfundManager.Instance.judgeIsPay()]).toEqual([[Unpaid, Delivered], true])
})

test('an order that is paid by its link after it was given up is delivered, however late that is', async () => {
  await start()
  player.simulated.change({ isIos: true, payment: 'never' })
  const before = coins()
  buy(100)
  await player.wait(10_000)
  buy(10)
  await player.wait(threeHours)
  await comeBack()
  await player.wait(10_000)
  expect(states()).toEqual([Abandoned, Abandoned])
  const [first, second] = Object.keys(PayManager.Instance.getData())
  const payer = `WX/${query.split('=')[1]}`
  cashier.change(payer, 'late')
  cashier.pay(payer, first!, 600)
  await player.wait(10_000)
  await comeBack()
  expect([states(), coins() - before]).toEqual([[Delivered, Abandoned], 100])
  // Older games didn't tell the server what they sold.
  await database.query("update pay_order set sale = '' where player = $1", [payer])
  player.host.advance(60 * 86_400_000)
  await start(player.storage)
  cashier.pay(payer, second!, 600)
  await player.wait(10_000)
  await start(player.storage)
  expect([states(), coins() - before]).toEqual([[Delivered, Delivered], 110])
})

test.each([
  ['but has booked the money', 600, false],
  ['and no balance, and the player pays by a link', 0, true],
])('an order is still delivered when the host reports an error %s', async (_case, booked, isByLink) => {
  await start()
  SettingUtils.isUseconversationView = 1
  const before = coins()
  player.host.runtime!.requestMidasPayment = ({ fail }) => {
    if (booked) cashier.buy(`WX/${query.split('=')[1]}`, booked)
    fail?.({ errMsg: 'system error', errCode: -1 })
  }
  buy(100)
  await player.wait(1000)
  if (isByLink) {
    vi.spyOn(cashier, 'balanceOf').mockImplementation(() => {
      throw new Error('The host can not be asked')
    })
  }
  player.screen.reply(isByLink)
  await player.wait(20_000)
  await start(player.storage)
  await player.wait(20_000)
  expect([states(), coins() - before]).toEqual([[Delivered], 100])
})

test('an order that was paid on one device is delivered on another one, though its save has not heard of it', async () => {
  await start()
  DataManager.Instance.m_loadTaskFinish = true
  await player.wait(5000)
  DataManager.Instance.uploadRemoteData()
  await player.wait(1000)
  player.simulated.change({ payment: 'late' })
  const before = coins()
  buy(100)
  await player.wait(7000)
  await start()
  // The host has taken the money, but says so only later.
  await player.wait(10_000)
  await start(player.storage)
  expect([states(), coins() - before]).toEqual([[Delivered], 100])

  // After a reset the player has bought nothing yet.
  DataManager.Instance.clearGame()
  await start(player.storage)
  await player.wait(10_000)
  expect(states()).toEqual([])
})

test('an order paid after another device logged in brings a warning here, and the goods there', async () => {
  await start()
  const before = coins()
  buy(100)
  await player.wait(500)
  const login = JSON.stringify({ code: `${query.split('=')[1]}.elsewhere` })
  await server.request('/vemo2/WX/login', { method: 'POST', body: login })
  const told = () => player.windows.filter(({ data }) => String(data?.desc).includes('另一设备')).length
  await player.wait(6000)
  expect(told()).toBe(1)
  await player.wait(20_000)
  expect([told(), states(), coins() - before, player.asked('/pay/orderGive')]).toEqual([1, [Unpaid], 0, 0])
  await start()
  expect(coins() - before).toBe(100)
})

test('without a cashier the player reads why nothing can be bought', async () => {
  await start()
  player.fate = path =>
    path.endsWith('getOrderid') ? { status: 200, text: '{"code":3,"msg":"暂时不能充值"}' } : 'passes'
  buy(100)
  await player.wait(0)
  expect(player.tips).toEqual(['暂时不能充值'])
})

test('while the host is unreachable, buying fails with a reason; what was paid comes later', async () => {
  await start()
  const before = coins()
  player.screen.awayMs = 100
  buy(100)
  await player.wait(50)
  // The game is closed before it hears that the player has paid.
  player.fate = path => (path.includes('/pay/') ? 'fails' : 'passes')
  await player.wait(1000)
  vi.spyOn(cashier, 'balanceOf').mockImplementation(() => {
    throw new Error('The host can not be asked')
  })
  await start(player.storage)
  buy(10)
  await player.wait(20_000)
  expect([player.tips, coins() - before]).toEqual([['网络错误，请稍后再试'], 0])
  vi.mocked(cashier.balanceOf).mockRestore()
  await comeBack()
  await player.wait(20_000)
  expect([states(), coins() - before]).toEqual([[Delivered, Unpaid], 100])
})

test('orders known to be paid are delivered while the host is unreachable, the rest afterwards', async () => {
  await start(undefined, path => (path.endsWith('uploadUserData') ? 'fails' : 'passes'))
  const before = coins()
  buy(100)
  await player.wait(20_000)
  player.screen.awayMs = 100
  buy(1000)
  await player.wait(50)
  // The phone is lost before the game hears that the player has paid.
  player.fate = path => (path.includes('/pay/') ? 'fails' : 'passes')
  await player.wait(1000)
  vi.spyOn(cashier, 'balanceOf').mockImplementation(() => {
    throw new Error('The host can not be asked')
  })
  await start()
  await comeBack()
  expect(coins() - before).toBe(100)
  vi.mocked(cashier.balanceOf).mockRestore()
  for (let returns = 0; returns < 4; returns++) await comeBack()
  expect([coins() - before, player.asked('/pay/paidOrders')]).toEqual([1100, 4])
})

test('a cancelled order is checked only once per start, and leaves the save after a year', async () => {
  const expectOneQuestion = async () => {
    for (let returns = 0; returns < 3; returns++) {
      await comeBack()
      await player.wait(10_000)
    }
    expect(['/pay/pollingResult', '/pay/paidOrders'].map(path => player.asked(path))).toEqual([1, 1])
  }
  await start()
  player.screen.sendsCards = false
  buy(100)
  await expectOneQuestion()
  player.host.advance(threeHours)
  await start(player.storage)
  await expectOneQuestion()
  const orders = Object.values(PayManager.Instance.getData())
  expect(orders.map(({ state, extra }) => [state, extra])).toEqual([[Abandoned, {}]])
  player.host.advance(366 * 86_400_000)
  await start(player.storage)
  expect(states()).toEqual([])
})

test('an order stays open while the server has not looked for it, and for three hours', async () => {
  await start(undefined, path => (path.endsWith('midasPay') ? 'fails' : 'passes'))
  buy(100)
  await player.wait(20_000)
  const asked = player.asked('/pay/pollingResult')
  expect(asked).toBe(4)
  for (const code of [-98, -20, -2]) {
    const refused = { status: 200, text: JSON.stringify({ code }) }
    player.fate = path => (path.includes('/pay/') ? refused : 'passes')
    await comeBack()
    await player.wait(20_000)
  }
  expect([states(), player.asked('/pay/pollingResult')]).toEqual([[Unpaid], asked + 12])

  player.fate = () => 'passes'
  const [order] = Object.values(PayManager.Instance.getData())
  order!.ts = player.host.now() - threeHours
  PayManager.Instance.saveData()
  await comeBack()
  expect(states()).toEqual([Unpaid])
  await player.wait(3000)
  expect(states()).toEqual([Abandoned])
  expect(PayManager.Instance.getTotalPayAmount()).toBe(0)
})

test('an order that the server does not know is given up', async () => {
  await start(undefined, path => (path.endsWith('midasPay') ? 'fails' : 'passes'))
  buy(100)
  await player.wait(0)
  player.fate = () => ({ status: 200, text: '{"code":2}' })
  await player.wait(5000)
  expect(states()).toEqual([Abandoned])
})

test('an order without a seller stays open; one whose seller throws after giving is delivered', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  await start()
  const before = coins()
  buy(100, 'newGoods')
  await player.wait(20_000)
  expect([states(), player.asked('/pay/orderGive')]).toEqual([[Unpaid], 0])
  const give = vi.fn(() => {
    UserManager.Instance.addCoin(7)
    throw new Error('a window has gone')
  })
  defineSale('newGoods', give)
  await start(player.storage)
  await comeBack()
  expect([states(), give.mock.calls.length, coins() - before]).toEqual([[Delivered], 1, 7])
})

test('nothing is ordered without a server or a price', async () => {
  await start(undefined, path => (path.endsWith('getOrderid') ? 'fails' : 'passes'))
  const done = buy(100)
  await player.wait(0)
  expect([done.mock.calls, player.asked('/pay/getOrderid'), states()]).toEqual([[['failed']], 4, []])
  expect(player.tips).toContain('网络错误，请稍后再试')
  player.fate = () => 'passes'
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockReturnValue(undefined as never)
  buy(100)
  await player.wait(0)
  expect(states()).toEqual([])
})

test('nobody pays a price that the server has changed, but an order keeps its own', async () => {
  await start()
  const before = coins()
  pay[product]!.price = 8
  player.simulated.change({ isIos: true })
  SettingUtils.isUseconversationView = 1
  buy(100)
  await player.wait(0)
  expect([states(), player.tips, player.screen.excursions]).toEqual([[], ['价格有变，请重启游戏再试'], []])

  pay[product]!.price = 6
  buy(100)
  await player.wait(0)
  pay[product]!.price = 8
  player.screen.reply(true)
  await player.wait(20_000)
  expect([states(), coins() - before]).toEqual([[Delivered], 100])
})

test('testers buy everything at the price of the test goods', async () => {
  await start()
  pay[1] = pay[2] = { price: 1, title: '', desc: '' }
  AppUtils.RMBtest = true
  for (const isIos of [false, true]) {
    player.simulated.change({ isIos })
    const before = coins()
    buy(100)
    await player.wait(20_000)
    expect(coins() - before).toBe(100)
  }
  const order = { goodid: product, price: 1, state: Delivered }
  expect(Object.values(PayManager.Instance.getData())).toMatchObject([order, order])
})

test('after a change of prices the game sells for the new ones as soon as it has started again', async () => {
  await start()
  const prices = () => [
    dealFor(ShopType.DiamondGift, 1, { itemType: DropTpye.Diamonds, Num: 60 }).price,
    GiftBagManager.Instance.dealOf('levelBag', 3)?.price,
  ]
  const order = () => ShopManager.Instance.rmbCost(diamonds, { sale: 'test', about: { awardData: [] } })
  changePrice(8)
  order()
  await player.wait(0)
  expect([prices(), player.tips]).toEqual([[6, 6], ['价格有变，请重启游戏再试']])
  await start(player.storage)
  order()
  await player.wait(20_000)
  expect([prices(), states(), PayManager.Instance.getTotalPayAmount()]).toEqual([[8, 8], [Delivered], 8])
})

test('prices with fractions are passed on exactly, and titles may contain any character', async () => {
  await start()
  pay[product]!.price = 1.1
  vi.spyOn(ConfigManager.Instance, 'getDataByID').mockReturnValue({
    price: 1.1,
    title: 'A&amount=1',
    desc: '',
  } as never)
  player.simulated.change({ isIos: true })
  SettingUtils.isUseconversationView = 1
  buy(100)
  await player.wait(0)
  player.screen.reply(true)
  await player.wait(0)
  expect(player.screen.excursions).toMatchObject([{ title: '充值A&amount=1', text: '1.1 元' }])
  expect(player.windows.map(({ id }) => id)).not.toContain(WindowID[WindowID.UIPayConversationView])
})
