import type { Tables } from '../../src/framework/config/Tables'
import { rewardOf } from '../items/levelRewards'

/** The last level that can be completed. */
const highest = 60

/** What a level takes: quickly the first ones, then a little more each time. */
const spanOf = (level: number) => 20 + 15 * (level - 1) + 5 * Math.floor((level - 1) ** 1.5 / 2)

let experience = 0
const levels = Array.from({ length: highest }, (_, index) => {
  const level = index + 1
  experience += spanOf(level)
  return [level, { level, experience, rewardDropId: rewardOf(level) ?? 0 }]
})

export const rows: Tables['level'] = {
  ...Object.fromEntries(levels),
  // Here players stay: it takes more than anyone gathers.
  [highest + 1]: { level: highest + 1, experience: 999_999 },
}
