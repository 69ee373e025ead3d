import type { Footed } from '../kit/brush'
import { type Drawing, drawn, svg } from '../kit/draw'
import { ball, down, glow } from '../kit/fills'
import { stroke } from '../kit/shapes'
import { cloud } from './flight'
import { houses } from './town/houses'
import { bush, type Green, pine, tree } from './town/nature'
import { neighbours } from './town/neighbours'
import { shore } from './town/shore'
import { moon } from './town/sky'
import { skythings } from './town/skythings'
import { things } from './town/things'

/** An island of the world map. `middle` is the point around which things stand. */
const islandSize = { width: 330, height: 330, middle: [165, 238] as const }
const { width, height, middle } = islandSize

/** Puts a thing with its foot on a point, from the middle of the island, y down. */
const stand = (thing: Footed, x: number, y: number, scale: number): string =>
  drawn(thing)
    .scaled(scale)
    .at(middle[0] + x - thing.foot[0] * scale, middle[1] + y - thing.foot[1] * scale).svg

const house = (name: keyof typeof houses) => houses[name]().front.after
const thing = (name: keyof typeof things) => things[name]().after
const above = (name: keyof typeof skythings) => skythings[name]().after
const grown = (green: Green, seed: number, x: number, y: number, scale = 0.42) =>
  stand(tree(green, seed), x, y, scale)
const shrub = (colours: string[], x: number, y: number, seed = 1) =>
  stand(bush('fresh', colours, seed), x, y, 0.4)

const island = (...parts: string[]): Drawing => svg(width, height, ...parts)

/** What stands in each area, without the ground. */
export const areas: Record<number, Drawing> = {
  1: island(
    grown('fresh', 2, -104, 4, 0.5),
    stand(pine('deep'), 106, 0, 0.46),
    stand(house('inn'), 4, 22, 0.32),
    shrub(['#ffb0cf', '#ffffff'], -86, 34, 2),
    stand(thing('barrel'), 96, 36, 0.4),
  ),
  2: island(
    grown('pink', 1, -98, 0, 0.5),
    grown('pink', 3, 100, -6, 0.56),
    stand(thing('pavilion'), 0, 24, 0.54),
    grown('pink', 2, -118, 34, 0.34),
    shrub(['#ffffff'], 96, 38, 3),
  ),
  3: island(
    grown('fresh', 4, -112, 6, 0.48),
    stand(house('florist'), -2, 20, 0.47),
    stand(thing('flowerStand'), 92, 34, 0.42),
    shrub(['#ff7ba6', '#ffe27a'], -96, 40, 4),
  ),
  4: island(
    stand(pine('deep'), -110, 2, 0.46),
    grown('fresh', 5, 108, 2, 0.52),
    stand(neighbours.home().front.after, 0, 24, 0.3),
    shrub(['#ffe27a', '#ffffff'], 96, 40, 5),
    shrub(['#ff9a8a'], -94, 38, 6),
  ),
  5: island(
    grown('pink', 4, 104, 2, 0.42),
    stand(house('sweets'), -6, 20, 0.43),
    stand(thing('parasol'), 100, 40, 0.42),
    shrub(['#ffb0cf'], -100, 38, 7),
  ),
  6: island(
    stand(pine('deep'), -112, -4, 0.42),
    stand(above('airtower'), -78, 0, 0.32),
    stand(thing('helipad'), 14, 30, 0.56),
    stand(above('windsock'), 112, 4, 0.46),
    shrub(['#ffffff'], -110, 34, 8),
  ),
  7: island(
    stand(above('rainbow'), -84, 14, 0.2),
    stand(house('roseCottage'), 8, 18, 0.46),
    stand(above('cloudlamp'), 110, 24, 0.3),
  ),
  8: island(
    stand(above('starcounter'), 0, 20, 0.36),
    stand(above('starroof'), 0, -106, 0.36),
    stand(above('giftwrap'), -104, 28, 0.24),
    stand(above('startree'), 112, 22, 0.22),
  ),
  9: island(stand(above('dome'), 0, 8, 0.29), stand(above('starclock'), 114, 22, 0.22)),
  10: island(
    stand(above('halfring'), -65, -56, 0.25),
    stand(above('wholering'), 65, -56, 0.25),
    stand(above('portal'), 0, -52, 0.25),
    stand(above('gatebase'), 0, 18, 0.25),
    stand(above('crystals'), -104, 26, 0.22),
    stand(above('tideshell'), 110, 26, 0.22),
  ),
}

const ring = (rx: number, ry: number, fill: string, y = 0, opacity = 1) =>
  `<ellipse cx="${middle[0]}" cy="${middle[1] + y}" rx="${rx}" ry="${ry}" fill="${fill}" fill-opacity="${opacity}"/>`

/** The ground of an area by the sea. */
export const meadow = svg(
  width,
  height,
  ring(163, 76, '#ffffff', 8, 0.22),
  ring(155, 70, '#c9f4fa', 8, 0.55),
  ring(147, 64, down('#f3dca6', '#e0bb78'), 10),
  ring(146, 62, down('#fff0cb', '#f6dfae'), 4),
  ring(136, 55, '#7fb851', 3),
  ring(136, 54, down('#cdf08e', '#a5da6c'), -1),
)

/** The ground of an area above the clouds. */
export const puff = (() => {
  const balls = Array.from({ length: 16 }, (_, index) => {
    const angle = (index / 16) * 2 * Math.PI
    return {
      x: middle[0] + 104 * Math.cos(angle),
      y: middle[1] + 30 * Math.sin(angle),
      r: 36 + (index % 3) * 7,
    }
  }).sort((a, b) => a.y - b.y)
  const dots = (grow: number, drop: number, fill: string) =>
    balls.map(
      ({ x, y, r }) =>
        `<circle cx="${x.toFixed(1)}" cy="${(y + drop).toFixed(1)}" r="${r + grow}" fill="${fill}"/>`,
    )
  return svg(
    width,
    height,
    ...dots(2, 10, '#8f93d8'),
    ...dots(0, 3, '#cfd0f6'),
    ...dots(-5, -3, ball('#ffffff', '#ffffff', '#f1effe')),
    ring(112, 34, '#ffffff', -4),
  )
})()

// What lies around the areas

const page = { width: 770, height: 1720 }
const at = (picture: Drawing, x: number, y: number) =>
  picture.at(x - picture.width / 2, y - picture.height / 2).svg
const star = (x: number, y: number, size: number) =>
  `<path d="M${x} ${y - size}Q${x} ${y} ${x + size} ${y}Q${x} ${y} ${x} ${y + size}Q${x} ${y} ${x - size} ${y}Q${x} ${y} ${x} ${y - size}Z" fill="#fff6cf"/>`
/** The route of the helicopter from area to area. */
const route: [x: number, y: number][] = [
  [238, 1440],
  [560, 1350],
  [215, 1150],
  [560, 1085],
  [215, 895],
  [560, 825],
  [215, 620],
  [560, 560],
  [215, 385],
  [555, 310],
]

function dots(): string {
  return route
    .slice(1)
    .flatMap(([x, y], index) => {
      const [fromX, fromY] = route[index]!
      const count = Math.round(Math.hypot(x - fromX, y - fromY) / 24)
      return Array.from({ length: count - 1 }, (_, n) => {
        const share = (n + 1) / count
        const bend = Math.sin(share * Math.PI) * 16
        return `<circle cx="${(fromX + (x - fromX) * share).toFixed(1)}" cy="${(fromY + (y - fromY) * share + bend).toFixed(1)}" r="5.500" fill="#ffffff" fill-opacity="0.85"/>`
      })
    })
    .join('')
}

function waves(): string {
  return Array.from({ length: 46 }, (_, index) => {
    const [x, y] = [((index * 173) % 740) + 10, 880 + ((index * 97) % 820)]
    const size = 12 + ((index * 7) % 14)
    return stroke(`M${x} ${y}q${size / 2} ${size / 3} ${size} 0t${size} 0`, '#ffffff', 3, 0.5)
  }).join('')
}

/** The sea in the evening light, and the sky with its stars above it. */
export const world = svg(
  page.width,
  page.height,
  `<rect width="${page.width}" height="${page.height}" fill="${down('#4a45a8', '#6a58c4', '#a77fda', '#ffb0cf', '#ffd9c0', '#8fe6ee', '#5cc9e8', '#3fa8dc', '#2f8fd0')}"/>`,
  `<circle cx="98" cy="176" r="150" fill="${glow('#ffe9a8')}" fill-opacity="0.5"/>`,
  at(drawn(moon()).within(118), 98, 176),
  ...Array.from({ length: 34 }, (_, index) =>
    star(((index * 211) % 750) + 10, ((index * 89) % 520) + 20, 3 + ((index * 5) % 9)),
  ),
  at(drawn(cloud('far', 0)).scaled(1), 400, 300),
  at(drawn(cloud('far', 2)).scaled(1.1), 740, 420),
  at(drawn(cloud('far', 1)).scaled(1.1), 30, 520),
  at(drawn(cloud('far', 2)).scaled(1), 400, 610),
  ...[-20, 130, 300, 470, 640, 780].map((x, index) =>
    at(drawn(cloud('middle', index)).scaled(0.8), x, 770 + (index % 2) * 26),
  ),
  waves(),
  dots(),
  at(drawn(thing('sailboat')).within(92), 398, 1500),
  at(drawn(thing('trawler')).within(130), 700, 1490),
  at(drawn(shore.whiteSail().after).within(76), 400, 1190),
  at(drawn(shore.dolphins().after).within(96), 56, 1290),
  at(drawn(thing('buoy')).within(40), 690, 1230),
  at(drawn(thing('rowboat')).within(62), 384, 962),
)
