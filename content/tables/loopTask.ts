import type { Tables } from '../../src/framework/tables/Tables'
import { everydayRows } from '../story'

/** What people want again and again. */
export const rows: Tables['loopTask'] = everydayRows
