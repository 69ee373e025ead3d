import type { Tables } from '../../src/framework/tables/Tables'
import { momentOf, seasons } from '../festivals/seasons'

/** All activities wait for this level. */
const unlocked = { limitType: 1, limitValue: 10, sortId: 1, resetType: 0 }

/** Which activity opens when. Each build knows the festivals of the twelve months that come. */
export const rows: Tables['actCatalog'] = {
  // The player begins with it, again and again.
  101: { ...unlocked, preview: 0, previewValue: 0, openType: 1, isHide: 0 },
  ...Object.fromEntries(
    Object.entries(seasons).map(([id, { start }]) => [
      id,
      { ...unlocked, preview: 3, previewValue: momentOf(start), openType: 2, isHide: 1 },
    ]),
  ),
}
