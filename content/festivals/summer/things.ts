import { chainOf } from '../../art/look'
import { part, productive, shine, together } from '../../art/things'
import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { down } from '../../kit/fills'
import type { Gradient } from '../../kit/panel'

const face = '#ffffff'

/** A locker with two doors, as there are at beaches. */
const locker = part(
  `<rect x="12" y="4" width="76" height="88" rx="10" fill="${down('#7fdcf0', '#3aa9d6')}"/>`,
  `<rect x="18" y="11" width="30" height="74" rx="5" fill="${down('#fff3c9', '#ffd27a')}"/><rect x="52" y="11" width="30" height="74" rx="5" fill="${down('#fff3c9', '#ffd27a')}"/>`,
  '<path d="M24 20H42M24 27H42M58 20H76M58 27H76" stroke="#e0a04a" stroke-width="4" stroke-linecap="round"/><circle cx="43" cy="50" r="3.500" fill="#d9793a"/><circle cx="57" cy="50" r="3.500" fill="#d9793a"/>',
  '<rect x="18" y="91" width="14" height="6" rx="2" fill="#2b7fa8"/><rect x="68" y="91" width="14" height="6" rx="2" fill="#2b7fa8"/>',
)

/** A fridge with one door or two, and what sticks to it. */
const fridge = (colours: Gradient, width: number, doors: 1 | 2, ...magnets: Drawing[]) => {
  const left = 50 - width / 2
  const gap = doors === 1 ? `M${left} 38H${left + width}` : `M50 6V92M${left} 60H${left + width}`
  const handles = doors === 1 ? `M${left + 9} 18V30M${left + 9} 46V64` : 'M44 26V44M56 26V44'
  return together(
    part(
      `<rect x="${left}" y="5" width="${width}" height="88" rx="12" fill="${down(...colours)}"/>`,
      `<path d="${gap}" stroke="#2c6f8c" stroke-width="2.500" opacity="0.500"/><path d="${handles}" stroke="${face}" stroke-width="5" stroke-linecap="round"/>`,
      `<rect x="${left + 6}" y="92" width="10" height="5" rx="2" fill="#2c6f8c"/><rect x="${left + width - 16}" y="92" width="10" height="5" rx="2" fill="#2c6f8c"/>`,
    ),
    ...magnets,
  )
}

/** A machine with a crank. What it has made stands below. */
const iceMachine = (...cup: Drawing[]) =>
  together(
    part(
      `<path d="M26 8H74L68 36H32Z" fill="${down('#f4fdff', '#a9e2f2')}"/><rect x="22" y="4" width="56" height="8" rx="4" fill="#ff7f6a"/>`,
      `<rect x="24" y="35" width="52" height="13" rx="6" fill="${down('#ff9f8a', '#ee5a48')}"/><rect x="68" y="44" width="12" height="44" rx="4" fill="${down('#ff9f8a', '#e04a3c')}"/>`,
      `<rect x="12" y="84" width="76" height="12" rx="6" fill="${down('#ff9f8a', '#d9402f')}"/><path d="M78 41H92V28" fill="none" stroke="#c78a3a" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/><circle cx="92" cy="25" r="6" fill="#ffd35a"/>`,
      shine(36, 14, 16),
    ),
    ...cup,
  )

/** A clay pot, with what grows out of it. */
const pot = (...plants: Drawing[]) =>
  together(
    ...plants,
    part(
      `<path d="M24 62H76L69 92Q68 96 63 96H37Q32 96 31 92Z" fill="${down('#f5a36a', '#c9643a')}"/><rect x="18" y="52" width="64" height="14" rx="6" fill="${down('#ffbe8a', '#dd7a48')}"/>`,
    ),
  )
/** A seed with its stripes, turned about its middle. */
const sunSeed = (x: number, y: number, turn: number) =>
  `<g transform="translate(${x} ${y}) rotate(${turn})"><path d="M0 -22Q16 2 10 14Q0 24 -10 14Q-16 2 0 -22Z" fill="${down('#6a5262', '#382838')}"/><path d="M-4 -6Q-8 6 -4 14M4 -6Q8 6 4 14" fill="none" stroke="#fff3dc" stroke-width="3" stroke-linecap="round"/></g>`
const hollow = part('<ellipse cx="50" cy="53" rx="29" ry="7" fill="#6d3a22"/>')

export const things: Pictures = {
  ...chainOf('activityItem205/locker', productive(together(locker, emoji('sunglasses', 52).at(0, 16)))),
  ...chainOf(
    'activityItem205/fridge',
    emoji('nut-and-bolt', 74),
    emoji('gear', 82),
    emoji('electric-plug', 88),
    emoji('toolbox', 94),
    productive(fridge(['#a6f0d8', '#4fc4a4'], 52, 1)),
    productive(fridge(['#ffc2a8', '#f5795a'], 74, 2, emoji('red-heart', 24).at(-18, 26))),
    productive(fridge(['#9fd4ff', '#4a8fe0'], 84, 2, emoji('snowflake', 46).at(0, 22))),
    productive(together(emoji('delivery-truck', 100).at(0, 6), emoji('soft-ice-cream', 48).at(-16, -16))),
    productive(together(emoji('hut', 98), emoji('snowflake', 46).at(0, -26))).glowing('#8fdcff'),
  ),
  ...chainOf(
    'activityItem205/summerfruit',
    emoji('lemon', 76),
    emoji('kiwi-fruit', 82),
    emoji('tangerine', 84),
    emoji('banana', 90),
    emoji('coconut', 92),
    emoji('watermelon', 98),
    together(emoji('watermelon', 62).at(0, -16), emoji('bowl-with-spoon', 94).at(0, 12)),
  ),
  ...chainOf(
    'activityItem205/coldice',
    emoji('droplet', 70),
    emoji('sweat-droplets', 82),
    emoji('snowflake', 84),
    emoji('cloud-with-snow', 92),
    emoji('ice', 90),
    together(emoji('ice', 56).at(0, -20), emoji('bucket', 90).at(0, 8)),
    emoji('snow-capped-mountain', 98),
    together(emoji('snowman-without-snow', 96), emoji('sunglasses', 34).at(0, -18)).glowing('#8fdcff'),
  ),
  ...chainOf(
    'activityItem205/sunseed',
    part(sunSeed(34, 40, -24), sunSeed(66, 38, 22), sunSeed(50, 68, 4)),
    emoji('seedling', 84),
    emoji('herb', 90),
    emoji('potted-plant', 96),
    together(emoji('seedling', 84).at(0, 14), emoji('sunflower', 50).at(0, -22)),
  ),
  ...chainOf(
    'activityItem205/icemachine',
    iceMachine(),
    productive(iceMachine(emoji('beverage-box', 42).at(-6, 16))),
    productive(iceMachine(emoji('soft-ice-cream', 44).at(-6, 14))),
    productive(iceMachine(emoji('shaved-ice', 46).at(-6, 14))),
    productive(iceMachine(emoji('ice-cream', 48).at(-6, 14))).glowing('#8fdcff'),
  ),
  ...chainOf(
    'activityItem205/colddrink',
    emoji('beverage-box', 76),
    emoji('soft-ice-cream', 84),
    emoji('bubble-tea', 88),
    emoji('shaved-ice', 90),
    emoji('ice-cream', 92),
    emoji('tropical-drink', 96),
    together(emoji('shaved-ice', 92).at(0, 4), emoji('watermelon', 52).at(22, -20)),
    together(emoji('ice-cream', 94).at(0, 6), emoji('sparkles', 56).at(22, -22)).glowing('#ffcf4a'),
  ),
  ...chainOf(
    'activityItem205/sunpot',
    pot(hollow),
    productive(pot(emoji('sunflower', 58).at(0, -16))),
    productive(pot(emoji('sunflower', 54).at(-18, -14), emoji('sunflower', 54).at(18, -20))),
    productive(together(pot(emoji('sunflower', 74).at(0, -14)), emoji('dove', 46).at(-26, 16))),
    productive(together(pot(emoji('sunflower', 82).at(0, -12)), emoji('sparkles', 40).at(-26, -26))).glowing(
      '#ffcf4a',
    ),
  ),
  ...chainOf(
    'activityItem205/shells',
    emoji('spiral-shell', 76),
    emoji('oyster', 84),
    emoji('coral', 90),
    together(emoji('spiral-shell', 56).at(0, -20), emoji('bucket', 90).at(0, 8)),
    together(emoji('spiral-shell', 76).at(0, 14), emoji('crown', 60).at(0, -24)).glowing('#ffcf4a'),
  ),
  ...chainOf(
    'activityItem205/beachgift',
    together(emoji('envelope', 88).at(0, 4), emoji('palm-tree', 46).at(18, -14)),
    emoji('sunglasses', 88),
    emoji('backpack', 92),
    together(emoji('ring-buoy', 98), emoji('wrapped-gift', 50)),
    together(emoji('sailboat', 100), emoji('wrapped-gift', 44).at(24, 26)).glowing('#ffcf4a'),
  ),
}
