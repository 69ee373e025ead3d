import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { down } from '../../kit/fills'
import { chainOf } from '../look'
import { part, shine, together } from '../things'

const icons = (start: number, ...names: string[]): Drawing[] =>
  names.map((name, index) => emoji(name, Math.min(start + 3 * index, 100)))

const toyBox = together(
  emoji('teddy-bear', 50).at(-18, -20),
  emoji('balloon', 44).at(20, -26),
  emoji('yo-yo', 30).at(10, -4),
  part(
    `<path d="M10 48H90L84 90Q83 94 78 94H22Q17 94 16 90Z" fill="${down('#ffd35c', '#f39a2a')}"/><rect x="5" y="44" width="90" height="11" rx="5" fill="${down('#ffeaa0', '#f7bf3a')}"/>`,
  ),
  emoji('star', 32).at(0, 26),
)
const piano = part(
  '<path d="M22 74V96M78 74V96M60 74V92" stroke="#2c2540" stroke-width="7" stroke-linecap="round"/>',
  `<path d="M10 46 18 4Q62 0 74 22T92 46Z" fill="${down('#6b5f8c', '#4a3f68')}"/><path d="M70 46 46 16" stroke="#ffcf4a" stroke-width="3"/>`,
  `<path d="M6 46H94V72Q94 78 88 78H12Q6 78 6 72Z" fill="${down('#5d5280', '#352c50')}"/>`,
  '<rect x="12" y="56" width="76" height="13" rx="2" fill="#ffffff"/>',
  ...Array.from(
    { length: 9 },
    (_, index) => `<rect x="${17.5 + index * 8}" y="56" width="4" height="8" fill="#352c50"/>`,
  ),
  shine(14, 48, 0),
)
const fairyLights = together(
  emoji('evergreen-tree', 98),
  part(
    '<path d="M34 34Q50 46 64 32M26 56Q50 70 74 54M40 16Q50 24 60 16" fill="none" stroke="#ffe9a0" stroke-width="2.500"/>',
    ...(
      [
        [36, 36, '#ff6a5c'],
        [46, 41, '#ffd24a'],
        [57, 38, '#6cd0ff'],
        [30, 59, '#ffd24a'],
        [42, 64, '#6cd0ff'],
        [55, 64, '#ff6a5c'],
        [68, 59, '#ff9fe0'],
        [45, 20, '#ff9fe0'],
        [56, 20, '#ffd24a'],
      ] as const
    ).map(
      ([x, y, colour]) =>
        `<circle cx="${x}" cy="${y}" r="5" fill="${colour}" stroke="#ffffff" stroke-width="1.500"/>`,
    ),
  ),
  emoji('star', 24).at(0, -38),
)

const burst = (x: number, y: number, radius: number, colour: string) =>
  Array.from({ length: 12 }, (_, index) => {
    const angle = (index * Math.PI) / 6
    const at = (share: number) =>
      `${(x + radius * share * Math.cos(angle)).toFixed(1)} ${(y + radius * share * Math.sin(angle)).toFixed(1)}`
    return `<path d="M${at(0.35)} ${at(0.8)}" stroke="${colour}" stroke-width="${radius / 8}" stroke-linecap="round"/><circle cx="${at(1).split(' ')[0]}" cy="${at(1).split(' ')[1]}" r="${radius / 10}" fill="${colour}"/>`
  }).join('')
const fireworks = part(
  '<path d="M42 58Q46 80 50 97M70 74Q62 86 54 97" fill="none" stroke="#e3a02e" stroke-width="3" stroke-linecap="round"/>',
  burst(40, 34, 32, '#f5476a'),
  burst(40, 34, 18, '#ffb02e'),
  burst(74, 58, 20, '#3f9fe0'),
  burst(18, 72, 15, '#8a5fd6'),
)

export const pictures: Pictures = {
  ...chainOf(
    'town/letter',
    ...icons(
      78,
      'pencil',
      'memo',
      'envelope',
      'love-letter',
      'closed-mailbox-with-raised-flag',
      'postbox',
      'post-office',
    ),
  ),
  ...chainOf(
    'town/toy',
    ...icons(
      76,
      'puzzle-piece',
      'yo-yo',
      'balloon',
      'nesting-dolls',
      'teddy-bear',
      'video-game',
      'carousel-horse',
    ),
    toyBox,
  ),
  ...chainOf(
    'town/music',
    ...icons(74, 'bell', 'maracas', 'flute', 'drum', 'trumpet', 'violin', 'guitar', 'accordion'),
    piano,
  ),
  ...chainOf(
    'town/travel',
    ...icons(
      76,
      'skateboard',
      'kick-scooter',
      'bicycle',
      'motor-scooter',
      'automobile',
      'minibus',
      'bus',
      'tram',
      'locomotive',
    ),
  ),
  ...chainOf(
    'town/festival',
    ...icons(76, 'ribbon', 'party-popper', 'firecracker'),
    fairyLights,
    ...icons(92, 'circus-tent', 'roller-coaster', 'ferris-wheel'),
    fireworks,
  ),
  ...chainOf(
    'town/art',
    ...icons(
      78,
      'crayon',
      'paintbrush',
      'artist-palette',
      'amphora',
      'framed-picture',
      'moai',
      'classical-building',
    ),
  ),
  ...chainOf(
    'town/pet',
    ...icons(
      78,
      'nest-with-eggs',
      'hatching-chick',
      'duck',
      'hamster',
      'parrot',
      'cat-face',
      'dog-face',
      'horse',
    ),
  ),
}
