import { DropTpye } from '../../src/framework/tables/LevelUtils'

export type Reward = [kind: DropTpye, id: number | string, count: number | string]

/** The pictures of amounts, from small heaps to large ones, and the smallest amount for each. */
export const heaps: Partial<Record<DropTpye, [from: number, picture: string][]>> = {
  [DropTpye.Coin]: [
    [0, 'shop/item_jinbi2'],
    [300, 'shop/item_jinbi3'],
    [800, 'newest/item_jinbi4'],
    [2000, 'shop/item_jinbi5'],
  ],
  [DropTpye.Diamonds]: [
    [0, 'shop/item_zuanshi1'],
    [15, 'shop/item_zuanshi2'],
    [100, 'shop/item_zuanshi3'],
    [300, 'heaps/diamonds_4'],
    [600, 'heaps/diamonds_5'],
    [1000, 'heaps/diamonds_6'],
  ],
  [DropTpye.Strength]: [
    [0, 'shop/item_tili1'],
    [50, 'newest/item_tili2'],
  ],
}

/** The id by which the table `CoinPic` finds the picture of a heap: its kind and its index in `heaps`. */
export const heapId = (kind: DropTpye, size: number) => 10 * kind + size
export const amountsOf =
  (kind: DropTpye) =>
  (count: number): Reward => {
    const size = heaps[kind]?.findLastIndex(([from]) => count >= from) ?? 0
    return [kind, heaps[kind] ? heapId(kind, size) : kind, count]
  }
export const coins = amountsOf(DropTpye.Coin)
export const diamonds = amountsOf(DropTpye.Diamonds)
export const energy = amountsOf(DropTpye.Strength)
export const tickets = amountsOf(DropTpye.skinTicket)
