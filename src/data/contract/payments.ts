import * as v from 'valibot'
import { asking, result, text, untold, whole } from './shapes'

/** Amounts are in fen. */
export const payments = {
  '/pay/getOrderid': {
    asked: asking({ goodid: v.union([text, v.number()]) }),
    answered: result({ orderid: v.string() }),
  },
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
