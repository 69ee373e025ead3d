import type { Tables } from '../../src/framework/config/Tables'
import { highestLevel, rewardOf } from '../items/levelRewards'

/** What a level takes: quickly the first ones, then a little more each time. */
const spanOf = (level: number) => 20 + 15 * (level - 1) + 5 * Math.floor((level - 1) ** 1.5 / 2)

let experience = 0
const levels = Array.from({ length: highestLevel }, (_, index) => {
  const level = index + 1
  experience += spanOf(level)
  return [level, { level, experience, rewardDropId: rewardOf(level) }]
})

export const rows: Tables['level'] = {
  ...Object.fromEntries(levels),
  // Here players stay: it takes more than anyone gathers.
  [highestLevel + 1]: { level: highestLevel + 1, experience: 999_999 },
}
