import {
  across,
  ball,
  type Drawing,
  down,
  emoji,
  glow,
  type Pictures,
  stack,
  svg,
} from '../../../tools/content/draw'
import { awning, onGround, post } from '../houses'
import { standing, white } from '../look'
import { glasshouse, timber } from '../things'

const grown = (icon: string, size: number, x: number, y: number) => emoji(icon, size).at(x, y)

/** Plants in a row on a strip of earth. */
function bed(width: number, icons: string[], size: number): Drawing {
  const earth = svg(
    width,
    size,
    `<ellipse cx="${width / 2}" cy="${size - 12}" rx="${width / 2}" ry="15" fill="${down('#b98253', '#8d5c35')}"/>`,
  )
  const pitch = (width - 50) / (icons.length - 1)
  return stack(
    width,
    size,
    earth,
    ...icons.map((icon, n) => grown(icon, size * 0.78, 25 + n * pitch - width / 2, n % 2 ? -4 : -12)),
  )
}

const pump = onGround(
  150,
  170,
  stack(
    150,
    170,
    svg(
      150,
      170,
      `<path d="M70 60Q24 56 14 22" fill="none" stroke="#b93a2a" stroke-width="11" stroke-linecap="round"/><circle cx="14" cy="20" r="10" fill="${ball('#ffcf6a', '#e08a2c')}"/>`,
      `<path d="M82 66Q122 60 122 96" fill="none" stroke="${down('#f4705a', '#c73e2c')}" stroke-width="17" stroke-linecap="round"/>`,
      `<rect x="54" y="40" width="38" height="120" rx="12" fill="${across('#ff8d72', '#c73e2c')}"/><rect x="44" y="148" width="58" height="18" rx="8" fill="#a8321f"/>`,
      `<circle cx="73" cy="36" r="17" fill="${ball('#ffa68f', '#c73e2c')}"/><path d="M122 104v22" stroke="#63c8e8" stroke-width="9" stroke-linecap="round"/>`,
    ),
    emoji('bucket', 62).at(46, 50),
  ),
)

const puddle = svg(
  230,
  80,
  `<ellipse cx="112" cy="44" rx="110" ry="32" fill="#9b7148" opacity="0.8"/><ellipse cx="106" cy="42" rx="84" ry="22" fill="${down('#9cc9d0', '#6ea3b5')}"/>`,
  `<path d="M50 38q14 -8 28 0M110 50q14 -8 28 0" fill="none" stroke="${white}" stroke-width="5" stroke-linecap="round" opacity="0.7"/>`,
)

const steps = svg(
  180,
  110,
  ...[0, 1, 2, 3].map(n => {
    const inset = 22 - n * 7
    return `<rect x="${inset}" y="${n * 26}" width="${180 - 2 * inset}" height="30" rx="7" fill="${down('#f0bd83', '#b9763d')}"/><rect x="${inset + 6}" y="${n * 26 + 3}" width="${168 - 2 * inset}" height="5" rx="2.500" fill="#ffffff70"/>`
  }),
)

/** Stones, one behind another. */
const stones = (...sizes: [size: number, x: number, y: number][]): Drawing =>
  stack(200, 120, ...sizes.map(([size, x, y]) => emoji('rock', size).at(x, y)))

const lantern = onGround(
  110,
  230,
  stack(
    110,
    230,
    svg(
      110,
      230,
      post(28, 10, 13, 214),
      `<path d="M34 22H84" stroke="${timber}" stroke-width="0"/>`,
      post(30, 16, 62, 11),
    ),
    emoji('red-paper-lantern', 88).at(24, -42),
  ),
)

const cobbles = (() => {
  const places = Array.from({ length: 30 }, (_, n) => {
    const row = Math.floor(n / 3)
    const x = 78 + ((n % 3) - 1) * 44 + 26 * Math.sin(row * 0.7) + (row % 2) * 10
    return `<ellipse cx="${(x + 20).toFixed(1)}" cy="${18 + row * 25}" rx="${19 + ((n * 3) % 4)}" ry="12" fill="${down('#f6f1e6', '#c9bda8')}" stroke="#a89a80" stroke-opacity="0.5" stroke-width="2"/>`
  })
  return svg(210, 270, ...places)
})()

const weeds = stack(
  200,
  200,
  grown('herb', 100, -50, 40),
  grown('sheaf-of-rice', 100, 40, 20),
  grown('herb', 90, 54, 60),
  grown('wilted-flower', 80, -10, -30),
  grown('rock', 56, -50, -10),
)

/** A crown of blossoms on a dark trunk. */
const cherry = (() => {
  const puffs: [number, number, number][] = [
    [150, 92, 74],
    [82, 122, 62],
    [218, 122, 62],
    [112, 66, 56],
    [190, 66, 56],
    [150, 142, 60],
  ]
  const petals = Array.from({ length: 26 }, (_, n) => {
    const [angle, far] = [n * 2.4, 24 + ((n * 37) % 100)]
    return `<circle cx="${(150 + far * Math.cos(angle)).toFixed(1)}" cy="${(100 + far * 0.7 * Math.sin(angle)).toFixed(1)}" r="${5 + (n % 3)}" fill="${n % 3 ? '#fff0f5' : '#ff7ba6'}" opacity="0.9"/>`
  })
  const fallen = Array.from(
    { length: 10 },
    (_, n) => `<ellipse cx="${60 + n * 20}" cy="${282 + ((n * 7) % 14)}" rx="6" ry="4" fill="#ffc2d6"/>`,
  )
  return onGround(
    300,
    300,
    svg(
      300,
      300,
      `<path d="M138 290Q146 220 132 176L112 140M148 200Q176 176 196 138M136 290H168Q156 230 164 150" stroke="#6d4536" stroke-width="15" fill="#6d4536" stroke-linejoin="round" stroke-linecap="round"/>`,
      ...puffs.map(
        ([x, y, r]) =>
          `<circle cx="${x}" cy="${y}" r="${r}" fill="${ball('#ffe3ee', '#ffaac8', '#f57fa8')}"/>`,
      ),
      ...petals,
      ...fallen,
    ),
    0.3,
  )
})()

const bench = onGround(
  170,
  100,
  svg(
    170,
    100,
    ...[22, 136].map(x => `<rect x="${x}" y="30" width="12" height="66" rx="4" fill="#6d4a35"/>`),
    ...[6, 28].map(
      y => `<rect x="4" y="${y}" width="162" height="17" rx="7" fill="${down('#f0b57a', '#c07c41')}"/>`,
    ),
    `<rect y="54" width="170" height="22" rx="8" fill="${down('#f7c792', '#b9743a')}"/>`,
  ),
)

const patch = stack(
  260,
  150,
  svg(
    260,
    150,
    `<rect x="3" y="18" width="254" height="128" rx="26" fill="${down('#a86f43', '#83512d')}"/>`,
    ...[56, 94, 132].map(
      y =>
        `<path d="M22 ${y}H238" stroke="#6d4122" stroke-width="13" stroke-linecap="round" opacity="0.55"/>`,
    ),
  ),
  ...['leafy-green', 'carrot', 'tomato', 'leafy-green', 'corn', 'carrot', 'tomato', 'leafy-green'].map(
    (icon, n) => emoji(icon === 'corn' ? 'ear-of-corn' : icon, 52).at(-84 + (n % 4) * 56, n < 4 ? -34 : 24),
  ),
)

const bakehouse = onGround(
  220,
  220,
  stack(
    220,
    220,
    svg(
      220,
      220,
      `<rect x="140" y="6" width="36" height="80" rx="7" fill="${down('#e8a37f', '#c07250')}"/>`,
      `<path d="M10 214V140Q10 52 110 52T210 140V214Z" fill="${ball('#ffeedd', '#f3c5a3', '#d89a72')}"/>`,
      `<path d="M58 200V156Q58 112 110 112T162 156V200Z" fill="#5a2f1e"/><path d="M52 200V156Q52 106 110 106T168 156V200" fill="none" stroke="#c07250" stroke-width="13"/>`,
      `<rect y="196" width="220" height="20" rx="8" fill="${timber}"/>`,
    ),
    emoji('fire', 60).at(0, 60),
    emoji('bread', 74).at(-62, 78),
  ),
)

const bridge = svg(
  260,
  150,
  `<path d="M0 70Q130 0 260 70V130Q130 62 0 130Z" fill="${down('#f0bd83', '#b9763d')}"/>`,
  ...Array.from({ length: 12 }, (_, n) => {
    const x = 12 + n * 21.5
    const y = 70 - 35 * (1 - ((x - 130) / 130) ** 2)
    return `<path d="M${x} ${y}v60" stroke="#7d4a22" stroke-opacity="0.5" stroke-width="3"/>`
  }),
  ...[0, 58].map(lower => {
    const posts = [8, 70, 130, 190, 252].map(x => {
      const y = 44 - 35 * (1 - ((x - 130) / 130) ** 2) + lower
      return `<rect x="${x - 6}" y="${y}" width="12" height="36" rx="5" fill="${timber}"/>`
    })
    return `${posts.join('')}<path d="M2 ${52 + lower}Q130 ${-20 + lower} 258 ${52 + lower}" fill="none" stroke="#d99a5b" stroke-width="10" stroke-linecap="round"/>`
  }),
)

const pond = stack(
  340,
  170,
  svg(
    340,
    170,
    `<ellipse cx="170" cy="88" rx="168" ry="80" fill="${down('#efe6d6', '#c3b69f')}"/><ellipse cx="170" cy="86" rx="148" ry="66" fill="${down('#5fc3e0', '#8fe0f0')}"/>`,
    `<path d="M70 74q16 -9 32 0M210 116q16 -9 32 0M230 60q14 -8 28 0" fill="none" stroke="${white}" stroke-width="5" stroke-linecap="round" opacity="0.7"/>`,
    ...[
      [110, 104, 26],
      [236, 84, 22],
      [170, 66, 17],
    ].map(
      ([x, y, r]) =>
        `<path d="M${x} ${y}L${x! + r!} ${y! - 6}A${r} ${r! * 0.5} 0 1 0 ${x! + r!} ${y! + 6}Z" fill="#6fbf4b"/>`,
    ),
  ),
  emoji('lotus', 62).at(-60, 4),
  emoji('lotus', 46).at(66, -12),
  emoji('frog', 38).at(4, -34),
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

const beehive = onGround(
  140,
  150,
  stack(
    140,
    150,
    svg(
      140,
      150,
      `<rect x="22" y="120" width="96" height="14" rx="5" fill="${timber}"/>`,
      ...[0, 1, 2, 3].map(n => {
        const width = [58, 84, 100, 104][n]!
        return `<rect x="${70 - width / 2}" y="${28 + n * 24}" width="${width}" height="27" rx="13" fill="${down('#ffd977', '#eda93a')}"/>`
      }),
      `<path d="M56 122V108Q56 94 70 94T84 108V122Z" fill="#6b3f1d"/>`,
    ),
    emoji('honeybee', 44).at(46, -46),
    emoji('honeybee', 32).mirrored().at(-50, -22),
  ),
)

const pavilion = onGround(
  360,
  340,
  stack(
    360,
    340,
    svg(
      360,
      340,
      `<ellipse cx="180" cy="306" rx="158" ry="30" fill="${down('#f7efe2', '#d0bfa3')}"/><ellipse cx="180" cy="298" rx="146" ry="25" fill="${down('#f0bd83', '#cf935a')}"/>`,
      ...[58, 134, 214, 290].map((x, n) => post(x, 130, 14, n % 3 ? 150 : 172)),
      `<path d="M52 226H140M220 226H308M52 250H130M230 250H308" stroke="#e8a05a" stroke-width="8" stroke-linecap="round"/>`,
      `<path d="M180 20Q222 112 356 138 350 160 322 158 180 128 38 158 10 160 4 138 138 112 180 20Z" fill="${down('#ff9fbc', '#e4608a')}"/>`,
      `<path d="M180 24Q176 90 176 134M180 24Q120 116 64 150M180 24Q240 116 296 150" fill="none" stroke="#ffffff" stroke-opacity="0.45" stroke-width="5"/>`,
      `<circle cx="180" cy="18" r="15" fill="${ball('#fff0b8', '#f2b233')}"/>`,
    ),
    emoji('cherry-blossom', 46).at(-96, -44),
    emoji('cherry-blossom', 46).at(96, -44),
  ),
)

const table = (width: number, ...things: Drawing[]) =>
  onGround(
    width,
    130,
    stack(
      width,
      130,
      svg(
        width,
        130,
        `<path d="M${width * 0.28} 70L${width * 0.2} 124M${width * 0.72} 70L${width * 0.8} 124" stroke="#9a6233" stroke-width="12" stroke-linecap="round"/>`,
        `<ellipse cx="${width / 2}" cy="68" rx="${width / 2}" ry="20" fill="#b9763d"/><ellipse cx="${width / 2}" cy="60" rx="${width / 2}" ry="20" fill="${down('#ffd6a6', '#eab57c')}"/>`,
      ),
      ...things,
    ),
  )

/** A big umbrella over something. */
const parasol = (colour: string, ...below: Drawing[]) =>
  onGround(
    230,
    240,
    stack(
      230,
      240,
      svg(230, 240, post(109, 30, 12, 200)),
      ...below,
      svg(
        230,
        240,
        `<path d="M115 14Q214 24 226 104 206 92 190 106 170 92 152 108 134 94 115 108 96 94 78 108 60 92 40 106 24 92 4 104 16 24 115 14Z" fill="${down(colour, colour)}"/>`,
        `<path d="M115 14Q74 44 78 108 60 92 40 106 40 40 115 14ZM115 14Q156 44 152 108 170 92 190 106 190 40 115 14Z" fill="#ffffff" opacity="0.9"/>`,
        `<circle cx="115" cy="12" r="8" fill="#ffcf6a"/>`,
      ),
    ),
    0.36,
  )

/** The icon brings water along, which the brook has of its own. */
const canoe = svg(
  190,
  190,
  '<clipPath id="hull"><path d="M0 0H190V96Q180 134 95 134T0 96Z"/></clipPath>',
  `<ellipse cx="95" cy="132" rx="84" ry="9" fill="${white}" opacity="0.8"/>`,
  `<g clip-path="url(#hull)">${emoji('canoe', 190).svg}</g>`,
)

const flowerstand = onGround(
  210,
  190,
  stack(
    210,
    190,
    svg(
      210,
      190,
      `<path d="M20 40L8 186M190 40L202 186" stroke="#9a6233" stroke-width="11" stroke-linecap="round"/>`,
      ...[84, 162].map(
        (y, n) =>
          `<rect x="${12 - 8 * n}" y="${y}" width="${186 + 16 * n}" height="15" rx="6" fill="${timber}"/>`,
      ),
    ),
    ...['tulip', 'sunflower', 'hibiscus'].map((icon, n) => emoji(icon, 64).at((n - 1) * 58, -42)),
    ...['potted-plant', 'hyacinth', 'potted-plant'].map((icon, n) => emoji(icon, 72).at((n - 1) * 64, 32)),
  ),
)

const stall = (colour: string, ...goods: Drawing[]) =>
  onGround(
    250,
    240,
    stack(
      250,
      240,
      svg(250, 240, post(22, 50, 13, 180), post(215, 50, 13, 180)),
      ...goods,
      svg(
        250,
        240,
        `<rect x="10" y="150" width="230" height="82" rx="10" fill="${timber}"/><rect x="24" y="168" width="202" height="48" rx="6" fill="#ffffff55"/><rect y="140" width="250" height="20" rx="9" fill="${down('#f7c792', '#c98747')}"/>`,
      ),
      awning(250, 84, colour).at(0, -76),
    ),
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

const streetlight = onGround(
  100,
  270,
  svg(
    100,
    270,
    `<circle cx="50" cy="50" r="50" fill="${glow('#fff2a8')}"/><rect x="44" y="70" width="12" height="190" rx="5" fill="${across('#5d7a86', '#3c5560')}"/><rect x="28" y="248" width="44" height="16" rx="7" fill="#3c5560"/>`,
    `<path d="M30 26H70L64 76H36Z" fill="${down('#fffbe0', '#ffd45e')}"/><path d="M22 28L50 6 78 28Z" fill="#3c5560"/><rect x="32" y="72" width="36" height="9" rx="4" fill="#3c5560"/>`,
  ),
  0.26,
)

const lifebuoy = onGround(
  130,
  170,
  stack(
    130,
    170,
    svg(
      130,
      170,
      post(28, 30, 13, 136),
      post(90, 30, 13, 136),
      `<rect x="14" y="24" width="103" height="15" rx="6" fill="${timber}"/>`,
    ),
    emoji('ring-buoy', 104).at(0, -8),
  ),
)

const lighthouse = onGround(
  240,
  460,
  svg(
    240,
    460,
    `<circle cx="120" cy="76" r="76" fill="${glow('#fff2a8')}"/>`,
    `<path d="M26 436Q40 400 120 398T214 436Q200 456 120 456T26 436Z" fill="${down('#d9d2cc', '#a59a94')}"/>`,
    `<path d="M84 118H156L178 424H62Z" fill="${across(white, '#e7dcd2')}"/>`,
    ...[158, 262, 366].map((y, n) => {
      const half = (at: number) => 36 + ((at - 118) / 306) * 22
      const end = Math.min(y + 50, 424)
      return `<path d="M${120 - half(y)} ${y}H${120 + half(y)}L${120 + half(end)} ${end}H${120 - half(end)}Z" fill="${across('#ff7a5f', '#d3432c')}" opacity="${1 - n * 0.02}"/>`
    }),
    `<path d="M106 424V394Q106 380 120 380T134 394V424Z" fill="#7a4a25"/><rect x="110" y="222" width="20" height="28" rx="10" fill="#5d86a8"/>`,
    `<rect x="72" y="104" width="96" height="18" rx="8" fill="#8f3425"/><rect x="92" y="56" width="56" height="50" fill="${down('#fffbe0', '#ffd45e')}"/><path d="M92 56V106M120 56V106M148 56V106" stroke="#8f3425" stroke-width="6"/>`,
    `<path d="M82 58Q120 4 158 58Z" fill="${down('#ff8d72', '#c73e2c')}"/><circle cx="120" cy="24" r="8" fill="#ffcf6a"/>`,
  ),
  0.42,
)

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

const crisp = (pictures: Pictures): Pictures =>
  Object.fromEntries(Object.entries(pictures).map(([name, one]) => [`map/${name}`, one.detailed(1.5)]))

/** What is built out of doors, and what must be cleared away for it. */
export const pictures: Pictures = crisp({
  // Around the sailing inn
  pump,
  puddle,
  steps,
  rubble: stones([100, -44, 6], [84, 34, 18], [70, 0, -26]),
  daisies: bed(300, ['blossom', 'white-flower', 'blossom', 'white-flower', 'blossom'], 82),
  lantern,

  // Around the cherry pavilion
  path: cobbles,
  weeds,
  cherry,
  bench,
  patch,
  bakehouse,
  bridge,
  pond,
  mud,
  beehive,
  pavilion,
  teatable: table(170, emoji('teapot', 62).at(-32, -30), emoji('teacup-without-handle', 44).at(34, -18)),
  koi: standing('carp-streamer', 250, 0.4),
  telescope: standing('telescope', 150),

  // Around the flower shop
  awning: parasol('#ff8fb0', emoji('bouquet', 86).at(-42, 74), emoji('tulip', 80).at(48, 76)),
  canoe,
  flowerstand,
  postbox: standing('postbox', 150, 0.7),
  fishstall: stall(
    '#57b7e8',
    emoji('fish', 76).at(-64, -4),
    emoji('shrimp', 62).at(6, 2),
    emoji('tropical-fish', 70).at(68, -2),
  ),
  fountain: standing('fountain', 240, 0.7),
  dryfountain,
  greenhouse: onGround(
    250,
    250,
    glasshouse('#ffffff', emoji('tulip', 40).at(-20, 24), emoji('hibiscus', 36).at(14, 26)).scaled(2.5),
  ),
  streetlight,
  lifebuoy,
  lighthouse,

  // Around the little home
  doghouse,
  treehouse,
  roses,
  yard: nameplate,

  // Around the dessert house, and on the hill
  icebox,
  terrace: parasol(
    '#ffb238',
    table(150, emoji('shortcake', 48).at(-24, -24), emoji('tropical-drink', 50).at(30, -30)).at(0, 56),
  ),
  chocolate,
  carousel,
  stage: standing('circus-tent', 300),
  helipad,
  wind: windchime,
  helicopter: emoji('helicopter', 250),
})
