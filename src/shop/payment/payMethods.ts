import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { ChannalID } from '../../framework/channels'
import { log } from '../../framework/log'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { host } from '../../host/Host'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { fenOf, type Payment, reqMidasPay, reqPaySign } from './requests'

export const [balance, program] = ['米大师', 'ios小程序'] as const
export type PayMethod = typeof balance | typeof program

export interface PaymentCallbacks {
  /** The host shows the price to the player, or may do so soon. */
  leaving(isShown: boolean): void
  /** The host has sold its currency for the order. */
  bought(): void
  paid(): void
  /** Nothing was paid here, and the player is led to another way to pay. */
  blocked(reason: string): void
  /** Nothing was paid this way. */
  failed(reason: string, method: PayMethod): void
  /** The server has no answer yet, or it got lost on the way: it may have been paid. */
  unclear(reason: string, method?: PayMethod): void
}

/** The host's error code for a purchase that the player has cancelled. */
const cancelled = -2
const chatQuestion = '即将进入客服会话。在客户会话中\n点击右下角图片即可开始充值'

export function isIos(): boolean {
  return host.runtime?.getSystemInfoSync?.().platform === 'ios'
}

/**
 * Lets the player pay for an order at the host. Where the host takes over, in another program or in a chat, nothing is
 * heard from it here: only the server knows then.
 */
export function initiatePayment(payment: Payment, end: PaymentCallbacks): void {
  if (PlatAdaptorManager.Instance.AppPlatform !== ChannalID.WX) return
  host.runtime?.getSystemInfo?.({
    success: ({ platform }) => {
      if (platform === 'ios') payOutside(payment, end)
      else payFromBalance(payment, end)
    },
    complete: () => UIManager.Instance.HideLoading(),
  })
}

/** Takes the price from the player's balance at the host, where the player buys more when it is too little. */
function payFromBalance(payment: Payment, end: PaymentCallbacks): void {
  const charge = (isBought: boolean, onShort: () => void) =>
    reqMidasPay({ ...payment, isBought }, (error, isPaid) => {
      if (isPaid) end.paid()
      else if (error === null) onShort()
      else end.unclear(error)
    })
  const chargeBought = () => {
    end.bought()
    // What has just been bought may take a while to arrive.
    charge(true, () => end.unclear('服务器再次查询余额不足'))
  }
  end.leaving(false)
  charge(false, () => buyCurrency(payment, end, chargeBought))
}

function buyCurrency(payment: Payment, end: PaymentCallbacks, bought: () => void): void {
  // A host that answers twice must not lead to a second payment.
  let isAnswered = false
  const once =
    <T>(heard: (answer: T) => void) =>
    (answer: T) => {
      if (!isAnswered) heard(answer)
      isAnswered = true
    }
  end.leaving(true)
  host.runtime?.requestMidasPayment?.({
    mode: 'game',
    offerId: AppUtils.wxOfferId,
    buyQuantity: fenOf(payment.price) / 10,
    zoneId: 1,
    env: 0,
    currencyType: 'CNY',
    platform: 'android',
    success: once(bought),
    fail: once(error => {
      const { errMsg, errCode } = (error ?? {}) as { errMsg?: string; errCode?: number }
      AnalyticsManager.Instance.sendEvent('midasFail', { value: JSON.stringify({ errMsg, errCode }) })
      if (errCode === cancelled) end.failed(String(errMsg), balance)
      else {
        end.blocked(String(errMsg))
        // The host may have sold its money all the same.
        payOutside(payment, { ...end, failed: end.unclear })
      }
    }),
  })
}

/** Lets the player pay by a link from customer service, or in a program that only takes payments. */
function payOutside(payment: Payment, end: PaymentCallbacks): void {
  if (SettingUtils.isUseconversationView) payInChat(payment, end)
  else payInProgram(payment, end)
}

function payInChat({ orderid, price, title, desc }: Payment, end: PaymentCallbacks): void {
  const card = { amount: fenOf(price), orderTitle: title, orderDesc: desc, game_order_id: orderid }
  const openChat = () => PlatAdaptorManager.Instance.openCustomerServiceConversation(card)
  const { runtime } = host
  if (!runtime?.showModal) {
    UIManager.Instance.ShowWindow(WindowID.UIPayConversationView, { cb: openChat })
    return
  }
  runtime.showModal({
    title: '',
    content: chatQuestion,
    cancelText: '取消',
    confirmText: '去充值',
    success: ({ confirm }) => {
      if (confirm) openChat()
      else end.failed('用户点击取消', balance)
    },
  })
}

function payInProgram(payment: Payment, end: PaymentCallbacks): void {
  reqPaySign(payment, (error, Sign) => {
    if (!Sign) {
      log.warn('The payment is not signed', error)
      end.failed('获取签名失败', balance)
      return
    }
    const { orderid, price, title, desc } = payment
    const order = { appId: AppUtils.gameID, game_order_id: orderid, amount: fenOf(price) }
    host.runtime?.navigateToMiniProgram?.({
      appId: UserManager.Instance.getNavGame(),
      path: 'pages/index/index',
      extraData: { ...order, orderTitle: title, orderDesc: desc, Sign },
      fail: error => end.failed(String((error as { errMsg?: string })?.errMsg), program),
    })
  })
}
