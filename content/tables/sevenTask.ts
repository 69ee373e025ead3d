import type { Tables } from '../../src/framework/config/Tables'
import { sevenTask } from '../events/sevenDays'

export const rows: Tables['sevenTask'] = sevenTask
