import type { Tables } from '../../src/framework/tables/Tables'
import { festivals } from '../festivals/all'
import { dayMs, seasons, timeOf } from '../festivals/seasons'

/** The festivals whose shop can be reached from the map, too, and until when points are still taken there. */
export const rows: Tables['pointShopSetting'] = Object.fromEntries(
  festivals
    .filter(({ shopStays }) => shopStays)
    .map(({ id, shopStays = 0 }, index) => {
      const { start, end } = seasons[id]!
      const last = new Date(end.getTime() + shopStays * dayMs)
      return [index + 1, { activeId: id, startTime: timeOf(start), endTime: timeOf(last) }]
    }),
)
