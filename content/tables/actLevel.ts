import type { Tables } from '../../src/framework/tables/Tables'
import { festivalRows } from '../festivals'
import { stallPrize } from '../items/skewers'

/** What completes each level of the skewer stall, counted from its first day. */
const stall = [
  20, 60, 140, 320, 600, 900, 1250, 1650, 2100, 2600, 3150, 3750, 4400, 5100, 5850, 6650, 7500, 8400, 9350,
  10350, 11400, 12500, 13650, 14850, 16100, 17400, 19000, 21250,
]
/** Small thanks at first, larger ones later; every fourth level brings something special. */
const thanksOf = (level: number) => `${31100 + Math.min(1 + Math.floor(level / 6), 5)}|1`
const specials = ['20901|1', '4802|1', '21101|1', '4902|1', '21001|1', '4803|1']
const rewardsOf = (level: number) => {
  if (level === stall.length) return [thanksOf(level), ...stallPrize.map(id => `${id}|1`)].join()
  const special = level % 4 === 0 && specials[level / 4 - 1]
  return special ? `${thanksOf(level)},${special}` : thanksOf(level)
}

const levels = [...stall, 999_999].map((experience, index) => {
  const level = index + 1
  const rewardItemList = level > stall.length ? '' : rewardsOf(level)
  return [level, { actId: 101, actexpId: 310, level, experience, rewardItemList }]
})

export const rows: Tables['actLevel'] = {
  ...Object.fromEntries(levels),
  ...festivalRows('actLevel'),
}
