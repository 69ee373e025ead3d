import type { Tables } from '../../src/framework/config/Tables'
import { side } from '../story/town'

export const rows: Tables['mapFiles'] = {
  1: { originPropPath: 'map/vemoOPList', mapSize: `${side},${side}` },
}
