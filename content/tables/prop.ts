import type { Tables } from '../../src/framework/tables/Tables'
import { chains } from '../items'
import { itemsOf } from '../items/chain'
import { itemPrices } from '../shop/shops'

export const rows: Tables['prop'] = Object.fromEntries(
  Object.entries(itemsOf(chains)).map(([id, row]) => [id, { ...row, ...itemPrices[id] }]),
)
