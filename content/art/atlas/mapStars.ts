import { emoji, type Gradient, type Pictures, panel, stack, svg } from '../../../tools/content/draw'
import { paper, white, wood } from '../look'
import { scene, shining } from '../scenery'

/** A bubble that points down at the place it belongs to. */
function bubble(width: number, fill: Gradient, edge: string) {
  const height = 84
  const middle = width / 2
  const tip = (lower: number, look: string) =>
    `<path d="M${middle - 15} ${height - 6}L${middle} ${height + 12 + lower}L${middle + 15} ${height - 6}Z" stroke-linejoin="round" ${look}/>`
  const board = panel({ width, height, radius: 38, fill, rim: [6, white], edge: [7, edge], shadow: 10 })
  const tail = svg(width, height, tip(7, `fill="${edge}" stroke="${edge}" stroke-width="8"`))
  const front = svg(width, height, tip(0, `fill="${fill[1]}" stroke="${white}" stroke-width="6"`))
  const inner = svg(
    width,
    height,
    `<rect x="${middle - 17}" y="${height - 14}" width="34" height="9" fill="${fill[1]}"/>`,
  )
  return stack(width, height, tail, board, front, inner)
}

/** What floats over the places where something can be built, and the buttons around the map. */
export const pictures: Pictures = {
  'map/star_price': stack(140, 84, bubble(140, paper, wood), emoji('star', 62).at(-34, -3).shaded(2)),
  'map/star_build': stack(
    104,
    84,
    bubble(104, ['#b5ee7e', '#6cc33f'], '#3c8a1f'),
    emoji('hammer', 58).at(0, -4).shaded(2),
  ),
  'map/star_locked': stack(
    176,
    84,
    bubble(176, ['#f4eee4', '#dccfb9'], '#a8926d'),
    emoji('locked', 48).at(-56, -3).shaded(2),
  ),
  'map/site': scene(
    548,
    264,
    ['deciduous-tree', 120, 70, 196],
    ['evergreen-tree', 100, 486, 180],
    ['evergreen-tree', 84, 430, 168],
  ).detailed(1),
  'map/locked': shining('locked', 230),

  'map/settings': emoji('gear', 76).shaded(2),
  'map/tasks': emoji('clipboard', 92).shaded(2),
  'map/toolbox': emoji('toolbox', 110).shaded(3),
}
