import type { Tables } from '../../src/framework/tables/Tables'
import { passTables } from '../events/passes'
import { today } from '../events/today'

export const rows: Tables['passAward'] = passTables(...today).passAward
