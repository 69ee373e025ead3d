import * as v from 'valibot'
import { ignored, record, request, result, text, times, whole } from './shapes'

/** Amounts are in fen. */
export const payments = {
  /**
   * `type` and `extra` say what is sold. The server keeps them, for a device that goes on with an older save.
   * `amount` is the price that the player has seen. Older games send none of these.
   */
  '/pay/getOrderid': {
    asked: request({
      goodid: v.union([text, v.number()]),
      amount: v.optional(whole, 0),
      type: v.optional(text, ''),
      extra: v.optional(record, {}),
      resetCnt: v.optional(times, 0),
    }),
    answered: result({ orderid: v.string() }),
  },
  /** Paid orders besides `orderids`, which were delivered. Those of older games have an empty `type`. */
  '/pay/paidOrders': {
    asked: request({ orderids: v.array(text), resetCnt: times }),
    answered: result({
      orders: v.array(
        v.object({
          orderid: v.string(),
          goodid: v.string(),
          type: v.string(),
          extra: record,
          price: v.number(),
          ts: v.number(),
        }),
      ),
    }),
  },
  /**
   * Code 1: not paid yet. 2: there is no such order. `isBought`: the host says that the player has bought its
   * currency for this order. `isCancelled`: the player has cancelled that purchase.
   */
  '/pay/pollingResult': {
    asked: request({
      orderid: text,
      isBought: v.optional(v.boolean(), false),
      isCancelled: v.optional(v.boolean(), false),
    }),
    answered: result({}),
  },
  '/pay/calcPaySign': {
    asked: request({ appId: text, game_order_id: text, amount: whole, orderTitle: text, orderDesc: text }),
    answered: result({ Sign: v.string() }),
  },
  /**
   * Code 1: paid. 0: the player's balance at the host is too small, after what belongs to other orders.
   * `isBought`: the host says that the player has bought its currency for this order.
   */
  '/pay/midasPay': {
    asked: request({
      offer_id: ignored,
      orderid: text,
      amount: whole,
      isBought: v.optional(v.boolean(), false),
    }),
    answered: result({}),
  },
  '/pay/orderGive': { asked: request({ orderid: text }), answered: result({}) },
}
