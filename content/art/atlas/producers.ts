import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import { chainOf } from '../look'
import { cart, glasshouse, part, productive, shine, steel, timber, together, wheel } from '../things'

/** A steel pipe that lies with one end towards us. */
const pipe = (x: number, y: number) => {
  const side = `<path d="M${x} ${y - 9} ${x + 44} ${y - 25}a9 9 0 0 1 7 17L${x + 4} ${y + 9}Z" fill="${steel}"/>`
  const end = `<circle cx="${x}" cy="${y}" r="10.500" fill="${ball('#ffffff', '#b9c6d6')}"/><circle cx="${x}" cy="${y}" r="5.500" fill="#66748a"/>`
  return side + end
}

const broom = emoji('broom', 56)
const bucket = emoji('bucket', 44)
const sign = (name: string, x: number, y: number, size = 26) => emoji(name, size).at(x, y)

/** A small truck with a picture on its box. */
const truck = (cabin: [string, string], box: [string, string], ...signs: Drawing[]) =>
  together(
    part(
      `<rect x="4" y="22" width="62" height="56" rx="8" fill="${down(...box)}"/>`,
      `<path d="M66 40H82Q88 40 90 46L95 60V74Q95 78 91 78H66Z" fill="${down(...cabin)}"/>`,
      `<path d="M72 46H81Q84 46 85 49L88 59H72Z" fill="${down('#dff6ff', '#8fd2ee')}"/>`,
      `<rect x="2" y="74" width="94" height="7" rx="3.500" fill="#6b5a7a"/>`,
      wheel(24, 82, 12),
      wheel(76, 82, 12),
    ),
    ...signs,
  )

const carts = chainOf(
  'producers/cart',
  part(pipe(17, 76), pipe(40, 76), pipe(29, 57)),
  part(pipe(14, 82), pipe(36, 82), pipe(58, 82), pipe(25, 64), pipe(47, 64), pipe(36, 46))
    .scaled(0.86)
    .at(-9, 0),
  cart(['#dfe8f2', '#9fb0c3']),
  productive(cart(['#8fd8ff', '#3f9fe0'], broom.at(-14, -16).turned(20), bucket.at(12, -14))),
  productive(
    cart(
      ['#c9a4ff', '#8a5fd6'],
      broom.at(-22, -18).turned(20),
      bucket.at(2, -14),
      sign('sponge', 24, -16, 36),
      sign('lotion-bottle', -8, -24, 34),
    ),
  ),
  productive(together(emoji('auto-rickshaw', 92), emoji('broom', 40).at(-26, -24).turned(-20))),
  productive(truck(['#ffd35c', '#f39a2a'], ['#9fe6ff', '#3f9fe0'], sign('bubbles', -15, 0, 44))),
  productive(
    truck(
      ['#ffe27a', '#f0a020'],
      ['#fff3b8', '#f7bf3a'],
      sign('glowing-star', -15, 0, 42),
      sign('sparkles', 26, -32, 30),
    ),
  ),
)

const packet = (front: [string, string], picture: Drawing) =>
  together(
    part(
      `<path d="M22 16H78L80 88Q80 92 76 92H24Q20 92 20 88Z" fill="${down(...front)}"/>`,
      `<path d="M22 10 27 15 32 10 37 15 42 10 47 15 52 10 57 15 62 10 67 15 72 10 78 15V24H22Z" fill="#ffffff"/>`,
      `<circle cx="50" cy="56" r="21" fill="#fff8e6"/>`,
    ),
    picture.at(0, 5),
  )
const trowel = part(
  `<path d="M38 46 54 62C50 80 30 92 14 88C10 72 20 52 38 46Z" fill="${steel}"/>`,
  `<path d="M46 54 60 40" stroke="#8795a8" stroke-width="7" stroke-linecap="round"/>`,
  `<path d="M60 40 84 16" stroke="${down('#ff9f7a', '#d9502c')}" stroke-width="14" stroke-linecap="round"/><path d="M64 36 84 16" stroke="#e8633c" stroke-width="14" stroke-linecap="round"/><path d="M66 30 80 16" stroke="#ffb79c" stroke-width="4" stroke-linecap="round"/>`,
)

const planters = chainOf(
  'producers/planter',
  packet(['#ffe9a8', '#f2b949'], emoji('seedling', 34)),
  trowel,
  together(emoji('basket', 90).at(0, 6), trowel.scaled(0.5).at(14, -20), emoji('herb', 44).at(-16, -22)),
  productive(
    cart(['#b9ec7e', '#5fb52f'], emoji('potted-plant', 46).at(-22, -16), emoji('tulip', 44).at(12, -16)),
  ),
  productive(
    cart(
      ['#ffd0dc', '#ee7fa0'],
      emoji('umbrella-on-ground', 70).at(2, -18),
      emoji('potted-plant', 40).at(-26, -12),
      emoji('strawberry', 30).at(14, -8),
    ),
  ),
  productive(glasshouse('#ffffff', emoji('tulip', 44).at(-18, 20), emoji('potted-plant', 44).at(18, 20))),
  productive(
    glasshouse(
      '#f0b540',
      emoji('sunflower', 46).at(-18, 18),
      emoji('deciduous-tree', 52).at(16, 12),
      emoji('butterfly', 26).at(-6, -12),
    ),
  ),
  productive(
    together(
      emoji('rainbow', 92).at(0, -14),
      emoji('cloud', 92).at(0, 24),
      emoji('deciduous-tree', 44).at(0, -8),
      emoji('hibiscus', 30).at(-26, 4),
      emoji('sunflower', 32).at(26, 2),
    ),
  ),
)

const spoon = part(
  `<path d="M46 46 84 84" stroke="#a9683a" stroke-width="11" stroke-linecap="round"/><path d="M46 44 82 80" stroke="#d99a5b" stroke-width="6" stroke-linecap="round"/>`,
  `<ellipse cx="32" cy="32" rx="25" ry="19" fill="${timber}" transform="rotate(45 32 32)"/><ellipse cx="31" cy="31" rx="17" ry="11" fill="#9a5d30" transform="rotate(45 31 31)"/>`,
)
const pot = part(
  `<rect x="2" y="46" width="96" height="11" rx="5.500" fill="#4d5a78"/><path d="M14 40H86V76Q86 90 72 90H28Q14 90 14 76Z" fill="${down('#ff8f72', '#d9432c')}"/>`,
  `<path d="M12 40Q16 22 50 22T88 40Z" fill="${down('#ffd0c2', '#f0775a')}"/><circle cx="50" cy="18" r="7" fill="${ball('#6c6480', '#3b3450')}"/><rect x="10" y="37" width="80" height="7" rx="3.500" fill="#b83220"/>`,
  shine(24, 52, 24),
)
const oven = together(
  part(
    `<rect x="8" y="8" width="84" height="84" rx="11" fill="${down('#ffe9c9', '#f0b06a')}"/><rect x="16" y="32" width="68" height="50" rx="8" fill="#6b3f1d"/><rect x="21" y="37" width="58" height="40" rx="5" fill="${down('#ff9a3c', '#ffd35c')}"/>`,
    '<circle cx="22" cy="20" r="5" fill="#f5673f"/><circle cx="37" cy="20" r="5" fill="#f5673f"/><rect x="54" y="15" width="28" height="10" rx="4" fill="#7ff0c0"/><rect x="24" y="27" width="52" height="5" rx="2.500" fill="#ffffff"/>',
  ),
  emoji('bread', 36).at(0, 9),
)
const stove = together(
  part(
    `<rect x="6" y="44" width="88" height="48" rx="9" fill="${down('#8fe0d0', '#3fa898')}"/><rect x="2" y="38" width="96" height="10" rx="5" fill="#3b4560"/>`,
    `<rect x="24" y="60" width="52" height="25" rx="5" fill="#2c5a58"/><rect x="28" y="64" width="44" height="17" rx="3" fill="${down('#ff9a3c', '#ffd35c')}"/><circle cx="16" cy="54" r="4" fill="#ffffff"/><circle cx="84" cy="54" r="4" fill="#ffffff"/>`,
  ),
  emoji('pot-of-food', 46).at(-22, -32),
  emoji('cooking', 44).at(24, -28),
)

/** A shop front: striped awning, door and window. */
const shopFront = (stripe: string, wall: [string, string], ...signs: Drawing[]) =>
  together(
    part(
      `<rect x="10" y="22" width="80" height="70" rx="5" fill="${down(...wall)}"/>`,
      `<rect x="18" y="54" width="36" height="26" rx="4" fill="${down('#dff6ff', '#8fd2ee')}"/><rect x="61" y="52" width="22" height="40" rx="4" fill="#9a5d30"/><circle cx="66" cy="73" r="2.500" fill="#ffd35c"/>`,
      awning(stripe, 30),
    ),
    ...signs,
  )

function awning(stripe: string, y: number): string {
  return [0, 1, 2, 3, 4, 5]
    .map(index => {
      const x = 5 + index * 15
      return `<path d="M${x} ${y}H${x + 15}V${y + 14}a7.500 7.500 0 0 1 -15 0Z" fill="${index % 2 ? '#ffffff' : stripe}"/>`
    })
    .join('')
}

const kitchens = chainOf(
  'producers/kitchen',
  spoon,
  emoji('fork-and-knife-with-plate', 90),
  pot,
  productive(
    cart(['#ffb79c', '#ee5f3c'], emoji('pot-of-food', 48).at(-20, -18), emoji('croissant', 40).at(14, -12)),
  ),
  productive(oven),
  productive(stove),
  productive(shopFront('#f5673f', ['#fff0d0', '#f2cf92'], emoji('steaming-bowl', 40).at(0, -34))),
  productive(
    shopFront(
      '#e3a02e',
      ['#f4d9ff', '#b98ae0'],
      emoji('fork-and-knife-with-plate', 38).at(0, -33),
      emoji('glowing-star', 24).at(-30, -36),
      emoji('glowing-star', 24).at(30, -36),
    ),
  ),
)

const rope = part(
  ...[0, 1, 2, 3].map(index => {
    const y = 76 - index * 13
    return `<ellipse cx="50" cy="${y}" rx="${38 - index * 2}" ry="15" fill="none" stroke="#a9683a" stroke-width="13"/><ellipse cx="50" cy="${y - 1}" rx="${38 - index * 2}" ry="15" fill="none" stroke="#ecc48a" stroke-width="9" stroke-dasharray="7 2.500"/>`
  }),
)
const boats = chainOf(
  'producers/boat',
  rope,
  emoji('ring-buoy', 90),
  emoji('anchor', 92),
  productive(emoji('canoe', 96)),
  productive(emoji('sailboat', 98)),
  productive(emoji('speedboat', 100)),
  productive(emoji('motor-boat', 100)),
  productive(together(emoji('ship', 100), emoji('glowing-star', 30).at(-30, -30))),
)

const plank = (y: number, tilt: number) =>
  `<g transform="rotate(${tilt} 50 ${y})"><rect x="6" y="${y - 7}" width="88" height="14" rx="4" fill="${timber}"/><path d="M16 ${y - 2}H60M40 ${y + 3}H84" stroke="#a9683a" stroke-width="2.500" stroke-linecap="round"/></g>`
const helmet = part(
  `<path d="M12 64Q12 18 50 18T88 64Z" fill="${down('#ffe27a', '#f5a52a')}"/><path d="M40 20Q50 10 60 20V62H40Z" fill="${down('#fff0b0', '#ffc23d')}"/>`,
  '<path d="M26 60Q26 34 36 26M74 60Q74 34 64 26" fill="none" stroke="#d98a1c" stroke-width="4" stroke-linecap="round"/>',
  `<path d="M4 66Q50 52 96 66Q98 80 88 80Q50 68 12 80Q2 80 4 66Z" fill="${down('#ffd35c', '#e8902a')}"/>`,
)
const workshops = chainOf(
  'producers/workshop',
  emoji('wood', 88),
  part(plank(80, 0), plank(64, -5), plank(48, 4), plank(32, -3)),
  helmet,
  productive(
    cart(['#ffe08a', '#eaa22c'], emoji('carpentry-saw', 46).at(-20, -18), emoji('wood', 40).at(14, -14)),
  ),
  productive(together(emoji('hut', 96), emoji('hammer', 36).at(0, 24))),
  productive(emoji('building-construction', 98)),
  productive(emoji('factory', 98)),
  productive(
    together(
      emoji('office-building', 98),
      emoji('straight-ruler', 40).at(-26, 26),
      emoji('pencil', 34).at(-28, -28),
    ),
  ),
)

const flags = part(
  '<path d="M4 22Q50 48 96 22" fill="none" stroke="#8a5530" stroke-width="4" stroke-linecap="round"/>',
  ...(
    [
      [12, 27, '#f5673f'],
      [31, 33, '#ffc23d'],
      [50, 35, '#59b7e8'],
      [69, 33, '#7ccf4f'],
      [88, 27, '#ff9fbd'],
    ] as const
  ).map(([x, y, colour]) => `<path d="M${x - 8.5} ${y}H${x + 8.5}L${x} ${y + 34}Z" fill="${colour}"/>`),
)
const board = together(
  part(
    '<rect x="45" y="56" width="10" height="40" rx="4" fill="#8a5530"/>',
    `<rect x="6" y="14" width="88" height="48" rx="9" fill="${timber}"/><rect x="13" y="21" width="74" height="34" rx="5" fill="#fff3d6"/>`,
  ),
  emoji('red-heart', 26).at(0, -12),
)
const roof = part(
  '<path d="M12 40V94M88 40V94" stroke="#a9683a" stroke-width="7" stroke-linecap="round"/>',
  `<path d="M14 14H86L95 44H5Z" fill="#f04f3c"/><path d="M28 14H42L38 44H21ZM57 14H71L79 44H62Z" fill="#ffffff"/>`,
  awning('#f04f3c', 42),
)
const stall = together(
  part('<path d="M12 30V92M88 30V92" stroke="#a9683a" stroke-width="6" stroke-linecap="round"/>'),
  emoji('teddy-bear', 34).at(-18, 6),
  emoji('love-letter', 30).at(16, 8),
  part(
    `<rect x="6" y="68" width="88" height="26" rx="6" fill="${timber}"/><path d="M10 8H90L95 24H5Z" fill="#f04f3c"/>`,
    awning('#f04f3c', 22),
  ),
)
const markets = chainOf(
  'producers/market',
  flags.scaled(0.92),
  board,
  roof,
  productive(stall),
  productive(emoji('convenience-store', 98)),
  productive(emoji('department-store', 100)),
  productive(together(emoji('fountain', 98), emoji('dove', 30).at(-32, -28))),
  productive(
    together(
      emoji('ferris-wheel', 76).at(12, -12),
      emoji('circus-tent', 54).at(-22, 20),
      emoji('balloon', 28).at(-34, -28),
    ),
  ),
)

export const pictures: Pictures = {
  ...carts,
  ...planters,
  ...kitchens,
  ...boats,
  ...workshops,
  ...markets,
}
