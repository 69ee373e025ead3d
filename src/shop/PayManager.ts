import { CousumeManager } from '../data/CousumeManager'
import { daysOfOrders } from '../data/contract/limits'
import { DataManager } from '../data/DataManager'
import { askServer, unreachable } from '../data/gameServer'
import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { dayMs, gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowOf, type SavedId } from '../framework/tables/ConfigManager'
import { TurboEventType } from '../framework/tables/LevelUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIManager } from '../framework/windows/UIManager'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { TAManager } from '../platform/TAManager'
import { TurboManager } from '../platform/TurboManager'
import { beingPaid, deliver, type Order } from '../rewards/purchase'
import {
  fenOf,
  networkError,
  reqLostOrders,
  reqMidasPay,
  reqOrderGive,
  reqOrderid,
  reqPaidOrders,
} from './payment/requests'
import { balance, initiatePayment, isIos, type PayMethod, program } from './payment/roads'

export enum PayOrderState {
  Unpaid = 1,
  Delivered = 2,
  Abandoned = 3,
}

export interface PayOrder {
  /** The product, a row of the table `pay`. */
  goodid: SavedId
  orderid: string
  state: PayOrderState
  /** In yuan. */
  price: number
  /** Names the sale that hands out the goods. */
  type: string
  /** What that sale must know: plain data, since the payment may come after a restart. */
  extra: object
  ts: number
  /** When it was delivered, by the clock of the device. */
  awardTs?: string
  /** The player has bought the host's money for it, or was about to: the price is still to be taken from that. */
  isToBeCharged?: boolean
  /** The host has sold its money for it. */
  isBought?: true
  /** It isn't on its way any more: no payment has been heard of for a while, or there surely was none. */
  unpaid?: 'so far' | 'surely'
}

export const waitForPayment = `${beingPaid}，到账后会自动发放`
/** So long an order may stay unpaid. */
const patienceMs = 10_800_000
/** For so long a start still tries to charge an order that was given up, and the server looks for lost ones. */
const memoryMs = daysOfOrders * dayMs
/** Money that is bought for one order must not meet another one. A host that never answers isn't waited for longer. */
const longestVisitMs = 60_000
const pollMs = 3000
const pollsInARow = 4

/**
 * Real-money orders. Each is kept until the server knows how its payment went, and then delivered once: what it
 * brings, its mark and the payer's record are saved together.
 */
export class PayManager extends SavedSection<Record<string, PayOrder>> {
  static get Instance(): PayManager {
    return instanceOf(PayManager)
  }

  protected readonly key = 'payData'
  private isListening = false
  private hasFoundLost = false
  private waitsForOrderid = false
  /** The order whose price the host shows to the player, or is about to, and since when. */
  private atHost: { orderid: string; since: number } | null = null
  /** How often the orders that are being asked for have been asked for in a row. */
  private readonly polls = new Map<string, number>()
  /** Whoever wants to know that an order has come to nothing, for now. */
  private readonly hopes = new Map<string, () => void>()

  protected fresh(): Record<string, PayOrder> {
    return {}
  }

  override init(stored: Record<string, PayOrder> | null | undefined): void {
    super.init(stored)
    this.polls.clear()
    this.hasFoundLost = false
    if (this.isListening) return
    this.isListening = true
    EventMonitor.Instance.on(GameEvent.LoadingFinish, this.checkAll, this)
    EventMonitor.Instance.on(GameEvent.AppEnterForeground, this.onReturn, this)
  }

  private onReturn(): void {
    this.atHost = null
    this.checkOrder()
  }

  // Buying

  /**
   * Has the player pay for a product. Once that is sure, perhaps after a restart, the sale named `type` hands out the
   * goods. `failed` hears when nothing was paid, as far as this run of the game can know.
   */
  pay(goodid: SavedId, type: string, extra: object, failed?: () => void): void {
    const isAtHost = !!this.atHost && gameNow() - this.atHost.since < longestVisitMs
    if (isAtHost) UIManager.Instance.ShowTips(waitForPayment)
    if (this.waitsForOrderid || isAtHost) {
      failed?.()
      return
    }
    this.waitsForOrderid = true
    UIManager.Instance.ShowLoading()
    tell('startPayment')
    const row = this.priceOf(goodid)
    reqOrderid({ goodid, price: row?.price ?? 0, type, extra }, (error, orderid) => {
      this.waitsForOrderid = false
      if (orderid && row) {
        if (failed) this.hopes.set(orderid, failed)
        this.startOrder({ goodid, orderid, type, extra }, row)
        return
      }
      log.warn('Nothing can be bought:', error ?? `pay表不存在id为${goodid}`)
      UIManager.Instance.HideLoading()
      UIManager.Instance.ShowTips(error ?? networkError)
      failed?.()
    })
  }

  /** What is paid: the product's own price, or in tests that of the test goods. */
  private priceOf(goodid: SavedId): RowOf<'pay'> | undefined {
    const id = AppUtils.devHooks && AppUtils.RMBtest ? (isIos() ? 2 : 1) : Number(goodid)
    const row = ConfigManager.Instance.getDataByID('pay', id)
    return row?.price ? row : undefined
  }

  private startOrder(
    wanted: Pick<PayOrder, 'goodid' | 'orderid' | 'type' | 'extra'>,
    row: RowOf<'pay'>,
  ): void {
    const { goodid, orderid } = wanted
    const { price, title, desc } = row
    // What the seller does to its goods afterwards must not change what was ordered.
    const extra = JSON.parse(JSON.stringify(wanted.extra))
    const order: PayOrder = { ...wanted, extra, price, state: PayOrderState.Unpaid, ts: gameNow() }
    this.data[orderid] = order
    this.saveChange()
    this.track('submit_order', order, row)
    const fail = (fail_reason: string, pay_method: PayMethod) =>
      this.track('pay_fail', order, row, { pay_method, fail_reason })
    const goToHost = () => {
      this.atHost = { orderid, since: gameNow() }
    }
    const leaveHost = () => {
      if (this.atHost?.orderid === orderid) this.atHost = null
    }
    const know = (what: Pick<PayOrder, 'isToBeCharged' | 'isBought' | 'unpaid'>) => {
      leaveHost()
      // The player may have cleared the game meanwhile, and the order with it.
      if (this.data[orderid]) Object.assign(this.data[orderid], what)
      this.saveChange()
    }
    initiatePayment(
      { orderid, price, title, desc },
      {
        charging: goToHost,
        buying: () => {
          know({ isToBeCharged: true })
          goToHost()
        },
        bought: () => know({ isBought: true, unpaid: undefined }),
        paid: () => {
          leaveHost()
          this.award(orderid)
        },
        blocked: reason => {
          fail(reason, balance)
          know({ isToBeCharged: false })
        },
        failed: (reason, method) => {
          fail(reason, method)
          know({ isToBeCharged: false, unpaid: 'surely' })
          this.giveUpHope(orderid)
        },
        unclear: reason => {
          leaveHost()
          fail(reason, balance)
          // An order that is being asked for has as much time again.
          if (this.polls.has(orderid)) this.polls.set(orderid, 1)
          this.reqPollingResult(orderid)
        },
      },
    )
    log.info('An order was made', goodid, orderid)
  }

  private saveChange(): void {
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.PaymentsChanged)
  }

  /** How many such orders the player may have paid, while the server doesn't know yet. */
  countOnTheirWay({ sale, about, limit }: Order): number {
    const wanted = Object.entries(limit?.of ?? (about as object))
    const isWanted = (extra: Record<string, unknown>) =>
      wanted.every(([field, value]) => JSON.stringify(extra[field]) === JSON.stringify(value))
    return Object.values(this.data).filter(
      ({ state, unpaid, ts, type, extra }) =>
        state === PayOrderState.Unpaid &&
        !unpaid &&
        gameNow() - ts <= patienceMs &&
        type === sale &&
        isWanted(extra as Record<string, unknown>),
    ).length
  }

  private giveUpHope(orderid: string): void {
    const failed = this.hopes.get(orderid)
    this.hopes.delete(orderid)
    failed?.()
  }

  // Asking how payments went

  /** Asks for every order that may have been paid meanwhile. */
  checkOrder(): void {
    this.askFor([])
  }

  /** At the start also those are charged for which there was no money when they were given up. */
  private checkAll(): void {
    this.askFor(this.givenUp.filter(({ isToBeCharged, ts }) => isToBeCharged && gameNow() - ts <= memoryMs))
  }

  /** Those that may have been paid all the same: links to pay an order don't end with the game's patience. */
  private get givenUp(): PayOrder[] {
    const isHoped = ({ state, unpaid }: PayOrder) => state === PayOrderState.Abandoned && unpaid !== 'surely'
    return Object.values(this.data).filter(isHoped)
  }

  private checkGivenUp(polls = 1): void {
    if (!AppUtils.isEnableRemoteSave) return
    const orderids = this.givenUp.map(({ orderid }) => orderid)
    if (orderids.length > 0) {
      reqPaidOrders(orderids, paid => {
        for (const orderid of paid) this.award(orderid)
      })
    }
    if (polls < pollsInARow) host.after(pollMs, () => this.checkGivenUp(polls + 1))
  }

  /** Takes over the orders of another device, or of a save that was lost. */
  private findLost(): void {
    if (!AppUtils.isEnableRemoteSave || this.hasFoundLost) return
    const { data } = this
    const latest = Object.values(data).filter(({ ts }) => gameNow() - ts <= memoryMs + dayMs)
    reqLostOrders(
      latest.map(({ orderid }) => orderid),
      orders => {
        // Another player's save may have come meanwhile.
        if (this.data !== data) return
        this.hasFoundLost = true
        if (orders.length === 0) return
        for (const order of orders) {
          data[order.orderid] ??= { ...order, price: order.price / 100, state: PayOrderState.Unpaid }
        }
        this.saveChange()
        this.checkOrder()
      },
    )
  }

  private askFor(older: PayOrder[]): void {
    const open = Object.values(this.data).filter(({ state }) => state === PayOrderState.Unpaid)
    for (const { orderid, isToBeCharged } of open) if (!isToBeCharged) this.reqPollingResult(orderid)
    const bought = [...older, ...open.filter(({ isToBeCharged }) => isToBeCharged)]
    this.chargeDearest(bought.sort((one, other) => one.price - other.price))
    this.checkGivenUp()
    this.findLost()
  }

  /**
   * The server knows whose money lies at the host, but not for orders from before it noted that. A cheaper one must not
   * take what was bought for a dearer one, so it comes later. Of the same price the newest comes first.
   */
  private chargeDearest(orders: PayOrder[]): void {
    const dearest = orders.pop()
    if (dearest) this.reqPollingResult(dearest.orderid, () => this.chargeDearest(orders))
  }

  /** Asks for an order, and again while there is no answer that settles it. `answered` hears of the first answer. */
  reqPollingResult(orderid: string, answered = () => {}): void {
    if (!AppUtils.isEnableRemoteSave) return
    if (this.polls.has(orderid)) {
      answered()
      return
    }
    this.polls.set(orderid, 1)
    this.poll(orderid, answered)
  }

  private poll(orderid: string, answered = () => {}): void {
    const order = this.data[orderid]
    if (!order || order.state === PayOrderState.Delivered) {
      answered()
      return
    }
    if (!order.isToBeCharged) {
      this.askResult(order)
      return
    }
    reqMidasPay(order, (error, isPaid) => {
      if (isPaid) this.award(orderid)
      else this.askResult(order)
      if (error !== unreachable.msg) answered()
    })
  }

  private askResult(order: PayOrder): void {
    const { orderid } = order
    const isToBeCharged = order.isToBeCharged !== false
    askServer('/pay/pollingResult', { data: { orderid, isToBeCharged } }, answer => {
      // Another player's save may have come meanwhile.
      if (this.data[orderid] !== order || order.state === PayOrderState.Delivered) return
      // Below 0 the server has not looked for the order at all, since the question was not good enough.
      const code = answer && answer.code >= 0 ? answer.code : null
      if (code === 0) this.award(orderid)
      else if (code === null) this.pollLater(order, false)
      else if (code === 1 && gameNow() - order.ts <= patienceMs) this.pollLater(order, true)
      else this.abandon(order, code !== 1)
    })
  }

  private pollLater(order: PayOrder, isUnpaid: boolean): void {
    const { orderid } = order
    const polls = this.polls.get(orderid) ?? pollsInARow
    if (polls >= pollsInARow) {
      this.polls.delete(orderid)
      if (isUnpaid && !order.unpaid && !order.isBought) {
        order.unpaid = 'so far'
        this.saveChange()
      }
      this.giveUpHope(orderid)
      return
    }
    this.polls.set(orderid, polls + 1)
    host.after(pollMs, () => this.poll(orderid))
  }

  private abandon(order: PayOrder, isUnknown: boolean): void {
    if (order.state === PayOrderState.Abandoned && !isUnknown) return
    log.info('无订单', order.orderid)
    order.state = PayOrderState.Abandoned
    if (isUnknown) order.unpaid = 'surely'
    this.saveChange()
    this.giveUpHope(order.orderid)
  }

  // Delivery

  /** Hands out what was paid for, once. What nobody delivers yet stays open, for a version of the game that does. */
  award(orderid: string): void {
    const order = this.data[orderid]
    if (!order?.extra || order.state === PayOrderState.Delivered) return
    const isFirst = this.judgeIsFirst(order.goodid)
    const isDelivered = SectionStorage.Instance.inOneSave(() => {
      const { type, extra, price } = order
      const isGiven = deliver({ gives: { sale: type, about: { ...extra, price } }, reason: type })
      // A sale that stumbles behind its gifts has given them all the same.
      if (!isGiven && !SectionStorage.Instance.hasChanges) return false
      this.close(order)
      return true
    })
    if (isDelivered) {
      EventMonitor.Instance.Dispach(GameEvent.PaymentsChanged)
      this.report(order, isFirst)
    } else log.error('This was paid, but can not be delivered:', order)
  }

  private close(order: PayOrder): void {
    order.state = PayOrderState.Delivered
    order.awardTs = TimeUtils.moment(new Date(host.now()))
    this.hopes.delete(order.orderid)
    this.saveData()
    CousumeManager.Instance.recordConsume('pay', order.price)
    if (!UserManager.Instance.checkIsPay()) UserManager.Instance.setIsPay()
  }

  private report(order: PayOrder, isFirst: boolean): void {
    reqOrderGive(order.orderid)
    const row = ConfigManager.Instance.getDataByID('pay', Number(order.goodid))
    if (row) {
      this.track('pay_success', order, row, { is_first: isFirst })
      const amount = fenOf(row.price)
      TurboManager.Instance.sendHandleEvent(TurboEventType.pay, { amount, real_amount: amount })
      tell('payMoney', row.price)
    }
    DataManager.Instance.uploadRemoteData(true)
  }

  private track(
    event: 'submit_order' | 'pay_success' | 'pay_fail',
    { orderid, goodid }: PayOrder,
    { price, title }: RowOf<'pay'>,
    more: { pay_method?: PayMethod; fail_reason?: string; is_first?: boolean } = {},
  ): void {
    TAManager.Instance.track(event, {
      order_id: orderid,
      currency_type: 'CNY',
      pay_amount: price,
      payment_name: title,
      payment_id: Number(goodid),
      pay_method: isIos() ? program : balance,
      is_first: this.judgeIsFirst(goodid),
      ...more,
    })
  }

  // What was bought

  /** What the player has paid in all, in yuan. */
  getTotalPayAmount(): number {
    return this.delivered.reduce((sum, order) => sum + order.price, 0)
  }

  /** Whether the player has never bought this product. */
  judgeIsFirst(goodid: SavedId): boolean {
    return this.delivered.every(order => String(order.goodid) !== String(goodid))
  }

  private get delivered(): PayOrder[] {
    return Object.values(this.data).filter(({ state }) => state === PayOrderState.Delivered)
  }
}
