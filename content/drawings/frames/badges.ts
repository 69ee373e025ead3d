import { Paints } from '../../kit/paints'
import { many } from '../../kit/repeat'
import { at, stroke } from '../../kit/shapes'
import {
  badgeSize,
  cloud,
  crown,
  cupcake,
  type Draw,
  daisy,
  dot,
  fish,
  goldStar,
  kite,
  lantern,
  nigiri,
  oval,
  pearl,
  scallop,
  snowflake,
  solid,
  star,
  type TitleBadge,
  type WonBy,
  white,
} from './kit'

/** Outlines of the plates behind the titles, from x = 8 to x = 172. */
const plates = {
  pill: 'M26 6H154A17 17 0 0 1 154 40H26Z',
  flag: 'M26 6H166Q172 6 169 11L160 23L169 35Q172 40 166 40H26Z',
  ticket: 'M26 6H164Q171 6 171 13V15A8 8 0 0 0 171 31V33Q171 40 164 40H26Z',
  awning:
    'M26 6H166Q171 6 171 11V34A9.7 8 0 0 1 151.6 36A9.7 7 0 0 1 132.2 36A9.7 7 0 0 1 112.8 36A9.7 7 0 0 1 93.4 36A9.7 7 0 0 1 74 36A9.7 7 0 0 1 54.6 36Q44 44 26 38Z',
  cloud:
    'M26 8C34 2 46 3 52 7C60 1 76 2 82 6C92 1 106 2 112 7C120 2 136 2 142 8C156 4 170 10 168 20C176 26 170 40 156 39C146 44 134 43 128 39C116 44 104 43 98 39C86 44 74 43 68 39C56 44 40 43 26 38Z',
} satisfies Record<string, string>

interface BadgeLook {
  plate: keyof typeof plates
  colours: [light: string, deep: string]
  edge: string
  medal: [light: string, deep: string]
}

function badge(
  name: string,
  wonBy: WonBy,
  { plate, colours, edge, medal }: BadgeLook,
  ornament: Draw,
  on: Draw = () => '',
): TitleBadge {
  const svg = () => {
    const paints = new Paints()
    const rim = wonBy === 'leaderboard' ? paints.down('#fff3a8', '#ffb92e') : white
    const outline = plates[plate]
    const rimmed = (fill: string) =>
      `<path d="${outline}" fill="${fill}" stroke="${fill}" stroke-width="5" stroke-linejoin="round"/>`
    const body =
      at(0, 4, rimmed(edge)) +
      `<circle cx="25" cy="27" r="21.5" fill="${edge}"/>` +
      rimmed(rim) +
      paints.piece(outline, paints.down(...colours), {
        depth: 2.4,
        dark: edge,
        shade: 0.5,
        shine: 0.7,
        on: on(paints),
      }) +
      `<circle cx="25" cy="23" r="21.5" fill="${rim}"/>` +
      dot(25, 23, 18.5, paints.ball(white, ...medal)) +
      at(25, 23, ornament(paints), { scale: 1.28 })
    return paints.svg(badgeSize.width, badgeSize.height, body)
  }
  return { name, wonBy, edge, svg }
}

const sprinkle = (draw: (index: number) => string) =>
  many(9, i => at(56 + i * 14, 12 + ((i * 17) % 24), `<g opacity=".35">${draw(i)}</g>`))

/** Saves refer to these by index: add new ones at the end. */
export const titleBadges = {
  star: badge(
    '小镇新星',
    'pass',
    { plate: 'pill', colours: ['#ffc87a', '#ff9a3c'], edge: '#c4641a', medal: ['#fff0b8', '#ffd98a'] },
    paints => goldStar(paints, 12),
    () => sprinkle(i => star(white, 2 + (i % 3))),
  ),
  fish: badge(
    '钓鱼达人',
    'leaderboard',
    { plate: 'flag', colours: ['#7cd0f8', '#3f97e0'], edge: '#2465a8', medal: ['#e4f8ff', '#a8e0f8'] },
    paints => at(0, 0, fish(paints), { turn: -14 }),
    () => stroke('M40 34q8 -7 16 0t16 0 16 0 16 0 16 0 16 0 16 0 16 0', white, 3, 0.4),
  ),
  daisies: badge(
    '花园主人',
    'pass',
    { plate: 'awning', colours: ['#a8e07a', '#5fb84a'], edge: '#38802f', medal: ['#f4ffdc', '#c8ec9a'] },
    paints => daisy(paints),
    () => sprinkle(i => dot(0, 0, 2 + (i % 2), white)),
  ),
  crown: badge(
    '金牌掌柜',
    'leaderboard',
    { plate: 'flag', colours: ['#ff8f6a', '#e2452f'], edge: '#9a2418', medal: ['#fff3c0', '#ffc95a'] },
    paints => at(0, 1, crown(paints), { scale: 0.74 }),
    () => stroke('M44 10.5H158M44 35.5H158', '#ffd873', 1.6, 0.9),
  ),
  snow: badge(
    '踏雪寻梅',
    'pass',
    { plate: 'pill', colours: ['#a4d4fa', '#5f9fe4'], edge: '#3467ac', medal: ['#eef8ff', '#b8dcfa'] },
    paints => daisy(paints, '#ff9fb4') + at(0, 0, snowflake('#ffffff', 1.6), { scale: 0.34 }),
    () => sprinkle(() => at(0, 0, snowflake(white, 2), { scale: 0.4 })),
  ),
  lanterns: badge(
    '灯会之星',
    'festival',
    { plate: 'ticket', colours: ['#f5604a', '#c92a38'], edge: '#861424', medal: ['#fff0c0', '#ffcf7a'] },
    paints => at(0, -15, lantern(paints), { scale: 0.76 }),
    () => stroke('M50 11H156M50 35H156', '#ffc85a', 1.8, 0.8),
  ),
  cake: badge(
    '甜品之星',
    'leaderboard',
    { plate: 'awning', colours: ['#ffabc4', '#f0709a'], edge: '#b43c6a', medal: ['#fff4f0', '#ffd6da'] },
    paints => cupcake(paints),
    () => sprinkle(i => stroke('M-2 0L2 1', i % 2 ? '#fff0a0' : white, 2.6)),
  ),
  kite: badge(
    '追风的人',
    'festival',
    { plate: 'flag', colours: ['#8fe4e0', '#3fb4be'], edge: '#217880', medal: ['#e8fcff', '#b4ecf4'] },
    paints => at(0, 0, kite(paints), { turn: 24, scale: 0.9 }),
    () => stroke('M52 30q10 -12 22 -4t24 -4 24 -2 24 -4', white, 2.2, 0.45),
  ),
  sushi: badge(
    '寿司大师',
    'festival',
    { plate: 'ticket', colours: ['#6fae88', '#3a7f5e'], edge: '#1e5038', medal: ['#fffaf0', '#ffe6cc'] },
    paints => at(0, 1, nigiri(paints), { scale: 0.86 }),
  ),
  pearls: badge(
    '采珠人',
    'shop',
    { plate: 'pill', colours: ['#c9b4fa', '#8f78de'], edge: '#5a449c', medal: ['#fff4fa', '#ecd0f4'] },
    paints => scallop(paints) + at(0, 4, pearl(paints, 4.4)),
    paints => sprinkle(i => pearl(paints, 2 + (i % 3))),
  ),
  clouds: badge(
    '云上旅人',
    'pass',
    { plate: 'cloud', colours: ['#b4e2ff', '#79b4f2'], edge: '#4676b8', medal: ['#eef8ff', '#c0e2fc'] },
    paints => cloud(paints) + at(7, -8, goldStar(paints, 5)),
  ),
  cat: badge(
    '猫咪管家',
    'shop',
    { plate: 'pill', colours: ['#ffc07a', '#ee8a42'], edge: '#a8521c', medal: ['#fff6e4', '#ffdcae'] },
    paints =>
      paints.piece('M-7 8C-11 3 -4 -1 0 -1S11 3 7 8C4 11 -4 11 -7 8Z', '#f0805a', { depth: 1.4 }) +
      solid(
        paints,
        oval(-9, -2, 3, 4, '#f0805a') +
          oval(-3.6, -7, 3, 4, '#f0805a') +
          oval(3.6, -7, 3, 4, '#f0805a') +
          oval(9, -2, 3, 4, '#f0805a'),
        {
          depth: 1,
        },
      ),
  ),
} satisfies Record<string, TitleBadge>
export type TitleBadgeName = keyof typeof titleBadges
