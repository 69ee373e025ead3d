import type { RowId } from '../../src/framework/tables/ConfigManager'
import type { Outcome } from '../../src/rewards/purchase'
import type { Order } from './Books'
import type { Goods } from './goods'

/** Something that the player can do now. */
export interface Deed {
  what: string
  /** What it brings, and what it takes. What the server grants is booked by its own word instead. */
  gives: Goods
  /** For money: what it costs stands in the table of products. */
  product?: RowId
  unique?: Order['unique']
  /** A second finger may try it once more. Whatever costs coins would cost them again. */
  isEager?: boolean
  /** Does it. Where no money is paid, `done` hears whether it came to something. */
  act(done: (outcome: Outcome) => void): void
}

/** One that tells at once whether it came to something. */
export function doing(what: string, gives: Goods, act: () => boolean): Deed {
  return { what, gives, act: done => done(act() ? 'paid' : 'failed') }
}

/** One that brings nothing, or only what is booked elsewhere. */
export function asking(what: string, act: () => void): Deed {
  return { what, gives: {}, act }
}
