import { down, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { home, inside, ofTown, onGround, post, type RoomLook, roof, room, thick, walls } from '../houses'
import { white } from '../look'
import { timber } from '../things'

const parlour: RoomLook = {
  wall: ['#fde9c9', '#fbd49c'],
  stripes: '#ffffff55',
  floor: ['#d99a5b', '#b0713a'],
}

const attic: RoomLook = { wall: ['#efe6fb', '#d8c8f2'], stripes: '#ffffff60', floor: ['#d99a5b', '#b0713a'] }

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

const doghouse = onGround(
  190,
  170,
  stack(
    190,
    170,
    svg(
      190,
      170,
      `<rect x="26" y="70" width="138" height="94" rx="8" fill="${down('#ffd6a6', '#e0a468')}"/><path d="M58 164V122Q58 88 95 88T132 122V164Z" fill="#5a3420"/>`,
      `<path d="M95 4L186 74Q192 86 176 88L95 34 14 88Q-2 86 4 74Z" fill="${down('#ff8f6b', '#dd4f33')}"/>`,
    ),
    emoji('dog-face', 74).at(0, 44),
  ),
)

const treehouse = onGround(
  330,
  360,
  stack(
    330,
    360,
    emoji('deciduous-tree', 350),
    svg(
      330,
      360,
      `<path d="M200 350L186 210M226 350L212 210" stroke="#b9763d" stroke-width="8"/>${[230, 256, 282, 308, 334].map(y => `<path d="M${186 + (y - 210) * 0.1} ${y}h28" stroke="#b9763d" stroke-width="8" stroke-linecap="round"/>`).join('')}`,
      `<rect x="96" y="118" width="138" height="88" rx="8" fill="${down('#ffd6a6', '#d9955a')}"/><rect x="84" y="200" width="162" height="15" rx="6" fill="${timber}"/>`,
      `<path d="M165 44L258 118Q262 130 248 130H82Q68 130 72 118Z" fill="${down('#7fc4ee', '#3f8fcb')}"/>`,
      `<rect x="180" y="146" width="32" height="56" rx="12" fill="#7a4a25"/><circle cx="136" cy="164" r="17" fill="${down('#dff6fb', '#8fd6ee')}" stroke="${white}" stroke-width="6"/>`,
    ),
  ),
  0.3,
)

const roses = stack(
  380,
  110,
  svg(
    380,
    110,
    ...Array.from(
      { length: 11 },
      (_, n) => `<path d="M${8 + n * 35} 104V34l11 -14 11 14V104Z" fill="${down(white, '#e8dccb')}"/>`,
    ),
    `<rect y="46" width="380" height="10" rx="5" fill="#f4eadb"/><rect y="78" width="380" height="10" rx="5" fill="#f4eadb"/>`,
  ),
  ...[0, 1, 2, 3, 4, 5].map(n => emoji('rose', n % 2 ? 72 : 84).at(-160 + n * 64, n % 2 ? 12 : 2)),
)

const nameplate = onGround(
  150,
  150,
  stack(
    150,
    150,
    svg(
      150,
      150,
      post(68, 60, 14, 84),
      `<rect x="5" y="8" width="140" height="76" rx="16" fill="${down('#fffaf0', '#fdebcb')}" stroke="${timber}" stroke-width="9"/>`,
    ),
    emoji('house-with-garden', 62).at(-28, -30),
    emoji('red-heart', 36).at(34, -28),
  ),
  0.24,
)

/** The little home, and all that makes it one. */
export const pictures: Pictures = ofTown({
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
  doghouse,
  treehouse,
  piano,
  roses,
  yard: nameplate,
})
