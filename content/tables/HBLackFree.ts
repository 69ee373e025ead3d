import type { Tables } from '../../src/framework/config/Tables'
import { HBLackFree } from '../shop/offers'

export const rows: Tables['HBLackFree'] = HBLackFree
