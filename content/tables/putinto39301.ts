import type { Tables } from '../../src/framework/tables/Tables'

/** What a flowerpot takes: roses, lotuses, vines, trees and mushrooms. */
export const rows: Tables['putinto39301'] = {
  1: { propid: 40301 },
  2: { propid: 40302 },
  3: { propid: 40303 },
  4: { propid: 40304 },
  5: { propid: 40305 },
}
