import type { Tables } from '../../src/framework/tables/Tables'
import { boardOf } from '../items/board'
import * as folders from '.'
import { albumOf } from './kit/album'
import type { Festival } from './kit/festival'

/** By their numbers: the stall, which players begin with, and what comes through the year. */
export const festivals: Festival[] = Object.values(folders).sort((one, other) => one.id - other.id)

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
