import type { Tables } from '../../src/framework/config/Tables'
import { alterAward } from '../shop/offers'

export const rows: Tables['alterAward'] = alterAward
