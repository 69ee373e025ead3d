import { cloud } from '../../drawings/town/clouds'
import { bush, pine, tree } from '../../drawings/town/nature'
import { drawn, type Pictures, svg } from '../../kit/draw'
import { down } from '../../kit/fills'
import { shining } from '../scenery'

/** A quiet place by the sea: the background of a new building in its window. */
const [wide, high] = [548, 264]
const plant = (thing: Parameters<typeof drawn>[0], size: number, x: number, foot: number) => {
  const grown = drawn(thing).within(size)
  return grown.at(x - grown.width / 2, foot - grown.height).svg
}
const site = svg(
  wide,
  high,
  `<rect width="${wide}" height="${high}" fill="${down('#8fd8f8', '#dff5ee')}"/>`,
  `<rect y="132" width="${wide}" height="60" fill="${down('#7fd6ea', '#46b6dd')}"/>`,
  plant(cloud(200, 90, 1), 150, 90, 70),
  plant(cloud(200, 90, 2), 110, 440, 100),
  `<path d="M0 176Q150 140 300 168T548 160V264H0Z" fill="${down('#c6ec92', '#8fce60')}"/>`,
  plant(tree('fresh', 2), 150, 62, 214),
  plant(pine('deep'), 130, 490, 206),
  plant(bush('fresh', ['#ff7ba6', '#ffffff'], 3), 90, 410, 236),
)

/** Pictures in windows for building sites, and for what is still locked. */
export const pictures: Pictures = {
  'map/site': site.detailed(1.2),
  'map/locked': shining('locked', 230).detailed(1.4),
}
