import type { Tables } from '../../src/framework/config/Tables'

/** No player gets above this one; the table goes one further, where the bar stays full. */
const highest = 60

/** What a level takes: quickly the first ones, then a little more each time. */
const spanOf = (level: number) => 20 + 15 * (level - 1) + 5 * Math.floor((level - 1) ** 1.5 / 2)

let experience = 0
const levels = Array.from({ length: highest + 1 }, (_, index) => {
  const level = index + 1
  experience += spanOf(level)
  return [level, { level, experience }]
})

export const rows: Tables['level'] = Object.fromEntries(levels)
