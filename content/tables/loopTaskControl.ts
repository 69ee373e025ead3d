import type { Tables } from '../../src/framework/config/Tables'
import { rounds } from '../story'

export const rows: Tables['loopTaskControl'] = rounds
