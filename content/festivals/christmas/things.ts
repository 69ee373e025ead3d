import { chainOf } from '../../art/look'
import { cart, part, productive, together } from '../../art/things'
import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'

const snow = (x: number, y: number, radius: number) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${ball('#ffffff', '#e6f4ff', '#9cc4e8')}"/>`
const santaHat = part(
  `<path d="M18 70C20 38 40 14 66 16C82 18 90 34 86 52C80 40 72 36 68 38C76 48 80 58 82 70Z" fill="${down('#ff6a5c', '#cf2330')}"/>`,
  `<rect x="9" y="64" width="82" height="22" rx="11" fill="${down('#ffffff', '#d5e5f3')}"/>`,
  `<circle cx="85" cy="54" r="11" fill="${ball('#ffffff', '#f2f8ff', '#b9d2e8')}"/>`,
)
const candyCane = part(
  '<path d="M40 92V36Q40 14 58 14T76 36" fill="none" stroke="#d9485a" stroke-width="19" stroke-linecap="round"/>',
  '<path d="M40 92V36Q40 14 58 14T76 36" fill="none" stroke="#ffffff" stroke-width="15" stroke-linecap="round"/>',
  '<path d="M40 90V36Q40 14 58 14T76 36" fill="none" stroke="#ef3f4f" stroke-width="15" stroke-dasharray="9 10"/>',
)
const gingerbreadHouse = together(
  part(
    `<path d="M20 48H80V90H20Z" fill="${down('#d99252', '#a8632d')}"/>`,
    `<path d="M8 52 50 12 92 52 84 60 50 28 16 60Z" fill="#ffffff"/><path d="M50 24 80 52H20Z" fill="#c27a3e"/>`,
    `<path d="M41 90V72Q41 62 50 62T59 72V90Z" fill="#7d4424"/><path d="M20 90H80" stroke="#ffffff" stroke-width="7" stroke-linecap="round"/>`,
    '<circle cx="30" cy="68" r="5" fill="#ff5f7a"/><circle cx="70" cy="68" r="5" fill="#5fc46a"/><circle cx="16" cy="56" r="4.500" fill="#ffd24a"/><circle cx="84" cy="56" r="4.500" fill="#5fb8f0"/>',
  ),
  emoji('candy', 26).at(0, -4),
)
const sock = (...filling: Drawing[]) =>
  together(
    ...filling,
    part(
      `<path d="M34 34H72V62Q72 72 64 78L44 92Q30 99 20 88Q11 76 24 67L34 60Z" fill="${down('#ff6a5c', '#c41f33')}"/>`,
      '<path d="M24 67Q11 76 20 88Q26 94 33 95Q38 80 24 67Z" fill="#5cb85f"/>',
      `<rect x="27" y="22" width="52" height="18" rx="9" fill="${down('#ffffff', '#d5e5f3')}"/>`,
    ),
  )
const openBox = (...filling: Drawing[]) =>
  together(
    part('<path d="M14 44H86V52H14Z" fill="#8f2334"/>'),
    ...filling,
    part(
      `<path d="M16 50H84V86Q84 92 78 92H22Q16 92 16 86Z" fill="${down('#ff8a6a', '#d63a45')}"/>`,
      `<rect x="10" y="44" width="80" height="13" rx="5" fill="${down('#ffa585', '#e04d50')}"/><rect x="43" y="44" width="14" height="48" fill="#ffd24a"/>`,
    ),
  )

export const things: Pictures = {
  ...chainOf(
    'activityItem201/snowman',
    part(snow(50, 56, 27)),
    part(snow(36, 60, 29), snow(70, 70, 20)),
    productive(emoji('snowman-without-snow', 96)),
    productive(together(emoji('snowman-without-snow', 94).at(8, 0), emoji('broom', 66).at(-24, 8))),
    productive(
      together(emoji('snowman-without-snow', 84).at(12, -6), emoji('snowman-without-snow', 56).at(-24, 20)),
    ),
  ),
  ...chainOf(
    'activityItem201/knitting',
    emoji('yarn', 76),
    emoji('socks', 82),
    emoji('gloves', 86),
    emoji('scarf', 90),
    emoji('coat', 94),
    santaHat.scaled(0.96),
    emoji('santa-claus-light', 92),
    together(emoji('mrs-claus-light', 66).at(17, 10), emoji('santa-claus-light', 70).at(-16, -8)),
  ),
  ...chainOf(
    'activityItem201/firtree',
    emoji('seedling', 70),
    emoji('potted-plant', 80),
    emoji('evergreen-tree', 90),
    emoji('christmas-tree', 94),
    together(emoji('christmas-tree', 84).at(0, 8), emoji('glowing-star', 54).at(0, -28)).glowing(
      '#ffe27a',
      5,
    ),
    together(emoji('christmas-tree', 90).at(0, -4), emoji('wrapped-gift', 46).at(24, 26)),
    together(emoji('crystal-ball', 100), emoji('christmas-tree', 50).at(0, -10)),
    together(emoji('snow-capped-mountain', 100), emoji('christmas-tree', 56).at(0, 18)),
  ),
  ...chainOf(
    'activityItem201/stocking',
    sock(),
    sock(emoji('teddy-bear', 44).at(4, -32)).glowing('#ffd24a', 5),
  ),
  ...chainOf(
    'activityItem201/giftbox',
    openBox(),
    openBox(emoji('teddy-bear', 48).at(-14, -20), emoji('sparkles', 40).at(20, -26)).glowing('#ffd24a', 5),
  ),
  ...chainOf(
    'activityItem201/candy',
    emoji('candy', 76),
    emoji('lollipop', 84),
    emoji('chocolate-bar', 86),
    emoji('cookie', 88),
    candyCane,
    emoji('birthday-cake', 96),
    gingerbreadHouse,
    together(emoji('castle', 98), emoji('lollipop', 50).at(26, 22)),
  ),
  ...chainOf(
    'activityItem201/eve',
    emoji('ribbon', 78),
    emoji('bell', 84),
    emoji('candle', 90),
    emoji('glowing-star', 90),
    emoji('sled', 96),
    emoji('deer', 96),
    together(emoji('sled', 74).at(14, 22), emoji('deer', 70).at(-14, -10)),
  ),
  ...chainOf(
    'activityItem201/plaything',
    emoji('yo-yo', 78),
    emoji('nesting-dolls', 86),
    emoji('teddy-bear', 90),
    emoji('drum', 90),
    emoji('locomotive', 96),
    emoji('carousel-horse', 98),
    emoji('circus-tent', 100),
  ),
  ...chainOf(
    'activityItem201/stove',
    emoji('wood', 80),
    together(emoji('wood', 74).at(0, 20), emoji('fire', 62).at(0, -12)),
    productive(emoji('teapot', 92)),
    productive(cart(['#ff8a6a', '#d63a45'], emoji('teapot', 56).at(-4, -20))),
  ),
  ...chainOf(
    'activityItem201/warmth',
    emoji('glass-of-milk', 80),
    emoji('teacup-without-handle', 82),
    emoji('hot-beverage', 88),
    emoji('steaming-bowl', 90),
    emoji('fondue', 94),
    emoji('pot-of-food', 96),
    together(emoji('fork-and-knife-with-plate', 100), emoji('poultry-leg', 58)),
  ),
}
