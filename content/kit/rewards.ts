import { DropTpye } from '../../src/framework/tables/LevelUtils'
import type { DropRow } from '../../src/framework/tables/Tables'

/** The id is 0 for kinds without one. */
export type Reward = [kind: DropTpye, id: number, count: number]

export const amountsOf =
  (kind: DropTpye) =>
  (count: number): Reward => [kind, 0, count]
export const coins = amountsOf(DropTpye.Coin)
export const diamonds = amountsOf(DropTpye.Diamonds)
export const energy = amountsOf(DropTpye.Strength)
export const item = (id: number, count = 1): Reward => [DropTpye.Prop, id, count]

/** A row of the table `drop` that gives all of these. */
export const allOf = (...rewards: Reward[]): DropRow => ({
  type: rewards.map(([kind]) => kind).join(),
  propId: rewards.map(([, id]) => id).join(),
  num: rewards.map(([, , count]) => count).join(),
})
