import type { Tables } from '../../src/framework/config/Tables'
import { showLB } from '../shop/offers'

export const rows: Tables['showLB'] = showLB
