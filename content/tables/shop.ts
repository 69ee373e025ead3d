import type { Tables } from '../../src/framework/config/Tables'
import { shop } from '../shop/shops'

export const rows: Tables['shop'] = shop
