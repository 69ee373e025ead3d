import type { ActRow, Tables } from '../../src/framework/tables/Tables'
import { boardOf } from '../items/board'
import { tableOf } from '../kit/rows'
import * as folders from '.'
import { albumOf } from './kit/album'
import type { Festival } from './kit/festival'

/** Sorted by id: first the stall, which players start themselves, then the festivals of the year. */
export const festivals: Festival[] = Object.values(folders).sort((one, other) => one.id - other.id)

export const festivalChains = festivals.flatMap(({ chains }) => chains)

/** A row of the table `act`, with what follows from the rest of the festival. */
function actOf({ act, album, begins, pays }: Festival): ActRow {
  return {
    ...act,
    ...(album && { photoGroup: album.group }),
    // A festival that players start themselves has no button beside the orders.
    ...(begins && { showEnterIcon: pays === 'points' ? 1 : 2 }),
  }
}

const tables = festivals.flatMap((festival): Partial<Tables>[] => {
  const { id, board, album, tables } = festival
  return [
    { act: { [id]: actOf(festival) }, actefaultItem: boardOf(id, board) },
    tables,
    album ? albumOf(id, album) : {},
  ]
})

/** What the festivals add to a table. */
export function festivalRows<Name extends keyof Tables>(table: Name): Tables[Name] {
  return tableOf(tables.flatMap(rows => Object.entries(rows[table] ?? {}))) as Tables[Name]
}
