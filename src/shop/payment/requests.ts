import { askServer, type ServerAnswer, switchedOff, unreachable } from '../../data/gameServer'
import { AppUtils } from '../../framework/AppUtils'
import { UIManager } from '../../framework/windows/UIManager'

/** What was asked for, or why it is not to be had. */
export type Answered<Result> = (error: string | null, result?: Result) => void

export const networkError = '网络错误，请稍后再试'
/** So often more a request is sent when no answer comes. */
const mostRepeats = 3

/** Money is sent to servers and hosts in fen. A price such as 1.1 yuan has no exact binary fraction. */
export const fenOf = (yuan: number): number => Math.round(100 * yuan)

/** Asks for the number of a new order. */
export function reqOrderid(goodid: number | string, done: Answered<string>): void {
  ask('/pay/getOrderid', { goodid }, mostRepeats, (error, answer) => {
    if (error === null && typeof answer?.orderid !== 'string') done('The order has no number')
    else done(error, answer?.orderid)
  })
}

export interface Payment {
  orderid: string
  /** In yuan. */
  price: number
  title: string
  desc: string
}

/** Asks for the signature with which the payment program takes an order. */
export function reqPaySign({ orderid, price, title, desc }: Payment, done: Answered<string>): void {
  const order = { appId: AppUtils.gameID, game_order_id: orderid, amount: fenOf(price) }
  const fields = { ...order, orderTitle: title, orderDesc: desc }
  ask('/pay/calcPaySign', fields, mostRepeats, (error, answer) => done(error, answer?.Sign))
}

/**
 * Has an order paid from what the player has at the host; false when that is too little. It is asked once only, since
 * an answer that got lost may have been a payment.
 */
export function reqMidasPay({ orderid, price }: Payment, done: Answered<boolean>): void {
  const fields = { offer_id: Number(AppUtils.wxOfferId), orderid, amount: fenOf(price) }
  const address = { channel: 'WX', key: AppUtils.wxAppId }
  askServer(
    '/pay/midasPay',
    { data: fields },
    answer => {
      if (answer?.code === 0 || answer?.code === 1) done(null, answer.code === 1)
      else done((answer ?? unreachable).msg ?? `Code ${answer?.code}`)
    },
    {},
    address,
  )
}

/** Tells that the player has what was paid for. */
export function reqOrderGive(orderid: string): void {
  ask('/pay/orderGive', { orderid }, mostRepeats, () => {})
}

type PaymentAnswer = ServerAnswer & { orderid?: string; Sign?: string }

function ask(path: string, data: object, repeats: number, done: Answered<PaymentAnswer>): void {
  if (!AppUtils.isEnableRemoteSave) {
    done(switchedOff.msg!)
    return
  }
  askServer(path, { data }, answer => {
    if (answer?.code === 0) done(null, answer)
    else if (answer) done(answer.msg ?? `Code ${answer.code}`)
    else if (repeats > 0) ask(path, data, repeats - 1, done)
    else {
      UIManager.Instance.ShowTips(networkError)
      done(unreachable.msg!)
    }
  })
}
