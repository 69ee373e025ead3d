import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { down } from '../../kit/fills'
import { chainOf } from '../look'
import { cart, part, shine, together } from '../things'

const tier = (y: number, width: number, height: number) => {
  const x = 50 - width / 2
  const drops = Array.from({ length: Math.round(width / 11) }, (_, index) => {
    return `<circle cx="${x + 5.5 + index * 11}" cy="${y + 7}" r="5.5" fill="#ff9fbd"/>`
  })
  const cake = `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="6" fill="${down('#ffffff', '#ffe3ec')}"/>`
  return `${cake}<rect x="${x}" y="${y}" width="${width}" height="8" rx="4" fill="#ff9fbd"/>${drops.join('')}`
}
const weddingCake = together(
  part(
    `<ellipse cx="50" cy="90" rx="46" ry="7" fill="${down('#ffe08a', '#e3a02e')}"/>`,
    tier(62, 78, 28),
    tier(40, 56, 24),
    tier(22, 34, 20),
  ),
  emoji('red-heart', 26).at(0, -38),
  emoji('rose', 24).at(-22, -8),
  emoji('rose', 24).at(32, 14),
)
const flour = together(
  part(
    `<path d="M24 20Q20 14 26 10H74Q80 14 76 20Q90 52 82 86Q80 92 72 92H28Q20 92 18 86Q10 52 24 20Z" fill="${down('#fffaf0', '#e6d0a8')}"/>`,
    `<path d="M24 21H76" stroke="#d9502c" stroke-width="5" stroke-linecap="round"/><circle cx="50" cy="58" r="20" fill="#f7dfa6"/>`,
  ),
  emoji('sheaf-of-rice', 32).at(0, 8),
)
const popsicle = part(
  `<rect x="44" y="66" width="12" height="28" rx="5" fill="${down('#f0cf96', '#c99a58')}"/>`,
  `<path d="M26 36Q26 8 50 8T74 36V66Q74 74 66 74H34Q26 74 26 66Z" fill="${down('#ff9fbd', '#ff7a5c', '#ffc94a')}"/>`,
  shine(34, 26, 32),
)
const feast = together(
  part(
    `<ellipse cx="50" cy="74" rx="48" ry="19" fill="#b5652f"/><ellipse cx="50" cy="69" rx="48" ry="19" fill="${down('#f5b86e', '#d98a45')}"/>`,
  ),
  emoji('poultry-leg', 40).at(-2, -18),
  emoji('steaming-bowl', 38).at(-28, 6),
  emoji('pot-of-food', 38).at(28, 4),
  emoji('dumpling', 30).at(0, 20),
)
const teaTime = together(
  emoji('teapot', 72).at(-10, -12),
  emoji('shortcake', 42).at(26, 22),
  emoji('hot-beverage', 40).at(-20, 26),
)

const iceCreamCart = cart(
  ['#ffc9dc', '#f47ca6'],
  part(
    `<path d="M42 50V16" stroke="#a9b8c9" stroke-width="4"/>`,
    `<path d="M10 24Q42 -8 76 24Z" fill="#ffffff"/><path d="M21 24Q30 6 42 4Q40 12 40 24ZM54 24Q52 10 46 5Q62 8 66 24Z" fill="#59c7e8"/>`,
  ),
  emoji('soft-ice-cream', 34).at(-26, -8),
  emoji('ice-cream', 32).at(12, -6),
)

const icons = (start: number, ...names: string[]): Drawing[] =>
  names.map((name, index) => emoji(name, Math.min(start + 3 * index, 98)))

export const pictures: Pictures = {
  ...chainOf(
    'kitchen/sweet',
    ...icons(
      72,
      'cookie',
      'doughnut',
      'custard',
      'cupcake',
      'waffle',
      'pancakes',
      'pie',
      'shortcake',
      'birthday-cake',
    ),
    weddingCake,
  ),
  ...chainOf(
    'kitchen/bread',
    emoji('sheaf-of-rice', 84),
    flour.scaled(0.86),
    ...icons(84, 'bread', 'pretzel', 'bagel', 'croissant', 'baguette-bread', 'sandwich'),
    together(
      emoji('baguette-bread', 52).at(-18, -20).turned(-20),
      emoji('croissant', 42).at(20, -16),
      emoji('basket', 88).at(0, 12),
    ),
  ),
  ...chainOf(
    'kitchen/drink',
    ...icons(
      80,
      'glass-of-milk',
      'beverage-box',
      'teacup-without-handle',
      'hot-beverage',
      'cup-with-straw',
      'bubble-tea',
      'tropical-drink',
    ),
    teaTime,
  ),
  ...chainOf(
    'kitchen/meal',
    ...icons(
      72,
      'egg',
      'cooking',
      'cooked-rice',
      'dumpling',
      'steaming-bowl',
      'curry-rice',
      'pot-of-food',
      'bento-box',
    ),
    feast,
  ),
  ...chainOf(
    'kitchen/frozen',
    emoji('ice', 72),
    popsicle,
    ...icons(88, 'shaved-ice', 'soft-ice-cream', 'ice-cream'),
    iceCreamCart,
  ),
}
