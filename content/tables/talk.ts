import type { Tables } from '../../src/framework/tables/Tables'
import { talkRows } from '../story/talks'

/** What the people of the town say to each other. */
export const rows: Tables['talk'] = talkRows
