import type { Tables } from '../../src/framework/tables/Tables'
import { chains } from '../items'
import { wishesOf } from '../items/chain'

export const rows: Tables['pack'] = wishesOf(chains)
