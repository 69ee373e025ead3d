import { DropTpye } from '../../../src/framework/tables/LevelUtils'
import type { Tables } from '../../../src/framework/tables/Tables'

/** The total experience that completes each level. Two visits a day are enough for the last one. */
const experience = [
  20, 50, 100, 180, 300, 470, 700, 1000, 1380, 1850, 2420, 3100, 3900, 4830, 5900, 7120, 8500, 10_050, 11_780,
  13_700, 15_700, 17_790, 19_960, 22_210, 24_540, 26_950, 29_450, 32_030, 34_700, 37_440, 40_270, 43_180,
  46_180, 49_250, 52_410, 55_650, 58_980, 62_380, 65_870, 69_450, 73_100, 76_840, 80_660, 84_560,
]
/** The same in older builds. Saves from those may still have a board, even long after its festival. */
const before = [
  20, 50, 100, 180, 300, 470, 700, 1000, 1380, 1850, 2410, 3070, 3820, 4690, 5670, 6760, 7970, 9300, 10_760,
  12_340, 13_990, 15_720, 17_510, 19_360, 21_290, 23_270, 25_340, 27_470, 29_670, 31_930, 34_260, 36_660,
  39_140, 41_670, 44_280, 46_950, 49_700, 52_500, 55_380, 58_340, 61_350, 64_430, 67_580, 70_800,
]

/** How many levels in a row give a present of the same size. */
const levelsAlike = 9

interface Rewards {
  /** The chain of presents. Later levels give larger ones. */
  thanks: number
  /** What every fourth level brings besides. */
  specials: number[]
  /** What the last level brings besides. All players see it before they begin. */
  prize: number[]
}

function rewardsOf(level: number, { thanks, specials, prize }: Rewards): string {
  const items = [thanks * 100 + Math.ceil(level / levelsAlike)]
  if (level === experience.length) items.push(...prize)
  else if (level % 4 === 0) items.push(specials[level / 4 - 1]!)
  return items.map(id => `${id}|1`).join()
}

/** Rows of the table `actLevel`. The last one marks the end. */
export function levelsOf(actId: number, actexpId: number, rewards: Rewards): Tables['actLevel'] {
  const levels = experience.map((total, index) => {
    const level = index + 1
    const rewardItemList = rewardsOf(level, rewards)
    return { actId, actexpId, level, experience: total, before: before[index], rewardItemList }
  })
  const end = { actId, actexpId, level: levels.length + 1, experience: 999_999, rewardItemList: '' }
  return Object.fromEntries([...levels, end].map(row => [actId * 100 + row.level, row]))
}

/** The row of `drop` with which the game shows the prize. */
export function prizeOf({ prize }: Rewards): Tables['drop'][string] {
  const each = (value: number) => prize.map(() => value).join()
  return { type: each(DropTpye.Prop), propId: prize.join(), num: each(1) }
}
