import type { Tables } from '../../src/framework/config/Tables'
import { actions } from '../story/townLife'

export const rows: Tables['actionDetailTable'] = actions
