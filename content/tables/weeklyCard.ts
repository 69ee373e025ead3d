import type { Tables } from '../../src/framework/tables/Tables'
import { weeklyCard } from '../shop/offers'

export const rows: Tables['weeklyCard'] = weeklyCard
