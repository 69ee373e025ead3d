import { emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import { chainOf } from '../look'
import { brass, part, shine, timber, together } from '../things'

const stool = part(
  '<path d="M28 52 18 92M72 52 82 92M50 54V90" stroke="#8a5530" stroke-width="9" stroke-linecap="round"/><path d="M24 72H76" stroke="#a9683a" stroke-width="6"/>',
  `<ellipse cx="50" cy="50" rx="36" ry="13" fill="#a9683a"/><ellipse cx="50" cy="45" rx="36" ry="13" fill="${timber}"/>`,
)
const table = together(
  part(
    '<path d="M18 52V92M82 52V92" stroke="#8a5530" stroke-width="10" stroke-linecap="round"/>',
    `<rect x="3" y="42" width="94" height="14" rx="6" fill="${timber}"/>`,
    '<path d="M30 42H70L76 66 63 60 50 68 37 60 24 66Z" fill="#f4796a"/><path d="M30 42H70L71.500 48H28.500Z" fill="#ffffff" opacity="0.5"/>',
  ),
  emoji('tulip', 38).at(0, -24),
)
const books = (y: number, ...colours: string[]) =>
  colours
    .map((colour, index) => {
      const height = 15 + ((index * 5) % 7)
      return `<rect x="${20 + index * 10}" y="${y - height}" width="9" height="${height}" rx="2" fill="${colour}"/>`
    })
    .join('')
const bookshelf = part(
  `<rect x="10" y="6" width="80" height="88" rx="7" fill="${timber}"/><rect x="17" y="13" width="66" height="74" rx="3" fill="#7d4a24"/>`,
  books(36, '#f5673f', '#ffc23d', '#59b7e8', '#7ccf4f', '#b38af0', '#ff9fbd'),
  books(62, '#7ccf4f', '#f5673f', '#fff0d0', '#59b7e8'),
  books(87, '#ffc23d', '#b38af0', '#ff9fbd', '#f5673f', '#59b7e8', '#7ccf4f'),
  '<path d="M17 38H83M17 64H83" stroke="#d99a5b" stroke-width="5"/><circle cx="71" cy="54" r="7" fill="#8fd8ff"/>',
)
const wardrobe = part(
  '<path d="M20 88V96M80 88V96" stroke="#7d4a24" stroke-width="8" stroke-linecap="round"/>',
  `<path d="M10 18Q50 -4 90 18V90H10Z" fill="${down('#fff3df', '#f0c58e')}"/><path d="M10 18Q50 -4 90 18V24H10Z" fill="#d9924f"/>`,
  '<rect x="17" y="30" width="30" height="52" rx="5" fill="#ffe3bd" stroke="#d9924f" stroke-width="3"/><rect x="53" y="30" width="30" height="52" rx="5" fill="#ffe3bd" stroke="#d9924f" stroke-width="3"/>',
  `<circle cx="43" cy="58" r="3.500" fill="${brass}"/><circle cx="57" cy="58" r="3.500" fill="${brass}"/>`,
)
const livingRoom = together(
  part(
    `<rect x="3" y="6" width="94" height="84" rx="12" fill="${down('#ffeac4', '#ffd59a')}"/><path d="M3 74H97V80Q97 90 87 90H13Q3 90 3 80Z" fill="${timber}"/>`,
    '<ellipse cx="48" cy="82" rx="36" ry="6" fill="#f4796a"/>',
  ),
  emoji('framed-picture', 32).at(-16, -22),
  emoji('couch-and-lamp', 76).at(2, 8),
  emoji('potted-plant', 28).at(-34, 20),
)

const deskLamp = part(
  '<path d="M34 24 66 44 48 78" fill="none" stroke="#8795a8" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>',
  '<path d="M6 54 30 72 8 92Z" fill="#fff3a8" opacity="0"/><path d="M20 42 4 74H58L44 40Z" fill="#fff3a8" opacity="0.65"/>',
  `<path d="M12 42Q16 14 40 12L52 34Q40 50 12 42Z" fill="${down('#7fe0d0', '#2fa89a')}"/>`,
  `<rect x="28" y="78" width="44" height="13" rx="6" fill="${down('#7fe0d0', '#2fa89a')}"/><circle cx="66" cy="44" r="6" fill="${brass}"/>`,
)
const streetLamp = part(
  `<circle cx="50" cy="26" r="26" fill="#fff3a8" opacity="0.600"/>`,
  '<rect x="46" y="42" width="8" height="48" fill="#4d5a78"/><rect x="34" y="86" width="32" height="9" rx="4" fill="#3b4560"/><path d="M32 56H68" stroke="#4d5a78" stroke-width="5" stroke-linecap="round"/>',
  `<path d="M36 14H64L58 42H42Z" fill="${down('#fffbd0', '#ffc94a')}"/><path d="M32 15 50 2 68 15Z" fill="#3b4560"/><rect x="40" y="40" width="20" height="5" rx="2" fill="#3b4560"/>`,
)
const candles = [16, 33, 50, 67, 84].map(x => {
  const y = 56 - Math.abs(x - 50) * 0.2
  return `<rect x="${x - 3.5}" y="${y - 12}" width="7" height="13" rx="2" fill="#fff8e6"/><path d="M${x} ${y - 24}q5 6 0 11q-5 -5 0 -11Z" fill="#ffb02e"/><path d="M${x} ${y + 8}l5 8-5 8-5-8Z" fill="${down('#dff8ff', '#6cc6f5')}"/>`
})
const chandelier = part(
  '<circle cx="50" cy="46" r="46" fill="#fff3a8" opacity="0.45"/>',
  `<path d="M50 2V52M16 50Q30 70 50 62T84 50M33 52Q42 62 50 58T67 52" fill="none" stroke="#e3a02e" stroke-width="5" stroke-linecap="round"/>`,
  ...candles,
  `<circle cx="50" cy="74" r="8" fill="${ball('#ffffff', '#8fdcff', '#3f9fe0')}"/><path d="M50 82l5 8-5 9-5-9Z" fill="${down('#dff8ff', '#6cc6f5')}"/>`,
)

const roof = part(
  `<rect x="66" y="14" width="15" height="34" rx="3" fill="${down('#c9604a', '#9a4030')}"/>`,
  `<path d="M50 14 98 62Q98 70 90 70H10Q2 70 2 62Z" fill="${down('#ff8f6a', '#dd4a30')}"/>`,
  '<path d="M34 36H66M22 48H78M12 60H88" stroke="#b83a24" stroke-width="3.500" stroke-linecap="round" opacity="0.600"/>',
  `<rect x="10" y="70" width="80" height="10" rx="4" fill="${timber}"/>`,
)
const villa = together(
  part(
    `<path d="M4 92Q20 80 50 82T96 92Z" fill="#7ccf4f"/><rect x="14" y="38" width="72" height="50" rx="4" fill="${down('#ffffff', '#f3e2c6')}"/>`,
    `<path d="M50 8 92 38Q94 44 88 44H12Q6 44 8 38Z" fill="${down('#6cc6f5', '#2f86cf')}"/><circle cx="50" cy="30" r="7" fill="#fff3a8"/>`,
    '<rect x="43" y="62" width="15" height="26" rx="7" fill="#f5813f"/><rect x="21" y="52" width="15" height="15" rx="3" fill="#8fd2ee"/><rect x="65" y="52" width="15" height="15" rx="3" fill="#8fd2ee"/>',
  ),
  emoji('deciduous-tree', 34).at(-36, 24),
  emoji('hibiscus', 20).at(24, 36),
  emoji('sunflower', 20).at(38, 34),
)

const washer = part(
  `<rect x="12" y="6" width="76" height="88" rx="10" fill="${down('#ffffff', '#cfdcea')}"/><rect x="18" y="12" width="64" height="13" rx="5" fill="#e3edf7"/>`,
  '<circle cx="26" cy="18.500" r="4" fill="#f5673f"/><rect x="56" y="15" width="20" height="7" rx="3" fill="#59c7e8"/>',
  `<circle cx="50" cy="58" r="29" fill="#9fb0c3"/><circle cx="50" cy="58" r="23" fill="${down('#c8f1ff', '#4fb4e6')}"/>`,
  '<path d="M29 62Q39 54 50 62T71 62A22 22 0 0 1 29 62Z" fill="#ffffff" opacity="0.75"/><circle cx="44" cy="50" r="4" fill="#ffffff"/><circle cx="56" cy="47" r="3" fill="#ffffff"/><circle cx="55" cy="69" r="6" fill="#ff9fbd"/>',
)
const fridge = part(
  `<rect x="20" y="3" width="60" height="92" rx="10" fill="${down('#9ff0dc', '#3fb8a6')}"/><path d="M20 38H80" stroke="#2c8f82" stroke-width="4"/>`,
  '<rect x="27" y="16" width="6" height="15" rx="3" fill="#ffffff"/><rect x="27" y="46" width="6" height="24" rx="3" fill="#ffffff"/><rect x="50" y="48" width="20" height="17" rx="2" fill="#fff6d8"/><circle cx="60" cy="48" r="3" fill="#f5673f"/><path d="M54 57h12M54 61h8" stroke="#d9a45d" stroke-width="2"/>',
  shine(70, 10, 18),
)

export const pictures: Pictures = {
  ...chainOf(
    'home/furniture',
    stool.scaled(0.8),
    emoji('chair', 92),
    table,
    bookshelf,
    wardrobe,
    emoji('bed', 98),
    emoji('couch-and-lamp', 100),
    livingRoom,
  ),
  ...chainOf(
    'home/sewing',
    emoji('sewing-needle', 76),
    emoji('thread', 82),
    emoji('yarn', 84),
    emoji('socks', 88),
    emoji('scarf', 90),
    emoji('t-shirt', 94),
    emoji('womans-hat', 98),
    emoji('dress', 98),
    emoji('kimono', 100),
  ),
  ...chainOf(
    'home/lamp',
    emoji('candle', 84),
    emoji('flashlight', 86),
    emoji('light-bulb', 90),
    emoji('red-paper-lantern', 94),
    deskLamp,
    streetLamp,
    chandelier,
  ),
  ...chainOf(
    'home/building',
    emoji('brick', 74),
    emoji('door', 84),
    emoji('window', 86),
    roof,
    emoji('house', 94),
    villa,
    together(
      villa.scaled(0.5).at(-23, -20),
      emoji('hotel', 44).at(24, -20),
      emoji('house-with-garden', 62).at(0, 18),
    ),
    emoji('hotel', 98),
    emoji('castle', 100),
  ),
  ...chainOf(
    'home/appliance',
    emoji('electric-plug', 80),
    emoji('alarm-clock', 86),
    emoji('radio', 88),
    emoji('telephone', 90),
    emoji('camera', 92),
    emoji('television', 96),
    washer,
    fridge,
  ),
}
