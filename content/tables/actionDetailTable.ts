import type { Tables } from '../../src/framework/tables/Tables'
import { actions } from '../story/townLife'

export const rows: Tables['actionDetailTable'] = actions
