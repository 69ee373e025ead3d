import type { Tables } from '../../src/framework/tables/Tables'
import { growthfund } from '../shop/offers'

export const rows: Tables['growthfund'] = growthfund
