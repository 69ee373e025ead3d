import type { Tables } from '../../src/framework/tables/Tables'
import { chains } from '../items'
import { selfDroppersOf } from '../items/chain'

export const rows: Tables['selfDropProp'] = selfDroppersOf(chains)
