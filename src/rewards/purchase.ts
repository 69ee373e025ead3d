import { type CurrencyChangeRecord, CurrencyNumChangeManager } from '../data/CurrencyNumChangeManager'
import { taps } from '../engine/input/taps'
import type { AdVideoType } from '../framework/channels'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { grantAwards } from './awards'

/**
 * The fields of each kind of price. To add one, write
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

/** `short`: the player has too little, and was shown where to get more. `failed`: nothing has changed. */
export type Outcome = 'paid' | 'short' | 'failed'

/** Goods that are identified by the name of a sale, since the payment may be confirmed after a restart. */
export interface Order {
  sale: string
  /** What the delivery needs to know: plain data, which can be saved. */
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
  /** Rewards, an order, or a callback. If that returns false, it came too late, and the price is refunded. */
  gives: AwardItemInfo[] | Order | (() => unknown)
  /** Why diamonds were spent, and where rewards came from. */
  reason: string
  /** The shop is open: if money is short, it shows where to get more. */
  inShop?: boolean
  /** Entries for the currency log, written once it is paid. */
  log?: CurrencyChangeRecord[]
}

export interface PriceDefinition<K extends PriceKind> {
  /** Takes the price and answers, perhaps much later, but only once. */
  take(price: PriceOf<K>, purchase: Purchase, answer: (outcome: Outcome) => void): void
  /** Refunds the price, since the goods can't be had any more. */
  refund?(price: PriceOf<K>, purchase: Purchase): void
  /** How many such orders may have been paid for, though no confirmation has come yet. */
  countPendingPayments?(order: Order): number
}

const prices = new Map<string, PriceDefinition<never>>()
const sales = new Map<string, (about: never) => unknown>()

/** Adds a way to pay. */
export function definePrice<K extends PriceKind>(kind: K, definition: PriceDefinition<K>): void {
  prices.set(kind, definition)
}

/** Registers how a seller delivers its orders once they are paid. */
export function defineSale<About>(sale: string, deliver: (about: About) => unknown): void {
  sales.set(sale, deliver)
}

/** What a button shows instead of the price while a payment is being confirmed. */
export const beingPaidText = '支付确认中'

/** Whether unconfirmed payments may already use up the order's limit. It can't be bought meanwhile. */
export function isBeingPaid(order: Order): boolean {
  if (!order.limit) return false
  const payments = [...prices.values()].reduce(
    (sum, price) => sum + (price.countPendingPayments?.(order) ?? 0),
    0,
  )
  return payments >= Math.max(order.limit.left, 1)
}

/**
 * Buys something: takes the price and gives the goods in one step, saved together. If the goods can't be
 * given, the price is refunded, except for a video. `done` gets the outcome, at once or when it is known.
 */
export function purchase(order: Purchase, done?: (outcome: Outcome) => void): void {
  const { price } = order
  const definition = prices.get(price.kind) as PriceDefinition<PriceKind> | undefined
  if (!definition) {
    log.error('Nobody takes this price', price)
    done?.('failed')
    return
  }
  taps.dontRepeat()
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
