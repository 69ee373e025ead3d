import { AsyncLocalStorage, AsyncResource } from 'node:async_hooks'
import { type HostAnswer, type PaymentFields, SimulatedCashier } from '../../server/cashier'
import { host } from '../../src/host/Host'
import type { HeadlessHost } from '../../src/host/headless'
import type { Books, Order } from './Books'

/** Whatever follows from a tap, however late, knows what was tapped. */
const tapped = new AsyncLocalStorage<Order>()

export function tap(order: Order, act: () => void): void {
  tapped.run(order, act)
}

/** What the player has tapped that has led to this moment. */
export const tappedOrder = () => tapped.getStore()

/** Timers of the game go on with the tap that has set them. */
export function followTaps(host: HeadlessHost): void {
  const after = host.after.bind(host)
  host.after = (ms, callback) => after(ms, AsyncResource.bind(callback))
}

export const signatureOf = (payment: PaymentFields) => JSON.stringify(Object.entries(payment).sort())

/** The money's side, which tells the books what the player has paid there, and for what. */
export class Till extends SimulatedCashier {
  /** Orders that can still be paid by the link that the player was sent. */
  readonly links = new Map<string, { player: string; amount: number }>()

  constructor(readonly books: Books) {
    super(() => host.now())
  }

  /** The server may be another process, and has no key. */
  override sign(payment: PaymentFields): string {
    return signatureOf(payment)
  }

  override buy(player: string, amount: number): HostAnswer {
    const answer = super.buy(player, amount)
    if (answer.isPaid) this.note(tappedOrder(), amount)
    return answer
  }

  override pay(player: string, id: string, amount: number): HostAnswer {
    const answer = super.pay(player, id, amount)
    if (!answer.isPaid) this.links.set(id, { player, amount })
    else {
      this.links.delete(id)
      this.note(this.books.order(id), amount)
    }
    return answer
  }

  /** The player finds such a link again, and pays there. */
  payLink(id: string): void {
    const { player, amount } = this.links.get(id)!
    this.change(player, 'pay')
    this.pay(player, id, amount)
  }

  private note(order: Order | undefined, amount: number): void {
    if (!order) throw new Error(`Nobody knows what ${amount} fen were paid for`)
    order.paid += amount
    this.books.diary.note(`${amount} fen were paid`, order)
  }
}
