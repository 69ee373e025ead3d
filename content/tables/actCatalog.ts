import type { Tables } from '../../src/framework/tables/Tables'
import { festivals } from '../festivals/all'
import { momentOf, seasons } from '../festivals/seasons'

/** All activities are unlocked at this level. */
const unlocked = { limitType: 1, limitValue: 10, sortId: 1, resetType: 0 }

/** When each activity opens. A build knows the festivals of the next twelve months. */
export const rows: Tables['actCatalog'] = Object.fromEntries(
  festivals.map(({ id }) => {
    const season = seasons[id]
    const opening = season
      ? { preview: 3, previewValue: momentOf(season.start), openType: 2, isHide: 1 }
      : { preview: 0, previewValue: 0, openType: 1, isHide: 0 }
    return [id, { ...unlocked, ...opening }]
  }),
)
