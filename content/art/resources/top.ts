import { ball, down, emoji, type Pictures, stack, svg } from '../../../tools/content/draw'
import { white } from '../look'

const disc = (size: number, radius: number, look: string) =>
  svg(size, size, `<circle cx="${size / 2}" cy="${size / 2}" r="${radius}" ${look}/>`)

const sun = `fill="${down('#ffb37a', '#f5673f')}"`
const groove = `fill="none" stroke="#5b3a22" stroke-width="9"`
const filling = `fill="none" stroke="${down('#fff07a', '#ffc21f')}" stroke-width="9"`

/** The player's avatar until there is another: the heroine, before a bright sky. */
const portrait = svg(
  80,
  80,
  '<clipPath id="round"><circle cx="40" cy="40" r="40"/></clipPath>',
  '<g clip-path="url(#round)">',
  `<rect width="80" height="80" fill="${down('#a9e4fb', '#e8f8d0')}"/>`,
  `<g transform="translate(1 8) scale(2.45)"><emoji name="woman-light"/></g>`,
  '</g>',
)

const star = emoji('star', 40)

/** The bar across the top of the screen, and the signs of what it counts. */
export const pictures: Pictures = {
  'ui/common/icon_coin': emoji('coin', 60).shaded(2),
  'ui/common/icon_diamond': emoji('gem-stone', 60).shaded(2),
  'ui/common/icon_energy': emoji('high-voltage', 60).shaded(2),

  'top/portrait': portrait,
  /** The level stands on a sun, and its experience runs round it in a groove. */
  'top/level': stack(
    88,
    88,
    disc(88, 43, 'fill="#d9a45d"').at(0, 4),
    disc(88, 43, `fill="${white}"`),
    disc(88, 35, groove),
    disc(88, 31, sun),
    disc(88, 29, `fill="${ball('#ffffff66', '#ffffff00')}"`),
  ).shaded(2),
  'top/experience': disc(88, 35, filling),
  'top/star': star,
}
