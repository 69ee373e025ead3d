import type { Tables } from '../../src/framework/tables/Tables'
import { shopFree } from '../shop/shops'

/** The shops of the build without real money. */
export const rows: Tables['shopFree'] = shopFree
