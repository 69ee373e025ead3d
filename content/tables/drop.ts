import type { Tables } from '../../src/framework/config/Tables'
import { chains } from '../items'
import { dropsOf, goodChange, oneOf, smallChange } from '../items/chain'
import { levelRewards } from '../items/levelRewards'

export const rows: Tables['drop'] = {
  ...dropsOf(chains),
  ...levelRewards,
  [smallChange]: oneOf({ 5201: 1 }),
  [goodChange]: oneOf({ 5202: 1 }),
}
