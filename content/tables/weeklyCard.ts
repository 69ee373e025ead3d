import type { Tables } from '../../src/framework/config/Tables'
import { weeklyCard } from '../shop/offers'

export const rows: Tables['weeklyCard'] = weeklyCard
