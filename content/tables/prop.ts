import type { Tables } from '../../src/framework/tables/Tables'
import { festivals } from '../festivals/all'
import { chains } from '../items'
import { itemsOf } from '../items/chain'
import { itemPrices } from '../shop/shops'

/** The festival to which a chain belongs. */
const homes = new Map(festivals.flatMap(({ id, chains }) => chains.map(({ group }) => [group, id])))

export const rows: Tables['prop'] = Object.fromEntries(
  Object.entries(itemsOf(chains)).map(([id, row]) => {
    const activity = homes.get(Number(row.itemGroup))
    return [id, { ...row, ...(activity && { activity }), ...itemPrices[id] }]
  }),
)
