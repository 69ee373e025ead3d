import { type PayOrder, PayOrderState } from '../PayManager'

type Orders = Record<string, PayOrder>

// Records from outside may hold anything.
const isDelivered = (order?: PayOrder) => order?.state === PayOrderState.Delivered
const timeOf = (order?: PayOrder) => Number(order?.ts) || 0

/**
 * Orders outlive the save that they were made in. What it had got for them has gone with it, so they are open again: the
 * server knows which of them were paid.
 */
export function ordersAfter(orders: Orders, others: Orders): Orders {
  const all = new Map(Object.entries(orders))
  for (const [id, order] of Object.entries(others)) {
    if (isDelivered(all.get(id))) continue
    if (isDelivered(order)) all.set(id, { ...order, state: PayOrderState.Unpaid, unpaid: 'so far' })
    else if (!all.has(id)) all.set(id, order)
  }
  // The newest ones stand last.
  return Object.fromEntries([...all].sort(([, one], [, other]) => timeOf(one) - timeOf(other)))
}
