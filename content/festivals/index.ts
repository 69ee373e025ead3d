import type { Tables } from '../../src/framework/tables/Tables'
import { boardOf } from '../items/board'
import { christmas } from './christmas'
import { albumOf } from './kit/album'
import type { Festival } from './kit/festival'
import { newYear } from './newYear'
import { roses } from './roses'
import { skewerStall } from './skewerStall'
import { springSong } from './springSong'
import { summer } from './summer'
import { sushiBar } from './sushiBar'

/** The stall, which players begin with, and what comes through the year, from December on. */
export const festivals: Festival[] = [skewerStall, christmas, newYear, roses, springSong, summer, sushiBar]

export const festivalChains = festivals.flatMap(({ chains }) => chains)

const tables = festivals.flatMap(({ id, act, board, album, tables }): Partial<Tables>[] => [
  { act: { [id]: album ? { ...act, photoGroup: album.group } : act }, actefaultItem: boardOf(id, board) },
  tables,
  album ? albumOf(id, album) : {},
])

/** What the festivals add to a table. */
export function festivalRows<Name extends keyof Tables>(table: Name): Tables[Name] {
  return Object.assign({}, ...tables.map(rows => rows[table]))
}
