import type { Tables } from '../../src/framework/tables/Tables'
import { seasons } from '../festivals/seasons'

/** The festival whose shop can be reached from the map, too, and how long points are still taken there. */
const festival = 206
const daysLonger = 7

const { start, end } = seasons[festival]!
const textOf = (date: Date) =>
  `${date.getFullYear()}/${date.getMonth() + 1}/${date.getDate()}_${date.getHours()}:00:00`

export const rows: Tables['pointShopSetting'] = {
  1: {
    activeId: festival,
    startTime: textOf(start),
    endTime: textOf(new Date(end.getTime() + daysLonger * 86_400_000)),
  },
}
