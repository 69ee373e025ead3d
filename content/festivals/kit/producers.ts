import { DropTpye } from '../../../src/framework/tables/LevelUtils'
import type { DropRow } from '../../../src/framework/tables/Tables'
import { type Level, oneOf } from '../../items/chain'

// What items give when they are tapped, for all festivals

type Gives = Record<number, number>
type Container = Pick<Level, 'extraType' | 'extraValue' | 'taps'>

/** Gives items for energy. Half of its charges come back every ten minutes. */
export const stocked = (charges: number, gives: Gives): Pick<Level, 'taps'> => ({
  taps: {
    gives: oneOf(gives),
    startStorageMerge: charges,
    totalStorage: charges,
    startStorage: charges / 2,
    refreshStorageTime: `${charges / 2}|600`,
    diamondSpeed: 6,
    videoSpeed: 1,
  },
})

/** How likely each level of goods is, in per cent, by the level of the producer. */
const growth = [[100], [85, 15], [70, 25, 5], [60, 28, 12], [50, 32, 18]]

/** A `stocked` producer with more and better goods at each level. `chains` says how often each comes. */
export function growing(level: number, chains: Gives): Pick<Level, 'taps'> {
  const gives = Object.entries(chains).flatMap(([chain, share]) =>
    growth[level - 1]!.map((likely, index) => [Number(chain) * 100 + index + 1, (share * likely) / 100]),
  )
  return stocked(50 + 10 * level, Object.fromEntries(gives))
}

/** Gives a few items without energy, and refills slowly: players who visit twice a day get twice as many. */
export const patient = (charges: number, hours: number, gives: Gives): Pick<Level, 'taps'> => ({
  taps: {
    gives: oneOf(gives),
    startStorageMerge: charges,
    totalStorage: charges,
    startStorage: charges,
    refreshStorageTime: `${charges}|${hours * 3600}`,
    consumeEnergy: 1,
    diamondSpeed: 10,
    videoSpeed: 2,
  },
})

/** Gives this many items without energy, and is gone then. */
export const opened = (things: number, gives: Gives): Pick<Level, 'extraType' | 'taps'> => ({
  extraType: 1,
  taps: { gives: oneOf(gives), startStorageMerge: things, totalStorage: things, consumeEnergy: 1 },
})

const gratitude: Gives[] = [
  { 5201: 45, 5801: 35, 5401: 20 },
  { 5202: 40, 5801: 35, 5401: 25 },
  { 5202: 30, 5301: 20, 5802: 30, 5402: 20 },
  { 5203: 25, 5302: 15, 5802: 25, 5402: 20, 20901: 15 },
  { 5204: 20, 5303: 15, 5803: 25, 5403: 20, 21001: 10, 21101: 10 },
]

/** The five presents that a festival's levels give, each larger than the one before. */
export const thanks = (size: number) => opened([2, 3, 4, 5, 7][size - 1]!, gratitude[size - 1]!)

/** A container that was filled. Once it is used up, the drop `emptied` replaces it by an empty one. */
export const filled = (things: number, gives: Gives, emptied: number): Container => ({
  ...opened(things, gives),
  extraType: 2,
  extraValue: emptied,
})

/** The same, but it fills up again a few times before it is empty for good. */
export const returning = (
  things: number,
  { rounds, hours }: { rounds: number; hours: number },
  gives: Gives,
  emptied: number,
): Container => ({
  ...patient(things, hours, gives),
  extraType: 6,
  extraValue: `${rounds}|${emptied}`,
})

/** The id of the drop that gives exactly this item. Merges and changes of items use it. */
export const dropOf = (id: number) => 400_000 + id
export const just = (id: number): DropRow => ({ type: DropTpye.Prop, propId: id, num: 1, weight: 10_000 })
/** Rows of the table `drop`, one for each of these items. */
export const dropsFor = (ids: number[]): Record<string, DropRow> =>
  Object.fromEntries(ids.map(id => [dropOf(id), just(id)]))
