import type { Tables } from '../../src/framework/tables/Tables'
import { highestLevel, rewardOf } from '../items/levelRewards'
import { spans } from '../story'

/** The experience that a level takes: that of its buildings. Levels without any take a little more each. */
const spanOf = (level: number) => spans[level - 1] ?? spans.at(-1)! + 20 * (level - spans.length)

let experience = 0
const levels = Array.from({ length: highestLevel }, (_, index) => {
  const level = index + 1
  experience += spanOf(level)
  return [level, { level, experience, rewardDropId: rewardOf(level) }]
})

export const rows: Tables['level'] = {
  ...Object.fromEntries(levels),
  // The end of the list: nobody can gather this much experience.
  [highestLevel + 1]: { level: highestLevel + 1, experience: 999_999 },
}
