import type { DropRow } from '../../src/framework/tables/Tables'
import { allOf, energy, item } from '../kit/rewards'

type Gift = Record<number, number>

/**
 * The rewards for levels from 20 on, besides energy. The parts of a producer come just before its goods are
 * asked for.
 */
const skyGifts: Gift[] = [
  // The birds, then how people get about, then the weather
  { 7503: 1, 21402: 1 },
  { 3604: 1, 4903: 1 },
  { 7503: 1, 5303: 1 },
  { 7405: 1, 20901: 1 },
  { 4803: 1, 21101: 1 },
  { 7504: 1, 40201: 1 },
  { 3605: 1, 21201: 1 },
  { 4904: 1, 5303: 1 },
  // Those who sleep, then houses, then what hums and rings
  { 7603: 1 },
  { 2005: 1, 20902: 1 },
  { 7603: 1, 5304: 1 },
  { 2105: 1, 21001: 1 },
  { 4804: 1, 21102: 1 },
  { 7604: 1, 40401: 1 },
  { 1305: 1, 21202: 1 },
  { 4904: 1, 5605: 1 },
  // Presents, then what a feast needs, then sweets
  { 7703: 1 },
  { 1005: 1, 20902: 1 },
  { 7703: 1, 5304: 1 },
  { 7405: 1, 21002: 1 },
  { 4804: 1, 5204: 1 },
  { 7704: 1 },
  { 3605: 1, 21102: 1 },
  { 4904: 1, 5604: 1 },
  // Stars, then pictures, then those who come at night
  { 7803: 1 },
  { 2005: 1, 21202: 1 },
  { 7803: 1, 5304: 1 },
  { 2105: 1, 20903: 1 },
  { 4805: 1, 21402: 1 },
  { 7804: 1 },
  { 1305: 1, 21003: 1 },
  { 4905: 1, 5605: 1 },
  // Good luck, then pets, then guests from the other side
  { 7903: 1 },
  { 7405: 1, 21103: 1 },
  { 7903: 1, 5304: 1 },
  { 3605: 1, 20903: 1 },
  { 4805: 1, 21203: 1 },
  { 7904: 1 },
  { 1005: 1, 21403: 1 },
  { 4905: 1, 5305: 1 },
  // The gate is open
  { 5305: 2, 21404: 1 },
]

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
  { 39301: 1, 39401: 2 },
  { 4902: 1, 3603: 2, 40201: 1 },
  { 21401: 1, 21201: 1, 5605: 1 },
  { 5305: 1, 7403: 2, 40401: 1 },
  { 4804: 1, 20902: 1 },
  ...skyGifts,
]
/** Levels on the islands are short. Their energy must not last for the whole next level. */
const energyOf = (level: number) => (level < 20 ? 20 + 2 * level : 30)

/** The last level that can be completed. */
export const maxLevel = 60

const giftDrops = 500_000
export const rewardOf = (level: number) => giftDrops + level

/** Rows of the table `drop`. */
export const levelRewards: Record<string, DropRow> = Object.fromEntries(
  Array.from({ length: maxLevel }, (_, index) => {
    const items = Object.entries(gifts[index]!).map(([id, count]) => item(Number(id), count))
    return [rewardOf(index + 1), allOf(...items, energy(energyOf(index + 1)))]
  }),
)
