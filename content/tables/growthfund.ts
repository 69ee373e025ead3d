import type { Tables } from '../../src/framework/config/Tables'
import { growthfund } from '../shop/offers'

export const rows: Tables['growthfund'] = growthfund
