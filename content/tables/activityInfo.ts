import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals'

/** What stands for each activity on the map. */
export const rows: Tables['activityInfo'] = Object.fromEntries(
  ['101', ...Object.keys(festivalRows('act'))].map(id => [id, { enterIcon: `showAct/${id}` }]),
)
