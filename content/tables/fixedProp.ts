import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals/all'

/** What comes first, before chance decides. A row that counts later needs a higher id than those before it. */
export const rows: Tables['fixedProp'] = {
  // The first steps on the board: a wrench, then the rag and the bucket that are missing.
  1: { itemId: 1004, dropList: '1201,1101,1102' },
  ...festivalRows('fixedProp'),
}
