import type { Tables } from '../../src/framework/config/Tables'
import { buildings } from '../story'
import { placeOf } from '../story/town'

/** What stands on the home map, or will one day. */
export const rows: Tables['mapVemo'] = Object.fromEntries(
  buildings.flatMap(({ name, shows, clears, hides }) => [
    [shows, { itemId: name, ...placeOf(name) }],
    ...(clears ? [[hides, { itemId: clears, ...placeOf(clears) }]] : []),
  ]),
)
