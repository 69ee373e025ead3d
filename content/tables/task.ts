import type { Tables } from '../../src/framework/config/Tables'
import { buildingRows } from '../story'

/** What is built on the map. */
export const rows: Tables['task'] = buildingRows
