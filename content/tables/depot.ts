import type { Tables } from '../../src/framework/tables/Tables'

const maxSlots = 30
/** The first five slots are free. Each further one costs a little more. */
const priceOf = (slot: number) => (slot <= 5 ? 0 : 50 * Math.round((slot - 5) ** 1.35 + 1))

/** The price of each slot of the warehouse. */
export const rows: Tables['depot'] = Object.fromEntries(
  Array.from({ length: maxSlots }, (_, n) => [n + 1, { CostCoin: priceOf(n + 1) }]),
)
