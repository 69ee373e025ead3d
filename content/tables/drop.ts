import type { Tables } from '../../src/framework/tables/Tables'
import { passTables } from '../events/passes'
import { drop as sevenDays } from '../events/sevenDays'
import { today } from '../events/today'
import { towerTables } from '../events/towers'
import { festivalRows } from '../festivals/all'
import { chains } from '../items'
import { dropsOf, goodChange, oneOf, smallChange } from '../items/chain'
import { levelRewards } from '../items/levelRewards'
import { drop as offers } from '../shop/offers'
import { socialDrops } from '../social/rewards'
import { areaAwards } from '../story/areaAwards'

export const rows: Tables['drop'] = {
  ...dropsOf(chains),
  ...levelRewards,
  ...socialDrops,
  ...offers,
  ...areaAwards,
  ...sevenDays,
  ...towerTables(...today).drop,
  ...passTables(...today).drop,
  [smallChange]: oneOf({ 5201: 1 }),
  [goodChange]: oneOf({ 5202: 1 }),
  ...festivalRows('drop'),
}
