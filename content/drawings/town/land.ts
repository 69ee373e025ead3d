import type { Footed } from '../../kit/brush'
import type { Land, Place, Scene } from '../../kit/map/scene'
import { dice } from '../../kit/repeat'
import { type Point, short, smooth, type Way } from '../../kit/shapes'
import { ground } from './ground'
import { bush, clump, palm, pine, rock, tree } from './nature'

/** The ground of a map by the sea, and the plants that don't depend on what players build. */

/** A place that is taken: the middle of the foot, and the size of the picture. */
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
  pineFresh: () => pine('fresh'),
  palm,
  rock: () => rock(0.8),
  grass: () => clump(['#a6dc6a', '#5fa83c']),
  bluebells: () => clump(['#a6dc6a', '#5fa83c'], ['#8fa8ff', '#cbaaf4']),
  poppies: () => clump(['#b8e27a', '#6fb545'], ['#ff8a6a', '#ffb46a']),
  daisies: () => clump(['#a6dc6a', '#5fa83c'], ['#ffffff', '#fff0a8']),
}
export type PlantName = keyof typeof plants
const drawn = new Map<PlantName, Footed>()

/** The low plants that grow together in groups. */
const company: PlantName[][] = [
  ['bushPink', 'daisies', 'bush', 'grass', 'daisies'],
  ['bushYellow', 'poppies', 'grass', 'poppies', 'rock'],
  ['bush', 'bluebells', 'bushLilac', 'bluebells', 'grass'],
  ['bushWhite', 'grass', 'bush', 'poppies', 'daisies'],
  ['rock', 'grass', 'bluebells', 'bush', 'grass'],
]
const onSand: PlantName[] = ['rock', 'grass', 'bush']

export function plantOf(kind: PlantName): Footed {
  const drawing = drawn.get(kind) ?? plants[kind]()
  drawn.set(kind, drawing)
  return drawing
}

// Finding room for plants

/** How far a place is from a road or a river; below 0 on it. */
function distance([x, y]: Place, ways: number[][][]): number {
  let nearest = Number.POSITIVE_INFINITY
  for (const way of ways) {
    for (const [wx, wy, width] of way) nearest = Math.min(nearest, Math.hypot(x - wx!, y - wy!) - width! / 2)
  }
  return nearest
}

/** The y of the coast at this x. */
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

/** Scatters plants over the land, always the same way: trees first, then bushes where there is room left. */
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
  // Low plants stand in groups, with free lawn between.
  const groups: Place[] = []
  for (let tries = 0; tries < 4000; tries++) {
    const [x, y] = somewhere()
    if (groups.some(([gx, gy]) => Math.hypot(x - gx, (y - gy) * 1.4) < 300) || !room.isFree([x, y], 40, 40))
      continue
    const isSand = room.isSand([x, y])
    const kinds = isSand ? onSand : one(company)
    const group: Plant[] = []
    for (let attempt = 0; attempt < 12 && group.length < (isSand ? 3 : 7); attempt++) {
      const at: Place = [Math.round(x + (random() * 2 - 1) * 105), Math.round(y + (random() * 2 - 1) * 58)]
      const kind = kinds[group.length % kinds.length]!
      const wide = kind.startsWith('bush') ? 90 : 56
      if (at[1] > 1850 || !room.isFree(at, wide, 56) || !isApart(at, standing, 80)) continue
      if (isApart(at, group, 62)) group.push({ kind, at, scale: one([0.7, 0.82, 0.94]) })
    }
    if (group.length < 2) continue
    groups.push([x, y])
    low.push(...group)
  }
  return { standing, low }
}

// The picture

/** The bare ground. Its foot point is the upper left corner. */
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

/** Rows of pines in a tile, and how many of them stand on the map itself, along its upper edge. */
const [rowsInTile, rowsOnMap] = [8, 4]
const pinesInRow = 5

/** The pines in a tile of the forest, from back to front. Positions count from the lower left corner. */
function pinesOf(side: number): Plant[] {
  const random = dice(3)
  const [step, depth] = [side / pinesInRow, side / rowsInTile]
  return Array.from({ length: rowsInTile }, (_, row) => row).flatMap(row =>
    Array.from({ length: pinesInRow }, (_, index): Plant => {
      const x = (index + (row % 2 ? 0.5 : 0)) * step + random() * 24
      const at: Place = [Math.round(x), Math.round(side - (row + 0.5) * depth - random() * 18)]
      return { kind: random() < 0.2 ? 'pineFresh' : 'pine', at, scale: 0.95 }
    }),
  )
}

/** The forest along the upper edge of the map. Around `gap`, only the row at the very back stands. */
export function forestOf({ size }: Scene, tiles: number, gap: number): Plant[] {
  const side = size / tiles
  return Array.from({ length: tiles + 2 }, (_, tile) => (tile - 1) * side - size / 2).flatMap(left =>
    pinesOf(side)
      .slice(0, rowsOnMap * pinesInRow)
      .map((pine): Plant => ({ ...pine, at: [left + pine.at[0], size / 2 - side + pine.at[1]] }))
      .filter(({ at: [x, y] }) => Math.abs(x - gap) > 190 || y > size / 2 - side / rowsInTile),
  )
}

/** The forest in a tile beyond the upper edge. Trees of the neighbouring tiles reach into it. */
export function forestBeyond(side: number): Plant[] {
  const around = [-side, 0, side]
  return pinesOf(side).flatMap(pine =>
    around.flatMap(x => around.map((y): Plant => ({ ...pine, at: [pine.at[0] + x, pine.at[1] + y] }))),
  )
}
