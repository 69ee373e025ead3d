import type { Tables } from '../../src/framework/tables/Tables'
import { giftBag } from '../shop/shops'

export const rows: Tables['giftBag'] = giftBag
