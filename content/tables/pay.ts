import type { Tables } from '../../src/framework/tables/Tables'
import { passTables } from '../events/passes'
import { today } from '../events/today'
import { pay as offers } from '../shop/offers'
import { pay as shops } from '../shop/shops'

/** What is sold for money. */
export const rows: Tables['pay'] = { ...shops, ...offers, ...passTables(...today).pay }
