import type { Tables } from '../../src/framework/tables/Tables'
import { furniture, type GroupName, type LookName } from '../drawings/furniture'
import { look } from '../events/eventRewards'
import { seasons } from '../events/passes'
import { furnitureOf } from '../kit/map/props'
import { lookTexts } from '../looks/furniture'
import { scene } from '../maps/town'
import { lookPrice } from '../shop/shops'

/** By quality: what a look adds to the score for the town's furniture. */
const scores = [0, 10, 20, 30, 50, 80]
/** The looks that only come with the paid cards of season passes. */
const prizes = new Set(seasons.flatMap(({ furniture }) => furniture.map(([, id]) => id)))
/** Furniture that moves is shown as it stands on the map. For the rest, a large picture shows more. */
const [asBuilt, asPicture] = [1, 2]

function rowsOf<Name extends GroupName>(
  group: Name,
  props: number[],
  moves: boolean,
): [string, Tables['skin'][string]][] {
  const looks = Object.entries(furniture[group].looks) as [
    LookName<Name>,
    { name: string; quality: number },
  ][]
  return looks.map(([key, { name, quality }], index) => {
    const id = look(group, key)[1]
    const row = {
      name,
      text: lookTexts[group][key],
      quality,
      icon: `${group}_${key}`,
      model: String(props[index]),
      score: scores[quality],
      showType: moves ? asBuilt : asPicture,
      ...(index > 0 && lookPrice(quality, !prizes.has(id))),
    }
    return [String(id), row]
  })
}

/** All looks of furniture: in each group first the default one, then those that can replace it. */
export const rows: Tables['skin'] = Object.fromEntries(
  furnitureOf(scene).flatMap(({ group, looks, moves }) => rowsOf(group, looks, moves)),
)
