import type { Tables } from '../../src/framework/tables/Tables'
import { highestLevel, rewardOf } from '../items/levelRewards'
import { spans } from '../story'

/** What a level takes: all that is built meanwhile, and a little more each time once the town stands. */
const spanOf = (level: number) => spans[level - 1] ?? spans.at(-1)! + 20 * (level - spans.length)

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
