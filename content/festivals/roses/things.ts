import { chainOf } from '../../art/look'
import { part, productive, shine, timber, together } from '../../art/things'
import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { down } from '../../kit/fills'

/** An oven with something in its window. */
const oven = (...inside: Drawing[]) =>
  together(
    part(
      `<rect x="6" y="10" width="88" height="80" rx="16" fill="${down('#ffb3cb', '#ee6d98')}"/>`,
      '<rect x="18" y="89" width="16" height="8" rx="3" fill="#a8385f"/><rect x="66" y="89" width="16" height="8" rx="3" fill="#a8385f"/>',
      '<circle cx="24" cy="22" r="5" fill="#fff6e0"/><circle cx="40" cy="22" r="5" fill="#fff6e0"/><rect x="56" y="18" width="26" height="8" rx="4" fill="#a8385f"/>',
      `<rect x="14" y="33" width="72" height="50" rx="10" fill="#ffe3ec"/><rect x="19" y="38" width="62" height="40" rx="7" fill="${inside.length ? down('#ffd76a', '#ff9a3c') : down('#8a4a63', '#5d2b40')}"/>`,
    ),
    ...inside,
  )

/** A glass dome on a wooden foot, with a plant in it. */
const glass = (...inside: Drawing[]) =>
  together(
    part(
      `<path d="M18 80V42Q18 6 50 6T82 42V80Z" fill="${down('#f2fdff', '#c3ecf6')}"/>`,
      `<ellipse cx="50" cy="80" rx="32" ry="6" fill="#9a6b4a"/>`,
    ),
    ...inside,
    part(
      `<path d="M18 80V42Q18 6 50 6T82 42V80" fill="#ffffff30" stroke="#8fd0e2" stroke-width="4"/><circle cx="50" cy="5" r="5" fill="#8fd0e2"/>`,
      `<path d="M10 80H90L84 95H16Z" fill="${timber}"/>`,
      shine(26, 34, 26),
    ),
  )

/** A large emoji with a small one at its lower right. */
const withBadge = (large: string, small: string, size = 48) =>
  together(emoji(large, 90).at(-4, -4), emoji(small, size).at(24, 24))

export const things: Pictures = {
  ...chainOf(
    'activityItem203/wishboard',
    productive(together(emoji('clipboard', 98), emoji('red-heart', 42).at(0, 8))),
  ),
  ...chainOf(
    'activityItem203/orchard',
    emoji('clutch-bag', 76),
    emoji('basket', 84),
    emoji('bicycle', 94),
    emoji('auto-rickshaw', 94),
    productive(together(emoji('strawberry', 44).at(-4, -24), emoji('pickup-truck', 98).at(0, 10))),
    productive(together(emoji('delivery-truck', 100), emoji('grapes', 38).at(-16, -2))),
    productive(together(emoji('convenience-store', 98), emoji('cherries', 46).at(-24, 24))),
    productive(together(emoji('house-with-garden', 100), emoji('red-apple', 42).at(-28, 26))),
    productive(together(emoji('deciduous-tree', 100), emoji('peach', 46).at(-20, 20))).glowing('#ffcf4a'),
  ),
  ...chainOf(
    'activityItem203/sweetfruit',
    emoji('blueberries', 74),
    emoji('cherries', 80),
    emoji('strawberry', 84),
    emoji('peach', 88),
    emoji('grapes', 92),
    emoji('mango', 94),
    emoji('pineapple', 98),
    together(emoji('grapes', 62).at(0, -18), emoji('basket', 86).at(0, 12)),
  ),
  ...chainOf(
    'activityItem203/baking',
    emoji('egg', 72),
    emoji('glass-of-milk', 82),
    emoji('butter', 88),
    emoji('chestnut', 86),
    emoji('honey-pot', 94),
    emoji('chocolate-bar', 96),
    together(emoji('jar', 98), emoji('candy', 46).at(0, 10)),
  ),
  ...chainOf(
    'activityItem203/oven',
    oven(),
    productive(oven(emoji('cookie', 36).at(0, 8))),
    productive(oven(emoji('waffle', 38).at(0, 8))),
    productive(oven(emoji('cupcake', 40).at(0, 7))),
    productive(oven(emoji('birthday-cake', 42).at(0, 6))).glowing('#ffcf4a'),
  ),
  ...chainOf(
    'activityItem203/dessert',
    emoji('cookie', 72),
    emoji('doughnut', 78),
    emoji('waffle', 84),
    emoji('custard', 86),
    emoji('pie', 90),
    emoji('cupcake', 92),
    emoji('shortcake', 94),
    emoji('birthday-cake', 100).glowing('#ffcf4a'),
  ),
  ...chainOf(
    'activityItem203/rosebush',
    together(emoji('envelope', 84).at(0, 8), emoji('seedling', 40).at(0, -16)),
    emoji('seedling', 84),
    emoji('potted-plant', 90),
    emoji('tulip', 92),
    together(emoji('rose', 76).at(0, -12), emoji('potted-plant', 62).at(0, 20)),
  ),
  ...chainOf(
    'activityItem203/roseglass',
    glass(),
    productive(glass(emoji('rose', 46).at(0, 6))),
    productive(glass(emoji('rose', 46).at(-10, 6), emoji('rose', 46).mirrored().at(10, 2))),
    productive(glass(emoji('bouquet', 58).at(0, 0))),
    productive(glass(emoji('rose', 60), emoji('sparkles', 40).at(12, -14))).glowing('#ff9fbd'),
  ),
  ...chainOf(
    'activityItem203/roses',
    emoji('rose', 78),
    together(emoji('rose', 76).at(-13, 4), emoji('rose', 76).mirrored().at(13, -4)),
    emoji('bouquet', 92),
    together(emoji('bouquet', 64).at(0, -18), emoji('basket', 78).at(0, 16)),
    together(emoji('red-heart', 98), emoji('rose', 66)).glowing('#ff9fbd'),
  ),
  ...chainOf(
    'activityItem203/sweetgift',
    emoji('love-letter', 80),
    withBadge('chocolate-bar', 'ribbon', 56),
    emoji('teddy-bear', 90),
    withBadge('wrapped-gift', 'sparkling-heart'),
    together(emoji('wrapped-gift', 82).at(8, 12), emoji('balloon', 64).at(-20, -16)).glowing('#ffcf4a'),
  ),
}
