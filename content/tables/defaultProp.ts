import type { Tables } from '../../src/framework/config/Tables'

const [plain, cobweb, box, otherBox] = [0, 1, 2, 3]
type Cell = [item: number, state: number]

const web = (item: number): Cell => [item, cobweb]
const shut = (item: number): Cell => [item, box]
const crate = (item: number): Cell => [item, otherBox]
const free = (item: number): Cell => [item, plain]

/** The board of a new player, row by row. The first steps of the game count on what lies in the middle. */
const board: Cell[][] = [
  [shut(2003), crate(1406), shut(1705), crate(5203), shut(1705), crate(1406), shut(2103)],
  [crate(1405), shut(1704), crate(1303), shut(1403), crate(1302), shut(1804), crate(1405)],
  [shut(1205), crate(1402), shut(1203), shut(1202), crate(1105), shut(1702), crate(1704)],
  [crate(1105), shut(1203), shut(1202), web(1101), web(1102), crate(1203), shut(1205)],
  [shut(1204), web(1102), free(1001), free(1001), free(1002), shut(1202), crate(1106)],
  [crate(1205), shut(1102), web(1003), shut(1202), web(1103), shut(1203), shut(1204)],
  [shut(1106), crate(1204), shut(1105), crate(1203), shut(1202), crate(1105), shut(2202)],
  [crate(2203), shut(2202), crate(5802), shut(1403), crate(5802), shut(2302), crate(2303)],
  [shut(2003), crate(2304), shut(2603), crate(1303), shut(2203), crate(2304), shut(2103)],
]

export const rows: Tables['defaultProp'] = Object.fromEntries(
  board.flat().map(([ItemId, ItemState], index) => {
    return [index + 1, { PlayerLevelType: 0, index, ItemId, ItemState }]
  }),
)
