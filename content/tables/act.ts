import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals'

export const rows: Tables['act'] = festivalRows('act')
