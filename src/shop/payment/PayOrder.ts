import { isRecord } from '../../framework/isRecord'
import type { SavedId } from '../../framework/tables/ConfigManager'

export enum PayOrderState {
  Unpaid = 1,
  Delivered = 2,
  Abandoned = 3,
}

/** The states of an order. */
export type PayStatus =
  /**
   * It may be paid at any moment, or has been. `heard` is the latest news:
   * - `sold`: the host has sold its currency for the order, so the payment is sure to come.
   * - `nothing`: no payment for a while, so the goods can be bought again.
   * - `cancelled`: the player has cancelled at the host, and surely pays nothing.
   */
  | { state: PayOrderState.Unpaid; heard?: 'sold' | 'nothing' | 'cancelled' }
  | { state: PayOrderState.Delivered; awardTs: string }
  /** The game has stopped asking. If it is paid all the same, the server tells at the next start. */
  | { state: PayOrderState.Abandoned }

interface Ordered {
  /** The product, a row of the table `pay`. */
  goodid: SavedId
  orderid: string
  /** In yuan. */
  price: number
  /** The name of the sale that delivers the goods. */
  type: string
  /** What that sale needs: plain data, since the payment may come after a restart. */
  extra: object
  ts: number
}

export type PayOrder = Ordered & PayStatus
export type PayOrders = Record<string, PayOrder>

/** The orders of a save, without those that were given up before this time. */
export function readOrders(stored: PayOrders | null | undefined, longAgo: number): PayOrders {
  const isKept = (order: PayOrder) =>
    isRecord(order) && !(order.state === PayOrderState.Abandoned && order.ts < longAgo)
  return Object.fromEntries(Object.entries(stored ?? {}).filter(([, order]) => isKept(order)))
}
