import type { DropRow } from '../../src/framework/tables/Tables'
import { allOf, coins, diamonds, energy, item } from '../kit/rewards'

/** The reward for finishing all buildings of an area. */
const awards: Record<number, [coins: number, diamonds: number, energy: number, item: number]> = {
  1: [200, 10, 50, 4802],
  2: [300, 15, 60, 5603],
  3: [400, 20, 80, 4902],
  4: [500, 25, 100, 4804],
  5: [800, 50, 120, 5305],
  6: [600, 30, 100, 4804],
  7: [700, 35, 100, 5605],
  8: [800, 40, 100, 4904],
  9: [900, 45, 120, 4805],
  10: [1500, 100, 150, 5305],
}

export const areaAward = (area: number): number => 510_000 + area

/** Rows of the table `drop`. */
export const areaAwards: Record<string, DropRow> = Object.fromEntries(
  Object.entries(awards).map(([area, [money, gems, strength, thing]]) => [
    areaAward(Number(area)),
    allOf(coins(money), diamonds(gems), energy(strength), item(thing)),
  ]),
)
