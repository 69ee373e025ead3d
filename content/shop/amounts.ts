import { DropTpye } from '../../src/framework/tables/LevelUtils'

export type Reward = [kind: DropTpye, id: number | string, count: number | string]

/** What a heap looks like from which amount on. */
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

/** The id of an amount names its picture: its kind and the size of its heap. */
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
