import { DropTpye } from '../../src/framework/tables/LevelUtils'
import type { DropRow, Tables, TaskRow } from '../../src/framework/tables/Tables'
import { type Chain, type Level, oneOf } from '../items/chain'
import { amountsOf } from '../shop/amounts'

/** A festival whose orders pay points, and what its points buy. */
export interface Festival {
  chains: Chain[]
  /** Its rows of each table. Those of its items come out of the chains. */
  tables: Partial<Tables>
}

/** Who asks, for which items, why, and what comes with the points. */
export type Order = [who: string, items: number[], why: string, gifts?: Record<number, number>]

/** So many orders are on offer at a time: each makes room for the one so many places later. */
const offered = 4
const integralOrder = 7

const pairsOf = (counts: Record<number, number>) =>
  Object.entries(counts)
    .map(pair => pair.join('|'))
    .join()

function countsOf(items: number[]): Record<number, number> {
  return Object.fromEntries(items.map(id => [id, items.filter(other => other === id).length]))
}

/** Two items of a level make one of the next, so each level takes twice the work. */
export const mergesFor = (id: number) => 2 ** ((id % 100) - 1)

/** Rows of the table `independentTask`. `effortOf` tells what an item takes, in items of the lowest level. */
export function ordersOf(
  actid: number,
  firstId: number,
  orders: Order[],
  effortOf: (id: number) => number = mergesFor,
): Record<string, TaskRow> {
  const rows = orders.map(([who, items, des, gifts], index) => {
    const effort = items.reduce((sum, id) => sum + effortOf(id), 0)
    const row: TaskRow = {
      type: integralOrder,
      actid,
      needId: index < offered ? '' : firstId + index - offered,
      itemList: pairsOf(countsOf(items)),
      ticket: Math.ceil(effort / 2),
      who,
      des,
      ...(gifts && { rewardList: pairsOf(gifts) }),
    }
    return [firstId + index, row]
  })
  return Object.fromEntries(rows)
}

/** What is sold, how many of it, the price in points, and how often. */
export type Goods = [kind: number, id: number, count: number, price: number, times?: number]

/** Rows of the tables `pointShop` and `shopDrop`: the tiers open one after the other, each by its title. */
export function pointShopOf(
  activityId: number,
  tiers: Record<string, Goods[]>,
): Required<Pick<Tables, 'pointShop' | 'shopDrop'>> {
  const shelves = Object.entries(tiers).map(([saleTitle, goods], index) => {
    const first = activityId * 1000 + 100 * (index + 1) + 1
    const rows = goods.map((one, n) => ({ one, dropId: first + n }))
    return { saleTitle, goods: rows }
  })
  return {
    pointShop: Object.fromEntries(
      shelves.map(({ saleTitle, goods }, index) => [
        activityId * 10 + index + 1,
        {
          activityId,
          order: index + 1,
          dropId: goods.map(({ dropId }) => dropId).join('|'),
          saleNums: goods.map(({ one: [, , , , times = 1] }) => times).join('|'),
          salePrice: goods.map(({ one: [, , , price] }) => price).join('|'),
          saleTitle,
        },
      ]),
    ),
    shopDrop: Object.fromEntries(
      shelves.flatMap(({ goods }) =>
        goods.map(({ one: [kind, id, count], dropId }) => {
          const [type, propId, num] = id ? [kind, id, count] : amountsOf(kind)(count)
          return [dropId, { type, propId, num }]
        }),
      ),
    ),
  }
}

/** The drop that brings just this item, for what is merged or changes. */
export const dropOf = (id: number) => 400_000 + id
export const just = (id: number): DropRow => ({ type: DropTpye.Prop, propId: id, num: 1, weight: 10_000 })

/** From its first level on, how likely a producer gives each level of its goods. */
const growth = [[100], [85, 15], [70, 25, 5], [60, 28, 12], [50, 32, 18]]

/** What a producer of a level gives: its chains, by how often each is wanted. */
export function outputOf(level: number, chains: Record<number, number>): Record<number, number> {
  const entries = Object.entries(chains).flatMap(([chain, share]) =>
    growth[level - 1]!.map((likely, index) => [Number(chain) * 100 + index + 1, (share * likely) / 100]),
  )
  return Object.fromEntries(entries)
}

/** Gives goods for energy, and has half of its charges back after ten minutes. */
export const producing = (charges: number, gives: Record<number, number>): Pick<Level, 'taps'> => ({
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

/** Full of things that are free to take. Then it is gone, or leaves what it was before it was filled. */
export const filled = (
  things: number,
  gives: Record<number, number>,
  before?: number,
): Pick<Level, 'extraType' | 'extraValue' | 'taps'> => ({
  ...(before ? { extraType: 2, extraValue: dropOf(before) } : { extraType: 1 }),
  taps: { gives: oneOf(gives), startStorageMerge: things, totalStorage: things, consumeEnergy: 1 },
})
