import type { Tables } from '../../src/framework/tables/Tables'
import { christmas } from './christmas'
import type { Festival } from './levels'
import { newYear } from './newYear'
import { roses } from './roses'
import { springSong } from './springSong'
import { summer } from './summer'
import { sushiBar } from './sushiBar'

/** In the order in which they come through the year, from December on. */
const festivals: Festival[] = [christmas, newYear, roses, springSong, summer, sushiBar]

export const festivalChains = festivals.flatMap(({ chains }) => chains)

/** What the festivals add to a table. */
export function festivalRows<Name extends keyof Tables>(table: Name): Tables[Name] {
  return Object.assign({}, ...festivals.map(({ tables }) => tables[table]))
}
