import type { Tables } from '../../src/framework/tables/Tables'
import { showLB } from '../shop/offers'

export const rows: Tables['showLB'] = showLB
