import type { Tables } from '../../src/framework/config/Tables'
import { rows as shopFree } from './shopFree'

export const rows: Tables['shop'] = {
  6: shopFree[6]!,
}
