import type { Tables } from '../../src/framework/config/Tables'
import { DropTpye } from '../../src/framework/LevelUtils'

/** What is in the goods of the shops. */
export const rows: Tables['shopDrop'] = {
  601: { type: DropTpye.Strength, propId: 0, num: 50 },
  602: { type: DropTpye.Strength, propId: 0, num: 40 },
}
