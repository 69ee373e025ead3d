import type { Tables } from '../../src/framework/tables/Tables'
import { furniture, type GroupName, type LookName } from '../drawings/furniture'
import { look } from '../events/eventRewards'
import { seasons } from '../events/passes'
import { furnitureOf } from '../kit/map/props'
import { lookTexts } from '../looks/furniture'
import { scene } from '../maps/town'
import { lookPrice } from '../shop/shops'

/** What a look adds to how well the town is furnished, by its quality. */
const scores = [0, 10, 20, 30, 50, 80]
/** These come with the paid cards of season passes, and with nothing else. */
const prizes = new Set(seasons.flatMap(({ furniture }) => furniture.map(([, id]) => id)))
/** What moves is shown as it stands on the map. Of the rest one sees more in a large picture. */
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

/** All looks of the furniture: first those that players build, then what can take their place. */
export const rows: Tables['skin'] = Object.fromEntries(
  furnitureOf(scene).flatMap(({ group, looks, moves }) => rowsOf(group, looks, moves)),
)
