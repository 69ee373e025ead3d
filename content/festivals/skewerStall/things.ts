import { chainOf } from '../../art/look'
import { part, productive, timber, together } from '../../art/things'
import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import type { Gradient } from '../../kit/panel'

const fishBall = (x: number, y: number, radius = 19) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${ball('#ffffff', '#fbeedd', '#dcc3a4')}"/>`
const bokChoy = part(
  `<path d="M50 92Q28 92 30 66Q20 44 30 18Q44 8 50 30Q56 8 70 18Q80 44 70 66Q72 92 50 92Z" fill="${down('#5fbf3a', '#3f9a2c')}"/>`,
  `<path d="M50 92Q34 92 36 70L44 34Q50 26 56 34L64 70Q66 92 50 92Z" fill="${down('#dff5c0', '#ffffff')}"/>`,
  '<path d="M43 86Q41 62 47 40M57 86Q59 62 53 40" fill="none" stroke="#a9d98a" stroke-width="2.500"/>',
)
const babyCabbage = part(
  `<path d="M50 96C22 96 14 66 18 40C20 18 34 4 50 4S80 18 82 40C86 66 78 96 50 96Z" fill="${down('#a8d94a', '#eef7b8')}"/>`,
  `<path d="M50 96C34 92 26 62 30 34Q38 14 50 22Q62 14 70 34C74 62 66 92 50 96Z" fill="${down('#d6ee7a', '#fbfde0')}"/>`,
  '<path d="M50 92V34M50 70 38 48M50 70 62 48M50 86 34 66M50 86 66 66" fill="none" stroke="#ffffff" stroke-width="4" stroke-linecap="round"/>',
)

/** A pot with two handles and its broth. */
const hotPot = (broth: Gradient, ...content: Drawing[]) =>
  together(
    part(
      '<rect x="1" y="48" width="98" height="12" rx="6" fill="#8f5a1c"/>',
      `<path d="M9 46H91L84 80Q82 88 72 88H28Q18 88 16 80Z" fill="${down('#f7cf6a', '#c98a2a')}"/><path d="M24 88H76L80 96H20Z" fill="#7d4a24"/>`,
      `<ellipse cx="50" cy="45" rx="42" ry="15" fill="#fff0b8"/><ellipse cx="50" cy="46" rx="37" ry="11.500" fill="${down(...broth)}"/>`,
    ),
    ...content,
  )
const stick = (x: number, tilt: number, ...colours: string[]) => {
  const pieces = colours.map(
    (colour, index) => `<circle cx="50" cy="${8 + index * 12}" r="7.500" fill="${colour}"/>`,
  )
  return part(
    `<g transform="translate(${x - 50} 0) rotate(${tilt} 50 46)"><rect x="48.500" y="-2" width="3" height="50" fill="#c99a58"/>${pieces.join('')}</g>`,
  )
}
const cookedPot = (broth: Gradient, ...colours: string[]) =>
  productive(hotPot(broth, stick(30, -16, ...colours), stick(50, 0, ...colours), stick(70, 16, ...colours)))

/** Pieces on a stick that leans to the right. */
const skewer = (...pieces: string[]) =>
  part(
    `<g transform="rotate(38 50 50)"><rect x="47.500" y="-4" width="5" height="108" rx="2.500" fill="${timber}"/>${pieces.join('')}</g>`,
  )
const round = (y: number, colours: Gradient, radius = 13) =>
  `<circle cx="50" cy="${y}" r="${radius}" fill="${ball('#ffffff', ...colours)}"/>`
const cube = (y: number, colours: Gradient) =>
  `<rect x="36" y="${y - 12}" width="28" height="24" rx="6" fill="${down(...colours)}"/>`
const leaf = (y: number) =>
  `<path d="M50 ${y - 13}Q74 ${y - 14} 70 ${y + 6}Q60 ${y + 14} 50 ${y + 10}Q40 ${y + 14} 30 ${y + 6}Q26 ${y - 14} 50 ${y - 13}Z" fill="${down('#9be05a', '#3f9a2c')}"/>`
const mushroom = (y: number) =>
  `<path d="M32 ${y + 4}Q32 ${y - 13} 50 ${y - 13}T68 ${y + 4}Z" fill="${down('#b9774a', '#7d4426')}"/><rect x="42" y="${y + 3}" width="16" height="9" rx="4" fill="#f5dfc0"/>`
const shrimp = (y: number) =>
  `<path d="M34 ${y + 8}Q30 ${y - 14} 52 ${y - 13}T68 ${y + 8}Q60 ${y - 1} 51 ${y}T34 ${y + 8}Z" fill="${down('#ffa07a', '#ee5030')}"/>`

const beef: Gradient = ['#c9674a', '#7d3020']
const beefSkewer = skewer(cube(20, beef), round(46, ['#8fdc6a', '#3f9a2c'], 10), cube(70, beef))
const platter = together(
  part(
    `<ellipse cx="50" cy="78" rx="47" ry="17" fill="#b8c9d8"/><ellipse cx="50" cy="73" rx="47" ry="17" fill="${down('#ffffff', '#dceaf5')}"/>`,
  ),
  beefSkewer.scaled(0.62).at(-20, -6),
  skewer(shrimp(20), shrimp(46), shrimp(72)).scaled(0.62).at(2, -10),
  skewer(mushroom(20), mushroom(46), mushroom(72)).scaled(0.62).at(24, -4),
)
const bucket = together(
  stick(28, -20, '#ee6a40', '#ffd35c', '#ee6a40'),
  stick(42, -7, '#8fdc6a', '#fbeedd', '#8fdc6a'),
  stick(58, 7, '#a9683a', '#fbeedd', '#a9683a'),
  stick(72, 20, '#ffd35c', '#ee6a40', '#ffd35c'),
  part(
    `<path d="M16 42H84L77 90Q76 96 69 96H31Q24 96 23 90Z" fill="${down('#ff7a5c', '#d9302c')}"/><rect x="11" y="38" width="78" height="10" rx="5" fill="#ffcf4a"/><circle cx="50" cy="70" r="15" fill="#ffffff"/>`,
  ),
  emoji('glowing-star', 24).at(0, 20),
)

/** The skewer stall. */
export const things: Pictures = {
  ...chainOf(
    'activityItem101/stallcart',
    emoji('shopping-bags', 86),
    emoji('luggage', 90),
    productive(emoji('shopping-cart', 96)),
    productive(
      together(
        emoji('ear-of-corn', 36).at(6, -22),
        emoji('leafy-green', 38).at(-14, -20),
        emoji('shopping-cart', 98).at(0, 4),
      ),
    ),
    productive(emoji('delivery-truck', 100)),
  ),
  ...chainOf(
    'activityItem101/meat',
    part(fishBall(34, 62), fishBall(66, 64), fishBall(50, 38)),
    emoji('bacon', 84),
    emoji('poultry-leg', 90),
    emoji('cut-of-meat', 94),
    emoji('meat-on-bone', 98),
  ),
  ...chainOf(
    'activityItem101/greens',
    emoji('leafy-green', 76),
    bokChoy.scaled(0.9),
    babyCabbage.scaled(0.94),
    emoji('brown-mushroom', 92),
    emoji('potato', 94),
    emoji('bell-pepper', 98),
  ),
  ...chainOf('activityItem101/hotpot', hotPot(['#dff1f7', '#a9d6e6'])),
  ...chainOf(
    'activityItem101/cookedpot',
    cookedPot(['#fff6d0', '#f0d890'], '#8fdc6a', '#fbeedd'),
    cookedPot(['#ff9a7a', '#e04a30'], '#fbeedd', '#ffd35c'),
    cookedPot(['#d9a878', '#8a5530'], '#c98a5a', '#fbeedd'),
    cookedPot(['#f03a2a', '#9a1410'], '#ee6a40', '#7d3020'),
    cookedPot(['#ffe27a', '#f0a020'], '#ff9fbd', '#8fdc6a', '#ffffff').glowing('#ffcf4a'),
  ),
  ...chainOf(
    'activityItem101/skewer',
    skewer(leaf(24), leaf(50), leaf(76)),
    skewer(
      cube(20, ['#ffe9a8', '#e59a3a']),
      cube(48, ['#ffe9a8', '#e59a3a']),
      cube(76, ['#ffe9a8', '#e59a3a']),
    ),
    skewer(
      round(20, ['#ffc4d6', '#f2829e']),
      round(46, ['#fbeedd', '#dcc3a4']),
      round(72, ['#ffc4d6', '#f2829e']),
    ),
    skewer(mushroom(20), leaf(46), mushroom(72)),
    skewer(shrimp(20), shrimp(46), shrimp(72)),
    beefSkewer,
    platter,
    bucket,
  ),
  ...chainOf(
    'activityItem101/fame',
    emoji('red-heart', 68),
    emoji('two-hearts', 82),
    emoji('sparkling-heart', 88),
    emoji('heart-with-ribbon', 94),
    emoji('heart-on-fire', 98),
  ),
  ...chainOf(
    'activityItem101/thanks',
    emoji('red-envelope', 80),
    emoji('money-bag', 86),
    emoji('wrapped-gift', 90),
    together(
      emoji('wrapped-gift', 88).at(0, 6),
      emoji('sparkles', 44).at(26, -26),
      emoji('glowing-star', 32).at(-28, -24),
    ),
    together(
      emoji('pickup-truck', 100).at(0, 10),
      emoji('wrapped-gift', 42).at(20, -16),
      emoji('balloon', 40).at(-20, -26),
    ),
  ),
}
