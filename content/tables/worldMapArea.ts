import type { Tables } from '../../src/framework/tables/Tables'
import { areaPoint } from '../kit/map/paths'
import { areaAward } from '../story/areaAwards'
import { buildings, scenes } from '../story/buildings'

/** Most areas open when their clouds leave. The first one in the sky opens when the helicopter is ready. */
const openedBy: Record<number, string> = { 6: 'helicopter' }

/** The areas that players can reach in this build. */
export const rows: Tables['worldMapArea'] = Object.fromEntries(
  scenes.flatMap(({ id: mapFileId, areas }) =>
    areas.flatMap(({ id, cloud }) => {
      const opener = cloud?.liftedBy ?? openedBy[id]
      const task = buildings.find(({ name }) => name === opener)?.task
      if (opener && !task) return []
      const fullAward = buildings.some(({ area }) => area === id) ? areaAward(id) : undefined
      return [[id, { mapFileId, areaId: areaPoint(id), unlockTask: task, fullAward }]]
    }),
  ),
)
