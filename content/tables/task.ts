import type { Tables } from '../../src/framework/tables/Tables'
import { buildingRows } from '../story'

/** What is built on the map. */
export const rows: Tables['task'] = buildingRows
