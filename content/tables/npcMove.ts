import type { Tables } from '../../src/framework/config/Tables'
import { acts } from '../story/townLife'

export const rows: Tables['npcMove'] = acts
