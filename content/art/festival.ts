import { activityCards } from '../drawings/events'
import { festivals, goldIngot, hollow, tray } from '../drawings/festivals'
import { type Drawing, drawn, emoji, type Pictures, stack, svg } from '../kit/draw'
import { written } from './scenery'

const [columns, rows, pitch, trayEdge] = [7, 9, 104, 12]

/** The cards of the menu are counted from the stall on. */
const cardOf = (id: string) => `act_mulu_${id === '101' ? 1 : Number(id) - 199}`

/** What stands for each activity, what its points or its experience look like, and what rides on its level bar. */
const signs: Record<number, { itself: string; worth: string | Drawing; rider?: string }> = {
  101: { itself: 'oden', worth: 'red-heart', rider: 'automobile' },
  201: { itself: 'christmas-tree', worth: 'snowflake' },
  202: { itself: 'rabbit-face', worth: drawn(goldIngot()).within(64) },
  203: { itself: 'bouquet', worth: 'rose', rider: 'love-letter' },
  204: { itself: 'kite', worth: 'cherry-blossom' },
  205: { itself: 'beach-with-umbrella', worth: 'spiral-shell', rider: 'sailboat' },
  206: { itself: 'sushi', worth: 'fish' },
}

/** In a white frame with round corners. */
function rounded({ width, height, svg: picture }: Drawing): Drawing {
  const edge = `width="${width}" height="${height}" rx="34"`
  return svg(
    width,
    height,
    `<clipPath id="frame${width}x${height}"><rect ${edge}/></clipPath>`,
    `<g clip-path="url(#frame${width}x${height})">${picture}<rect ${edge} fill="none" stroke="#ffffff" stroke-width="14"/></g>`,
  )
}

/** The board of an activity, in its own colours and with all that lies on it, and what is around it. */
export function festivalBoard(id: number, ...title: string[]): Pictures {
  const {
    scene,
    foot,
    ground,
    tray: wood,
    cells,
    trimming,
    boxes,
    cover,
    sign,
    marker,
    card,
  } = festivals[id]!
  const [light, dark] = [drawn(hollow(cells.light)), drawn(hollow(cells.dark))]
  const laid = Array.from({ length: columns * rows }, (_, cell) => {
    const [column, row] = [cell % columns, Math.floor(cell / columns)]
    return ((column + row) % 2 ? dark : light).at(trayEdge + pitch * column, trayEdge + pitch * row).svg
  })
  const board = drawn(tray(wood))
  const shut = drawn(hollow(cells.shut))
  const closed = boxes.map(box => stack(100, 100, shut, drawn(box())))
  const lines = title.map((line, n) => {
    const { x, y, size, fill, edge } = sign.title
    const [right, down] = [x - sign.width / 2, y - sign.height / 2]
    return written(line, size, fill, edge).at(right, down + (n - (title.length - 1) / 2) * size * 1.08)
  })
  const path = `festival/${id}`
  return {
    [`${path}/scene`]: drawn(scene()).detailed(1.4),
    [`${path}/foot`]: drawn(foot()).detailed(1.2),
    [`${path}/ground`]: svg(16, 16, `<rect width="16" height="16" fill="${ground}"/>`),
    [`${path}/tray`]: svg(board.width, board.height - 20, board.svg, ...laid)
      .reaching(20)
      .detailed(1.4),
    [`${path}/trimming`]: drawn(trimming()),
    // By the state in which the opening board has them: two kinds, and those whose thing is free at once.
    [`${path}/box_2`]: closed[0]!,
    [`${path}/box_3`]: closed[id === 101 ? 0 : 1]!,
    [`${path}/box_4`]: closed[id === 101 ? 1 : 0]!,
    [`${path}/caught`]: drawn(hollow(cells.covered)),
    [`${path}/cover`]: drawn(cover.draw()),
    [`${path}/wanted`]: drawn(hollow(cells.wanted)),
    [`${path}/sign`]: stack(sign.width, sign.height, drawn(sign.draw()), ...lines),
    [`${path}/marker`]: drawn(marker()),
    [`previewPic/${id}`]: rounded(drawn(card())).detailed(1.4),
  }
}

/** Cut out of white paper, like all that stands on the map's buttons. */
const sticker = (icon: string, size: number): Drawing =>
  emoji(icon, size).glowing('#ffffff', 2).glowing('#ffffff', 1).shaded(2)

/** Where the heroine's face is on the card of an activity in the menu. */
const face = { x: 432, y: 26, size: 156 }

/** The heroine as she stands on the card of a festival. */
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

/** What is seen of activities on the way to them. */
export const activityIcons: Pictures = Object.assign(
  {},
  ...Object.entries(signs).map(([id, { itself, worth, rider }]): Pictures => {
    const icon = typeof worth === 'string' ? emoji(worth, 64).shaded(1) : worth
    return {
      [`showAct/${id}`]: sticker(itself, 96),
      [`ui/mergeItem/${rider ? 'rewardMergeXp' : 'IntegralXp'}/${id}`]: icon,
      [`ui/mergeItem/actIcon/${id}`]: portrait(activityCards[cardOf(id)]!()).within(100),
      ...(rider && { [`ui/mergeItem/integralActivityXp/${id}`]: emoji(rider, 68).shaded(2) }),
    }
  }),
)
