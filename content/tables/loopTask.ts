import type { Tables } from '../../src/framework/tables/Tables'
import { everydayRows } from '../story'

/** Orders that return. */
export const rows: Tables['loopTask'] = everydayRows
