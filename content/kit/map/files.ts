import { createHash } from 'node:crypto'
import type { MapPropRow } from '../../../src/framework/tables/Tables'
import { rowCountTo, rowName, yOfRow } from '../../../src/map/people/rows'
import { HouseType } from '../../../src/world/GameConstant'
import type { MapCloudGroupData, MapElementData, MapLayoutData } from '../../../src/world/mapData'
import { nearestArena, pathsOf } from './paths'
import { groundTiles, overlap, pathOf, type Tile, tilesOf, wayTilesOf } from './pictures'
import { depthOf, type Prop, partsOf } from './props'
import type { Cover, Place, Scene } from './scene'

/** The first ids of the rows in which people walk, and of the tiles of the ground. */
const [firstRow, firstTile] = [1_000_000, 1_100_000]
const turning: Record<string, string> = {
  'houses/windmill.sails.new': 'map-moving/windmill',
  'skythings/propeller.sails.new': 'map-moving/sky_lxj',
}

/**
 * The id by which map files refer to an asset. Every player downloads all ids, and random digits don't
 * compress, so there are just enough of them to tell a thousand pictures apart.
 */
export function idOf(path: string): string {
  const hash = createHash('sha256').update(path).digest('hex')
  return `${hash.slice(0, 8)}-${hash.slice(8, 12)}-0000-0000-000000000000`
}
/** The paths of all pictures, figures and layouts that maps may show, by id. */
export const idsOf = (paths: string[]): Record<string, string> =>
  Object.fromEntries(paths.filter(path => /^(prefabs\/)?map\//.test(path)).map(path => [idOf(path), path]))
/** The form in which map files write an id. */
const asset = (path: string) => idOf(path).replace('-', '??-')

export const layoutOf = (name: string) => `prefabs/map/${name}`

const round = (value: number) => Math.round(value * 100) / 100
const exact = (share: number) => Math.round(share * 10_000) / 10_000

/** The map file that the game reads. Nobody stops at the points in `hidden`. */
export function mapFileOf(scene: Scene, hidden: Set<number>): MapLayoutData {
  const { points, arenas } = pathsOf(scene)
  const clouds = scene.areas.flatMap(({ cloud, quarter }) => [cloud, quarter?.mist].flatMap(one => one ?? []))
  return {
    layer: {
      ...plain('layer'),
      children: allProps(scene).map((prop, index) => elementOf(scene, prop, index)),
    },
    cloud: Object.fromEntries(clouds.map(cover => [cover.liftedBy, cloudOf(cover)])),
    mapPath: {
      mapPathItem: points.map(point => ({ ...point, ...(hidden.has(point.i) && { isPassed: true }) })),
      flashMap: arenas,
    },
  }
}

/** The names of all that a new player finds on the map. */
export const startListOf = (scene: Scene): string[] =>
  allProps(scene)
    .filter(({ isFirst }) => isFirst)
    .map(({ name }) => name)

/** The table with the ids of everything that can be shown on the map. */
export const propRowsOf = (scene: Scene): Record<string, MapPropRow> =>
  Object.fromEntries(
    allProps(scene).map(({ id, name, at }) => [id, { itemId: name, arenaView: nearestArena(scene, at).id }]),
  )

type Shown = Prop & { element?: Partial<MapElementData> }

function allProps(scene: Scene): Shown[] {
  const tiles = scene.land ? [] : islandTiles(scene)
  return [...partsOf(scene).props, ...rows(scene), ...tiles].sort((a, b) => a.depth - b.depth)
}

const fixed = { type: HouseType.None, isFirst: true, sprites: [] }

/** People walk in these rows, so that things closer to the viewer cover them. */
function rows({ id, size }: Scene): Prop[] {
  const last = rowCountTo(size / 2)
  return Array.from({ length: 2 * last + 1 }, (_, index): Prop => {
    const row = index - last
    const depth = depthOf('standing', yOfRow(row))
    return { ...fixed, id: firstRow * id + index, name: rowName(row), at: [0, 0], depth }
  })
}

/** Ground and paths of the sky map are props, too: some things lie behind the ground or below the paths. */
function islandTiles(scene: Scene): Shown[] {
  const side = scene.size / groundTiles + overlap
  const shown = (name: string, first: number, depth: number, tiles: Tile[]) =>
    tiles.map(({ column, row, at: [left, top] }): Shown => {
      const index = row * groundTiles + column
      const element = picture(`map/${name}/${scene.id}_${column}_${row}`, side, side, 0.5, 0.5)
      // The middle of the tile, so that it comes into view equally early from all sides.
      const at: Place = [left + side / 2, top - side / 2]
      return { ...fixed, id: first + index, name: `${name}${index}`, at, depth, element }
    })
  const first = firstTile * scene.id
  return [
    ...shown('ground', first, depthOf('ground', 0), tilesOf(scene)),
    ...shown('ways', first + groundTiles ** 2, depthOf('flat', scene.size), wayTilesOf(scene)),
  ]
}

const plain = (name: string): MapElementData => ({ name, x: 0, y: 0, width: 0, height: 0, zOrder: 0 })

function picture(
  path: string,
  width: number,
  height: number,
  anchorX: number,
  anchorY: number,
): MapElementData {
  return {
    ...plain('picture'),
    width: round(width),
    height: round(height),
    ...anchored(anchorX, anchorY),
    spriteframe: asset(path),
  }
}

function elementOf(scene: Scene, prop: Shown, index: number): MapElementData {
  const { name, at, sprites, moves, drifts, type, element, house, isInside } = prop
  const children = sprites.map((sprite): MapElementData => {
    const {
      picture: { path, drawing },
      at: [x, y],
      scale,
      moving,
      says,
    } = sprite
    const { width, height, foot } = drawing
    const effect = turning[path]
    if (effect) return { ...effectOf('sails', effect), x: round(x), y: round(y), ...scaled(scale) }
    const still = picture(
      pathOf(scene, path),
      width * scale,
      height * scale,
      foot[0] / width,
      1 - foot[1] / height,
    )
    return { ...still, x: round(x), y: round(y), ...(moving && { name: moving }), ...(says && { says }) }
  })
  if (element) children.push(element as MapElementData)
  if (moves) children.push(effectOf(moves.split('/').at(-1)!.replace('_body', ''), moves))
  return {
    ...plain(name),
    x: at[0],
    y: at[1],
    zOrder: 10 * (index + 1),
    isItem: true,
    ...(answers(prop) && { ...areaOf(children[0]!, !!house && !isInside), hasClickAni: true }),
    ...(type && { houseType: type }),
    ...((house ?? type) && { house: house ?? prop.of ?? name }),
    ...(isInside && { isInside }),
    ...(grows(prop) && { enter: 'none' }),
    ...(drifts && { drifingGroup: drifts }),
    ...(children.length && { children }),
  }
}

/** What lies flat, such as the flowers and grass of an area, appears without a bounce. */
const grows = ({ depth }: Prop) => depth > depthOf('meadow', 5000) && depth < depthOf('flat', 5000)

/** These float on the water, but answer a tap like what stands. */
const swims = /^(park\/swanBoats|shore\/(dolphins?|sleepingWhale))\./
/** These don't answer a tap: plants, unfinished buildings, and what hangs in front of a house's rooms. */
const silent = /^(groves|begun|laid|plants)\/|^stages\/(innWalls|icing)\./

/** Whether a thing answers a tap: it stands there, and is neither a ruin nor a plant. */
function answers({ state, depth, sprites, house }: Prop): boolean {
  const [first] = sprites
  if (!first || state === 'old') return false
  const { path, drawing } = first.picture
  // A row of lamps or flags would catch taps on what stands behind it. A storey is as wide, but solid.
  const isRow = !house && drawing.width > 2.4 * drawing.height
  return swims.test(path) || (depth > depthOf('standing', 5000) && !silent.test(path) && !isRow)
}

/** The share of a picture that answers a tap: around its edges, mostly what stands behind shows. */
const solid = 0.8

/** The area that answers a tap, around the first picture. Storeys leave no gap between each other. */
function areaOf(
  { width, height, achorX = 0.5, achorY = 0.5 }: MapElementData,
  isStorey: boolean,
): Partial<MapElementData> {
  const inner = (anchor: number, share: number) => exact((anchor - (1 - share) / 2) / share)
  const high = isStorey ? 1 : solid
  return {
    width: round(width * solid),
    height: round(height * high),
    ...anchored(inner(achorX, solid), inner(achorY, high)),
  }
}

/** Leaves out the default anchor, the middle. */
const anchored = (x: number, y: number): Partial<MapElementData> => ({
  ...(x !== 0.5 && { achorX: exact(x) }),
  ...(y !== 0.5 && { achorY: exact(y) }),
})

const effectOf = (name: string, layout: string): MapElementData => ({
  ...plain(name),
  prefabUuid: asset(layoutOf(layout)),
  isEffect: true,
})
const scaled = (scale: number) => (scale === 1 ? {} : { scaleX: scale, scaleY: scale })

/** The position of a group is the middle of its pieces. */
function cloudOf({ pieces }: Cover): MapCloudGroupData {
  const middle = (axis: 0 | 1) =>
    Math.round(pieces.reduce((sum, piece) => sum + piece[axis], 0) / pieces.length)
  const [x, y] = [middle(0), middle(1)]
  return {
    transfrom: { x, y },
    children: pieces.map(piece => ({ x: piece[0] - x, y: piece[1] - y, s: piece[2] })),
  }
}
