import {
  type Drawing,
  down,
  emoji,
  type Gradient,
  type Pictures,
  stack,
  svg,
} from '../../../tools/content/draw'
import { built, oldRoom, onGround, post, type RoomLook, roof, room, thick, walls } from '../houses'
import { white } from '../look'
import { timber } from '../things'

const oldWalls: Gradient = ['#9c8a74', '#85735e']
const oldTiles: Gradient = ['#a08473', '#84695a']

/** A house that nobody has looked after. What is built later covers it bit by bit. */
function shell(width: number, heights: number[], roofHeight: number): Drawing {
  const inner = width - 2 * thick
  const floors = heights.map(height => room(inner, height, oldRoom))
  const frame = walls(width, heights, oldWalls)
  let top = thick
  const rooms = floors.map(one => {
    const placed = one.at(thick, top).svg
    top += one.height + thick
    return placed
  })
  const body = svg(width, frame.height, ...rooms, frame.svg)
  return built(body, roof(width + 60, roofHeight, oldTiles, [5, 19, 20, 34, 36, 49]))
}

const inn = { width: 540, heights: [170, 180], roof: 170 }
const shop = { width: 420, heights: [190], roof: 150 }
const bakery = { width: 480, heights: [200], roof: 160 }
const home = { width: 560, heights: [170, 180], roof: 180 }
const inside = ({ width }: { width: number }) => width - 2 * thick

const lounge: RoomLook = { wall: ['#fff3d6', '#ffe3b0'], stripes: '#ffd79a70', floor: ['#e0a468', '#bd7c42'] }
const bedroom: RoomLook = {
  wall: ['#dff3fb', '#bfe6f5'],
  stripes: '#ffffff70',
  floor: ['#e0a468', '#bd7c42'],
}
const florist: RoomLook = {
  wall: ['#f2fbe2', '#d6efb4'],
  stripes: '#ffffff80',
  floor: ['#f0c28c', '#cf955a'],
}
const sweets: RoomLook = { wall: ['#fff6e8', '#ffe0dc'], stripes: '#ffc9d170', floor: ['#f7d9d4', '#e6aeb0'] }
const parlour: RoomLook = {
  wall: ['#fde9c9', '#fbd49c'],
  stripes: '#ffffff55',
  floor: ['#d99a5b', '#b0713a'],
}
const attic: RoomLook = { wall: ['#efe6fb', '#d8c8f2'], stripes: '#ffffff60', floor: ['#d99a5b', '#b0713a'] }

const rug = (width: number, colour: string) =>
  svg(
    width,
    16,
    `<ellipse cx="${width / 2}" cy="8" rx="${width / 2}" ry="8" fill="${colour}"/><ellipse cx="${width / 2}" cy="8" rx="${width / 2 - 14}" ry="4.500" fill="#ffffff60"/>`,
  )

/** A round window with the sea in it. */
const seaWindow = stack(
  130,
  130,
  svg(
    130,
    130,
    `<circle cx="65" cy="65" r="61" fill="${down('#aee6fa', '#dff6fb')}"/>`,
    `<path d="M5 76H125A61 61 0 0 1 5 76Z" fill="${down('#63c8e8', '#3aa3d2')}"/>`,
    `<path d="M24 92q9 -6 18 0t18 0M72 100q8 -5 16 0t16 0" fill="none" stroke="${white}" stroke-width="4" stroke-linecap="round" opacity="0.8"/>`,
  ),
  emoji('sailboat', 44).at(18, 2),
  svg(
    130,
    130,
    `<path d="M65 6V124M6 65H124" stroke="${white}" stroke-width="7"/><circle cx="65" cy="65" r="59" fill="none" stroke="${timber}" stroke-width="12"/>`,
  ),
).shaded(3)

const sail = svg(
  300,
  300,
  post(144, 0, 14, 300),
  `<path d="M166 20Q286 120 270 236H166Z" fill="${down(white, '#ffe9c4')}"/>`,
  `<path d="M168 62L210 62M168 146H258" stroke="#ff8a5f" stroke-width="20"/>`,
  `<path d="M138 56Q52 140 44 236H138Z" fill="${down('#fff8ea', '#ffdca6')}"/>`,
  `<path d="M158 2H214L198 18 214 34H158Z" fill="${down('#ff8a68', '#e8502f')}"/>`,
)

const counter = (width: number, cloth: string, ...things: Drawing[]) =>
  stack(
    width,
    130,
    ...things,
    svg(
      width,
      130,
      `<rect x="8" y="68" width="${width - 16}" height="62" rx="6" fill="${timber}"/>`,
      `<rect x="18" y="82" width="${width - 36}" height="40" rx="5" fill="${cloth}"/>`,
      `<rect y="58" width="${width}" height="16" rx="8" fill="${down('#f0bd83', '#c98747')}"/>`,
    ),
  )

const signboard = (icon: string) =>
  stack(
    150,
    110,
    svg(
      150,
      110,
      `<rect x="3" y="3" width="144" height="104" rx="30" fill="${down('#fffaf0', '#fdebcb')}" stroke="${timber}" stroke-width="9"/>`,
    ),
    emoji(icon, 78),
  ).shaded(4)

const chimney = svg(
  60,
  90,
  `<rect x="6" y="12" width="48" height="78" fill="${down('#e58a63', '#c0603d')}"/><rect width="60" height="20" rx="5" fill="${down('#f7a37c', '#d1704b')}"/>`,
)

const hearth = svg(
  150,
  150,
  `<path d="M32 0H118V50H32Z" fill="${down('#d98a66', '#c4704c')}"/>`,
  `<path d="M8 50H142V150H110V110Q110 82 75 82T40 110V150H8Z" fill="${down('#e79b75', '#b9623f')}"/>`,
  `<path d="M40 150V110Q40 82 75 82T110 110V150Z" fill="#4b2a1d"/>`,
  `<rect y="44" width="150" height="14" rx="7" fill="${timber}"/>`,
)
const stove = svg(
  130,
  120,
  `<rect x="5" y="30" width="120" height="90" rx="10" fill="${down(white, '#d6e6ee')}"/>`,
  `<rect x="20" y="58" width="90" height="48" rx="8" fill="${down('#5a6474', '#363d49')}"/><path d="M28 52H102" stroke="#8fa4b2" stroke-width="6" stroke-linecap="round"/>`,
  `<rect y="24" width="130" height="12" rx="6" fill="#8fa4b2"/>`,
)
const spines = ['#f2664f', '#ffc24a', '#57b7e8', '#7cc95a', '#b186e0', '#ff9fb8']
const books = (y: number) =>
  Array.from({ length: 8 }, (_, n) => {
    const height = 26 + ((n * 5 + y) % 9)
    return `<rect x="${14 + n * 13}" y="${y - height}" width="11" height="${height}" rx="2" fill="${spines[(n + y) % 6]}"/>`
  })
const bookcase = svg(
  130,
  146,
  `<rect width="130" height="146" rx="8" fill="${timber}"/><rect x="9" y="8" width="112" height="130" fill="#7a4a25"/>`,
  ...[46, 90, 136].flatMap(y => [
    ...books(y),
    `<rect x="9" y="${y}" width="112" height="6" fill="#d99a5b"/>`,
  ]),
)
const piano = svg(
  150,
  118,
  `<rect x="4" width="142" height="118" rx="9" fill="${down('#9a5a3a', '#6d3a22')}"/>`,
  `<rect y="52" width="150" height="24" rx="6" fill="#7d4529"/><rect x="10" y="56" width="130" height="13" rx="3" fill="${white}"/>`,
  ...Array.from(
    { length: 12 },
    (_, n) => `<rect x="${18 + n * 10}" y="56" width="5" height="8" fill="#3b2216"/>`,
  ),
  `<rect x="40" y="12" width="70" height="30" rx="4" fill="${white}" opacity="0.9"/><path d="M48 22H102M48 31H92" stroke="#b9a58e" stroke-width="3"/>`,
)
const oven = stack(
  150,
  150,
  svg(
    150,
    150,
    `<path d="M54 0H96V40H54Z" fill="#d7b9a5"/><path d="M6 150V86Q6 28 75 28T144 86V150Z" fill="${down('#ffe4d6', '#eab79d')}"/>`,
    `<path d="M36 126V100Q36 66 75 66T114 100V126Z" fill="#5a2f1e"/>`,
  ),
  emoji('fire', 50).at(0, 26),
)

const web = emoji('spider-web', 90)
const dust = (x: number, y: number, rx: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${rx * 0.3}" fill="#8f8475" opacity="0.85"/><ellipse cx="${x - 8}" cy="${y - 5}" rx="${rx * 0.6}" ry="${rx * 0.2}" fill="#b0a594"/>`

/** Boards nailed across an opening. */
const boards = svg(
  140,
  150,
  `<path d="M14 150V30Q14 4 70 4T126 30V150Z" fill="#4a3423"/>`,
  ...[
    [-12, 40],
    [9, 78],
    [-6, 118],
  ].map(
    ([angle, y]) =>
      `<g transform="rotate(${angle} 70 ${y})"><rect x="-6" y="${y! - 12}" width="152" height="24" rx="5" fill="${timber}"/><circle cx="10" cy="${y}" r="3.500" fill="#5b3a22"/><circle cx="130" cy="${y}" r="3.500" fill="#5b3a22"/></g>`,
  ),
).reaching(16)

const foundation = svg(
  600,
  60,
  `<path d="M6 8H594L600 60H0Z" fill="${down('#e9e2d6', '#b9ac9a')}"/>`,
  ...Array.from(
    { length: 9 },
    (_, n) =>
      `<rect x="${14 + n * 64}" y="${n % 2 ? 16 : 22}" width="58" height="30" rx="9" fill="#ffffff50"/>`,
  ),
)

const homeRooms = (() => {
  const frame = walls(home.width, home.heights, ['#fff6e2', '#f3d6a4'])
  const upper = room(inside(home), home.heights[0]!, attic).at(thick, thick)
  const lower = room(inside(home), home.heights[1]!, parlour).at(thick, 2 * thick + home.heights[0]!)
  return svg(home.width, frame.height, upper.svg, lower.svg, frame.svg)
})()

const painted = (() => {
  const frame = walls(bakery.width, bakery.heights, ['#fffaf0', '#ffd9cf'])
  return svg(
    bakery.width,
    frame.height,
    room(inside(bakery), bakery.heights[0]!, sweets).at(thick, thick).svg,
    frame.svg,
  )
})()

const icing = svg(
  540,
  60,
  `<path d="M10 0H530Q540 0 540 12V26q-12 26 -30 4 -14 38 -40 0 -14 22 -34 0 -16 44 -46 0 -14 26 -36 0 -18 36 -44 0 -12 20 -32 0 -16 44 -46 0 -14 24 -34 0 -18 38 -42 0 -14 24 -36 0 -16 36 -40 0 -16 28 -40 0 -16 22 -30 -4V12Q0 0 10 0Z" fill="${down(white, '#ffeef2')}"/>`,
).shaded(3)

const crisp = (pictures: Pictures): Pictures =>
  Object.fromEntries(Object.entries(pictures).map(([name, one]) => [`map/${name}`, one.detailed(1.5)]))

/** The houses of the town as they stand there at first, and what is built in and on them. */
export const pictures: Pictures = crisp({
  inn: shell(inn.width, inn.heights, inn.roof),
  shop: shell(shop.width, shop.heights, shop.roof),
  bakery: shell(bakery.width, bakery.heights, bakery.roof),

  // The sailing inn
  floor: stack(inside(inn), 180, room(inside(inn), 180, lounge), rug(190, '#f0805f').at(-20, 78)),
  dust: stack(
    inside(inn),
    180,
    web.at(-206, -46),
    web.mirrored().at(206, -46),
    svg(inside(inn), 180, dust(120, 164, 60), dust(300, 168, 80), dust(430, 162, 46)),
  ),
  door: emoji('door', 158),
  planks: boards,
  window: stack(inside(inn), 170, room(inside(inn), 170, bedroom), seaWindow.at(100, -14)),
  sail: stack(600, 470, sail.at(0, -85), roof(600, 170, ['#7fc4ee', '#3f8fcb']).at(0, 150)),
  bed: emoji('bed', 168),
  bell: counter(170, '#f7d9a8', emoji('bellhop-bell', 74).at(0, -38)),

  // The flower shop
  shopfloor: stack(inside(shop), 190, room(inside(shop), 190, florist), emoji('blossom', 46).at(-130, 70)),
  bricks: stack(
    260,
    120,
    emoji('brick', 110).at(-70, 12),
    emoji('brick', 90).mirrored().at(10, 22),
    emoji('brick', 100).at(78, 16),
    emoji('brick', 90).at(-24, -26),
  ),
  shopsign: stack(
    480,
    230,
    roof(480, 150, ['#ffb3c8', '#ee7c9e']).at(0, 40),
    signboard('bouquet').at(0, -16),
  ),

  // The little home
  ruin: onGround(330, 330, emoji('derelict-house', 330)),
  foundation,
  walls: homeRooms,
  roof: stack(620, 250, chimney.at(170, -66), roof(620, home.roof, ['#ff8f6b', '#dd4f33']).at(0, 35)),
  hearth: stack(150, 150, hearth, emoji('fire', 56).at(0, 44)),
  stove: stack(
    130,
    150,
    stove.at(0, 15),
    emoji('pot-of-food', 66).at(-22, -30),
    emoji('teapot', 46).at(34, -28),
  ),
  bookcase,
  couch: emoji('couch-and-lamp', 176),
  piano,

  // The dessert house
  paint: painted,
  oldstove: oven,
  soot: stack(
    230,
    150,
    emoji('wood', 96).at(-50, 14),
    svg(230, 150, dust(150, 132, 60), dust(70, 142, 50)),
    web.at(70, -30),
  ),
  counter: counter(
    230,
    '#ffd0d8',
    emoji('shortcake', 66).at(-68, -36),
    emoji('cupcake', 60).at(-4, -36),
    emoji('doughnut', 58).at(62, -34),
  ),
  bigcake: stack(
    540,
    300,
    roof(540, 160, ['#ffc7d2', '#f28ba5']).at(0, 70),
    icing.at(0, 14),
    emoji('birthday-cake', 170).at(0, -66),
  ),
})
