import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals/all'
import { shopDrop as offers } from '../shop/offers'
import { shopDrop as shops } from '../shop/shops'

/** What is in the goods of the shops and offers. */
export const rows: Tables['shopDrop'] = { ...shops, ...offers, ...festivalRows('shopDrop') }
