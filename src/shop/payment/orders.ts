import type { PayOrder } from '../PayManager'

type Orders = Record<string, PayOrder>

/** Orders stay in the save for good. */
export const hasOrders = (orders: Orders) => Object.keys(orders).length > 0
