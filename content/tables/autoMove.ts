import type { Tables } from '../../src/framework/config/Tables'
import { familyActs } from '../story/townLife'

export const rows: Tables['autoMove'] = familyActs
