import type { Tables } from '../../src/framework/config/Tables'
import { propRowsOf } from '../../tools/maps/files'
import { scene } from '../maps/town'

/** What can be seen in the town, now or one day. */
export const rows: Tables['mapVemo'] = propRowsOf(scene)
