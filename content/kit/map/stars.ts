import { scrollMarginAt } from '../../../src/world/mapMargins'
import { changesOf, partsOf } from './props'
import type { Building, Cover, Place, Scene } from './scene'

/** Half the width and height that a cloud of size 1 hides. */
const cloudRadii = [290, 165] as const
/** The middle of a star floats this high above its building. */
const starHeight = 90
/** How much of the screen's edges the bars around the map cover, with room for half a star. */
const bars = { side: 170, top: 230, bottom: 270 }
const scales = [0.4, 0.75, 1.1]

/** Where the star of a building stands. */
export function starOf(scene: Scene, building: Building): Place {
  const { shows, hides } = changesOf(scene, building)
  const prop = partsOf(scene).props.find(({ id }) => id === (shows[0] ?? hides[0]))!
  const [x, y] = prop.sprites[0]?.at ?? [0, 0]
  return [prop.at[0] + x, prop.at[1] + y + starHeight]
}

/** The stars that players can't reach, under the bars around the map or under a cloud that is still there. */
export function hiddenStars(scene: Scene): string[] {
  const covers = scene.areas.flatMap(({ cloud, quarter }) => [cloud, quarter?.mist].flatMap(one => one ?? []))
  return scene.buildings.flatMap(building => {
    const star = starOf(scene, building)
    const cover = covers.find(one => isThere(scene, one, building) && hides(one, star))
    return [
      ...(isInReach(scene, star)
        ? []
        : [`the star of "${building.name}" can't be scrolled out from under the bars`]),
      ...(cover
        ? [`the star of "${building.name}" lies under the cloud that "${cover.liftedBy}" lifts`]
        : []),
    ]
  })
}

function isInReach({ size }: Scene, [x, y]: Place): boolean {
  const half = size / 2
  return scales.every(scale => {
    const free = (edge: number) => edge * scale + scrollMarginAt(scale)
    return free(half - Math.abs(x)) > bars.side && free(half - y) > bars.top && free(half + y) > bars.bottom
  })
}

/** Whether the cloud is still there by then. The first building of a level unlocks all others of it. */
function isThere({ buildings }: Scene, { liftedBy }: Cover, building: Building): boolean {
  const lifting = buildings.find(({ name }) => name === liftedBy)!
  const [level, until] = [building, lifting].map(({ task }) => Math.floor(task / 100))
  const first = buildings.find(({ task }) => Math.floor(task / 100) === until)
  return level! < until! || building === lifting || (level === until && first !== lifting)
}

const hides = ({ pieces }: Cover, [x, y]: Place) =>
  pieces.some(([px, py, scale]) => {
    return Math.hypot((x - px) / (cloudRadii[0] * scale), (y - py) / (cloudRadii[1] * scale)) < 1
  })
