import type { Tables } from '../../src/framework/tables/Tables'
import { alterAward } from '../shop/offers'

export const rows: Tables['alterAward'] = alterAward
