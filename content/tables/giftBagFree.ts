import type { Tables } from '../../src/framework/tables/Tables'
import { giftBagFree } from '../shop/shops'

export const rows: Tables['giftBagFree'] = giftBagFree
