import { randomBytes } from 'node:crypto'
import type { Bill } from './cashier'
import { malformed, type PlayerRequest, type Requests } from './requests'

const missing = { code: 2, msg: '没有这个订单' } as const
const closed = { code: 3, msg: '暂时不能充值' } as const
const refused = { code: 4, msg: '支付没有成功' } as const
const pending = { code: 5, msg: '支付还没有结果，稍后会自动到账' } as const

interface Order {
  id: string
  price: number
  is_paid: boolean
}

/** Orders for real money. An order belongs to who made it, and costs what the table `pay` says. */
export const paymentRequests = {
  async '/pay/getOrderid'(request) {
    const { goodid } = request.asked.data
    const { player, database, rules, cashier, now } = request
    const price = Math.round(100 * Number(rules.pay?.[String(goodid)]?.price ?? 0))
    if (!cashier || !(price > 0)) return closed
    const id = randomBytes(12).toString('hex')
    await database.query(
      'insert into pay_order (id, player, product, price, made_at) values ($1, $2, $3, $4, $5)',
      [id, player, String(goodid), price, now],
    )
    return { code: 0, orderid: id }
  },

  /** A payment counts from the moment in which it is first heard of, on whichever way. */
  async '/pay/pollingResult'(request) {
    const order = await orderOf(request, request.asked.data.orderid)
    if (!order) return missing
    if (order.is_paid) return { code: 0 }
    if (!(await request.cashier?.isPaid(billOf(request, order)))) return { code: 1 }
    await markPaid(request, order)
    return { code: 0 }
  },

  async '/pay/calcPaySign'(request) {
    const { appId, game_order_id, amount, orderTitle, orderDesc } = request.asked.data
    const order = await orderOf(request, game_order_id)
    if (!order) return missing
    if (!request.cashier) return closed
    if (amount !== order.price) return malformed
    return { code: 0, Sign: request.cashier.sign({ appId, game_order_id, amount, orderTitle, orderDesc }) }
  },

  /** Pays from what the player has at the host: 1 when that was enough, 0 when it wasn't. */
  async '/pay/midasPay'(request) {
    const { orderid, amount } = request.asked.data
    const order = await orderOf(request, orderid)
    if (!order) return missing
    if (order.is_paid) return { code: 1 }
    if (!request.cashier) return closed
    if (amount !== order.price) return malformed
    const result = await request.cashier.charge(billOf(request, order))
    if (result === 'short') return { code: 0 }
    if (result !== 'paid') return result === 'refused' ? refused : pending
    await markPaid(request, order)
    return { code: 1 }
  },

  /** Notes that the player has got what was paid. A device that has lost it all may ask for the order again. */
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

async function orderOf({ player, database }: PlayerRequest, id: string): Promise<Order | undefined> {
  const sql = 'select id, price, paid_at is not null as is_paid from pay_order where id = $1 and player = $2'
  const [order] = await database.query<Order>(sql, [id, player])
  return order
}

function billOf({ player }: PlayerRequest, { id, price }: Order): Bill {
  return { order: id, player, price }
}

async function markPaid({ database, now }: PlayerRequest, { id }: Order): Promise<void> {
  await database.query('update pay_order set paid_at = coalesce(paid_at, $2) where id = $1', [id, now])
}
