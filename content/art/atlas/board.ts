import {
  type BoxKind,
  box,
  boxKinds,
  bubble,
  frame,
  hollow,
  net,
  pitch,
  readyGlow,
  shore,
  tray,
  trayEdge,
} from '../../drawings/board'
import { entry } from '../../drawings/entries'
import { counter, label, paper, plates, sunken } from '../../drawings/ui'
import { drawn, emoji, type Pictures, stack, svg } from '../../kit/draw'
import { down, glow } from '../../kit/fills'
import { penned, white } from '../look'

const [columns, rows] = [7, 9]

/** The tray with its 63 cells, light and dark in turn. Its height leaves out the edge and shadow below. */
const light = drawn(hollow('light'))
const dark = drawn(hollow('dark'))
const cells = Array.from({ length: columns * rows }, (_, cell) => {
  const [column, row] = [cell % columns, Math.floor(cell / columns)]
  return ((column + row) % 2 ? dark : light).at(trayEdge + pitch * column, trayEdge + pitch * row).svg
})
const wood = drawn(tray(columns, rows))
const board = svg(wood.width, wood.height - 20, wood.svg, ...cells).withOverflow(20)

/** A box is drawn together with the cell below it. */
const shut = drawn(hollow('shut'))
const closed = (kind: BoxKind) => stack(100, 100, shut, drawn(box(kind)))

/** A speech bubble whose tail points to the lower left. */
const speech = (width: number) =>
  stack(
    width,
    58,
    svg(
      width,
      58,
      `<path d="M18 40L10 56 34 46Z" fill="#ffffff"/>`,
      `<rect x="2" y="2" width="${width - 4}" height="46" rx="18" fill="${down('#ffffff', '#fff3d8')}"/>`,
    ),
  ).shaded(2)

/** Stands behind "how many there are / how many are wanted"; green once there are enough. */
const count = drawn(counter(false, 28))
const countMet = drawn(label('green', 28))

const bolt = (fill: string, width = 34) =>
  svg(
    width,
    width,
    `<path transform="scale(${width / 34})" d="M20 2 6 19H15L12 32 28 14H18Z" fill="${fill}" stroke="#ffffff" stroke-width="2.6" stroke-linejoin="round"/>`,
  )

/** A star with four points and a bright heart. */
const spark = (top: string, bottom: string) =>
  svg(
    40,
    40,
    `<path d="M20 1Q24 16 39 20 24 24 20 39 16 24 1 20 16 16 20 1Z" fill="${down(top, bottom)}"/>`,
    `<path d="M20 10Q22 18 30 20 22 22 20 30 18 22 10 20 18 18 20 10Z" fill="#ffffff"/>`,
  )

const zigzag = svg(
  120,
  120,
  `<path d="M60 6 44 34 62 40 38 72 60 70 46 112" fill="none" stroke="#7a5cff" stroke-width="10" stroke-linejoin="round" stroke-linecap="round" opacity="0.55"/>`,
  `<path d="M60 6 44 34 62 40 38 72 60 70 46 112" fill="none" stroke="#f4f0ff" stroke-width="4" stroke-linejoin="round" stroke-linecap="round"/>`,
)

/** Two boards in a frame, with things on them. */
const cupboard = stack(
  80,
  80,
  svg(
    80,
    80,
    `<rect x="5" y="3" width="70" height="74" rx="9" fill="${down('#e0a35e', '#b87434')}"/>`,
    `<rect x="12" y="10" width="56" height="27" rx="4" fill="${down('#7a4a22', '#96602f')}"/>`,
    `<rect x="12" y="43" width="56" height="27" rx="4" fill="${down('#7a4a22', '#96602f')}"/>`,
  ),
  emoji('teapot', 25).at(-13.5, -16),
  emoji('potted-plant', 25).at(13.5, -16),
  emoji('toolbox', 25).at(-13.5, 17),
  emoji('honey-pot', 25).at(13.5, 17),
).shaded(2)

/** The harbour behind the board, and the grass below it. */
const land = stack(
  750,
  1700,
  svg(
    750,
    1700,
    `<rect width="750" height="460" fill="#7fcdf3"/><rect y="440" width="750" height="1260" fill="${down('#b4dd7c', '#9ad264', '#7fc24f')}"/>`,
  ),
  drawn(shore()).at(0, 38 - 630),
)

const clock = stack(
  34,
  34,
  svg(
    34,
    34,
    `<circle cx="17" cy="17" r="14" fill="${down('#fffdf5', '#fdeccb')}" stroke="#f08a2c" stroke-width="4"/>`,
  ),
  penned(34, '#f08a2c', 'M5 3V5.1L6.4 6', 1),
)

const shining = (size: number, colour: string) => {
  const middle = size / 2
  const disc = `<circle cx="${middle}" cy="${middle}" r="${middle}" fill="${glow(colour)}"/>`
  return svg(size, size, disc).detailed(0.7)
}

const ringOf = (colour: string) =>
  svg(
    120,
    120,
    `<circle cx="60" cy="60" r="52" fill="none" stroke="#ffffff" stroke-width="8"/>`,
    `<circle cx="60" cy="60" r="52" fill="none" stroke="${colour}" stroke-width="4"/>`,
  )

/** The board, what lies over its items, and its effects. */
export const pictures: Pictures = {
  'merge/board/tray': board.detailed(1.4),
  'merge/board/select': drawn(frame('chosen')),
  'merge/board/select_grey': drawn(frame('shut')),
  'merge/board/wanted': drawn(hollow('wanted')),
  'merge/board/ready': drawn(plates.tick).within(36),
  ...Object.fromEntries(boxKinds.map(kind => [`merge/board/box_${kind}`, closed(kind)])),
  'merge/board/netted': drawn(hollow('netted')),
  'merge/board/cobweb': drawn(net()),
  'merge/board/bubble': drawn(bubble()),
  'merge/board/glow': drawn(readyGlow()).detailed(1.2),
  'merge/board/cover': svg(96, 96, '<rect width="96" height="96" rx="16" fill="#5b3a22" opacity="0.32"/>'),
  'merge/board/lock': drawn(plates.lock).within(44),
  'merge/board/speech': speech(62),
  'merge/board/speech_wide': speech(104),
  'merge/board/slot': drawn(plates.field_small),

  'merge/board/plate': drawn(paper(20, { depth: 4, size: [86, 86] })),
  'merge/board/count': count,
  'merge/board/count_met': countMet,
  'merge/board/tick': penned(26, white, 'M2 5.2 4.2 7.4 8.2 2.8', 1.7).shaded(1, '#2f6f17', 0.6),
  'merge/board/card_ready': drawn(paper(28, { depth: 6, fill: ['#f8ffe9', '#cdefa2'], edge: '#7fb84e' })),
  'merge/board/info': drawn(plates.info).within(30),
  'merge/board/clock': clock,
  'merge/board/unknown': penned(
    64,
    '#e2c79a',
    'M3.2 3.4Q3.2 1.6 5 1.6 6.9 1.6 6.9 3.3 6.9 4.4 5.8 5 5 5.4 5 6.3M5 8.4V8.5',
    1.3,
  ),
  'merge/board/next': penned(26, '#f5a04a', 'M3.6 2.2 6.8 5 3.6 7.8', 2.2).shaded(1),
  'merge/board/island': emoji('desert-island', 44).shaded(2),
  'merge/board/star_lit': emoji('star', 44).glowing(white, 3).glowing(white, 3).glowing(white, 6),
  'merge/board/source_gift': drawn(entry('gift')).within(90),
  'merge/board/source_event': drawn(entry('activities')).within(90),
  'merge/board/shelf': drawn(sunken(24, { fill: ['#7a4a26', '#96602f'], shade: '#3a1d0a' })),
  'merge/board/depot': cupboard,
  'merge/board/shop': drawn(entry('shop')).within(90),
  'merge/board/meadow': land.detailed(1),

  'merge/effect/bolt': bolt(down('#ffd94a', '#ff9a1f')),
  'merge/effect/arrow': svg(
    34,
    34,
    `<path d="M17 30 5 17H12V4H22V17H29Z" fill="${down('#9be8ff', '#3aa7e8')}" stroke="#ffffff" stroke-width="2.6" stroke-linejoin="round"/>`,
  ),
  'merge/effect/spark_blue': spark('#6fd0ff', '#2f8fe0'),
  // Soft light needs few pixels.
  'merge/effect/flash': shining(140, '#fffbe0'),
  'merge/effect/ring': ringOf('#ffd45e'),
  'merge/effect/ring_blue': ringOf('#6fc6ff'),
  'merge/effect/puff': svg(
    32,
    32,
    `<circle cx="16" cy="16" r="15" fill="${down('#ffffff', '#fff6e2', '#e9cf9f')}"/>`,
  ),
  'merge/effect/lightning': zigzag,
  'merge/effect/halo': shining(130, '#a58bff'),
}
