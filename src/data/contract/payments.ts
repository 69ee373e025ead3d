import * as v from 'valibot'
import { asking, result, text, untold, whole } from './shapes'

/** Amounts are in fen. */
export const payments = {
  '/pay/getOrderid': {
    asked: asking({ goodid: v.union([text, v.number()]) }),
    answered: result({ orderid: v.string() }),
  },
  /** Code 1: not paid yet. 2: there is no such order. */
  '/pay/pollingResult': { asked: asking({ orderid: text }), answered: result({}) },
  '/pay/calcPaySign': {
    asked: asking({ appId: text, game_order_id: text, amount: whole, orderTitle: text, orderDesc: text }),
    answered: result({ Sign: v.string() }),
  },
  /** Code 1: paid. 0: the player has too little at the host. */
  '/pay/midasPay': {
    asked: asking({ offer_id: untold, orderid: text, amount: whole }),
    answered: result({}),
  },
  '/pay/orderGive': { asked: asking({ orderid: text }), answered: result({}) },
}
