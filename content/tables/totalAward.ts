import type { Tables } from '../../src/framework/config/Tables'
import { totalAward } from '../events/sevenDays'

export const rows: Tables['totalAward'] = totalAward
