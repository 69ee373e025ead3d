import type { Tables } from '../../src/framework/tables/Tables'
import { HBLackFree } from '../shop/offers'

export const rows: Tables['HBLackFree'] = HBLackFree
