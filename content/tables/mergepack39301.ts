import type { Tables } from '../../src/framework/tables/Tables'

/** The result of each pair of plants in a flowerpot. */
export const rows: Tables['mergepack39301'] = {
  1: { position: '1|1', merge: 39501 },
  2: { position: '1|2', merge: 39502 },
  3: { position: '2|2', merge: 39503 },
  4: { position: '1|3', merge: 39503 },
  5: { position: '2|3', merge: 39504 },
  6: { position: '3|3', merge: 39505 },
  7: { position: '1|4', merge: 39505 },
  8: { position: '2|4', merge: 39505 },
  9: { position: '3|4', merge: 39505 },
  10: { position: '4|4', merge: 39506 },
  11: { position: '1|5', merge: 39506 },
  12: { position: '2|5', merge: 39506 },
  13: { position: '3|5', merge: 39506 },
  14: { position: '4|5', merge: 39506 },
  15: { position: '5|5', merge: 39506 },
}
