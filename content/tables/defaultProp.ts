import type { Tables } from '../../src/framework/tables/Tables'
import { boardOf, box, crate, empty, free, web } from '../items/board'

/**
 * The board of a new player. The first steps of the game rely on the items in the middle, and on the empty
 * cells beside them.
 */
const board = [
  [box(2003), crate(1406), box(1705), crate(5203), box(1705), crate(1406), box(2103)],
  [crate(1405), box(1704), crate(1303), box(1403), crate(1302), box(1804), crate(1405)],
  [box(1205), crate(1402), box(1203), box(1202), crate(1105), box(1702), crate(1704)],
  [crate(1105), box(1203), box(1202), web(1101), web(1102), crate(1203), box(1205)],
  [box(1204), web(1102), free(1001), free(1001), free(1002), empty, crate(1106)],
  [crate(1205), box(1102), web(1003), box(1202), web(1103), empty, box(1204)],
  [box(1106), crate(1204), box(1105), crate(1203), box(1202), empty, box(2202)],
  [crate(2203), box(2202), crate(5802), box(1403), crate(5802), box(2302), crate(2303)],
  [box(2003), crate(2304), box(2603), crate(1303), box(2203), crate(2304), box(2103)],
]

export const rows: Tables['defaultProp'] = boardOf(0, board)
