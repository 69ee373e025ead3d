import type { Tables } from '../../src/framework/tables/Tables'

/** The seeds that a flowerpot takes. */
export const rows: Tables['putinto39301'] = {
  1: { propid: 40301 },
  2: { propid: 40302 },
  3: { propid: 40303 },
}
