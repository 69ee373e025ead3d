import type { Pixels } from '../../content/kit/collage'
import { drawn } from '../../content/kit/draw'
import { pathsOf } from '../../content/kit/map/paths'
import { depthOf, type Prop, partsOf } from '../../content/kit/map/props'
import type { Place, Scene } from '../../content/kit/map/scene'
import { HouseType } from '../../src/world/GameConstant'
import type { Output } from './output'
import { render } from './render'

/** Parts of a person, in map units from the feet, and how much of each something nearer may cover. */
const parts = [
  { side: 24, from: 14, to: 122, maxCover: 0.12, nearer: 0 },
  // Somebody whose feet are behind something high, and not only behind a bush, seems to stand on top of it.
  { side: 18, from: -50, to: 10, maxCover: 0.8, nearer: 80 },
]
type Part = (typeof parts)[number]
/** Pixels for one unit of the map. */
const detail = 0.25

interface Hidden {
  /** The points of paths at which something hides people, so that nobody stops there. */
  points: Set<number>
  /** People who live where something hides them. */
  people: string[]
}

/** Finds the places where a post, a stall or a house would stand in front of somebody. */
export async function hiddenOn(scene: Scene, output: Output): Promise<Hidden> {
  const { points } = pathsOf(scene)
  const people = (scene.people ?? []).filter(({ inside }) => !inside)
  const places = [...points.map(({ x, y }): Place => [x, y]), ...people.map(({ at }) => at)]
  const { props } = partsOf(scene)
  const isHidden = await output.cachedValue('hidden', JSON.stringify([parts, detail, places, props]), () =>
    Promise.all(places.map(hiddenBy(props))),
  )
  return {
    points: new Set(points.filter((_, index) => isHidden[index]).map(({ i }) => i)),
    people: people
      .filter((_, index) => isHidden[points.length + index])
      .map(({ who, at }) => `${who} at ${at}`),
  }
}

function hiddenBy(props: Prop[]): (place: Place) => Promise<boolean> {
  const drawings = new Map<string, Promise<Pixels>>()
  // The front of a house covers no more than its rooms, so it needn't be checked.
  const solid = props.filter(({ type }) => type !== HouseType.Roof)
  return async ([x, y]) => {
    for (const { at, depth, sprites } of solid) {
      if (depth <= depthOf('standing', y)) continue
      for (const {
        picture,
        scale,
        at: [right, up],
      } of sprites) {
        const { width, height, foot } = picture.drawing
        const [left, top] = [at[0] + right - foot[0] * scale - x, at[1] + up + foot[1] * scale - y]
        const near = parts.filter(
          ({ side, from, to, nearer }) =>
            y - at[1] >= nearer &&
            left < side &&
            left + width * scale > -side &&
            top > from &&
            top - height * scale < to,
        )
        if (!near.length) continue
        const key = `${picture.path} ${scale}`
        const drawing = drawings.get(key) ?? render(drawn(picture.drawing).scaled(scale).detailed(detail))
        drawings.set(key, drawing)
        const pixels = await drawing
        if (near.some(part => coverOf(part, pixels, left, top) > part.maxCover)) return true
      }
    }
    return false
  }
}

/** How much of a part is covered by a picture whose upper left corner is this far from the feet. */
function coverOf(
  { side, from, to }: Part,
  { data, width, height, ...edge }: Pixels,
  left: number,
  top: number,
): number {
  let [covered, all] = [0, 0]
  for (let y = from; y < to; y += 1 / detail) {
    for (let x = -side; x < side; x += 1 / detail) {
      const column = Math.round((x - left) * detail) - edge.left
      const row = Math.round((top - y) * detail) - edge.top
      const isInside = column >= 0 && column < width && row >= 0 && row < height
      if (isInside && data[row * width + column]! >>> 24 > 127) covered++
      all++
    }
  }
  return covered / all
}
