import { down, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import {
  awning,
  bakery,
  counter,
  inside,
  ofTown,
  onGround,
  parasol,
  post,
  type RoomLook,
  roof,
  room,
  table,
  thick,
  walls,
} from '../houses'
import { standing, white } from '../look'

const sweets: RoomLook = { wall: ['#fff6e8', '#ffe0dc'], stripes: '#ffc9d170', floor: ['#f7d9d4', '#e6aeb0'] }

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

const icebox = onGround(
  200,
  230,
  stack(
    200,
    230,
    svg(200, 230, post(94, 50, 12, 90)),
    svg(
      200,
      230,
      `<rect x="14" y="126" width="172" height="82" rx="16" fill="${down(white, '#cfeaf6')}"/><path d="M14 168H186" stroke="#ff9fb8" stroke-width="16"/>`,
      ...[52, 148].map(
        x =>
          `<circle cx="${x}" cy="206" r="20" fill="#6d4a35"/><circle cx="${x}" cy="206" r="9" fill="#ffcf6a"/>`,
      ),
    ),
    awning(200, 70, '#ff9fb8').at(0, -66),
    emoji('soft-ice-cream', 76).at(-44, 0),
    emoji('shaved-ice', 68).at(40, 2),
  ),
)

const chocolate = onGround(
  190,
  220,
  svg(
    190,
    220,
    ...[
      [95, 190, 88],
      [95, 126, 58],
      [95, 70, 34],
    ].map(([x, y, r]) => {
      const drop = r! * 0.34
      return `<path d="M${x! - r!} ${y}Q${x} ${y! + drop * 2.6} ${x! + r!} ${y}Z" fill="${down('#f7efe2', '#c9b79c')}"/><ellipse cx="${x}" cy="${y}" rx="${r}" ry="${drop}" fill="#7a4326"/><ellipse cx="${x}" cy="${y! - 3}" rx="${r! * 0.84}" ry="${drop * 0.7}" fill="${down('#9a5a34', '#6b3719')}"/>`
    }),
    `<path d="M66 74Q60 100 62 124M124 74Q130 100 128 124M48 130Q42 160 44 188M142 130Q148 160 146 188" fill="none" stroke="#8a4a28" stroke-width="15" stroke-linecap="round"/>`,
    `<path d="M95 22Q78 44 80 68H110Q112 44 95 22Z" fill="${down('#a8663c', '#7a4326')}"/>`,
  ),
)

const carousel = onGround(
  330,
  320,
  stack(
    330,
    320,
    svg(
      330,
      320,
      `<ellipse cx="165" cy="284" rx="156" ry="32" fill="#c95f7e"/><ellipse cx="165" cy="274" rx="156" ry="32" fill="${down('#ffe3ec', '#ffb3c8')}"/>`,
      ...[50, 165, 280].map(x => post(x - 5, 120, 10, x === 165 ? 160 : 146)),
    ),
    emoji('carousel-horse', 110).at(-96, 44),
    emoji('carousel-horse', 110).mirrored().at(94, 44),
    emoji('carousel-horse', 118).at(-2, 58),
    svg(
      330,
      320,
      `<path d="M165 16L322 112Q326 130 306 130H24Q4 130 8 112Z" fill="${down('#fff6e8', '#ffe0b8')}"/>`,
      `<path d="M165 16L84 130H24Q4 130 8 112ZM165 16L140 130H192ZM165 16L246 130H306Q326 130 322 112Z" fill="${down('#ff9fb8', '#ee6f92')}"/>`,
      ...Array.from(
        { length: 9 },
        (_, n) => `<circle cx="${29 + n * 34}" cy="134" r="12" fill="${n % 2 ? '#ffd45e' : '#7fd0ff'}"/>`,
      ),
      `<path d="M165 -2V18" stroke="#c95f7e" stroke-width="6"/><path d="M166 -4L196 4 166 12Z" fill="#ff7a5f"/>`,
    ),
  ),
)

const helipad = svg(
  330,
  170,
  `<ellipse cx="165" cy="92" rx="163" ry="76" fill="#9d9488"/><ellipse cx="165" cy="82" rx="163" ry="76" fill="${down('#e9e4da', '#c9c0b2')}"/>`,
  `<ellipse cx="165" cy="82" rx="132" ry="60" fill="none" stroke="#ffb238" stroke-width="11"/>`,
  `<path d="M130 52V112M200 52V112M130 82H200" stroke="${white}" stroke-width="17" stroke-linecap="round"/>`,
)

const windchime = onGround(
  140,
  250,
  stack(
    140,
    250,
    svg(140, 250, post(20, 12, 13, 230), post(22, 18, 84, 11)),
    emoji('wind-chime', 120).at(26, -38),
  ),
  0.22,
)

/** What is built in the dessert house, on the square before it and on the hill. */
export const pictures: Pictures = ofTown({
  oldstove: oven,
  paint: painted,
  counter: counter(
    230,
    '#ffd0d8',
    emoji('shortcake', 66).at(-68, -36),
    emoji('cupcake', 60).at(-4, -36),
    emoji('doughnut', 58).at(62, -34),
  ),
  icebox,
  terrace: parasol(
    '#ffb238',
    table(150, emoji('shortcake', 48).at(-24, -24), emoji('tropical-drink', 50).at(30, -30)).at(0, 56),
  ),
  chocolate,
  carousel,
  stage: standing('circus-tent', 300),
  bigcake: stack(
    540,
    300,
    roof(540, 160, ['#ffc7d2', '#f28ba5']).at(0, 70),
    icing.at(0, 14),
    emoji('birthday-cake', 170).at(0, -66),
  ),
  helipad,
  wind: windchime,
  helicopter: emoji('helicopter', 250),
})
