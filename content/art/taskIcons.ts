import { atRest, Brush, type Footed, stand } from '../kit/brush'
import { drawn, type Pictures, svg } from '../kit/draw'
import { down } from '../kit/fills'
import { drawingByName } from '../kit/map/props'
import { buildings, type PlacedBuilding } from '../story/buildings'

const size = 120
const border = 7
const frame = `x="${border}" y="${border}" width="${size - 2 * border}" height="${size - 2 * border}" rx="19"`

const floor = (top: number, ...colours: [string, string]) =>
  `<path d="M0 ${top}H${size}V${size}H0Z" fill="${down(...colours)}"/>`
const behind = (...colours: [string, string]) =>
  `<path d="M0 0H${size}V${size}H0Z" fill="${down(...colours)}"/>`
const grounds = {
  garden: behind('#7fcdf3', '#e3f6f1') + floor(84, '#b6e57c', '#8ccb58'),
  harbour: behind('#7fcdf3', '#e3f6f1') + floor(78, '#7fd6ea', '#3fa9da'),
  room: behind('#fff0d2', '#fbdcae') + floor(92, '#e3ac6c', '#c98a4a'),
  sky: behind('#a9a4f5', '#ffe0ee') + floor(88, '#ffffff', '#e6defc'),
}

function groundOf({ scene, inside, area }: PlacedBuilding): string {
  if (scene.id !== 1) return grounds.sky
  if (inside) return grounds.room
  return area === 1 ? grounds.harbour : grounds.garden
}

/** The size of the picture inside the icon. Wide, low things lose their sides instead of becoming tiny. */
const [room, minHeight, maxCut] = [98, 60, 2.2]

function lookOf({ drawing, closeUp }: PlacedBuilding, state: 'before' | 'after'): Footed {
  const thing = drawingByName(drawing)
  if ('front' in thing) return thing.front[state]
  const whole = state === 'after' ? atRest(thing) : thing.before
  return closeUp ? new Brush().finish(closeUp, stand(whole, 0, 0)) : whole
}

/** An icon of a building, before or after its task. */
function iconOf(building: PlacedBuilding, state: 'before' | 'after') {
  const begun = state === 'before' && buildings.find(({ name }) => name === building.completes)
  const whole = drawn(begun ? lookOf(begun, 'after') : lookOf(building, state))
  const minScale = Math.min(minHeight / whole.height, maxCut * (room / whole.width))
  const picture = whole.scaled(Math.min(Math.max(room / whole.width, minScale), 96 / whole.height))
  const placed = picture.at((size - picture.width) / 2, 107 - picture.height).svg
  return svg(
    size,
    size,
    `<clipPath id="icon"><rect ${frame}/></clipPath><g clip-path="url(#icon)">${groundOf(building)}${placed}</g>`,
    `<rect ${frame} fill="none" stroke="#ffffff" stroke-width="6"/>`,
  ).shaded(2)
}

/**
 * The icons of an area's building tasks: the finished thing, large enough for the task's window, and the site
 * before.
 */
export const taskIconsOf = (area: number): Pictures =>
  Object.fromEntries(
    buildings
      .filter(building => building.area === area)
      .flatMap(building => [
        [`task/icon/${building.name}`, iconOf(building, 'after').detailed(3)],
        [`task/icon/${building.name}_before`, iconOf(building, 'before')],
      ]),
  )
