import { ball, type Drawing, down, emoji, type Pictures } from '../../../tools/content/draw'
import { chainOf } from '../look'
import { cart, part, productive, shine, steel, together, wheel } from '../things'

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
  'cart',
  part(pipe(24, 74), pipe(47, 74), pipe(36, 55)),
  part(pipe(14, 82), pipe(36, 82), pipe(58, 82), pipe(25, 64), pipe(47, 64), pipe(36, 46)),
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

/** A house of glass for what is in it. */
const glasshouse = (frame: string, ...plants: Drawing[]) =>
  together(
    part(`<path d="M12 44 50 14 88 44V88H12Z" fill="${down('#eafcff', '#b5e9f2')}"/>`),
    ...plants,
    part(
      `<path d="M12 44 50 14 88 44V88H12ZM31 30V88M50 14V88M69 30V88M12 46H88" fill="#ffffff22" stroke="${frame}" stroke-width="4.500" stroke-linejoin="round"/>`,
      shine(19, 50, 20),
      shine(57, 50, 14),
    ),
  )

const planters = chainOf(
  'planter',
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

export const pictures: Pictures = { ...carts, ...planters }
