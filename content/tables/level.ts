import type { Tables } from '../../src/framework/tables/Tables'
import { maxLevel, rewardOf } from '../items/levelRewards'
import { spans } from '../story'

/** The experience that a level takes: that of its buildings. Levels without any take a little more each. */
const spanOf = (level: number) => spans[level - 1] ?? spans.at(-1)! + 20 * (level - spans.length)

let experience = 0
const levels = Array.from({ length: maxLevel }, (_, index) => {
  const level = index + 1
  experience += spanOf(level)
  return [level, { level, experience, rewardDropId: rewardOf(level) }]
})

export const rows: Tables['level'] = {
  ...Object.fromEntries(levels),
  // The end of the list: nobody can gather this much experience.
  [maxLevel + 1]: { level: maxLevel + 1, experience: 999_999 },
}
