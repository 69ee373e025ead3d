import { CousumeManager } from '../../data/CousumeManager'
import { DataManager } from '../../data/DataManager'
import { SavedSection } from '../../data/SavedSection'
import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { dayMs, gameNow } from '../../framework/gameClock'
import { log } from '../../framework/log'
import { tell } from '../../framework/registers/deeds'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { ConfigManager, type RowOf, type SavedId } from '../../framework/tables/ConfigManager'
import { TurboEventType } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { host } from '../../host/Host'
import { instanceOf } from '../../host/instances'
import { TAManager } from '../../platform/TAManager'
import { TurboManager } from '../../platform/TurboManager'
import { beingPaidText, deliver, type Order } from '../../rewards/purchase'
import { Inquiries, unpaidTimeoutMs } from './Inquiries'
import { type PayOrder, PayOrderState, type PayOrders, type PayStatus, readOrders } from './PayOrder'
import { balance, initiatePayment, isIos, type PayMethod, program } from './payMethods'
import { fenOf, networkError, type PaidOrder, reqOrderGive, reqOrderid } from './requests'

export const waitForPaymentText = `${beingPaidText}，到账后会自动发放`
/** How long the save keeps abandoned orders. For some of them, nobody else knows what they bring. */
const retentionMs = 365 * dayMs
/** How long an order at the host blocks others, which might take its money. The host may never answer. */
const hostTimeoutMs = 60_000

/**
 * Sells for real money. Each order is kept until it is known how its payment went, and then delivered once: what it
 * brings, its mark and the payer's record are saved together.
 */
export class PayManager extends SavedSection<PayOrders> {
  static get Instance(): PayManager {
    return instanceOf(PayManager)
  }

  protected readonly key = 'payData'
  private isListening = false
  private readonly inquiries = new Inquiries(this)
  private waitsForOrderid = false
  /** The order whose price the host shows to the player, or is about to, and since when. */
  private atHost: { orderid: string; since: number; isShown: boolean } | null = null
  /** Callbacks for orders that have come to nothing, for now. */
  private readonly unpaidListeners = new Map<string, () => void>()

  protected fresh(): PayOrders {
    return {}
  }

  protected override completed(stored: PayOrders | null | undefined): PayOrders {
    return readOrders(stored, gameNow() - retentionMs)
  }

  override init(stored: PayOrders | null | undefined): void {
    super.init(stored)
    this.inquiries.reset()
    if (this.isListening) return
    this.isListening = true
    EventMonitor.Instance.on(GameEvent.LoadingFinish, this.checkOrder, this)
    EventMonitor.Instance.on(GameEvent.AppEnterForeground, this.onReturn, this)
  }

  /** Asks for every order that may have been paid meanwhile. */
  checkOrder(): void {
    this.inquiries.askForAll()
  }

  private onReturn(): void {
    // A price that hasn't been shown yet still will be, even if the player looked elsewhere meanwhile.
    if (this.atHost?.isShown) this.atHost = null
    this.checkOrder()
  }

  // Buying

  /**
   * Has the player pay for a product. After the payment, perhaps after a restart, the sale named `type`
   * delivers. `failed` is called when nothing was paid, as far as this run of the game can know.
   */
  pay(goodid: SavedId, type: string, extra: object, failed?: () => void): void {
    const isAtHost = !!this.atHost && gameNow() - this.atHost.since < hostTimeoutMs
    if (isAtHost) UIManager.Instance.ShowTips(waitForPaymentText)
    if (this.waitsForOrderid || isAtHost) {
      failed?.()
      return
    }
    this.waitsForOrderid = true
    UIManager.Instance.ShowLoading()
    tell('startPayment')
    const row = this.priceOf(goodid)
    // Tests pay for another product than they get, and the server charges for the one that it is told.
    reqOrderid({ goodid: row?.id ?? goodid, price: row?.price ?? 0, type, extra }, (error, orderid) => {
      this.waitsForOrderid = false
      if (orderid && row) {
        if (failed) this.unpaidListeners.set(orderid, failed)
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
    const id = AppUtils.hasDevHooks && AppUtils.RMBtest ? (isIos() ? 2 : 1) : Number(goodid)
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
    this.track('submit_order', order)
    const fail = (fail_reason: string, pay_method: PayMethod = balance) =>
      this.track('pay_fail', order, { pay_method, fail_reason })
    const back =
      <Told extends unknown[]>(hear: (...told: Told) => void) =>
      (...told: Told) => {
        if (this.atHost?.orderid === orderid) this.atHost = null
        hear(...told)
      }
    initiatePayment(
      { orderid, price, title, desc },
      {
        leaving: isShown => {
          this.atHost = { orderid, since: gameNow(), isShown }
        },
        bought: back(() => this.storeStatus(order, { state: PayOrderState.Unpaid, heard: 'sold' })),
        paid: back(() => this.award(orderid)),
        blocked: back(reason => fail(reason)),
        failed: back((reason, method) => {
          fail(reason, method)
          this.storeStatus(order, { state: PayOrderState.Unpaid, heard: 'cancelled' })
          this.reportUnpaid(orderid)
        }),
        unclear: back((reason, method) => {
          fail(reason, method)
          this.inquiries.askFor(orderid)
        }),
      },
    )
    log.info('An order was made', goodid, orderid)
  }

  /** Stores the state of an order, unless it was delivered, or removed by a reset. */
  storeStatus(order: PayOrder, status: PayStatus): void {
    if (this.data[order.orderid] !== order || order.state === PayOrderState.Delivered) return
    setStatus(order, status)
    this.saveChange()
  }

  private saveChange(): void {
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.PaymentsChanged)
  }

  /** How many matching orders may have been paid without the server knowing yet. */
  countPendingPayments({ sale, about, limit }: Order): number {
    const wanted = Object.entries(limit?.of ?? (about as object))
    const isWanted = (extra: Record<string, unknown>) =>
      wanted.every(([field, value]) => JSON.stringify(extra[field]) === JSON.stringify(value))
    return Object.values(this.data).filter(
      order =>
        order.state === PayOrderState.Unpaid &&
        (!order.heard || order.heard === 'sold') &&
        gameNow() - order.ts <= unpaidTimeoutMs &&
        order.type === sale &&
        isWanted(order.extra as Record<string, unknown>),
    ).length
  }

  /** Calls back whoever waits for the order: it has come to nothing, for now. */
  reportUnpaid(orderid: string): void {
    const failed = this.unpaidListeners.get(orderid)
    this.unpaidListeners.delete(orderid)
    failed?.()
  }

  // Delivery

  /** Delivers what the server says was paid. This save may not know it, or have given it up. */
  deliverPaidOrder({ type, extra, ...paid }: PaidOrder): void {
    const known = this.data[paid.orderid]
    // Older games told the server nothing of their goods: then only the save has them.
    if (known?.state === PayOrderState.Delivered || (!known && !type)) return
    const order = known ?? { ...paid, type, extra, price: paid.price / 100, state: PayOrderState.Unpaid }
    if (type) Object.assign(order, { type, extra })
    this.data[paid.orderid] = order
    this.award(paid.orderid)
  }

  /** Delivers what was paid for, once. What this version can't deliver stays open for a later one. */
  award(orderid: string): void {
    const order = this.data[orderid]
    if (!order?.extra || order.state === PayOrderState.Delivered) return
    const isFirst = this.judgeIsFirst(order.goodid)
    const isDelivered = SectionStorage.Instance.inOneSave(() => {
      const { type, extra, price } = order
      const isGiven = deliver({ gives: { sale: type, about: { ...extra, price } }, reason: type })
      // A sale that fails after giving its goods has delivered them all the same.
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
    setStatus(order, { state: PayOrderState.Delivered, awardTs: TimeUtils.moment(new Date(host.now())) })
    this.unpaidListeners.delete(order.orderid)
    this.saveData()
    CousumeManager.Instance.recordConsume('pay', order.price)
    if (!UserManager.Instance.checkIsPay()) UserManager.Instance.setIsPay()
  }

  private report(order: PayOrder, isFirst: boolean): void {
    reqOrderGive(order.orderid)
    this.track('pay_success', order, { is_first: isFirst })
    const amount = fenOf(order.price)
    TurboManager.Instance.sendHandleEvent(TurboEventType.pay, { amount, real_amount: amount })
    tell('payMoney', order.price)
    DataManager.Instance.uploadRemoteData(true)
  }

  private track(
    event: 'submit_order' | 'pay_success' | 'pay_fail',
    { orderid, goodid, price }: PayOrder,
    more: { pay_method?: PayMethod; fail_reason?: string; is_first?: boolean } = {},
  ): void {
    TAManager.Instance.track(event, {
      order_id: orderid,
      currency_type: 'CNY',
      pay_amount: price,
      payment_name: ConfigManager.Instance.getDataByID('pay', Number(goodid))?.title,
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

function setStatus(order: PayOrder, status: PayStatus): void {
  Object.assign(order, { heard: undefined }, status)
}
