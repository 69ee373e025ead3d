import { type Drawing, down, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { bakery, inn, inside, ofTown, onGround, shell, shop } from '../houses'
import { white } from '../look'
import { timber } from '../things'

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

const puddle = svg(
  230,
  80,
  `<ellipse cx="112" cy="44" rx="110" ry="32" fill="#9b7148" opacity="0.8"/><ellipse cx="106" cy="42" rx="84" ry="22" fill="${down('#9cc9d0', '#6ea3b5')}"/>`,
  `<path d="M50 38q14 -8 28 0M110 50q14 -8 28 0" fill="none" stroke="${white}" stroke-width="5" stroke-linecap="round" opacity="0.7"/>`,
)

/** Stones, one behind another. */
const stones = (...sizes: [size: number, x: number, y: number][]): Drawing =>
  stack(200, 120, ...sizes.map(([size, x, y]) => emoji('rock', size).at(x, y)))

const weeds = stack(
  200,
  200,
  emoji('herb', 100).at(-50, 40),
  emoji('sheaf-of-rice', 100).at(40, 20),
  emoji('herb', 90).at(54, 60),
  emoji('wilted-flower', 80).at(-10, -30),
  emoji('rock', 56).at(-50, -10),
)

const mud = svg(
  300,
  140,
  `<ellipse cx="150" cy="72" rx="146" ry="62" fill="${down('#9b7148', '#7d5733')}"/><ellipse cx="130" cy="64" rx="90" ry="30" fill="#b58a5e" opacity="0.7"/>`,
  ...[
    [96, 70],
    [190, 88],
    [170, 48],
  ].map(([x, y]) => `<ellipse cx="${x}" cy="${y}" rx="13" ry="7" fill="#6a4729"/>`),
)

/** The fountain before the water comes back: only its stone is left. */
const dryfountain = onGround(
  240,
  240,
  stack(
    240,
    240,
    svg(
      240,
      240,
      '<clipPath id="stone"><path d="M0 110H240V240H0Z"/></clipPath>',
      `<g clip-path="url(#stone)">${emoji('fountain', 240).svg}</g>`,
      `<path d="M70 140l16 14 -10 12 18 14" fill="none" stroke="#7c7390" stroke-width="4"/>`,
    ),
    emoji('fallen-leaf', 44).at(-50, -6),
    emoji('fallen-leaf', 36).at(30, -14),
  ),
)

/** The houses that nobody has looked after, and what lies about until somebody clears it away. */
export const pictures: Pictures = ofTown({
  inn: shell(inn.width, inn.heights, inn.roof),
  shop: shell(shop.width, shop.heights, shop.roof),
  bakery: shell(bakery.width, bakery.heights, bakery.roof),
  dust: stack(
    inside(inn),
    180,
    web.at(-206, -46),
    web.mirrored().at(206, -46),
    svg(inside(inn), 180, dust(120, 164, 60), dust(300, 168, 80), dust(430, 162, 46)),
  ),
  planks: boards,
  puddle,
  rubble: stones([100, -44, 6], [84, 34, 18], [70, 0, -26]),
  weeds,
  mud,
  bricks: stack(
    260,
    120,
    emoji('brick', 110).at(-70, 12),
    emoji('brick', 90).mirrored().at(10, 22),
    emoji('brick', 100).at(78, 16),
    emoji('brick', 90).at(-24, -26),
  ),
  dryfountain,
  ruin: onGround(330, 330, emoji('derelict-house', 330)),
  soot: stack(
    230,
    150,
    emoji('wood', 96).at(-50, 14),
    svg(230, 150, dust(150, 132, 60), dust(70, 142, 50)),
    web.at(70, -30),
  ),
})
