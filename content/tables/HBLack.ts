import type { Tables } from '../../src/framework/config/Tables'
import { HBLack } from '../shop/offers'

export const rows: Tables['HBLack'] = HBLack
