import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals/all'

/** What an item gives or asks for first, before chance decides. Rows that apply later need higher ids. */
export const rows: Tables['fixedProp'] = {
  // The first steps on the board: the cleaning cart gives a wrench, then the missing rag and bucket.
  1: { itemId: 1004, dropList: '1201,1101,1102' },
  ...festivalRows('fixedProp'),
}
