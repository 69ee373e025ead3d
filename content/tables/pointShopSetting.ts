import type { Tables } from '../../src/framework/tables/Tables'
import { festivals } from '../festivals/all'
import { dayMs, seasons, timeOf } from '../festivals/seasons'

/** The festivals whose shop also has a button on the map, and until when players can spend points there. */
export const rows: Tables['pointShopSetting'] = Object.fromEntries(
  festivals
    .filter(({ shopStays }) => shopStays)
    .map(({ id, shopStays = 0 }, index) => {
      const { start, end } = seasons[id]!
      const last = new Date(end.getTime() + shopStays * dayMs)
      return [index + 1, { activeId: id, startTime: timeOf(start), endTime: timeOf(last) }]
    }),
)
