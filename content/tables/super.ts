import type { Tables } from '../../src/framework/tables/Tables'

export const rows: Tables['super'] = {
  21201: { superNum: 4 },
  21202: { superNum: 6 },
  21203: { superNum: 8 },
}
