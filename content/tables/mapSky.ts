import type { Tables } from '../../src/framework/tables/Tables'
import { propRowsOf } from '../kit/map/files'
import { scene } from '../maps/sky'

/** The same for the islands above the clouds. */
export const rows: Tables['mapSky'] = propRowsOf(scene)
