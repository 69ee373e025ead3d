import { written } from '../../art/scenery'
import { type Drawing, drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'
import { hollow, tray } from './drawing'
import type { Festival } from './festival'

const [columns, rows, pitch, trayEdge] = [7, 9, 104, 12]

/** Frames a picture in white, with rounded corners. */
function rounded({ width, height, svg: picture }: Drawing): Drawing {
  const edge = `width="${width}" height="${height}" rx="34"`
  return svg(
    width,
    height,
    `<clipPath id="frame${width}x${height}"><rect ${edge}/></clipPath>`,
    `<g clip-path="url(#frame${width}x${height})">${picture}<rect ${edge} fill="none" stroke="#ffffff" stroke-width="14"/></g>`,
  )
}

/** The board of a festival in its own colours, with everything on it and around it. */
export function boardPictures({ id, look: { title, world } }: Festival): Pictures {
  const { tray: wood, cells, boxes, sign } = world
  const [light, dark] = [drawn(hollow(cells.light)), drawn(hollow(cells.dark))]
  const laid = Array.from({ length: columns * rows }, (_, cell) => {
    const [column, row] = [cell % columns, Math.floor(cell / columns)]
    return ((column + row) % 2 ? dark : light).at(trayEdge + pitch * column, trayEdge + pitch * row).svg
  })
  const board = drawn(tray(wood))
  const shut = drawn(hollow(cells.shut))
  const closed = new Map(boxes.map(box => [box, stack(100, 100, shut, drawn(box()))]))
  const lines = title.map((line, n) => {
    const { x, y, size, fill, edge } = sign.title
    const [right, down] = [x - sign.width / 2, y - sign.height / 2]
    return written(line, size, fill, edge).at(right, down + (n - (title.length - 1) / 2) * size * 1.08)
  })
  const path = `festival/${id}`
  return {
    [`${path}/scene`]: drawn(world.scene()).detailed(1.4),
    [`${path}/foot`]: drawn(world.foot()).detailed(1.2),
    [`${path}/ground`]: svg(16, 16, `<rect width="16" height="16" fill="${world.ground}"/>`),
    [`${path}/tray`]: svg(board.width, board.height - 20, board.svg, ...laid)
      .withOverflow(20)
      .detailed(1.4),
    [`${path}/trimming`]: drawn(world.trimming()),
    // The numbers are the `ItemState` of the cells on the opening board.
    [`${path}/box_2`]: closed.get(boxes[0])!,
    [`${path}/box_3`]: closed.get(boxes[1])!,
    [`${path}/box_4`]: closed.get(boxes[2])!,
    [`${path}/caught`]: drawn(hollow(cells.covered)),
    [`${path}/cover`]: drawn(world.cover.draw()),
    [`${path}/wanted`]: drawn(hollow(cells.wanted)),
    [`${path}/sign`]: stack(sign.width, sign.height, drawn(sign.draw()), ...lines),
    [`${path}/marker`]: drawn(world.marker()),
    [`previewPic/${id}`]: rounded(drawn(world.preview())).detailed(1.4),
  }
}

/** An emoji with a white rim like a sticker, as all icons on the map's buttons have. */
const sticker = (icon: string, size: number): Drawing =>
  emoji(icon, size).glowing('#ffffff', 2).glowing('#ffffff', 1).shaded(2)

/** Where the heroine's face is on the card of an activity in the menu. */
const face = { x: 432, y: 26, size: 156 }

/** The heroine's face, cut out of the card of a festival. */
function portrait(card: string): Drawing {
  const { x, y, size } = face
  const middle = size / 2
  const circle = `cx="${x + middle}" cy="${y + middle}" r="${middle - 5}"`
  return svg(
    size,
    size,
    `<g transform="translate(${-x} ${-y})"><clipPath id="face"><circle ${circle}/></clipPath>`,
    `<g clip-path="url(#face)">${card}</g><circle ${circle} fill="none" stroke="#ffffff" stroke-width="8"/></g>`,
  )
}

/** The icons that lead to a festival, on the map and beside the orders. */
export function waysTo({ id, look: { sign, worth, rider, card } }: Festival): Pictures {
  const icon = typeof worth === 'string' ? emoji(worth, 64).shaded(1) : worth
  return {
    [`showAct/${id}`]: sticker(sign, 96),
    [`ui/mergeItem/${rider ? 'rewardMergeXp' : 'IntegralXp'}/${id}`]: icon,
    [`ui/mergeItem/actIcon/${id}`]: portrait(card()).within(100),
    ...(rider && { [`ui/mergeItem/integralActivityXp/${id}`]: emoji(rider, 68).shaded(2) }),
  }
}
