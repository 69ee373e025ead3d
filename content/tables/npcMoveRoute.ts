import type { Tables } from '../../src/framework/config/Tables'
import { routes } from '../story/townLife'

export const rows: Tables['npcMoveRoute'] = routes
