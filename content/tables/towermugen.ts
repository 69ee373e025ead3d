import type { Tables } from '../../src/framework/tables/Tables'
import { today } from '../events/today'
import { towerTables } from '../events/towers'

export const rows: Tables['towermugen'] = towerTables(...today).towermugen
