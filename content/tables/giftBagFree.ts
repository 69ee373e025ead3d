import type { Tables } from '../../src/framework/config/Tables'
import { giftBagFree } from '../shop/shops'

export const rows: Tables['giftBagFree'] = giftBagFree
