import { rowName, rowOf } from '../../../src/map/people/rows'
import type { MapArenaData, MapPathPointData } from '../../../src/world/mapData'
import { smooth } from '../shapes'
import type { Place, Scene } from './scene'

/** Ids that the game knows: the heroine's stroll, and the point at which the camera looks in each area. */
const strollPoints = [7, 8]
export const areaPoint = (area: number) => 900 + area
/** The first id of a map's other points, so that no two maps share one. */
const firstPoint = (scene: Scene) => 1000 * scene.id
/** The approximate distance between points along a road. */
const step = 170
/** Nobody stops this close to somebody who stands there. */
const elbowRoom = 40
/** Nobody stops this near to a bridge. */
const besideBridges = 80

export interface Arena {
  id: number
  middle: Place
}

/** Each area is an arena, and so is its outer quarter. */
export const arenasOf = ({ areas }: Scene): Arena[] =>
  areas.flatMap(({ id, middle, quarter }) => [
    { id, middle },
    ...(quarter ? [{ id: id + 100, middle: quarter.middle }] : []),
  ])

export function nearestArena(scene: Scene, [x, y]: Place): Arena {
  const far = ({ middle }: Arena) => Math.hypot(middle[0] - x, middle[1] - y)
  return arenasOf(scene).reduce((best, one) => (far(one) < far(best) ? one : best))
}

interface Network {
  points: MapPathPointData[]
  arenas: MapArenaData[]
  /** The ids of the points along each road. */
  roads: number[][]
  routes: number[][]
}

/** Where people walk on a map. */
export function pathsOf(scene: Scene): Network {
  const points: MapPathPointData[] = []
  const residents = (scene.people ?? []).filter(({ inside }) => !inside)
  const passed = [
    ...(scene.gaps ?? []),
    // Nobody stops on a bridge or close to it, where others couldn't walk around them.
    ...(scene.land?.bridges ?? []).map(({ at, size: [width, depth] }) => ({
      middle: at,
      radii: [width / 2 + besideBridges, depth] as Place,
    })),
    ...residents.map(({ at }) => ({ middle: at, radii: [elbowRoom, elbowRoom] as Place })),
  ]
  const isPassed = (place: Place) => !isFree({ obstacles: passed }, place, place)
  const add = (i: number, place: Place) => {
    const [x, y] = place.map(Math.round) as Place
    points.push({ i, x, y, r: rowName(rowOf(y)), ...(isPassed(place) && { isPassed: true }) })
  }
  for (const [index, place] of scene.stroll.entries()) add(strollPoints[index]!, place)
  for (const { id, middle } of scene.areas) add(areaPoint(id), middle)

  let next = firstPoint(scene)
  const pointAt = (middle: Place): number => {
    const place = besideRoofs(scene, middle)
    const known = points.find(
      ({ i, x, y }) => i >= firstPoint(scene) && Math.hypot(x - place[0], y - place[1]) < 12,
    )
    if (known) return known.i
    add(next, place)
    return next++
  }
  const roads = Object.values({ ...scene.roads, ...scene.crossings })
    .flatMap(road => freeParts(scene, milestones(road.map(([x, y]) => [x, y]))))
    .map(road => road.map(pointAt))
  const walked = new Set(roads.flat())
  for (const road of roads) {
    for (const [index, id] of road.entries()) {
      const beside = [road[index - 1], road[index + 1]].flatMap(
        one => points.find(({ i, isPassed }) => i === one && !isPassed) ?? [],
      )
      // The heroine arrives along the road: towards the viewer, if possible.
      const [from] = beside.sort((a, b) => b.y - a.y)
      if (from) points.find(({ i }) => i === id)!.m = String(from.i)
    }
  }
  const routes = scene.routes.map(({ points }) => points.map(pointAt))

  const arenas = arenasOf(scene).map(({ id, middle: [x, y] }): MapArenaData => {
    const inside = [...walked].filter(i => {
      const { x, y, isPassed } = points.find(one => one.i === i)!
      return !isPassed && nearestArena(scene, [x, y]).id === id
    })
    return { i: String(id), p: inside.join('|'), x, y }
  })
  return { points, arenas, roads, routes }
}

/** Whether the straight line between two places meets no obstacle. */
export const isFree = (
  { obstacles = [] }: Pick<Scene, 'obstacles'>,
  [x1, y1]: Place,
  [x2, y2]: Place,
): boolean =>
  obstacles.every(({ middle, radii }) => {
    // In coordinates in which the obstacle is a circle with the radius 1.
    const [ax, ay] = [(x1 - middle[0]) / radii[0], (y1 - middle[1]) / radii[1]]
    const [dx, dy] = [(x2 - x1) / radii[0], (y2 - y1) / radii[1]]
    const share = Math.min(Math.max(-(ax * dx + ay * dy) / (dx * dx + dy * dy || 1), 0), 1)
    return Math.hypot(ax + dx * share, ay + dy * share) >= 1
  })

function besideRoofs({ asides = [] }: Scene, place: Place): Place {
  const aside = asides.find(obstacle => !isFree({ obstacles: [obstacle] }, place, place))
  return [place[0], place[1] + (aside?.by ?? 0)]
}

/** The parts of a road on which nothing is in the way. */
function freeParts(scene: Scene, road: Place[]): Place[][] {
  const parts: Place[][] = [[]]
  for (const [index, place] of road.entries()) {
    if (!isFree(scene, place, place)) continue
    if (index && !isFree(scene, road[index - 1]!, place)) parts.push([])
    parts.at(-1)!.push(place)
  }
  return parts.filter(part => part.length)
}

/** Places along a road, evenly spread. */
function milestones(road: Place[]): Place[] {
  const line = smooth(road)
  const places: Place[] = []
  let way = step
  line.forEach(([x, y], index) => {
    const before = line[index - 1]
    if (before) way += Math.hypot(x! - before[0]!, y! - before[1]!)
    if (way < step) return
    places.push([x!, y!])
    way = 0
  })
  return places
}
