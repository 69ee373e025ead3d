import type { Footed } from '../../kit/brush'
import type { Land, Place, Scene } from '../../kit/map/scene'
import { dice } from '../../kit/repeat'
import { type Point, short, smooth, type Way } from '../../kit/shapes'
import { ground } from './ground'
import { bush, palm, pine, rock, tree } from './nature'

/** The ground of a map by the sea, and what grows there whatever is built. */

/** What already stands somewhere: the middle of its foot, and how large it looks from there. */
export interface Taken {
  at: Place
  width: number
  height: number
}

export interface Plant {
  kind: PlantName
  at: Place
  scale: number
}

const plants = {
  bushWhite: () => bush('fresh', ['#ffffff'], 1),
  bushPink: () => bush('fresh', ['#ff9fb8', '#ffffff'], 2),
  bushYellow: () => bush('olive', ['#ffd34f'], 3),
  bushLilac: () => bush('deep', ['#cbaaf4', '#ffffff'], 4),
  bush: () => bush('deep', [], 5),
  tree: () => tree('fresh', 2),
  treeDeep: () => tree('deep', 5),
  treeOlive: () => tree('olive', 7),
  pine: () => pine('deep'),
  palm,
  rock: () => rock(0.8),
}
export type PlantName = keyof typeof plants
const drawn = new Map<PlantName, Footed>()
export function plantOf(kind: PlantName): Footed {
  const drawing = drawn.get(kind) ?? plants[kind]()
  drawn.set(kind, drawing)
  return drawing
}

// Where there is room

/** How far a place is from a road or a river; below 0 on it. */
function distance([x, y]: Place, ways: number[][][]): number {
  let nearest = Number.POSITIVE_INFINITY
  for (const way of ways) {
    for (const [wx, wy, width] of way) nearest = Math.min(nearest, Math.hypot(x - wx!, y - wy!) - width! / 2)
  }
  return nearest
}

/** The height of the coast at a place from left to right. */
function coastAt(x: number, shore: number[][]): number {
  const line = shore.filter(([sx], index) => {
    const next = shore[index + 1]
    return next && Math.min(sx!, next[0]!) <= x && x <= Math.max(sx!, next[0]!)
  })
  return Math.max(...line.map(([, y]) => y!), -2125)
}

interface Room {
  isFree(at: Place, wide: number, high: number): boolean
  isSand(at: Place): boolean
}

function roomOf(scene: Scene, land: Land, taken: Taken[]): Room {
  const ways = [...Object.values(scene.roads), ...land.paved].map(way => smooth(way, 12))
  const waters = land.waters.map(way => smooth(way, 12))
  const shore = smooth(land.shore)
  const { middle, radii } = land.lake
  return {
    isFree(at, wide, high) {
      const [x, y] = at
      if (y < coastAt(x, shore) + 60 || distance(at, waters) < wide / 2 + 20) return false
      // People walk there, and mustn't seem to stand on a plant that is nearer.
      if (distance(at, ways) < wide / 2 + 12 || distance([x, y + high * 0.7], ways) < 24) return false
      if (Math.hypot((x - middle[0]) / (radii[0] + 50), (y - middle[1]) / (radii[1] + 40)) < 1) return false
      return !taken.some(({ at: [tx, ty], width, height }) => {
        return Math.abs(x - tx) < (width + wide) / 2 - 14 && y - ty < height - 30 && y - ty > -high * 0.8
      })
    },
    isSand: at => land.sands.some(outline => isInside(at, smooth([...outline, outline[0]!]))),
  }
}

function isInside([x, y]: Place, outline: number[][]): boolean {
  let inside = false
  outline.forEach(([ax, ay], index) => {
    const [bx, by] = outline[(index + 1) % outline.length]!
    if (ay! > y !== by! > y && x < ((bx! - ax!) * (y - ay!)) / (by! - ay!) + ax!) inside = !inside
  })
  return inside
}

/** Strews plants over the land, always the same: trees first, then bushes in what room is left. */
export function strewn(scene: Scene, land: Land, taken: Taken[]): { standing: Plant[]; low: Plant[] } {
  const random = dice(11)
  const room = roomOf(scene, land, taken)
  const half = scene.size / 2
  const standing: Plant[] = []
  const low: Plant[] = []
  const isApart = ([x, y]: Place, others: Plant[], wide: number) =>
    others.every(({ at: [ox, oy] }) => Math.hypot(x - ox, (y - oy) * 1.5) > wide)
  const somewhere = (): Place => [
    Math.round((random() * 2 - 1) * half),
    Math.round((random() * 2 - 1) * half),
  ]
  const one = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)]!

  for (let tries = 0; tries < 2600; tries++) {
    const at = somewhere()
    if (at[1] > 1800 || !room.isFree(at, 110, 150) || !isApart(at, standing, 210)) continue
    const kind = room.isSand(at) ? 'palm' : one(['tree', 'treeDeep', 'treeOlive', 'tree', 'pine'] as const)
    standing.push({ kind, at, scale: short(0.72 + random() * 0.2) })
  }
  for (let tries = 0; tries < 9000; tries++) {
    const at = somewhere()
    if (at[1] > 1850 || !room.isFree(at, 90, 56) || !isApart(at, low, 96) || !isApart(at, standing, 90))
      continue
    const kinds = ['bush', 'bushWhite', 'bushPink', 'bushYellow', 'bushLilac'] as const
    low.push({
      kind: room.isSand(at) ? one(['bush', 'rock'] as const) : one(kinds),
      at,
      scale: one([0.64, 0.74, 0.84]),
    })
  }
  return { standing, low }
}

// The picture

/** The ground with nothing on it. Its corner is the upper left one. */
export function groundOf(scene: Scene, land: Land): Footed {
  const half = scene.size / 2
  const seen = ([x, y]: readonly number[]): Point => [x! + half, half - y!]
  const way = (points: readonly (readonly number[])[]): Way =>
    points.map(point => [...seen(point), point[2]!] as Way[number])
  const { quay, lake } = land
  return ground({
    width: scene.size,
    height: scene.size,
    hills: land.hills.map(({ middle, radii }) => [...seen(middle), ...radii]),
    paths: Object.values(scene.roads).map(way),
    streets: land.paved.map(way),
    rivers: land.waters.map(way),
    coast: land.shore.map(seen),
    sands: land.sands.map(outline => outline.map(seen)),
    lakes: [[...seen(lake.middle), ...lake.radii]],
    quays: [{ from: quay.from[0] + half, to: quay.to[0] + half, y: half - quay.from[1] }],
    piers: quay.piers.map(([x, length]) => ({ x: x + half, y: half - quay.from[1] - 30, width: 90, length })),
  })
}

/** Where the forest stands along the upper edge of the map. */
export function forestOf({ size }: Scene, gap: number): Plant[] {
  const random = dice(3)
  return [0, 1, 2, 3].flatMap(row =>
    Array.from({ length: Math.ceil(size / 100) + 1 }, (_, index): Plant => {
      const x = index * 100 + (row % 2) * 50 + random() * 24 - 40 - size / 2
      const y = size / 2 - 40 - row * 62 - random() * 18
      return { kind: 'pine', at: [Math.round(x), Math.round(y)], scale: 0.95 }
    }).filter(({ at: [x] }) => Math.abs(x - gap) > 190),
  )
}
