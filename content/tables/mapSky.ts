import type { Tables } from '../../src/framework/tables/Tables'
import { propRowsOf } from '../kit/map/files'
import { scene } from '../maps/sky'

/** Everything that can be shown on the map of the sky islands. */
export const rows: Tables['mapSky'] = propRowsOf(scene)
