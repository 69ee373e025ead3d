import { ball, down, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { ofTown, onGround, post, table } from '../houses'
import { standing, white } from '../look'
import { timber } from '../things'

const cobbles = (() => {
  const places = Array.from({ length: 30 }, (_, n) => {
    const row = Math.floor(n / 3)
    const x = 78 + ((n % 3) - 1) * 44 + 26 * Math.sin(row * 0.7) + (row % 2) * 10
    return `<ellipse cx="${(x + 20).toFixed(1)}" cy="${18 + row * 25}" rx="${19 + ((n * 3) % 4)}" ry="12" fill="${down('#f6f1e6', '#c9bda8')}" stroke="#a89a80" stroke-opacity="0.5" stroke-width="2"/>`
  })
  return svg(210, 270, ...places)
})()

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

/** What is built around the cherry pavilion. */
export const pictures: Pictures = ofTown({
  path: cobbles,
  cherry,
  bench,
  patch,
  bakehouse,
  bridge,
  pond,
  beehive,
  pavilion,
  teatable: table(170, emoji('teapot', 62).at(-32, -30), emoji('teacup-without-handle', 44).at(34, -18)),
  koi: standing('carp-streamer', 250, 0.4),
  telescope: standing('telescope', 150),
})
