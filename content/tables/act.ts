import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals/all'

export const rows: Tables['act'] = festivalRows('act')
