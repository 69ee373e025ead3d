import type { Tables } from '../../src/framework/tables/Tables'
import { propRowsOf } from '../kit/map/files'
import { scene } from '../maps/town'

/** Everything that can be shown on the map of the town. */
export const rows: Tables['mapVemo'] = propRowsOf(scene)
