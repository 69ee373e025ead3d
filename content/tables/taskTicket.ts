import type { Tables } from '../../src/framework/tables/Tables'
import { orderRows } from '../story'

/** The orders that pay stars. */
export const rows: Tables['taskTicket'] = orderRows
