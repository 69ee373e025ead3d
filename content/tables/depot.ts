import type { Tables } from '../../src/framework/tables/Tables'

const most = 30
/** A new player has five slots. Each further one costs a little more. */
const priceOf = (slot: number) => (slot <= 5 ? 0 : 50 * Math.round((slot - 5) ** 1.35 + 1))

/** What it takes to have this many slots in the warehouse. */
export const rows: Tables['depot'] = Object.fromEntries(
  Array.from({ length: most }, (_, n) => [n + 1, { CostCoin: priceOf(n + 1) }]),
)
