import { forestBeyond, forestOf, groundOf, type Plant, plantOf } from '../../drawings/town/land'
import { grounds, hasWay, type Layer, ways } from '../../drawings/town/sky'
import type { Footed } from '../brush'
import { Collage, type Stamp } from '../collage'
import { Drawing, drawn, type Pictures, svg } from '../draw'
import { depthOf, partsOf } from './props'
import type { Place, Scene } from './scene'

/** The number of tiles along each side of the ground. */
export const groundTiles = 8
/** Tiles overlap a little, so that no gap shows between them. */
export const overlap = 2
/** Rendered pixels for each unit of the map: for things, and for large, soft and flat pictures. */
const [sharp, soft] = [1.1, 0.6]
const groundDetail = 0.9
/** The overview of the ground shows only until its tiles are loaded. */
const overviewDetail = 0.12
/** Pictures larger than this use the `soft` resolution. */
const maxSize = 860
/** The largest area of the pictures on a sheet, in units of the map. */
const sheetArea = 300_000

/** The path of a map's picture. */
export const pathOf = ({ file }: Scene, path: string): string => `map/${file}/${path}`
/** A drawing in the size in which the map shows it. */
const sized = (drawing: Footed, scale: number) => drawn(drawing).scaled(scale)

interface Use {
  path: string
  drawing: Footed
  scale: number
  at: Place
  /** Pictures of the same kind appear at the same time. */
  kind: string
  isFlat: boolean
  /** Whether a new player sees it. */
  isFirst: boolean
}

/** The pictures of everything on a map. Those that stand close to each other share a sheet. */
export function picturesOf(scene: Scene): Pictures {
  const uses = new Map<string, Use>()
  for (const { at, state, look, type, depth, sprites, isFirst } of partsOf(scene).props) {
    for (const { picture, scale } of sprites) {
      const before = uses.get(picture.path)
      if (before) {
        before.scale = Math.max(before.scale, scale)
        before.isFirst ||= isFirst
      } else {
        const isFlat = depth < depthOf('standing', 5000)
        uses.set(picture.path, { ...picture, scale, at, kind: look ?? `${state}${type}`, isFlat, isFirst })
      }
    }
  }
  const kinds = new Map<string, Use[]>()
  for (const use of uses.values()) {
    const kind = sharedBy(use) ?? use.kind
    kinds.set(kind, [...(kinds.get(kind) ?? []), use])
  }
  return Object.fromEntries(
    [...kinds].flatMap(([kind, alike]) =>
      neighbours(alike, !!sharedBy(alike[0]!)).flatMap((group, index) =>
        group.map(({ path, drawing, scale }) => {
          const picture = sized(drawing, scale)
          const detail = Math.max(picture.width, picture.height) > maxSize ? soft : sharp
          return [pathOf(scene, path), picture.detailed(detail).inSheetsOf(`${scene.id} ${kind} ${index}`)]
        }),
      ),
    ),
  )
}

/** The sheet that plants or people share, all over the map. People whom players meet first have their own. */
function sharedBy({ path, isFirst }: Use): string | undefined {
  if (path.startsWith('plants/')) return 'plants'
  if (path.startsWith('people/')) return isFirst ? 'first people' : 'people'
}

/** Splits pictures by their position until each part fits on a sheet. */
function neighbours(uses: Use[], areAllTogether = false): Use[][] {
  const area = uses.reduce((sum, { drawing, scale }) => sum + drawing.width * drawing.height * scale ** 2, 0)
  if (uses.length < 2 || area < sheetArea || areAllTogether) return [uses]
  const spread = [0, 1].map(axis => {
    const places = uses.map(({ at }) => at[axis]!)
    return Math.max(...places) - Math.min(...places)
  })
  const axis = spread[0]! > spread[1]! ? 0 : 1
  const sorted = [...uses].sort((a, b) => a.at[axis]! - b.at[axis]!)
  const middle = Math.ceil(sorted.length / 2)
  return [...neighbours(sorted.slice(0, middle)), ...neighbours(sorted.slice(middle))]
}

export interface Tile {
  column: number
  row: number
  /** Its upper left corner on the map, y up. */
  at: Place
}

/** The tiles of a map, from the upper left one. */
export const tilesOf = ({ size }: Scene): Tile[] =>
  Array.from({ length: groundTiles ** 2 }, (_, index) => {
    const [column, row] = [index % groundTiles, Math.floor(index / groundTiles)]
    const side = size / groundTiles
    return { column, row, at: [column * side - size / 2, size / 2 - row * side] }
  })

/** On the sky map, grass revives below the paths, so tiles with paths have them in a picture of their own. */
export function wayTilesOf(scene: Scene): Tile[] {
  if (scene.land) return []
  const side = scene.size / groundTiles
  const roads = Object.values(scene.roads)
  return tilesOf(scene).filter(({ at: [x, y] }) => hasWay(roads, x, y - side, side))
}

/** The ground of a map in tiles, named by column and row. */
export function groundPictures(scene: Scene): Pictures {
  const side = scene.size / groundTiles
  const cut = (name: string, of: Collage, tiles: Tile[]) =>
    tiles.map(({ column, row }) => {
      const part = { of, x: column * side, y: row * side }
      const tile = new Drawing(side + overlap, side + overlap, '', { part, scale: groundDetail })
      const place = `${name} ${scene.id} ${column} ${row}`
      return [`map/${name}/${scene.id}_${column}_${row}`, tile.inSheetsOf(place)] as const
    })
  const paths = wayTilesOf(scene)
  const above = paths.length
    ? cut('ways', new Collage(layersOf(scene, [ways(Object.values(scene.roads))]), []), paths)
    : []
  return Object.fromEntries([...cut('ground', new Collage(...groundParts(scene)), tilesOf(scene)), ...above])
}

function layersOf({ size }: Scene, layers: Layer[]): Drawing {
  const body = layers.map(({ at: [x, y], foot, ...layer }) => {
    return drawn(layer).at(x + size / 2 - foot[0], size / 2 - y - foot[1]).svg
  })
  return new Drawing(size, size, body.join('')).detailed(groundDetail)
}

/** All of the ground, small and soft. */
export function groundOverview(scene: Scene): Drawing {
  const [ground, stamps] = groundParts(scene)
  const part = { of: new Collage(ground.detailed(overviewDetail), stamps), x: 0, y: 0 }
  return new Drawing(scene.size, scene.size, '', { part, scale: overviewDetail })
}

function groundParts(scene: Scene): [Drawing, Stamp[]] {
  const half = scene.size / 2
  if (!scene.land) return [layersOf(scene, grounds()), []]
  const plants = [...forestOf(scene, groundTiles, -495), ...partsOf(scene).low]
  return [drawn(groundOf(scene, scene.land)).detailed(groundDetail), stamped(plants, [-half, half])]
}

/** Draws each kind and size of plant once. `corner` is the upper left corner of the ground. */
function stamped(plants: Plant[], [left, top]: Place): Stamp[] {
  const sizes = new Map<string, Drawing>()
  return [...plants]
    .sort((a, b) => b.at[1] - a.at[1])
    .map(({ kind, at: [x, y], scale }): Stamp => {
      const { foot, ...plant } = plantOf(kind)
      const key = `${kind} ${scale}`
      const picture = sizes.get(key) ?? drawn(plant).scaled(scale)
      sizes.set(key, picture)
      return [picture, x - left - foot[0] * scale, top - y - foot[1] * scale]
    })
}

/** The forest beyond the upper edge of a map. The same picture is repeated for each tile. */
export function forestPicture({ size }: Scene): Drawing {
  const side = size / groundTiles
  const whole = side + overlap
  const lawn = `<path fill="#4f9a45" d="M0 0H${whole}V${whole}H0Z"/>`
  const ground = svg(whole, whole, lawn).detailed(groundDetail)
  const part = { of: new Collage(ground, stamped(forestBeyond(side), [0, side])), x: 0, y: 0 }
  return new Drawing(whole, whole, '', { part, scale: groundDetail })
}
