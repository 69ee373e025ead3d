import type { Tables } from '../../src/framework/tables/Tables'
import { passTables } from '../events/passes'
import { today } from '../events/today'
import { festivals } from '../festivals/all'
import type { Festival } from '../festivals/kit/festival'

function rowOf({ id, pays, hasPreview, look }: Festival): Tables['activityInfo'][string] {
  const { item } = look.world.cover
  return {
    enterIcon: `showAct/${id}`,
    pays,
    titleEdge: look.titleEdge,
    ...(look.orderFrame && { orderFrame: look.orderFrame }),
    ...(item && { caughtSize: item.size, caughtDrop: item.drop }),
    ...(hasPreview && { hasPreview: 1 }),
  }
}

export const rows: Tables['activityInfo'] = {
  ...Object.fromEntries(festivals.map(festival => [festival.id, rowOf(festival)])),
  ...passTables(...today).activityInfo,
}
