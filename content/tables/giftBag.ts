import type { Tables } from '../../src/framework/config/Tables'
import { giftBag } from '../shop/shops'

export const rows: Tables['giftBag'] = giftBag
