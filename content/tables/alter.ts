import type { Tables } from '../../src/framework/tables/Tables'
import { alter } from '../shop/offers'

export const rows: Tables['alter'] = alter
