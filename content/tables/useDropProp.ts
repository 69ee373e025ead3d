import type { Tables } from '../../src/framework/tables/Tables'
import { chains } from '../items'
import { producersOf } from '../items/chain'

export const rows: Tables['useDropProp'] = producersOf(chains)
