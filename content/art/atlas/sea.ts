import { emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import { chainOf } from '../look'
import { brass, part, shine, timber, together } from '../things'

const pearl = part(
  `<circle cx="50" cy="52" r="32" fill="${ball('#ffffff', '#f6e6f4', '#c9b3dc')}"/>`,
  '<circle cx="40" cy="40" r="7" fill="#ffffff"/>',
)
const necklace = part(
  ...Array.from({ length: 15 }, (_, index) => {
    const angle = (Math.PI * (index + 0.5)) / 15
    const [x, y] = [50 - 38 * Math.cos(angle), 22 + 52 * Math.sin(angle)]
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${6 + 3 * Math.sin(angle)}" fill="${ball('#ffffff', '#f6e6f4', '#c9b3dc')}"/>`
  }),
  `<path d="M50 78 60 88 50 98 40 88Z" fill="${down('#8fe4ff', '#2f9be0')}"/>`,
)
const beachBall = part(
  `<circle cx="50" cy="50" r="40" fill="${ball('#ffffff', '#f3ece4', '#cdbfb4')}"/>`,
  '<path d="M46 22Q20 26 12 58A40 40 0 0 1 46 10Z" fill="#f5673f"/><path d="M54 22Q82 30 86 66A40 40 0 0 0 54 10Z" fill="#3f9fe0"/>',
  '<path d="M50 26Q40 60 46 90A40 40 0 0 0 70 85Q62 50 50 26Z" fill="#ffc23d"/><circle cx="50" cy="18" r="8" fill="#ffffff"/>',
  '<ellipse cx="32" cy="30" rx="9" ry="6" fill="#ffffff" opacity="0.6" transform="rotate(-40 32 30)"/>',
)
const surfboard = together(
  part(
    `<path d="M50 3C74 26 74 70 60 94Q50 99 40 94C26 70 26 26 50 3Z" fill="${down('#ffe27a', '#ff9a5c')}"/>`,
    '<path d="M50 3V96" stroke="#ffffff" stroke-width="4"/><path d="M30 58Q50 46 70 58V68Q50 56 30 68Z" fill="#3fc3d8"/>',
  ),
  emoji('hibiscus', 28).at(0, -16),
).turned(18)

const bottle = part(
  `<rect x="41" y="2" width="18" height="14" rx="4" fill="${timber}"/>`,
  `<path d="M40 14H60V34Q74 42 74 56V86Q74 94 66 94H34Q26 94 26 86V56Q26 42 40 34Z" fill="${down('#c8f3e4', '#5fc0a8')}"/>`,
  '<path d="M36 52 62 46 66 78 40 84Z" fill="#fff3d0"/><path d="M43 60 58 57M44 67 59 64M46 74 56 72" stroke="#c9a26a" stroke-width="3" stroke-linecap="round"/>',
  '<rect x="40" y="15" width="20" height="6" fill="#ffffff" opacity="0.5"/>',
  shine(31, 56, 26),
).turned(20)
const treasureMap = part(
  `<path d="M8 20 34 12 66 22 92 14V78L66 88 34 78 8 86Z" fill="${down('#ffeab8', '#e8b868')}"/>`,
  '<path d="M34 12V78M66 22V88" stroke="#c9924a" stroke-width="2.5" opacity="0.6"/>',
  '<path d="M18 66Q28 44 42 52T62 40" fill="none" stroke="#8a5530" stroke-width="4" stroke-linecap="round" stroke-dasharray="2 8"/>',
  '<path d="M66 30 80 44M80 30 66 44" stroke="#e0452c" stroke-width="6" stroke-linecap="round"/><path d="M16 32 24 22 32 32Z" fill="#5fb52f"/>',
)
const helm = part(
  ...[0, 45, 90, 135].map(
    angle =>
      `<rect x="46" y="3" width="8" height="94" rx="4" fill="#a9683a" transform="rotate(${angle} 50 50)"/>`,
  ),
  `<circle cx="50" cy="50" r="30" fill="none" stroke="#7d4a24" stroke-width="13"/><circle cx="50" cy="50" r="30" fill="none" stroke="${timber}" stroke-width="9"/>`,
  `<circle cx="50" cy="50" r="11" fill="${brass}"/>`,
)
const lighthouse = part(
  `<path d="M4 92Q20 76 50 78T96 92Z" fill="${down('#a9b8a0', '#7d8f78')}"/>`,
  '<path d="M56 22 98 8V42Z" fill="#fff3a8" opacity="0.75"/><path d="M44 22 2 8V42Z" fill="#fff3a8" opacity="0.75"/>',
  `<path d="M38 36H62L68 84H32Z" fill="${down('#ffffff', '#e8dccd')}"/>`,
  '<path d="M36.800 46H63.200L64.700 58H35.300ZM34 68H66L67.500 80H32.500Z" fill="#f04f3c"/>',
  `<rect x="34" y="31" width="32" height="6" rx="3" fill="#8a2f24"/><rect x="40" y="16" width="20" height="16" fill="${down('#fff8c8', '#ffd24a')}"/>`,
  '<path d="M36 17 50 3 64 17Z" fill="#f04f3c"/><rect x="45" y="72" width="10" height="12" rx="5" fill="#8a5530"/>',
)
const platter = together(
  part(
    `<ellipse cx="50" cy="72" rx="48" ry="20" fill="#8fb6d0"/><ellipse cx="50" cy="67" rx="48" ry="20" fill="${down('#ffffff', '#d6ecf8')}"/>`,
  ),
  emoji('lobster', 54).at(0, -20),
  emoji('oyster', 36).at(-28, 6),
  emoji('sushi', 34).at(28, 6),
  emoji('lemon', 24).at(2, 20),
)

export const pictures: Pictures = {
  ...chainOf(
    'sea/ocean',
    emoji('shrimp', 74),
    emoji('fish', 78),
    emoji('tropical-fish', 84),
    emoji('crab', 88),
    emoji('squid', 90),
    emoji('octopus', 92),
    emoji('turtle', 96),
    emoji('dolphin', 98),
    emoji('spouting-whale', 100),
  ),
  ...chainOf(
    'sea/shell',
    emoji('rock', 70),
    emoji('spiral-shell', 82),
    emoji('coral', 88),
    emoji('oyster', 90),
    pearl,
    necklace,
    together(
      emoji('crown', 96).at(0, 8),
      emoji('spiral-shell', 34).at(0, -22),
      pearl.scaled(0.24).at(-28, -14),
      pearl.scaled(0.24).at(28, -14),
    ),
  ),
  ...chainOf(
    'sea/beach',
    emoji('thong-sandal', 76),
    emoji('sunglasses', 84),
    beachBall.scaled(0.88),
    emoji('kite', 92),
    emoji('diving-mask', 92),
    surfboard,
    emoji('beach-with-umbrella', 98),
    emoji('desert-island', 100),
  ),
  ...chainOf(
    'sea/seafood',
    emoji('rice-ball', 78),
    emoji('fish-cake-with-swirl', 80),
    emoji('fried-shrimp', 86),
    emoji('sushi', 90),
    emoji('lobster', 96),
    emoji('shallow-pan-of-food', 96),
    platter,
  ),
  ...chainOf(
    'sea/voyage',
    bottle,
    emoji('fishing-pole', 88),
    treasureMap,
    emoji('compass', 92),
    emoji('telescope', 96),
    helm,
    lighthouse,
  ),
}
