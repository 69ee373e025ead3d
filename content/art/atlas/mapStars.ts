import { type Drawing, down, drawn, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { speech } from '../../drawings/board'
import { entry } from '../../drawings/entries'
import { cloud } from '../../drawings/town/clouds'
import { bush, pine, tree } from '../../drawings/town/nature'
import { plates } from '../../drawings/ui'
import { shining } from '../scenery'

/** A bubble that points down at the place it belongs to. */
const bubble = (width: number, look: Parameters<typeof speech>[3] = {}) =>
  svg(width, 84, drawn(speech(width, 84, width / 2, { ...look, radius: 36 })).svg).reaching(40)
const over = (ground: Drawing, ...signs: Drawing[]) => stack(ground.width, 84, ground, ...signs)

/** A quiet place by the sea, behind what will stand there. */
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

/** What floats over the places where something can be built, and the buttons around the map. */
export const pictures: Pictures = {
  'map/star_price': over(bubble(140), emoji('star', 62).at(-34, -3).shaded(2)),
  'map/star_build': over(
    bubble(104, { fill: ['#b5ee7e', '#6cc33f'], edge: '#3c8a1f' }),
    emoji('hammer', 58).at(0, -4).shaded(2),
  ),
  'map/star_locked': over(
    bubble(176, { fill: ['#f8f1e4', '#e2d3b8'], edge: '#a8926d' }),
    drawn(plates.lock).within(54).at(-54, -3),
  ),
  'map/site': site.detailed(1.2),
  'map/locked': shining('locked', 230),

  'map/settings': drawn(entry('settings')),
  'map/tasks': drawn(entry('tasks')),
  'map/toolbox': drawn(entry('board')),
}
