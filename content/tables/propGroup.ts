import type { Tables } from '../../src/framework/tables/Tables'
import { chains } from '../items'
import { sourcesOf } from '../items/producers'

export const rows: Tables['propGroup'] = Object.fromEntries(
  chains.map(({ group, name, isGoods }) => {
    const sources = sourcesOf(group)
    return [
      group,
      { groupName: name, ...(isGoods && { coef: 1 }), ...(sources.length && { gainList: sources.join() }) },
    ]
  }),
)
