import type { Tables } from '../../src/framework/tables/Tables'
import { festivalChains } from '../festivals/all'
import { chains } from '../items'
import { sourcesOf } from '../items/chain'
import { producerChains } from '../items/producers'

export const rows: Tables['propGroup'] = Object.fromEntries(
  chains.map(chain => {
    const { group, name, isGoods } = chain
    const sources = sourcesOf(group, festivalChains.includes(chain) ? festivalChains : producerChains)
    return [
      group,
      { groupName: name, ...(isGoods && { coef: 1 }), ...(sources.length && { gainList: sources.join() }) },
    ]
  }),
)
