import type { Tables } from '../../src/framework/tables/Tables'
import { rounds } from '../story'

export const rows: Tables['loopTaskControl'] = rounds
