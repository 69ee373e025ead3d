import type { Tables } from '../../src/framework/config/Tables'
import { alter } from '../shop/offers'

export const rows: Tables['alter'] = alter
