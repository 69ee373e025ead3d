import type { DropRow } from '../../src/framework/config/Tables'
import { DropTpye } from '../../src/framework/LevelUtils'

type Gift = Record<number, number>

/** What completing a level brings besides energy: items, and how many of each. Two parts make a new producer. */
const gifts: Gift[] = [
  { 4801: 1 },
  { 1303: 2 },
  { 4801: 1, 5601: 1 },
  { 21101: 1, 1003: 2 },
  { 2003: 2 },
  { 4802: 1, 5701: 1 },
  { 20901: 1, 5602: 1 },
  { 2103: 2 },
  { 4901: 1, 5302: 1, 1003: 2 },
  { 21001: 1, 5603: 1 },
  { 3603: 2 },
  { 4803: 1, 5203: 1 },
  { 2103: 2, 5604: 1 },
  { 7403: 2 },
  { 39301: 1, 40201: 2 },
  { 4902: 1, 3603: 2 },
  { 21401: 1, 21201: 1, 5605: 1 },
  { 5305: 1, 7403: 2 },
  { 4804: 1, 20902: 1 },
  { 4903: 1, 21402: 1 },
]
/** From then on these come in turn. */
const later: Gift[] = [
  { 4803: 1, 5203: 1 },
  { 4903: 1, 5303: 1 },
  { 20902: 1, 5605: 1 },
  { 4804: 1, 21102: 1 },
  { 4904: 1, 5305: 1 },
]
const energyOf = (level: number) => 20 + 2 * level

/** The last level that can be completed. */
export const highestLevel = 60

const giftDrops = 500_000
export const rewardOf = (level: number) => giftDrops + level

/** Rows of the table `drop`. */
export const levelRewards: Record<string, DropRow> = Object.fromEntries(
  Array.from({ length: highestLevel }, (_, index) => {
    const items = gifts[index] ?? later[(index - gifts.length) % later.length]
    const ids = Object.keys(items)
    const row = {
      type: [...ids.map(() => DropTpye.Prop), DropTpye.Strength].join(),
      propId: [...ids, 0].join(),
      num: [...Object.values(items), energyOf(index + 1)].join(),
    }
    return [rewardOf(index + 1), row]
  }),
)
