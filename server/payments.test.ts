import type { Hono } from 'hono'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { type PaymentCourse, SimulatedCashier } from './cashier'
import type { Device } from './Device'
import type { Database } from './database'
import { databases } from './testing/databases'
import { clock, login, serverFor } from './testing/login'

const rules = {
  pay: {
    5: { price: 6, title: '小礼包', desc: '一点心意' },
    6: { price: 0.29, title: '糖', desc: '一颗' },
    7: { price: 12, title: '大礼包', desc: '很多心意' },
  },
}

let database: Database
let server: Hono
let device: Device

const order = async (goodid: unknown = 5) =>
  (await device.ask('pay/getOrderid', { data: { goodid, type: 'test' } })).orderid
const charge = (orderid: string, amount: unknown = 600, more = {}) =>
  device.ask('pay/midasPay', { data: { offer_id: 1, orderid, amount, ...more } })
const poll = async (orderid: unknown, by = device) =>
  (await by.ask('pay/pollingResult', { data: { orderid } })).code

/** What the simulated host does for the player. */
async function atHost(action: string, body: object) {
  const path = `/cashier/WX/${device.openid}/${action}`
  const answer = await server.request(path, { method: 'POST', body: JSON.stringify(body) })
  return answer.status === 200 ? answer.json() : answer.status
}
const go = (course: PaymentCourse) => atHost('course', { course })

describe.each(databases)('with $name', ({ open, isMissing }) => {
  beforeAll(async () => {
    if (!isMissing) database = await open()
  })
  afterAll(() => database?.close())
  beforeEach(async context => {
    if (isMissing) context.skip()
    clock.now = Date.UTC(2026, 0, 5)
    server = serverFor({ database, rules, cashier: new SimulatedCashier(() => clock.now) })
    device = await login(server)
  })

  test('an order is charged once, as soon as there is enough money', async () => {
    const id = await order()
    expect([await charge(id), await poll(id)]).toEqual([{ code: 0 }, 1])
    expect(await atHost('buy', { amount: 1000 })).toEqual({ isPaid: true, answers: [0] })
    const answers = await Promise.all([1, 2, 3].map(() => charge(id)))
    expect([...answers, await poll(id)]).toEqual([{ code: 1 }, { code: 1 }, { code: 1 }, 0])
    // As if the server had been killed before it noted the payment.
    await database.query('update pay_order set paid_at = null')
    expect(await charge(id)).toEqual({ code: 1 })
    // 400 fen are left.
    expect(await charge(await order())).toEqual({ code: 0 })
    expect(await charge(await order(6), 29)).toEqual({ code: 1 })
  })

  /** Makes a new order whose money the player is about to buy at the host. */
  const begin = async () => {
    const id = await order()
    expect(await charge(id)).toEqual({ code: 0 })
    return id
  }

  test('orders charged at the same moment are handled one after another', async () => {
    const unpaid = await begin()
    for (let round = 0; round < 10; round++) {
      const [older, newer] = [await begin(), await begin()]
      await atHost('buy', { amount: 600 })
      const atOnce = await Promise.all([newer, older, newer, unpaid, newer].map(id => charge(id)))
      expect(atOnce.map(({ code }) => code)).toEqual([1, 0, 1, 0, 1])
    }
  })

  test('money pays for the order that it was bought for, whichever order asks first', async () => {
    const answers = async (...ids: string[]) => {
      const codes = []
      for (const id of ids) codes.push((await charge(id)).code)
      return codes
    }
    const [unpaid, paid] = [await begin(), await begin()]
    await atHost('buy', { amount: 600 })
    expect(await answers(unpaid, paid, unpaid)).toEqual([0, 1, 0])

    // Money that the host refuses to charge stays there for its order.
    const refused = await begin()
    await atHost('buy', { amount: 600 })
    await go('refuse')
    expect(await answers(refused)).toEqual([4])
    const next = await begin()
    await go('pay')
    expect(await answers(next, unpaid, refused, next)).toEqual([0, 0, 1, 0])

    // A new order doesn't get the money that was paid for others.
    await atHost('buy', { amount: 600 })
    const late = await begin()
    expect([await poll(next), await poll(unpaid)]).toEqual([0, 1])

    // Money that arrives late is for the order that the host has named, or else for the last one that wasn't
    // cancelled there.
    const last = await begin()
    await atHost('buy', { amount: 600 })
    expect(await answers(late)).toEqual([0])
    expect((await charge(late, 600, { isBought: true })).code).toBe(1)
    await atHost('buy', { amount: 600 })
    expect(await answers(unpaid)).toEqual([0])
    await device.ask('pay/pollingResult', { data: { orderid: last, isCancelled: true } })
    expect(await answers(unpaid)).toEqual([1])
  })

  test('money that arrives after another order was begun still pays for its own order', async () => {
    const sold = await begin()
    expect((await charge(sold, 600, { isBought: true })).code).toBe(0)
    const open = await begin()
    await atHost('buy', { amount: 600 })
    expect([(await charge(open)).code, (await charge(sold)).code]).toEqual([0, 1])

    // The game was closed before the host could name the order: then the amount tells which one it was.
    const closed = await begin()
    const cheap = await order(6)
    await charge(cheap, 29)
    await atHost('buy', { amount: 600 })
    expect([(await charge(cheap, 29)).code, (await charge(closed)).code]).toEqual([0, 1])

    // An amount that happens to fit doesn't outweigh an order that the host has named.
    const both = [await begin(), await begin()]
    for (const id of both) await charge(id, 600, { isBought: true })
    const dear = await order(7)
    await charge(dear, 1200)
    await atHost('buy', { amount: 1200 })
    expect((await charge(dear, 1200)).code).toBe(0)
    expect([(await charge(both[0]!)).code, (await charge(both[1]!)).code]).toEqual([1, 1])
    // An order whose money hasn't arrived yet takes nothing from the next one.
    const waiting = await begin()
    await charge(waiting, 600, { isBought: true })
    const next = await order(7)
    await charge(next, 1200)
    await atHost('buy', { amount: 1200 })
    expect([(await charge(waiting)).code, (await charge(next, 1200)).code]).toEqual([0, 1])
  })

  test('late money of one purchase never pays for the next one', async () => {
    const tell = async (id: string, price: number) => (await charge(id, price, { isBought: true })).code
    const [first, second] = [await order(7), await order()]
    await charge(first, 1200)
    expect(await tell(first, 1200)).toBe(0)
    await charge(second)
    await atHost('buy', { amount: 1200 })
    expect([await tell(second, 600), await poll(first)]).toEqual([0, 0])
    await atHost('buy', { amount: 600 })
    expect(await poll(second)).toBe(0)
  })

  /** The ids of the paid orders that the server lists, apart from the given `orderids`. */
  const paidOrders = async (resetCnt = 1, orderids: string[] = []) => {
    const { orders } = await device.ask('pay/paidOrders', { data: { orderids, resetCnt } })
    return orders.map(({ orderid }: { orderid: string }) => orderid)
  }
  const sold = { goodid: 5, type: 'shells', extra: { count: 3 }, resetCnt: 1 }
  const made = async (more = {}) =>
    (await device.ask('pay/getOrderid', { data: { ...sold, ...more } })).orderid

  test('the server lists every paid order that a save lacks, however and whenever it was paid', async () => {
    const [known, linked, charged, unpaid] = [await made(), await made(), await made(), await made()]
    for (const id of [known, linked]) await atHost('pay', { game_order_id: id, amount: 600 })
    for (const id of [charged, unpaid]) await charge(id)
    await device.ask('pay/pollingResult', { data: { orderid: unpaid, isCancelled: true } })
    clock.now += 300 * 86_400_000
    await atHost('buy', { amount: 600 })
    const { orders } = await device.ask('pay/paidOrders', { data: { orderids: [known], resetCnt: 1 } })
    const told = { goodid: '5', type: 'shells', extra: { count: 3 }, price: 600, ts: expect.any(Number) }
    expect(orders).toEqual([linked, charged].map(orderid => ({ ...told, orderid })))
    expect([await paidOrders(1, [known, linked, charged]), await paidOrders(2)]).toEqual([[], []])
    const data = { orderids: [], resetCnt: 2 ** 31 }
    expect(await device.ask('pay/paidOrders', { data })).toEqual({ code: -2 })
  })

  test('the payment host is asked about a few orders at a time, but in the end about each', async () => {
    const cashier = new SimulatedCashier(() => clock.now)
    const isPaid = vi.spyOn(cashier, 'isPaid')
    server = serverFor({ database, rules, cashier })
    device = await login(server)
    const links: string[] = []
    for (let n = 0; n < 50; n++) links.push(await made())
    await atHost('pay', { game_order_id: links[0], amount: 600 })
    const heard: string[][] = []
    for (let start = 0; start < 3; start++) {
      clock.now += 86_400_000
      heard.push(await paidOrders())
    }
    expect([heard.at(-1), isPaid.mock.calls.length]).toEqual([[links[0]], 60])
    clock.now += 365 * 86_400_000
    isPaid.mockClear()
    await paidOrders()
    expect(isPaid).not.toHaveBeenCalled()
  })

  test('a paid order is listed even if the host fails for another one', async () => {
    const cashier = new SimulatedCashier(() => clock.now)
    server = serverFor({ database, rules, cashier })
    device = await login(server)
    const [failing, linked] = [await made(), await made()]
    for (const id of [failing, linked]) await atHost('pay', { game_order_id: id, amount: 600 })
    const { isPaid } = cashier
    const fails = vi.spyOn(cashier, 'isPaid').mockImplementation(async bill => {
      if (bill.order === failing) throw new Error('The host fails')
      return isPaid.call(cashier, bill)
    })
    expect(await paidOrders()).toEqual([linked])
    // The error makes the game ask again.
    const ask = () => device.ask('pay/paidOrders', { data: { orderids: [linked], resetCnt: 1 } })
    expect((await ask()).code).toBeUndefined()
    fails.mockRestore()
    expect(await paidOrders(1, [linked])).toEqual([failing])
  })

  test('money left from before a reset pays for an order made after it', async () => {
    const former = await made()
    await charge(former)
    await atHost('buy', { amount: 600 })
    expect(await charge(await made({ resetCnt: 2 }))).toEqual({ code: 1 })
    expect(await poll(former)).toBe(1)
  })

  test('an order begun while the host is unreachable does not take the money of a paid one', async () => {
    const cashier = new SimulatedCashier(() => clock.now)
    server = serverFor({ database, rules, cashier })
    device = await login(server)
    const paid = await begin()
    await atHost('buy', { amount: 600 })
    const balanceOf = vi.spyOn(cashier, 'balanceOf').mockImplementation(() => {
      throw new Error('The host can not be asked')
    })
    const tapped = await order()
    expect((await charge(tapped)).code).toBeUndefined()
    balanceOf.mockRestore()
    expect([await poll(tapped), await poll(paid)]).toEqual([1, 0])
  })

  test('an order waits for its money even if another server has just spent the balance', async () => {
    const cashier = new SimulatedCashier(() => clock.now)
    server = serverFor({ database, rules, cashier })
    device = await login(server)
    vi.spyOn(cashier, 'balanceOf').mockReturnValueOnce(600)
    const id = await begin()
    await atHost('buy', { amount: 600 })
    expect(await poll(id)).toBe(0)
  })

  test('money that arrives during a balance check pays for the order that it was bought for', async () => {
    const cashier = new SimulatedCashier(() => clock.now)
    server = serverFor({ database, rules, cashier })
    device = await login(server)
    const older = await begin()
    let newer = ''
    const tellSlowly = async () => {
      newer = await begin()
      await atHost('buy', { amount: 600 })
      return 600
    }
    vi.spyOn(cashier, 'balanceOf').mockImplementationOnce(tellSlowly as never)
    expect([await poll(older), await poll(newer)]).toEqual([1, 0])
  })

  test('a payment host that never answers does not lock its players out', async () => {
    const cashier = Object.assign(new SimulatedCashier(), { timeoutMs: 20 })
    vi.spyOn(cashier, 'balanceOf').mockReturnValue(new Promise(() => {}) as never)
    vi.spyOn(cashier, 'isPaid').mockReturnValue(new Promise(() => {}))
    server = serverFor({ database, rules, cashier })
    device = await login(server)
    const id = await order()
    await Promise.all(Array.from({ length: 50 }, () => charge(id)))
    expect((await device.ask('pay/getOrderid', { data: sold })).code).toBe(0)
  })

  test('a charge that the host confirms late does not hold back the money of other orders', async () => {
    await go('late')
    const taken = await begin()
    await atHost('buy', { amount: 600 })
    expect((await charge(taken)).code).toBe(5)
    const paid = await begin()
    await atHost('buy', { amount: 600 })
    await go('pay')
    expect((await charge(taken)).code).toBe(5)
    expect(await charge(await order(6), 29)).toEqual({ code: 0 })
    expect([await poll(taken), await poll(paid)]).toEqual([1, 0])
    clock.now += 8000
    expect(await poll(taken)).toBe(0)
  })

  test('payments that the host refuses, or confirms late, twice or never, get the right state', async () => {
    await atHost('buy', { amount: 6000 })
    const courses: [PaymentCourse, answer: object, code: number, state: number, later: number][] = [
      ['refuse', { isPaid: false, answers: [0] }, 4, 1, 1],
      ['late', { isPaid: true, answers: [8000] }, 5, 1, 0],
      ['twice', { isPaid: true, answers: [0, 0] }, 1, 0, 0],
      ['never', { isPaid: false, answers: [] }, 5, 1, 1],
    ]
    for (const [course, answer, code, state, later] of courses) {
      await go(course)
      expect(await atHost('buy', { amount: 1 }), course).toEqual(answer)
      const id = await order()
      expect([course, (await charge(id)).code, await poll(id)]).toEqual([course, code, state])
      clock.now += 8000
      expect([course, await poll(id)]).toEqual([course, later])
    }
  })

  test('an order can be paid outside the game, but only at the price that the server signed', async () => {
    const payment = {
      appId: 'vemo',
      game_order_id: await order(),
      amount: 600,
      orderTitle: '小礼包',
      orderDesc: '一点心意',
    }
    const sign = (given: object) => device.ask('pay/calcPaySign', { data: { ...payment, ...given } })
    expect(await sign({ amount: 1 })).toEqual({ code: -2 })
    const { code, Sign } = await sign({})
    expect(code).toBe(0)
    expect(await atHost('pay', { ...payment, amount: 601, Sign })).toBe(400)
    expect(await poll(payment.game_order_id)).toBe(1)
    expect(await atHost('pay', { ...payment, Sign })).toEqual({ isPaid: true, answers: [0] })
    expect(await poll(payment.game_order_id)).toBe(0)

    // The game writes the card for customer service, so the server doesn't trust the price on it.
    const cheap = await order()
    await atHost('pay', { game_order_id: cheap, amount: 1 })
    expect(await poll(cheap)).toBe(1)
  })

  test('players cannot use the orders of others or buy what is not for sale', async () => {
    const id = await order()
    await atHost('pay', { game_order_id: id, amount: 600 })
    const other = await login(server)
    expect([await poll(id, other), await poll('nothing')]).toEqual([2, 2])
    expect((await other.ask('pay/orderGive', { data: { orderid: id } })).code).toBe(2)
    expect((await charge(await order(), 1)).code).toBe(-2)
    for (const goodid of [8, 'constructor', null])
      expect(await order(goodid), `goodid ${goodid}`).toBeUndefined()
    const give = () => device.ask('pay/orderGive', { data: { orderid: id } })
    expect((await give()).code).toBe(2)
    expect([await poll(id), await give(), await give(), await poll(id)]).toEqual([
      0,
      { code: 0 },
      { code: 0 },
      0,
    ])

    server = serverFor({ database, rules })
    expect(await atHost('buy', { amount: 1 })).toBe(404)
    device = await login(server)
    expect(await order()).toBeUndefined()
  })
})
