import type { Tables } from '../../src/framework/tables/Tables'
import { areaPoint } from '../kit/map/paths'
import { areaAward } from '../story/areaAwards'
import { buildings, scenes } from '../story/buildings'

/** An area opens as its clouds leave; the first one of the sky when there is something to fly with. */
const openedBy: Record<number, string> = { 6: 'helicopter' }

/** The areas of the world, as far as one can get there. */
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
