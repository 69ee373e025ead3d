import type { Tables } from '../../src/framework/config/Tables'
import { buildings } from '../story'

/** What stands on the home map, or will one day. */
export const rows: Tables['mapVemo'] = Object.fromEntries(
  buildings.flatMap(({ name, shows, clears, hides }) => [
    [shows, { itemId: name }],
    ...(hides ? [[hides, { itemId: clears }]] : []),
  ]),
)
