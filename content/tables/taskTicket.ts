import type { Tables } from '../../src/framework/tables/Tables'
import { orderRows } from '../story'

/** What the people of the town ask for, and pay with stars. */
export const rows: Tables['taskTicket'] = orderRows
