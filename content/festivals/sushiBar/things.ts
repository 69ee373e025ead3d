import { chainOf } from '../../art/look'
import { part, productive, together } from '../../art/things'
import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import type { Gradient } from '../../kit/panel'

const seaweed = (...colours: Gradient) =>
  part(
    `<path d="M50 94Q30 76 40 58T32 18M50 94Q54 70 48 52T56 8M50 94Q72 78 62 58T74 22" fill="none" stroke="${colours[1]}" stroke-width="17" stroke-linecap="round"/>`,
    `<path d="M50 92Q31 76 41 58T33 19M50 92Q54 70 48 52T56 10M50 92Q71 78 61 58T73 23" fill="none" stroke="${colours[0]}" stroke-width="9" stroke-linecap="round"/>`,
  )
const spines = Array.from({ length: 18 }, (_, index) => index * 20)
const urchin = part(
  ...spines.map(
    turn =>
      `<path transform="rotate(${turn} 50 52)" d="M45 24L50 4L55 24Z" fill="#4a3a78" stroke="#33265c" stroke-width="1.500"/>`,
  ),
  `<circle cx="50" cy="52" r="31" fill="${ball('#9a80d8', '#5d4796', '#33265c')}"/>`,
  '<circle cx="40" cy="50" r="4.500" fill="#ffffff"/><circle cx="60" cy="50" r="4.500" fill="#ffffff"/><circle cx="41" cy="51" r="2.400" fill="#221840"/><circle cx="59" cy="51" r="2.400" fill="#221840"/><path d="M45 60q5 5 10 0" fill="none" stroke="#ffffff" stroke-width="3" stroke-linecap="round"/>',
)

const shreds = part(
  '<path d="M18 66Q34 34 52 60T84 50M16 54Q38 78 54 46T82 66M24 76Q46 50 60 74T80 40M26 44Q40 34 50 50T76 76" fill="none" stroke="#2f8a4a" stroke-width="9" stroke-linecap="round"/>',
  '<path d="M18 65Q34 33 52 59T84 49M24 75Q46 49 60 73T80 39" fill="none" stroke="#7fd06a" stroke-width="4" stroke-linecap="round"/>',
)
const roe = part(
  ...[
    [30, 62],
    [50, 66],
    [70, 62],
    [40, 46],
    [60, 46],
    [50, 28],
    [24, 76],
    [76, 76],
    [50, 82],
  ].map(
    ([x, y]) => `<circle cx="${x}" cy="${y}" r="12.500" fill="${ball('#ffe2b0', '#ff9a4a', '#e8552e')}"/>`,
  ),
)
/** A slice of fish with its stripes. */
const fillet = (flesh: Gradient, stripes: string) =>
  part(
    `<path d="M10 60Q14 28 50 24Q86 22 92 44Q94 58 74 66Q46 80 22 78Q8 76 10 60Z" fill="${down(...flesh)}"/>`,
    `<path d="M28 36Q24 54 32 74M46 27Q42 48 52 72M64 25Q62 44 72 65" fill="none" stroke="${stripes}" stroke-width="5" stroke-linecap="round"/>`,
  )
const salmon = fillet(['#ffb27a', '#f5713a'], '#ffe3c4')
const eel = part(
  `<rect x="8" y="34" width="84" height="34" rx="13" fill="${down('#c9793a', '#70350f')}"/>`,
  '<path d="M2 44H98M2 58H98" stroke="#ecc88a" stroke-width="4" stroke-linecap="round" opacity="0.800"/>',
  '<path d="M22 39l9 22M40 39l9 22M58 39l9 22M75 39l7 20" stroke="#4a1f08" stroke-width="4" stroke-linecap="round"/>',
)
const belly = fillet(['#ff9fae', '#e5476a'], '#ffe9ec')
const threeBellies = together(
  belly.scaled(0.7).at(-15, -18),
  belly.scaled(0.7).at(14, -2),
  belly.scaled(0.7).at(-12, 18),
)
/** The ingredients, from the first level to the last. Rolls and boxes use them, too. */
const ingredients = [
  shreds,
  roe,
  emoji('fried-shrimp', 92),
  emoji('fish-cake-with-swirl', 88),
  salmon,
  emoji('crab', 96),
  eel,
  threeBellies,
]

const grains = (path: string) =>
  `<path d="${path}" fill="${down('#ffffff', '#e9eef6')}" stroke="#cfd9e8" stroke-width="2.500" stroke-linejoin="round"/>`
const sheet = (x: number, y: number) =>
  `<g transform="translate(${x} ${y})"><path d="M4 14L58 4L70 50L14 62Z" fill="${down('#3f7a5a', '#173f35')}" stroke="#0f2c28" stroke-width="3" stroke-linejoin="round"/><path d="M16 24l34 -6M20 38l36 -6M24 50l32 -6" stroke="#6fae84" stroke-width="2.500" stroke-linecap="round" opacity="0.700"/></g>`
const tub = part(
  grains('M16 50Q18 22 50 20T84 50Z'),
  `<path d="M8 48H92L86 80Q84 88 74 88H26Q16 88 14 80Z" fill="${down('#f0c485', '#b9793a')}"/><path d="M10 60H90M13 76H87" stroke="#7d4a24" stroke-width="4" opacity="0.600"/>`,
)
const cone = part(
  `<path d="M18 40L82 40L54 95Q50 99 46 95Z" fill="${down('#3f7a5a', '#12352e')}"/><path d="M30 42L52 92M46 42L52 78" stroke="#6fae84" stroke-width="3" opacity="0.600"/>`,
)
const coneRice = part(grains('M18 42Q16 24 34 26Q40 14 54 21Q70 15 73 28Q86 28 82 42Q50 52 18 42Z'))
const handRoll = (filling?: Drawing) =>
  together(coneRice, ...(filling ? [filling.scaled(0.64).at(0, -22)] : []), cone)

const lacquer = part(
  `<path d="M6 34H94V78Q94 88 84 88H16Q6 88 6 78Z" fill="${down('#3a2a3c', '#1c1220')}"/><rect x="4" y="14" width="92" height="66" rx="12" fill="#d9343f"/><rect x="10" y="20" width="80" height="54" rx="8" fill="#5a1420"/>`,
  grains('M14 30Q14 24 20 24H80Q86 24 86 30V64Q86 70 80 70H20Q14 70 14 64Z'),
)
/** A carrot in the shape of a flower. */
const carrot = part(
  ...[0, 72, 144, 216, 288].map(
    turn =>
      `<ellipse transform="rotate(${turn} 78 30)" cx="78" cy="19" rx="8" ry="10" fill="#ff8f2e" stroke="#e0691a" stroke-width="1.500"/>`,
  ),
  '<circle cx="78" cy="30" r="6" fill="#ffd35c"/>',
)
const bento = (filling: Drawing) => together(lacquer, filling.scaled(0.6).at(-10, -2), carrot)

const piece = emoji('puzzle-piece', 66)
const photo = part(
  `<rect x="12" y="10" width="76" height="82" rx="6" fill="#ffffff" stroke="#d8c7a8" stroke-width="3"/><rect x="20" y="18" width="60" height="54" fill="${down('#bfe9ff', '#4fa8dc')}"/>`,
)

export const things: Pictures = {
  ...chainOf(
    'activityItem206/yacht',
    productive(emoji('motor-boat', 92)),
    productive(emoji('speedboat', 94)),
    productive(emoji('sailboat', 96)),
    productive(emoji('ferry', 98)),
    productive(emoji('passenger-ship', 100)),
  ),
  ...chainOf(
    'activityItem206/catch',
    seaweed('#6fc46a', '#2f7d4a').scaled(0.86),
    urchin.scaled(0.92),
    emoji('shrimp', 84),
    emoji('tropical-fish', 92),
    emoji('squid', 94),
    emoji('octopus', 96),
    emoji('lobster', 98),
    together(emoji('fish', 98).at(0, 8), emoji('crown', 44).at(-18, -26)),
  ),
  ...chainOf('activityItem206/slice', ...ingredients),
  ...chainOf(
    'activityItem206/ricemill',
    productive(emoji('sheaf-of-rice', 90)),
    productive(emoji('amphora', 92)),
    productive(emoji('pot-of-food', 96)),
    productive(emoji('convenience-store', 98)),
  ),
  ...chainOf(
    'activityItem206/rice',
    part(grains('M22 72Q18 52 34 48Q38 32 54 38Q70 34 70 50Q84 56 78 72Q50 82 22 72Z')),
    emoji('rice-ball', 84),
    emoji('cooked-rice', 92),
    tub,
  ),
  ...chainOf(
    'activityItem206/nori',
    part(sheet(14, 18)),
    part(sheet(22, 30), sheet(16, 18), sheet(10, 6)),
    part(
      `<path d="M20 30H78V72H20Z" fill="${down('#3f7a5a', '#12352e')}"/><ellipse cx="20" cy="51" rx="10" ry="21" fill="#2a5c48"/><ellipse cx="78" cy="51" rx="12" ry="21" fill="#6fae84"/><ellipse cx="78" cy="51" rx="7" ry="13" fill="#173f35"/>`,
    ),
    together(part(sheet(14, 0)), emoji('wrapped-gift', 62).at(0, 18)),
  ),
  ...chainOf('activityItem206/base', handRoll(), lacquer),
  ...chainOf('activityItem206/handroll', ...ingredients.map(handRoll)),
  ...chainOf('activityItem206/bento', ...ingredients.map(bento)),
  ...chainOf(
    'activityItem206/puzzle',
    piece,
    together(piece.scaled(0.86).at(-18, -14), piece.scaled(0.86).turned(90).at(18, 16)),
    together(photo.faded(0.45), piece.at(-10, 12)),
    together(photo, piece.scaled(0.76).at(14, 16)),
    together(photo, emoji('smiling-face', 48).at(0, -6)).glowing('#ffcf4a'),
  ),
}
