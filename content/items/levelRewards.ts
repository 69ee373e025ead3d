import type { DropRow } from '../../src/framework/config/Tables'
import { DropTpye } from '../../src/framework/LevelUtils'

/** What completing a level brings: items, and how many of each. */
const gifts: Record<number, Record<number, number>> = {
  1: { 4801: 1 },
  2: { 1303: 2 },
}

const giftDrops = 500_000
export const rewardOf = (level: number) => (gifts[level] ? giftDrops + level : undefined)

/** Rows of the table `drop`. */
export const levelRewards: Record<string, DropRow> = Object.fromEntries(
  Object.entries(gifts).map(([level, items]) => {
    const kinds = Object.keys(items).map(() => DropTpye.Prop)
    const row = { type: kinds.join(), propId: Object.keys(items).join(), num: Object.values(items).join() }
    return [giftDrops + Number(level), row]
  }),
)
