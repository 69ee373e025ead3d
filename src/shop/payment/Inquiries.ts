import { AppUtils } from '../../framework/AppUtils'
import { gameNow } from '../../framework/gameClock'
import { host } from '../../host/Host'
import type { PayManager } from './PayManager'
import { type PayOrder, PayOrderState } from './PayOrder'
import { askAboutPayment, reqPaidOrders } from './requests'

/** How long an order may stay unpaid. */
export const unpaidTimeoutMs = 10_800_000
const pollMs = 3000
const pollsInARow = 4

/** Finds out about payments that the game has heard nothing of. */
export class Inquiries {
  /**
   * How often in a row each order has been asked for. Cancelled ones stay here until the next start, so that nobody
   * asks for them again.
   */
  private readonly polls = new Map<string, number>()
  private hasAskedForPaid = false

  constructor(private readonly buyer: PayManager) {}

  /** Called when another save has been loaded. */
  reset(): void {
    this.polls.clear()
    this.hasAskedForPaid = false
  }

  /** Asks for each open order, and for whatever else was paid until there is nothing more. */
  askForAll(): void {
    const orders = Object.values(this.buyer.getData())
    for (const { state, orderid } of orders) if (state === PayOrderState.Unpaid) this.askFor(orderid)
    // A link to pay for an order outlasts `unpaidTimeoutMs`, and the player may be back from paying by one.
    const mayBePaid = ({ state, extra }: PayOrder) =>
      state === PayOrderState.Abandoned && Object.keys(extra ?? {}).length > 0
    if (!this.hasAskedForPaid || orders.some(mayBePaid)) this.askForPaid()
  }

  private askForPaid(): void {
    if (!AppUtils.isEnableRemoteSave) return
    const all = this.buyer.getData()
    const delivered = Object.values(all).filter(({ state }) => state === PayOrderState.Delivered)
    reqPaidOrders(
      delivered.map(({ orderid }) => orderid),
      paid => {
        // Another player's save may have come meanwhile.
        if (this.buyer.getData() !== all) return
        for (const order of paid) this.buyer.deliverPaidOrder(order)
        // There may be more: the server leaves out what it could not find out about.
        this.hasAskedForPaid = paid.every(({ orderid }) => all[orderid]?.state !== PayOrderState.Delivered)
      },
    )
  }

  /** Asks for an order, and again while there is no answer that settles it. */
  askFor(orderid: string): void {
    if (!AppUtils.isEnableRemoteSave) return
    const isAsking = this.polls.has(orderid)
    this.polls.set(orderid, 1)
    if (!isAsking) this.poll(orderid)
  }

  private poll(orderid: string): void {
    const order = this.buyer.getData()[orderid]
    if (order?.state !== PayOrderState.Unpaid) return
    const isCancelled = order.heard === 'cancelled'
    const data = { orderid, isBought: order.heard === 'sold', isCancelled }
    askAboutPayment('/pay/pollingResult', { data }, answer => {
      // Another player's save may have come meanwhile.
      if (this.buyer.getData()[orderid] !== order || order.state !== PayOrderState.Unpaid) return
      // Below 0 the request was refused, and the server hasn't even looked for the order.
      const code = answer && answer.code >= 0 ? answer.code : null
      if (code === 0) this.buyer.award(orderid)
      else if (code === null) this.pollLater(order, false)
      else if (code !== 1 || gameNow() - order.ts > unpaidTimeoutMs)
        this.abandon(order, code !== 1 || isCancelled)
      // Once the server knows that the player has gone back, it has nothing to tell before the next start.
      else if (!isCancelled) this.pollLater(order, true)
    })
  }

  private pollLater(order: PayOrder, isUnpaid: boolean): void {
    const { orderid } = order
    const polls = this.polls.get(orderid) ?? pollsInARow
    if (polls < pollsInARow) {
      this.polls.set(orderid, polls + 1)
      host.after(pollMs, () => this.poll(orderid))
      return
    }
    this.polls.delete(orderid)
    const isOpen = order.state === PayOrderState.Unpaid && !order.heard
    if (isUnpaid && isOpen) this.buyer.storeStatus(order, { state: PayOrderState.Unpaid, heard: 'nothing' })
    this.buyer.reportUnpaid(orderid)
  }

  private abandon(order: PayOrder, isSure: boolean): void {
    // An order that surely wasn't paid needs no goods.
    if (isSure) order.extra = {}
    this.buyer.storeStatus(order, { state: PayOrderState.Abandoned })
    this.buyer.reportUnpaid(order.orderid)
  }
}
