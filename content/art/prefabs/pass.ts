import { qualityTones } from '../../drawings/events/stage'
import { type Drawing, drawn, emoji, type Pictures, stack } from '../../kit/draw'
import { Paints } from '../../kit/paints'
import { type Gradient, panel } from '../../kit/panel'
import { at } from '../../kit/shapes'

/** Where the number of a level stands: a rosette, red once it is reached. */
function rosette([light, middle, dark]: [string, string, string]): Drawing {
  const paints = new Paints()
  const leaves = Array.from({ length: 10 }, (_, n) =>
    at(50, 50, '<circle cy="-33" r="14"/>', { turn: n * 36 }),
  ).join('')
  const flower = (look: string, more = '') =>
    `<g ${look}>${leaves}<circle cx="50" cy="50" r="36"/></g>${more}`
  const body = [
    `<g transform="translate(0 4)">${flower(`fill="${dark}" stroke="${dark}" stroke-width="5"`)}</g>`,
    flower('fill="#ffffff" stroke="#ffffff" stroke-width="5"'),
    flower(`fill="${paints.ball(light, middle, dark)}"`),
    `<circle cx="50" cy="50" r="29" fill="${middle}" opacity=".6"/>`,
  ]
  return drawn(paints.svg(100, 104, body.join('')))
}

const column = (fill: Gradient) => panel({ radius: 24, fill })

/** A card that is sold for a season. */
const sold = (fill: Gradient, edge: string, sign: string) =>
  stack(
    360,
    230,
    panel({ radius: 30, width: 350, height: 210, fill, rim: [7, '#ffffff'], edge: [9, edge], shadow: 12 }),
    emoji('glowing-star', 40).at(-140, -70),
    emoji('glowing-star', 40).at(140, -70),
    emoji(sign, 124).shaded(4).at(0, -6),
  )

/** What all season passes share. */
export const pictures: Pictures = {
  'pass/reached': rosette(['#ff9f8a', '#f2604a', '#c83a2c']),
  'pass/ahead': rosette(['#dbe6f4', '#a9bfdc', '#7f99bd']),
  'pass/free': column(['#ecf6cf', '#dff0bb']),
  'pass/silver': column(['#dfeaf8', '#cfdff3']),
  'pass/gold': column(['#fff0b8', '#ffdf95']),
  ...Object.fromEntries(
    qualityTones.map(([light], quality) => [
      `pass/tile${quality}`,
      panel({ radius: 22, fill: ['#fffdf6', light], rim: [4, '#ffffff'], edge: [4, '#00000022'] }),
    ]),
  ),
  'pass/silverCard': sold(['#e6f0fc', '#8fb2dd'], '#5b80b0', 'crown'),
  'pass/goldCard': sold(['#ffe79a', '#ffa83a'], '#c9731a', 'crown'),
  'pass/night': panel({
    radius: 36,
    fill: ['#5a63d6', '#3a3c9e'],
    rim: [6, '#ffd884'],
    edge: [7, '#d9a45d'],
  }),
  'pass/rewards': emoji('wrapped-gift', 52),
  'pass/tasks': emoji('clipboard', 52),
  'pass/draw': emoji('joker', 52),
  'pass/clock': emoji('alarm-clock', 38),
  'pass/trophy': emoji('trophy', 48),
  'pass/crown': emoji('crown', 66),
  'pass/lock': emoji('locked', 40),
}
