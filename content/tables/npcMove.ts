import type { Tables } from '../../src/framework/tables/Tables'
import { acts } from '../story/townLife'

export const rows: Tables['npcMove'] = acts
