import { type CurrencyChangeRecord, CurrencyNumChangeManager } from '../data/CurrencyNumChangeManager'
import type { AdVideoType } from '../framework/channels'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { grantAwards } from './awards'

/**
 * What a price of each kind says. To add one, write
 * `declare module '../rewards/purchase' { interface Prices { … } }` and define it with `definePrice`.
 */
export interface Prices {
  free: object
  coin: { amount: number }
  diamond: { amount: number }
  star: { amount: number }
  skinTicket: { amount: number }
  video: { place: AdVideoType }
}

export type PriceKind = keyof Prices
export type PriceOf<K extends PriceKind> = { kind: K } & Prices[K]
export type Price = { [K in PriceKind]: PriceOf<K> }[PriceKind]

/** `short`: the player has too little, and has been led to where there is more. `failed`: nothing has changed. */
export type Outcome = 'paid' | 'short' | 'failed'

/** Goods that a seller delivers by their name, since the payment may come after a restart. */
export interface Order {
  sale: string
  /** What the seller must know then: plain data, which can be saved. */
  about: unknown
  /**
   * How often it can still be had; without a limit, any number of times. Orders whose `about` has the fields of `of`
   * are for the same thing.
   */
  limit?: { of: object; left: number }
}

/** An order for something that can be had only once. */
export const oneTimeOrder = (sale: string, about: object): Order => ({
  sale,
  about,
  limit: { of: about, left: 1 },
})

export interface Purchase {
  price: Price
  /** Rewards, an order, or a change. A change that answers false has come too late, and the payment goes back. */
  gives: AwardItemInfo[] | Order | (() => unknown)
  /** Why diamonds were spent, and where rewards came from. */
  reason: string
  /** The shop is open: a lack of money shows where in it there is more. */
  inShop?: boolean
  /** What the currency log hears once it is paid. */
  log?: CurrencyChangeRecord[]
}

export interface PriceDefinition<K extends PriceKind> {
  /** Takes the price and answers, perhaps much later, but only once. */
  take(price: PriceOf<K>, purchase: Purchase, answer: (outcome: Outcome) => void): void
  /** Gives it back, since there was nothing to be had for it any more. */
  refund?(price: PriceOf<K>, purchase: Purchase): void
  /** How many such orders the player may have paid for, without anybody knowing yet. */
  countPendingPayments?(order: Order): number
}

const prices = new Map<string, PriceDefinition<never>>()
const sales = new Map<string, (about: never) => unknown>()

/** Adds a way to pay. */
export function definePrice<K extends PriceKind>(kind: K, definition: PriceDefinition<K>): void {
  prices.set(kind, definition)
}

/** Names what a seller does for an order that was paid. */
export function defineSale<About>(sale: string, deliver: (about: About) => unknown): void {
  sales.set(sale, deliver)
}

/** What a button says in place of a price that is being paid. */
export const beingPaidText = '支付确认中'

/** Whether all that can still be had of something may already be paid for. Then nobody may pay for more. */
export function isBeingPaid(order: Order): boolean {
  if (!order.limit) return false
  const payments = [...prices.values()].reduce(
    (sum, price) => sum + (price.countPendingPayments?.(order) ?? 0),
    0,
  )
  return payments >= Math.max(order.limit.left, 1)
}

/**
 * Buys something: what it costs is taken and what it brings is given in one step, and saved together. Nothing is
 * given without a payment, and nothing is paid for nothing. `done` hears how it went, at once or when it is known.
 */
export function purchase(order: Purchase, done?: (outcome: Outcome) => void): void {
  const { price } = order
  const definition = prices.get(price.kind) as PriceDefinition<PriceKind> | undefined
  if (!definition) {
    log.error('Nobody takes this price', price)
    done?.('failed')
    return
  }
  const settle = (outcome: Outcome) => {
    if (outcome !== 'paid') return outcome
    if (!deliver(order)) {
      definition.refund?.(price, order)
      return 'failed'
    }
    for (const record of order.log ?? []) CurrencyNumChangeManager.Instance.recordChange(record)
    return outcome
  }
  const storage = SectionStorage.Instance
  const answer = (outcome: Outcome) =>
    storage.inOneSave(() => {
      const settled = settle(outcome)
      done?.(settled)
    })
  storage.inOneSave(() => definition.take(price, order, answer))
}

/** Hands out what was paid for. False when there is nothing to be had any more. */
export function deliver({ gives, reason }: Pick<Purchase, 'gives' | 'reason'>): boolean {
  try {
    if (typeof gives === 'function') return gives() !== false
    if (Array.isArray(gives)) {
      grantAwards({ data: gives, msg: reason })
      return true
    }
    const sale = sales.get(gives.sale)
    if (!sale) log.error('Nobody delivers this', gives)
    return !!sale && sale(gives.about as never) !== false
  } catch (error) {
    log.error('What was paid for could not be given', error)
    return false
  }
}
