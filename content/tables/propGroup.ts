import type { Tables } from '../../src/framework/config/Tables'
import { chains } from '../items'

export const rows: Tables['propGroup'] = Object.fromEntries(
  chains.map(({ group, name }) => [group, { groupName: name }]),
)
