import type { Tables } from '../../src/framework/tables/Tables'
import { routes } from '../story/townLife'

export const rows: Tables['npcMoveRoute'] = routes
