import type { Tables } from '../../src/framework/tables/Tables'
import { sevenTask } from '../events/sevenDays'

export const rows: Tables['sevenTask'] = sevenTask
