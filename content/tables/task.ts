import type { Tables } from '../../src/framework/tables/Tables'
import { buildingRows } from '../story'

/** The building tasks. */
export const rows: Tables['task'] = buildingRows
