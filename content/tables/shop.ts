import type { Tables } from '../../src/framework/tables/Tables'
import { shop } from '../shop/shops'

export const rows: Tables['shop'] = shop
