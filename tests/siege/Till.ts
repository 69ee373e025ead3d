import { AsyncLocalStorage, AsyncResource } from 'node:async_hooks'
import { type Cashier, type HostAnswer, type PaymentFields, SimulatedCashier } from '../../server/cashier'
import { host } from '../../src/host/Host'
import type { HeadlessHost } from '../../src/host/headless'
import type { Books, Order } from './Books'
import type { Dice } from './Dice'

const minute = 60_000

/** Carries the tapped order through all that follows from the tap, however late. */
const tapped = new AsyncLocalStorage<Order>()

export function tap(order: Order, act: () => void): void {
  tapped.run(order, act)
}

/** The order whose tap has led to the code that runs now. */
export const tappedOrder = () => tapped.getStore()

/** Lets timers of the game remember the tap that has set them. */
export function followTaps(host: HeadlessHost): void {
  const after = host.after.bind(host)
  host.after = (ms, callback) => after(ms, AsyncResource.bind(callback))
}

export const signatureOf = (payment: PaymentFields) => JSON.stringify(Object.entries(payment).sort())

/** The payment provider, which tells the books what the player has paid there, and for what. */
export class Till extends SimulatedCashier {
  /** Orders that can still be paid by the link that the player was sent. */
  readonly links = new Map<string, { player: string; amount: number }>()
  /** Until then the payment provider doesn't answer the server. */
  awayUntil = 0
  /** How long it takes until bought money is in the balance. */
  bookingMs = 0
  private readonly unbooked: { player: string; amount: number; at: number }[] = []
  /** What the server asks. Unlike the methods below, it fails while the payment provider is away. */
  readonly line: Cashier = {
    balanceOf: async player => this.answering.balanceOf(player),
    charge: async bill => this.answering.charge(bill),
    isPaid: async bill => this.answering.isPaid(bill),
    sign: signatureOf,
  }

  constructor(readonly books: Books) {
    super(() => host.now())
  }

  private get answering(): this {
    if (host.now() < this.awayUntil) throw new Error('The host can not be asked')
    return this
  }

  /** A server in another process doesn't have the secret key, so both sign without one. */
  override sign(payment: PaymentFields): string {
    return signatureOf(payment)
  }

  override buy(player: string, amount: number): HostAnswer {
    const answer = super.buy(player, amount)
    if (!answer.isPaid) return answer
    const order = tappedOrder()
    this.note(order, amount)
    if (this.bookingMs > 0) {
      this.unbooked.push({ player, amount, at: host.now() + this.bookingMs })
      order!.isBookedLate = true
    }
    return answer
  }

  override balanceOf(player: string): number {
    const open = this.unbooked.filter(money => money.player === player && money.at > host.now())
    return super.balanceOf(player) - open.reduce((sum, { amount }) => sum + amount, 0)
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

  /** Chooses what goes wrong at the host with the next payment. */
  drawTrouble(dice: Dice, isLikely: boolean): void {
    this.bookingMs = isLikely && dice.once(6) ? dice.pick([minute, 5 * minute, 30 * minute])! : 0
    if (isLikely && dice.once(12))
      this.awayUntil = host.now() + dice.pick([minute, 10 * minute, 600 * minute])!
  }

  /** Pays an order by its link. */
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
