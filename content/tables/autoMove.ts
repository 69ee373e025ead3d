import type { Tables } from '../../src/framework/tables/Tables'
import { familyActs } from '../story/townLife'

export const rows: Tables['autoMove'] = familyActs
