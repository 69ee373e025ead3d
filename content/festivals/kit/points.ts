import type { Tables, TaskRow } from '../../../src/framework/tables/Tables'
import { amountsOf } from '../../shop/amounts'

/** The customer, the items, the text of the order, and what it gives besides points. */
export type Order = [who: string, items: number[], why: string, gifts?: Record<number, number>]

/** How many orders are on offer at a time: filling one opens the one this many places later. */
const offered = 4
const integralOrder = 7

const pairsOf = (counts: Record<number, number>) =>
  Object.entries(counts)
    .map(pair => pair.join('|'))
    .join()

function countsOf(items: number[]): Record<number, number> {
  return Object.fromEntries(items.map(id => [id, items.filter(other => other === id).length]))
}

/** What an item takes, in items of the lowest level: two of a level make one of the next. */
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

/** Kind, id and number of what is sold, the price in points, and how often it can be bought. */
export type Goods = [kind: number, id: number, count: number, price: number, times?: number]

/** Rows of the tables `pointShop` and `shopDrop`. The tiers, keyed by title, open one after the other. */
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
