import type { Tables } from '../../src/framework/tables/Tables'
import { propRowsOf } from '../kit/map/files'
import { scene } from '../maps/town'

/** What can be seen in the town, now or one day. */
export const rows: Tables['mapVemo'] = propRowsOf(scene)
