import * as v from 'valibot'
import { asking, record, result, text, times, untold, whole } from './shapes'

/** By its number an order is known to the player's save. */
const orderids = v.array(text)

/** Amounts are in fen. */
export const payments = {
  /**
   * What is sold lies beside the order, for a device that goes on with an older save. `amount` is the price that the player
   * has seen. Older games don't tell them.
   */
  '/pay/getOrderid': {
    asked: asking({
      goodid: v.union([text, v.number()]),
      amount: v.optional(whole, 0),
      type: v.optional(text, ''),
      extra: v.optional(record, {}),
      resetCnt: v.optional(times, 0),
    }),
    answered: result({ orderid: v.string() }),
  },
  /** The orders that were or may have been paid, but are missing in a save that knows these ones. */
  '/pay/lostOrders': {
    asked: asking({ orderids, resetCnt: times }),
    answered: result({
      orders: v.array(
        v.object({
          orderid: v.string(),
          goodid: v.string(),
          type: v.string(),
          extra: record,
          price: v.number(),
          ts: v.number(),
          isToBeCharged: v.boolean(),
        }),
      ),
    }),
  },
  /** Which of these were paid. */
  '/pay/paidOrders': { asked: asking({ orderids }), answered: result({ orderids }) },
  /**
   * Code 1: not paid yet. 2: there is no such order. Whoever has gone back at the host doesn't wait for the order to be
   * charged any more.
   */
  '/pay/pollingResult': {
    asked: asking({ orderid: text, isToBeCharged: v.optional(v.boolean(), true) }),
    answered: result({}),
  },
  '/pay/calcPaySign': {
    asked: asking({ appId: text, game_order_id: text, amount: whole, orderTitle: text, orderDesc: text }),
    answered: result({ Sign: v.string() }),
  },
  /**
   * Code 1: paid. 0: the player has too little at the host that is for this order. `isBought`: the host has said that it
   * has sold its money for it.
   */
  '/pay/midasPay': {
    asked: asking({
      offer_id: untold,
      orderid: text,
      amount: whole,
      isBought: v.optional(v.boolean(), false),
    }),
    answered: result({}),
  },
  '/pay/orderGive': { asked: asking({ orderid: text }), answered: result({}) },
}
