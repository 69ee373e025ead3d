import { ball, down, emoji, glow, type Pictures, panel, stack, svg } from '../../../tools/content/draw'
import { penned, white, wood } from '../look'

const pitch = 104
const [columns, rows] = [7, 9]
const rim = 10

/** The tray with its 63 cells, light and dark in turn. */
const cells = Array.from({ length: columns * rows }, (_, cell) => {
  const [column, row] = [cell % columns, Math.floor(cell / columns)]
  const [top, bottom] = (column + row) % 2 === 0 ? ['#fdf1d6', '#fae9c8'] : ['#f7e3b9', '#f2dba9']
  const place = `x="${rim + 2 + pitch * column}" y="${rim + 2 + pitch * row}"`
  return `<rect ${place} width="100" height="100" rx="16" fill="${down(top, bottom)}"/>`
})
const size = { width: pitch * columns + 2 * rim, height: pitch * rows + 2 * rim }
const tray = panel({
  ...size,
  radius: 30,
  fill: ['#ecd09a', '#e5c48a'],
  rim: [6, white],
  edge: [8, '#b97b3c'],
  shadow: 14,
})

/** A frame around the selected item. */
const frame = (top: string, bottom: string) =>
  svg(
    110,
    110,
    `<rect x="6" y="6" width="98" height="98" rx="20" fill="none" stroke="#ffffff" stroke-width="11"/>`,
    `<rect x="6" y="6" width="98" height="98" rx="20" fill="none" stroke="${down(top, bottom)}" stroke-width="7"/>`,
  ).shaded(1, '#8a4a12', 0.35)

const spokes = Array.from({ length: 8 }, (_, n) => {
  const [x, y] = [Math.cos((n * Math.PI) / 4), Math.sin((n * Math.PI) / 4)]
  return `M50 50L${50 + 48 * x} ${50 + 48 * y}`
}).join('')
/** Threads that hang between the spokes. */
const ring = (radius: number) => {
  const at = (n: number, r: number) => {
    const angle = (n * Math.PI) / 4
    return `${50 + r * Math.cos(angle)} ${50 + r * Math.sin(angle)}`
  }
  const arcs = Array.from({ length: 8 }, (_, n) => `Q${at(n + 0.5, radius * 0.8)} ${at(n + 1, radius)}`)
  return `M${at(0, radius)}${arcs.join('')}`
}
const threads = `${spokes}${ring(16)}${ring(30)}${ring(44)}`
const web = svg(
  100,
  100,
  `<circle cx="50" cy="50" r="47" fill="${ball('#ffffff30', '#e9eef650')}"/>`,
  `<path d="${threads}" fill="none" stroke="#6d7292" stroke-width="3.6" opacity="0.7" stroke-linecap="round"/>`,
  `<path d="${threads}" fill="none" stroke="#f1f2fb" stroke-width="2" stroke-linecap="round"/>`,
)

const bubble = svg(
  108,
  108,
  `<circle cx="54" cy="54" r="50" fill="${ball('#ffffff18', '#bfeaff40', '#7fc8f5a0')}" stroke="#e9f8ff" stroke-width="2.5"/>`,
  `<path d="M22 40Q28 20 48 15" fill="none" stroke="#ffffff" stroke-width="8" stroke-linecap="round"/>`,
  `<circle cx="80" cy="82" r="5" fill="#ffffffc0"/>`,
)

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

const tick = (diameter: number) =>
  stack(
    diameter,
    diameter,
    svg(
      diameter,
      diameter,
      `<circle cx="${diameter / 2}" cy="${diameter / 2}" r="${diameter / 2 - 2}" fill="${down('#8fe04f', '#4fae2a')}" stroke="#ffffff" stroke-width="3"/>`,
    ),
    penned(diameter, white, 'M2.9 5.2 4.5 6.8 7.3 3.6', 1.5),
  ).shaded(1)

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

/** The board, what lies over its items, and its effects. */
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

export const pictures: Pictures = {
  'merge/board/tray': stack(size.width, size.height, tray, svg(size.width, size.height, ...cells)),
  'merge/board/select': frame('#ffb347', '#ff7a1f'),
  'merge/board/select_grey': frame('#cdb892', '#a08a64'),
  'merge/board/wanted': svg(
    100,
    100,
    `<rect width="100" height="100" rx="16" fill="${down('#d9f5ae', '#a9df72')}"/>`,
  ),
  'merge/board/ready': tick(34),
  'merge/board/box': emoji('package', 88).shaded(3),
  'merge/board/box_ribbon': emoji('package', 88).mirrored().shaded(3),
  'merge/board/cobweb': web,
  'merge/board/bubble': bubble,
  'merge/board/cover': svg(96, 96, '<rect width="96" height="96" rx="16" fill="#5b3a22" opacity="0.32"/>'),
  'merge/board/lock': emoji('locked', 40).shaded(2),
  'merge/board/speech': speech(62),
  'merge/board/speech_wide': speech(104),
  'merge/board/slot': svg(
    44,
    44,
    `<circle cx="22" cy="22" r="19" fill="#fff8e6" stroke="${wood}" stroke-width="3" stroke-dasharray="7 5"/>`,
  ),

  'merge/board/plate': panel({ width: 86, height: 86, radius: 18, fill: ['#ffffff', '#fff8e8'], shadow: 4 }),
  'merge/board/count': panel({ radius: 14, height: 28, fill: ['#a5826a', '#8f6d56'], rim: [2.5, white] }),
  'merge/board/count_met': panel({ radius: 14, height: 28, fill: ['#8fe04f', '#4fae2a'], rim: [2.5, white] }),
  'merge/board/tick': penned(26, white, 'M2 5.2 4.2 7.4 8.2 2.8', 1.7).shaded(1, '#2f6f17', 0.6),
  'merge/board/card_ready': panel({
    radius: 26,
    fill: ['#f4ffe2', '#d3f2a6'],
    rim: [5, white],
    edge: [6, '#7fbf4d'],
    shadow: 8,
  }),
  'merge/board/info': stack(
    28,
    28,
    svg(
      28,
      28,
      `<circle cx="14" cy="14" r="12" fill="${down('#6fc6ff', '#2f8fd8')}" stroke="#ffffff" stroke-width="3"/>`,
    ),
    penned(28, white, 'M5 4.8V7M5 3V3.1', 1.4),
  ),
  'merge/board/clock': stack(
    34,
    34,
    svg(
      34,
      34,
      `<circle cx="17" cy="17" r="14" fill="${down('#fffdf5', '#fdeccb')}" stroke="#f08a2c" stroke-width="4"/>`,
    ),
    penned(34, '#f08a2c', 'M5 3V5.1L6.4 6', 1),
  ),
  'merge/board/unknown': penned(
    64,
    '#e2c79a',
    'M3.2 3.4Q3.2 1.6 5 1.6 6.9 1.6 6.9 3.3 6.9 4.4 5.8 5 5 5.4 5 6.3M5 8.4V8.5',
    1.3,
  ),
  'merge/board/next': penned(26, '#f5a04a', 'M3.6 2.2 6.8 5 3.6 7.8', 2.2).shaded(1),
  'merge/board/island': emoji('desert-island', 44).shaded(2),
  'merge/board/star_lit': emoji('star', 44).glowing(white, 3).glowing(white, 3).glowing(white, 6),
  'merge/board/source_gift': emoji('wrapped-gift', 84).shaded(2),
  'merge/board/source_event': emoji('party-popper', 84).shaded(2),
  'merge/board/shelf': panel({
    width: 370,
    height: 100,
    radius: 26,
    fill: ['#a9c081', '#93ad6c'],
    rim: [5, white],
    light: '#7c9656',
  }),
  'merge/board/depot': cupboard,
  'merge/board/shop': emoji('convenience-store', 80).shaded(2),
  'merge/board/meadow': svg(
    375,
    850,
    `<rect width="375" height="850" fill="${down('#8fd6f2', '#c3ebf7', '#e2f6e0', '#bfe58c', '#8ecb63')}"/>`,
    `<path d="M0 270Q90 232 190 262T375 246V850H0Z" fill="${down('#cdeea0', '#a9d977', '#8ecb63')}"/>`,
  ).detailed(1),
  'ui/mergeItem/star': emoji('star', 80).shaded(2),

  'merge/effect/bolt': bolt(down('#ffd94a', '#ff9a1f')),
  'merge/effect/arrow': svg(
    34,
    34,
    `<path d="M17 30 5 17H12V4H22V17H29Z" fill="${down('#9be8ff', '#3aa7e8')}" stroke="#ffffff" stroke-width="2.6" stroke-linejoin="round"/>`,
  ),
  'merge/effect/spark': spark('#ffc93c', '#ff8f1f'),
  'merge/effect/spark_blue': spark('#6fd0ff', '#2f8fe0'),
  'merge/effect/flash': svg(140, 140, `<circle cx="70" cy="70" r="70" fill="${glow('#fffbe0')}"/>`),
  'merge/effect/ring': svg(
    120,
    120,
    `<circle cx="60" cy="60" r="52" fill="none" stroke="#ffffff" stroke-width="8"/>`,
    `<circle cx="60" cy="60" r="52" fill="none" stroke="#ffd45e" stroke-width="4"/>`,
  ),
  'merge/effect/ring_blue': svg(
    120,
    120,
    `<circle cx="60" cy="60" r="52" fill="none" stroke="#ffffff" stroke-width="8"/>`,
    `<circle cx="60" cy="60" r="52" fill="none" stroke="#6fc6ff" stroke-width="4"/>`,
  ),
  'merge/effect/puff': svg(
    32,
    32,
    `<circle cx="16" cy="16" r="15" fill="${down('#ffffff', '#fff6e2', '#e9cf9f')}"/>`,
  ),
  'merge/effect/lightning': zigzag,
  'merge/effect/halo': svg(130, 130, `<circle cx="65" cy="65" r="65" fill="${glow('#a58bff')}"/>`),
}
