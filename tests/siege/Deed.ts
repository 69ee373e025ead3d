import type { RowId } from '../../src/framework/tables/ConfigManager'
import type { Outcome } from '../../src/rewards/purchase'
import type { Order } from './Books'
import type { Goods } from './goods'

/** Something that the player can do now. */
export interface Deed {
  what: string
  /** What it brings and, below 0, takes. What the server grants is read from its database instead. */
  gives: Goods
  /** The row of the table `pay` with its price, if it is sold for money. */
  product?: RowId
  unique?: Order['unique']
  /** May be tapped twice in a row. What costs coins may not, since it would cost them twice. */
  isEager?: boolean
  /** Does it. Unless it is sold for money, `done` is called with the outcome. */
  act(done: (outcome: Outcome) => void): void
}

/** A deed whose outcome is known at once. */
export function doing(what: string, gives: Goods, act: () => boolean): Deed {
  return { what, gives, act: done => done(act() ? 'paid' : 'failed') }
}

/** One that brings nothing, or only what is booked elsewhere. */
export function asking(what: string, act: () => void): Deed {
  return { what, gives: {}, act }
}
