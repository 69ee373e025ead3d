import type { Answered, Asked, Path } from '../../data/contract/contract'
import type { payments } from '../../data/contract/payments'
import { DataManager } from '../../data/DataManager'
import { askServer, ServerCode, unreachable } from '../../data/gameServer'
import { OnlineManager } from '../../data/OnlineManager'
import { AppUtils } from '../../framework/AppUtils'
import { log } from '../../framework/log'
import { UIManager } from '../../framework/windows/UIManager'

/** Gets the result, or an error message for the player. */
type OnAnswer<Result> = (error: string | null, result?: Result) => void

export const networkError = '网络错误，请稍后再试'
/** How often a request is sent again when no answer comes. */
const maxRetries = 3

/** Money is sent to servers and hosts in fen. A price such as 1.1 yuan has no exact binary fraction. */
export const fenOf = (yuan: number): number => Math.round(100 * yuan)

/** Ends the game if the answer says that the player has logged in on another device. */
export const askAboutPayment: typeof askServer = (path, fields, done, ...address) =>
  askServer(
    path,
    fields,
    answer => {
      const online = OnlineManager.Instance
      if (answer?.code === ServerCode.OtherDevice && !online.isLogOut) online.forceQuit()
      done(answer)
    },
    ...address,
  )

/** Asks for the number of a new order. The server stores what it is for. */
export function reqOrderid(
  { price, ...sold }: { goodid: number | string; price: number; type: string; extra: object },
  done: OnAnswer<string>,
): void {
  const extra = { ...sold.extra }
  const data = { ...sold, amount: fenOf(price), extra, resetCnt: DataManager.Instance.getResetCount() }
  ask('/pay/getOrderid', { data }, maxRetries, (error, answer) => done(error, answer?.orderid))
}

export type PaidOrder = Result<'/pay/paidOrders'>['orders'][number]

/** Asks for all that was paid besides these orders. */
export function reqPaidOrders(orderids: string[], done: (paid: PaidOrder[]) => void): void {
  const data = { orderids, resetCnt: DataManager.Instance.getResetCount() }
  askAboutPayment('/pay/paidOrders', { data }, answer => {
    if (answer?.code === 0) done(answer.orders)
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
export function reqPaySign({ orderid, price, title, desc }: Payment, done: OnAnswer<string>): void {
  const order = { appId: AppUtils.gameID, game_order_id: orderid, amount: fenOf(price) }
  const fields = { ...order, orderTitle: title, orderDesc: desc }
  ask('/pay/calcPaySign', { data: fields }, maxRetries, (error, answer) => done(error, answer?.Sign))
}

/**
 * Charges an order to the player's balance at the host; false when that is too small. The server charges it
 * once, however often it is asked.
 */
export function reqMidasPay(
  { orderid, price, isBought = false }: Pick<Payment, 'orderid' | 'price'> & { isBought?: boolean },
  done: OnAnswer<boolean>,
): void {
  const fields = { offer_id: Number(AppUtils.wxOfferId), orderid, amount: fenOf(price), isBought }
  const address = { channel: 'WX', key: AppUtils.wxAppId }
  askAboutPayment(
    '/pay/midasPay',
    { data: fields },
    answer => {
      if (!answer) UIManager.Instance.ShowTips(networkError)
      if (answer?.code === 0 || answer?.code === 1) done(null, answer.code === 1)
      else done((answer ?? unreachable).msg ?? `Code ${answer?.code}`)
    },
    undefined,
    address,
  )
}

/** Tells the server that the player has received what was paid for. */
export function reqOrderGive(orderid: string): void {
  ask('/pay/orderGive', { data: { orderid } }, maxRetries, () => {})
}

/** The successful response of a request. */
type Result<P extends Path> = Extract<Answered<P>, { code: 0 }>

function ask<P extends keyof typeof payments>(
  path: P,
  fields: Asked<P>,
  repeats: number,
  done: OnAnswer<Result<P>>,
): void {
  if (!AppUtils.isEnableRemoteSave) {
    done(networkError)
    return
  }
  askAboutPayment(path, fields, answer => {
    if (answer?.code === 0) done(null, answer as Result<P>)
    else if (answer) {
      log.warn(path, 'was refused:', answer.code)
      done(answer.msg ?? networkError)
    } else if (repeats > 0) ask(path, fields, repeats - 1, done)
    else {
      UIManager.Instance.ShowTips(networkError)
      done(networkError)
    }
  })
}
