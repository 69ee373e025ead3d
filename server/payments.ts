import { randomBytes } from 'node:crypto'
import type { Bill, Cashier, ChargeResult } from './cashier'
import { dayMs } from './dates'
import { malformed, type PlayerRequest, type Requests } from './requests'

const missing = { code: 2, msg: '没有这个订单' } as const
const closed = { code: 3, msg: '暂时不能充值' } as const
const changed = { code: 3, msg: '价格有变，请重启游戏再试' } as const
const refused = { code: 4, msg: '支付没有成功' } as const
const pending = { code: 5, msg: '支付还没有结果，稍后会自动到账' } as const

/**
 * An order, which is in one of these states:
 * - `place` is null: the player has not been asked for money at the host, but may pay by a link. Orders from
 *   older versions of the game, which have no `sale`, may wait for money at the host, too.
 * - `place` is above 0: the order waits in line for money that arrives at the host, the highest in front.
 *   With `is_bought` the host has said that money was bought for it; with `is_taken` its price has gone from
 *   the balance, but the host hasn't confirmed that yet.
 * - `place` is 0: the player has cancelled the order at the host, so no money will come for it.
 * - `paid_at` is set: the order is paid, whatever its place. With `given_at` the player has the goods, too.
 */
interface Order {
  id: string
  price: number
  is_paid: boolean
  is_waiting: boolean
  is_bought: boolean
  is_taken: boolean
  /** How often the player had begun anew by then. Leftover money pays only for orders of the same game. */
  reset_count: number
}

const fields = `id, price, reset_count, is_bought, is_taken,
  coalesce(place > 0, false) as is_waiting, paid_at is not null as is_paid`

/** The longest `sale` that is stored, in characters. The game's own are much shorter. */
const maxSaleLength = 20_000
/** How many unpaid orders of a player are matched with the balance at once; any others have to wait. */
const maxWaitingOrders = 50
/** How many orders the payment provider is asked about at once, and for how many days about each. */
const [maxInquiries, inquiryDays] = [20, 365]

interface Paid {
  orderid: string
  goodid: string
  price: number
  made_at: string
  /** What was sold, as JSON. Empty if an older version of the game made the order. */
  sale: string
}

const answers = { paid: { code: 1 }, short: { code: 0 }, refused, pending } as const

type Selling = PlayerRequest & { cashier: Cashier }

/** Orders for real money. An order belongs to whoever made it, and costs what the table `pay` says. */
export const paymentRequests = {
  async '/pay/getOrderid'(request) {
    const { goodid, amount, type, extra, resetCnt } = request.asked.data
    const { player, database, rules, cashier, now } = request
    const price = Math.round(100 * Number(rules.pay?.[String(goodid)]?.price ?? 0))
    if (!cashier || !(price > 0)) return closed
    // A player who paid a lower price by a link would get nothing for it.
    if (amount && amount !== price) return changed
    const id = randomBytes(12).toString('hex')
    const sale = type && JSON.stringify({ type, extra })
    await database.query(
      `insert into pay_order (id, player, product, price, made_at, sale, reset_count)
      values ($1, $2, $3, $4, $5, $6, $7)`,
      [id, player, String(goodid), price, now, sale.length > maxSaleLength ? '' : sale, resetCnt],
    )
    return { code: 0, orderid: id }
  },

  async '/pay/pollingResult'(request) {
    const { orderid, isBought, isCancelled } = request.asked.data
    const order = await orderOf(request, orderid)
    if (!order) return missing
    const { cashier } = request
    if (isCancelled) await leaveLine(request, order)
    else if (cashier && order.is_waiting && !(await isPaid(request, order))) {
      await chargeInLine({ ...request, cashier }, order, isBought)
    }
    return { code: (await isPaid(request, order)) ? 0 : 1 }
  },

  async '/pay/paidOrders'(request) {
    const { player, database, cashier } = request
    const { orderids, resetCnt } = request.asked.data
    const search = cashier && findPayments({ ...request, cashier }, resetCnt)
    const failure = await search?.catch((error: Error) => error)
    const orders = await database.query<Paid>(
      `select id as orderid, product as goodid, price, made_at, sale from pay_order
      where player = $1 and paid_at is not null and (reset_count = $2 or sale = '') and id <> all($3::text[])
      order by made_at`,
      [player, resetCnt, orderids],
    )
    // The game asks again after an error, and once it has received what is known to be paid.
    if (failure && orders.length === 0) throw failure
    if (failure) console.error('/pay/paidOrders', failure.message)
    const tell = ({ made_at, sale, ...order }: Paid) => {
      const { type = '', extra = {} } = JSON.parse(sale || '{}')
      return { ...order, ts: Number(made_at), type, extra }
    }
    return { code: 0, orders: orders.map(tell) }
  },

  async '/pay/calcPaySign'(request) {
    const { appId, game_order_id, amount, orderTitle, orderDesc } = request.asked.data
    const order = await orderOf(request, game_order_id)
    if (!order) return missing
    if (!request.cashier) return closed
    if (amount !== order.price) return malformed
    return { code: 0, Sign: request.cashier.sign({ appId, game_order_id, amount, orderTitle, orderDesc }) }
  },

  /** Pays from the player's balance at the host: code 1 when that was enough, 0 when it wasn't. */
  async '/pay/midasPay'(request) {
    const { orderid, amount, isBought } = request.asked.data
    const order = await orderOf(request, orderid)
    if (!order) return missing
    if (order.is_paid) return { code: 1 }
    if (!request.cashier) return closed
    if (amount !== order.price) return malformed
    const result = await chargeInLine({ ...request, cashier: request.cashier }, order, isBought)
    return answers[result]
  },

  /** Notes that the player has received the goods. A device that has lost its save may do so once more. */
  async '/pay/orderGive'(request) {
    const { player, database, now } = request
    const given = await database.query(
      `update pay_order set given_at = coalesce(given_at, $3)
      where id = $1 and player = $2 and paid_at is not null returning id`,
      [request.asked.data.orderid, player, now],
    )
    return given.length > 0 ? { code: 0 } : missing
  },
} satisfies Partial<Requests>

/** Checks whether the player's unpaid orders have been paid since: from the balance, or by a link. */
async function findPayments(request: Selling, resetCount: number): Promise<void> {
  if ((await lineOf(request, resetCount)).length > 0) {
    const { paid } = await lookAtBalance(request, resetCount)
    for (const order of paid) await charge(request, order)
  }
  // Asks first about orders that have gone unasked for the largest part of their life. So all get their turn,
  // new ones more often.
  const { player, database, now } = request
  const unpaid = await database.query<Order>(
    `update pay_order set asked_at = $2 where id in (
      select id from pay_order
      where player = $1 and paid_at is null and made_at > $3 and place is distinct from 0
      order by ($2 - asked_at)::float / ($2 - made_at + 1) desc limit ${maxInquiries} for update skip locked
    ) returning ${fields}`,
    [player, now, now - inquiryDays * dayMs],
  )
  // One that fails doesn't keep the others from being found.
  const answers = await Promise.allSettled(unpaid.map(order => isPaid(request, order)))
  for (const answer of answers) if (answer.status === 'rejected') throw answer.reason
}

/**
 * Charges an order, but never with the money of another one. The host has one balance for each player, and
 * can't say which order it was bought for. So orders that wait for money stand in a line. Before one joins
 * it, the others are charged as far as the balance covers them: money that arrives later is for the order in
 * front.
 */
async function chargeInLine(request: Selling, order: Order, isBought: boolean): Promise<ChargeResult> {
  // The host has just said that the player bought money for this order.
  if (isBought && !order.is_bought) await moveToFront(request, order, { isBought })
  if (order.is_taken) return charge(request, order)
  const { paid, rest } = await lookAtBalance(request, order.reset_count)
  const chargeIf = async (isThere: boolean) => {
    if (isThere) return charge(request, order)
    // The balance may be too low because this very order has just been charged.
    return (await isPaid(request, order)) ? 'paid' : 'short'
  }
  if (order.is_waiting) return chargeIf(paid.some(({ id }) => id === order.id))
  // The place is drawn before the others are charged: those that the host doesn't charge yet get a higher
  // one, and stay in front.
  const sql = "select nextval('pay_place') as place"
  const [number] = await request.database.query<{ place: string }>(sql)
  for (const other of paid) await charge(request, other)
  const result = await chargeIf(rest >= order.price)
  // Joins the line only now that the player will be asked to pay: an order that nobody pays for must not
  // stand before others that are paid for.
  if (result === 'short') await moveToFront(request, order, number)
  return result
}

/** The orders in the line that the balance covers, and how much money is left besides. */
async function lookAtBalance(request: Selling, resetCount: number): Promise<{ paid: Order[]; rest: number }> {
  // The balance is read before the line: it has no money for orders that join later.
  const balance = await request.cashier.balanceOf(request.player)
  const paid = paidFrom(balance, await lineOf(request, resetCount))
  return { paid, rest: balance - sumOf(paid) }
}

const sumOf = (orders: Order[]) => orders.reduce((sum, { price }) => sum + price, 0)

const doubtsOf = (orders: Order[]) => orders.filter(({ is_bought }) => !is_bought).length

/**
 * Finds the orders for which the balance was bought. The host can't say, but each order brings exactly its
 * price, sooner or later: 18 yuan are for one of 18, or for one of 6 and one of 12. If several combinations
 * fit, the one with the fewest orders that the host hasn't named counts.
 */
function paidFrom(balance: number, line: Order[]): Order[] {
  const bySum = new Map<number, Order[]>([[0, []]])
  for (const order of line) {
    for (const [sum, orders] of [...bySum]) {
      const [total, all] = [sum + order.price, [...orders, order]]
      const known = bySum.get(total)
      if (total <= balance && (!known || doubtsOf(all) < doubtsOf(known))) bySum.set(total, all)
    }
  }
  return bySum.get(balance) ?? firstOf(balance, line)
}

/** For a balance that fits no combination: orders that the host has named come first, then the newest. */
function firstOf(balance: number, line: Order[]): Order[] {
  const paid: Order[] = []
  for (const order of [...line].sort((one, other) => Number(other.is_bought) - Number(one.is_bought))) {
    if (sumOf(paid) + order.price <= balance) paid.push(order)
  }
  return paid
}

/**
 * Charges an order. When the host doesn't say whether it took the money, the balance shows it. An order that
 * it didn't charge stays in front.
 */
async function charge(request: Selling, order: Order): Promise<ChargeResult> {
  const { cashier, player } = request
  const before = await cashier.balanceOf(player)
  const result = await cashier.charge(billOf(request, order))
  if (result === 'paid') await markPaid(request, order)
  else if (result !== 'short') {
    const isTaken = result === 'pending' && (await cashier.balanceOf(player)) <= before - order.price
    if (isTaken || order.is_waiting) await moveToFront(request, order, { isTaken })
  }
  return result
}

/** Moves an order to the front of the line, or to a `place` that was drawn before. */
async function moveToFront(
  { database }: PlayerRequest,
  { id }: Order,
  { place = '', isBought = false, isTaken = false } = {},
): Promise<void> {
  const sql = `update pay_order set place = coalesce(nullif($2, '')::bigint, nextval('pay_place')),
    is_bought = is_bought or $3, is_taken = is_taken or $4 where id = $1`
  await database.query(sql, [id, place, isBought, isTaken])
}

async function leaveLine({ database }: PlayerRequest, { id }: Order): Promise<void> {
  await database.query('update pay_order set place = 0 where id = $1', [id])
}

function lineOf({ player, database }: PlayerRequest, resetCount: number): Promise<Order[]> {
  const sql = `select ${fields} from pay_order
    where player = $1 and paid_at is null and not is_taken
      and (place > 0 and reset_count = $2 or place is null and sale = '')
    order by place desc nulls last, price desc limit ${maxWaitingOrders}`
  return database.query(sql, [player, resetCount])
}

async function orderOf({ player, database }: PlayerRequest, id: string): Promise<Order | undefined> {
  const sql = `select ${fields} from pay_order where id = $1 and player = $2`
  const [order] = await database.query<Order>(sql, [id, player])
  return order
}

/** An order counts as paid from the moment when the server first hears of the payment, in whatever way. */
async function isPaid(request: PlayerRequest, order: Order): Promise<boolean> {
  if (order.is_paid) return true
  if (!(await request.cashier?.isPaid(billOf(request, order)))) return false
  await markPaid(request, order)
  return true
}

function billOf({ player }: PlayerRequest, { id, price }: Order): Bill {
  return { order: id, player, price }
}

async function markPaid({ database, now }: PlayerRequest, { id }: Order): Promise<void> {
  await database.query('update pay_order set paid_at = coalesce(paid_at, $2) where id = $1', [id, now])
}
