import { expect, test } from 'vitest'
import { SimulatedCashier } from '../server/cashier'
import { cashierRoutes } from '../server/cashierRoutes'
import { IntegralManager } from '../src/activity/IntegralManager'
import { UserManager } from '../src/data/UserManager'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { DropTpye } from '../src/framework/tables/LevelUtils'
import { paymentCourses } from '../src/host/simulation/SimulatedHost'
import { purchase } from '../src/rewards/purchase'
import { ActiveShopManager } from '../src/shop/ActiveShopManager'
import { GrowthfundManager } from '../src/shop/GrowthfundManager'
import { LoopShopManager } from '../src/shop/LoopShopManager'
import { PayManager } from '../src/shop/payment/PayManager'
import { PayOrderState } from '../src/shop/payment/PayOrder'
import { WeeklyCardManager } from '../src/shop/WeeklyCardManager'
import { type Fate, MortalStorage, type Player, rulesOnly, type WebServer } from './kit/rulesOnly'

const id = 'simulated-player'
/** Goods, and two things that a player can have once. */
const [product, fund, card] = [11, 10_001, 7001]
const prices: Record<number, number> = { [product]: 6, [fund]: 30, [card]: 12 }
/** The coins that an order for money and goods for points bring, and what a diamond costs in coins. */
const [ofOrder, ofPoints, forDiamond] = [100, 10, 20]
/** The coins of a weekly card, at once and each day, and the diamonds for a fund that is paid once more. */
const [atOnce, eachDay, forFund] = [1000, 70, 5000]
const [activity, loopShop, steps] = [206, 1, 300]
const tables = {
  pay: Object.fromEntries(
    Object.entries(prices).map(([id, price]) => [id, { price, title: '礼包', desc: '' }]),
  ),
  shopDrop: {
    1: { type: 2, propId: 2, num: ofPoints },
    2: { type: 3, propId: 3, num: 1 },
    3: { type: 2, propId: 2, num: atOnce },
    4: { type: 2, propId: 2, num: eachDay },
    5: { type: 3, propId: 3, num: forFund },
  },
  shop: { 7: { dropIds: '5', itemPrice: '30', goodid: '5' } },
  weeklyCard: { 1: { startTime: '2026/12/21_00:00:00', payId: card, getNowId: 3, everyDayGetId: 4 } },
  pointShop: { 1: { activityId: activity, order: 1, dropId: 1, saleNums: 9999, salePrice: 1 } },
  alter: { [loopShop]: { enterImg: '' } },
  alterAward: Object.fromEntries(
    Array.from({ length: steps }, (_, n) => [
      n + 1,
      { alterId: loopShop, btnType: 8, value: forDiamond, shopDropId: 2 },
    ]),
  ),
}

/** Keeps orders as the game server does, but no saves, so that thousands of purchases take seconds. */
class Till implements WebServer {
  readonly orders = new Map<string, { isPaid: boolean; isWaiting: boolean; price: number }>()
  now = 0
  readonly cashier = new SimulatedCashier(() => this.now)
  private readonly counter = cashierRoutes(this.cashier)

  async request(path: string, options: RequestInit): Promise<Response> {
    if (path.startsWith('/cashier')) return this.counter.request(path.slice('/cashier'.length), options)
    if (path.startsWith('/config')) return Response.json(tables)
    if (path.startsWith('/time')) return Response.json(this.now)
    if (path.endsWith('/login')) return Response.json({ openid: id, token: 'token' })
    return Response.json(await this.answer(path.slice('/vemo2/WX'.length), String(options.body)))
  }

  private async answer(path: string, body: string): Promise<object> {
    if (path === '/getUserData') return { code: 2 }
    if (path === '/pay/getOrderid') {
      const price = 100 * prices[JSON.parse(body).data.goodid]!
      const orderid = `order-${this.orders.size}`
      this.orders.set(orderid, { isPaid: false, isWaiting: false, price })
      return { code: 0, orderid }
    }
    if (path !== '/pay/midasPay' && path !== '/pay/pollingResult') return { code: 0 }
    const { orderid, isCancelled } = JSON.parse(body).data
    const order = this.orders.get(orderid)!
    const bill = { order: orderid, player: `WX/${id}`, price: order.price }
    order.isWaiting = !isCancelled && (order.isWaiting || path === '/pay/midasPay')
    const result = order.isWaiting ? await this.cashier.charge(bill) : 'pending'
    order.isPaid ||= result === 'paid' || (await this.cashier.isPaid(bill))
    if (path === '/pay/pollingResult') return { code: order.isPaid ? 0 : 1 }
    return { code: { paid: 1, short: 0, refused: 4, pending: 5 }[result] }
  }
}

/** A player who buys again and again, while pages are killed and requests fail at random. */
class Buyer {
  readonly till = new Till()
  readonly storage = new MortalStorage()
  player!: Player
  private seed = 1

  constructor(private readonly number: number) {}

  any(end: number): number {
    this.seed = (this.seed * 48271 + this.number) % 2147483647
    return Math.floor((this.seed / 2147483647) * end)
  }

  async start(now = Date.UTC(2026, 11, 23, 4)): Promise<void> {
    const fate = (path: string): Fate => {
      // A killed page sends no requests.
      if (this.storage.writesLeft <= 0) return 'fails'
      const fates = ['passes', 'passes', 'passes', 'fails', 'is lost'] as const
      return path.includes('/pay/') ? fates[this.any(fates.length)]! : 'passes'
    }
    this.till.now = now
    this.player = await rulesOnly(this.storage, { server: this.till, now, fate })
    this.player.screen.awayMs = 500
    EventMonitor.Instance.Dispach(GameEvent.LoadingFinish)
  }

  async wait(ms: number): Promise<void> {
    await this.player.wait(ms)
    this.till.now = this.player.host.now()
  }

  /** Kills the page after a few more writes. What it does after that has no effect. */
  async kill(): Promise<void> {
    this.storage.writesLeft = this.any(12)
    this.buy()
    await this.wait(this.any(3000))
    this.storage.writesLeft = 0
    await this.wait(0)
    this.storage.writesLeft = Number.POSITIVE_INFINITY
    await this.start(this.player.host.now() + this.any(20_000_000))
  }

  buy(): void {
    const course = paymentCourses[this.any(paymentCourses.length)]!
    const awardData = [{ itemType: DropTpye.Coin, Num: ofOrder }]
    const order = {
      price: { kind: 'money', product },
      gives: { sale: 'test', about: { awardData } },
    } as const
    const loop = LoopShopManager.Instance
    const step = loop.getCurAwardId(loopShop)!
    const ways = [
      () => {
        this.player.simulated.change({ payment: course })
        purchase({ ...order, reason: 'test' })
      },
      () => GrowthfundManager.Instance.buy(),
      () => WeeklyCardManager.Instance.payForWeeklyCard(1, () => {}),
      () => loop.buy(loopShop, step, () => {}),
      () => ActiveShopManager.Instance.buy(activity, 1),
    ]
    const way = ways[this.any(ways.length)]!
    for (let taps = this.any(4) === 0 ? 2 : 1; taps > 0; taps--) way()
  }

  /** Checks that the player has what the records of all sellers add up to. */
  expectBalance(when: string): void {
    const orders = Object.values(PayManager.Instance.getData())
    const delivered = (sale: string) =>
      orders.filter(({ state, type }) => state === PayOrderState.Delivered && type === sale).length
    const cards = WeeklyCardManager.Instance.getData().buyCardArray
    const whole = cards.filter(({ everyDayGet }) => everyDayGet[0]).length
    const funds = delivered('growthFund')
    expect([cards.length, GrowthfundManager.Instance.judgeIsPay()], when).toEqual([
      delivered('weeklyCard'),
      funds > 0,
    ])
    const ofCards = atOnce * cards.length + 7 * eachDay * whole
    const current = LoopShopManager.Instance.getCurAwardId(loopShop)!
    const diamonds = current < 0 ? steps : current - 1
    const [bought] = ActiveShopManager.Instance.getProgressData(activity)
    const user = UserManager.Instance
    expect([user.getCoin(), user.getDiamond(), IntegralManager.Instance.getIntegral(activity)], when).toEqual(
      [
        188 + ofOrder * delivered('test') + ofCards + ofPoints * bought - forDiamond * diamonds,
        30 + diamonds + forFund * Math.max(funds - 1, 0),
        9999 - bought,
      ],
    )
  }
}

test('all balances are right after 10,000 purchases with crashes, double taps and lost answers', async () => {
  for (let number = 1; number <= 10; number++) {
    const buyer = new Buyer(number)
    await buyer.start()
    IntegralManager.Instance.addIntegral(activity, 9999)
    for (let bought = 0; bought < 1000; bought++) {
      if (buyer.any(60) > 0) buyer.buy()
      else await buyer.kill()
      buyer.expectBalance(`buyer ${number}, purchase ${bought}`)
      if (buyer.any(4) === 0) await buyer.wait(buyer.any(3000))
    }
    // In the end the network is back, and nobody waits for money any more.
    for (let starts = 0; starts < 2; starts++) {
      await buyer.wait(20_000)
      await buyer.start(buyer.player.host.now() + 11_000_000 * starts)
      buyer.player.fate = () => 'passes'
      await buyer.wait(20_000)
    }
    buyer.expectBalance(`buyer ${number}`)
    const cards = WeeklyCardManager.Instance.getData().buyCardArray.length
    expect([GrowthfundManager.Instance.judgeIsPay(), cards > 0], `what buyer ${number} has`).toEqual([
      true,
      true,
    ])
    // All that the host has sold has been spent.
    expect(buyer.till.cashier.balanceOf(`WX/${id}`), `balance of buyer ${number}`).toBe(0)
    const kept = PayManager.Instance.getData()
    for (const [orderid, { isPaid }] of buyer.till.orders) {
      const isDelivered = kept[orderid]?.state === PayOrderState.Delivered
      expect(isDelivered, `${orderid} of buyer ${number}`).toBe(isPaid)
    }
    expect([...buyer.till.orders.values()].filter(({ isPaid }) => isPaid).length).toBeGreaterThan(20)
  }
})
