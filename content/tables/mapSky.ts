import type { Tables } from '../../src/framework/config/Tables'
import { propRowsOf } from '../../tools/maps/files'
import { scene } from '../maps/sky'

/** The same for the islands above the clouds. */
export const rows: Tables['mapSky'] = propRowsOf(scene)
