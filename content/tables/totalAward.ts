import type { Tables } from '../../src/framework/tables/Tables'
import { totalAward } from '../events/sevenDays'

export const rows: Tables['totalAward'] = totalAward
