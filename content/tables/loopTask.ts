import type { Tables } from '../../src/framework/config/Tables'
import { everydayRows } from '../story'

/** What people want again and again. */
export const rows: Tables['loopTask'] = everydayRows
