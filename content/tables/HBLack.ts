import type { Tables } from '../../src/framework/tables/Tables'
import { HBLack } from '../shop/offers'

export const rows: Tables['HBLack'] = HBLack
