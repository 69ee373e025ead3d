import type { Tables } from '../../src/framework/config/Tables'
import { chains } from '../items'
import { itemsOf } from '../items/chain'

export const rows: Tables['prop'] = itemsOf(chains)
