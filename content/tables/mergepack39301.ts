import type { Tables } from '../../src/framework/tables/Tables'

/** What grows from each two seeds. */
export const rows: Tables['mergepack39301'] = {
  1: { position: '1|1', merge: 40401 },
  2: { position: '1|2', merge: 40402 },
  3: { position: '2|2', merge: 40403 },
  4: { position: '1|3', merge: 40403 },
  5: { position: '2|3', merge: 40404 },
  6: { position: '3|3', merge: 40405 },
}
