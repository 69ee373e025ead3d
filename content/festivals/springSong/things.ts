import { chainOf } from '../../art/look'
import { part, productive, together } from '../../art/things'
import { emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'

const stone = (x: number, y: number, size: number, tilt: number) =>
  `<g transform="translate(${x} ${y}) rotate(${tilt}) scale(${size})"><path d="M0 -30C20 -26 24 4 0 30C-24 4 -20 -26 0 -30Z" fill="${ball('#f6cf9a', '#c98a4e', '#8a5226')}"/><path d="M0 -22Q7 0 0 22M-9 -12Q-5 2 -8 10M9 -12Q12 0 8 10" fill="none" stroke="#7a4520" stroke-width="3" stroke-linecap="round" opacity="0.550"/></g>`
const sprout = `<path d="M50 62Q52 44 48 30M48 36Q22 38 22 14Q46 12 48 36ZM49 34Q52 12 76 16Q76 38 49 34Z" fill="${down('#b6ec6a', '#4faa3a')}" stroke="#3f8a34" stroke-width="3" stroke-linejoin="round"/>`
const clay = part(
  `<path d="M22 46H78L71 88Q70 94 63 94H37Q30 94 29 88Z" fill="${down('#f3a06a', '#c8653a')}"/><rect x="15" y="34" width="70" height="17" rx="7" fill="${down('#ffbd8a', '#dd7c4a')}"/><ellipse cx="50" cy="37" rx="29" ry="5" fill="#6b4128"/>`,
)
const planted = (flower: string) => productive(together(emoji(flower, 62).at(0, -22), clay))
const squares = [0, 1, 2, 3].flatMap(row =>
  [0, 1, 2, 3]
    .filter(column => (row + column) % 2 === 0)
    .map(
      column => `<rect x="${14 + 18 * column}" y="${14 + 18 * row}" width="18" height="18" fill="#f0626e"/>`,
    ),
)
const blanket = part(
  `<g transform="translate(11 26) scale(0.780 0.560) rotate(45 50 50)"><rect x="10" y="10" width="80" height="80" rx="6" fill="#ffffff"/>${squares.join('')}<rect x="12" y="12" width="76" height="76" rx="5" fill="none" stroke="#d9485a" stroke-width="5"/></g>`,
)
const comb = part(
  [
    [50, 28],
    [28, 41],
    [72, 41],
    [50, 54],
    [28, 67],
    [72, 67],
    [50, 80],
  ]
    .map(
      ([x, y]) =>
        `<path d="M${x} ${y! - 14}l13 7v14l-13 7l-13 -7v-14Z" fill="${down('#ffd968', '#f0a024')}" stroke="#c9741a" stroke-width="3" stroke-linejoin="round"/>`,
    )
    .join(''),
)

export const things: Pictures = {
  ...chainOf(
    'activityItem204/springshop',
    productive(emoji('basket', 88)),
    productive(emoji('tent', 92)),
    productive(emoji('hut', 94)),
    productive(emoji('house-with-garden', 98)),
    productive(emoji('department-store', 98)),
  ),
  ...chainOf(
    'activityItem204/pit',
    part(stone(50, 54, 0.85, 24)),
    part(stone(50, 50, 1.36, -18)),
    part(sprout, stone(50, 66, 0.95, 90)),
    emoji('seedling', 90),
    emoji('potted-plant', 96),
    emoji('deciduous-tree', 100),
    together(emoji('deciduous-tree', 100), emoji('cherry-blossom', 54).at(0, -16)),
  ),
  ...chainOf(
    'activityItem204/dew',
    emoji('droplet', 66),
    emoji('sweat-droplets', 82),
    emoji('bucket', 88),
    emoji('cloud-with-rain', 94),
    emoji('fountain', 96),
    emoji('rainbow', 98),
  ),
  ...chainOf('activityItem204/pot', clay, planted('tulip'), planted('sunflower')),
  ...chainOf(
    'activityItem204/insect',
    emoji('ant', 72),
    emoji('bug', 82),
    emoji('lady-beetle', 84),
    emoji('honeybee', 90),
    emoji('cricket', 92),
    emoji('butterfly', 96),
    together(emoji('beetle', 88), emoji('glowing-star', 44).at(26, -26)),
  ),
  ...chainOf(
    'activityItem204/nectar',
    emoji('blossom', 72),
    comb,
    emoji('honey-pot', 90),
    emoji('pancakes', 94),
    together(emoji('honey-pot', 84).at(0, 10), emoji('crown', 50).at(0, -30)),
  ),
  ...chainOf(
    'activityItem204/outing',
    productive(emoji('backpack', 88)),
    productive(emoji('bicycle', 96)),
    productive(emoji('auto-rickshaw', 96)),
    productive(emoji('bus', 98)),
  ),
  ...chainOf(
    'activityItem204/juice',
    emoji('tangerine', 76),
    emoji('beverage-box', 86),
    emoji('cup-with-straw', 92),
    emoji('bubble-tea', 94),
    emoji('tropical-drink', 98),
    together(emoji('teapot', 94), emoji('tangerine', 34).at(-30, -28)),
  ),
  ...chainOf(
    'activityItem204/treat',
    emoji('candy', 74),
    emoji('lollipop', 86),
    emoji('cookie', 88),
    emoji('doughnut', 92),
    emoji('cupcake', 94),
    emoji('shortcake', 96),
    emoji('birthday-cake', 100),
  ),
  ...chainOf(
    'activityItem204/rhyme',
    emoji('musical-note', 70),
    emoji('maracas', 86),
    emoji('bell', 88),
    emoji('drum', 92),
    emoji('trumpet', 94),
    emoji('violin', 96),
    emoji('accordion', 98),
    together(emoji('circus-tent', 96).at(0, 4), emoji('musical-notes', 48).at(26, -26)),
  ),
  ...chainOf(
    'activityItem204/picnic',
    blanket,
    productive(together(blanket, emoji('basket', 54).at(0, -10))),
    productive(together(blanket, emoji('birthday-cake', 60).at(0, -14))),
  ),
  ...chainOf(
    'activityItem204/capsule',
    emoji('jar', 92),
    together(emoji('jar', 92), emoji('love-letter', 46).at(0, 10)),
    together(emoji('jar', 96).glowing('#ffd35c'), emoji('glowing-star', 52).at(0, 10)),
  ),
}
