import { heroine, moves } from '../drawings/heroine'
import { tab } from '../drawings/ui'
import { seasons } from '../events/passes'
import { type Drawing, drawn, emoji, type Pictures, stack, svg } from '../kit/draw'
import { Paints } from '../kit/paints'
import { headline } from './headline'

/** The emoji on the meadow of each month, from January to December: two in front, and a row far away. */
const things: [near: [string, string], far: string][] = [
  [['wood', 'fire'], 'evergreen-tree'],
  [['red-paper-lantern', 'firecracker'], 'pine-decoration'],
  [['tulip', 'love-letter'], 'cherry-blossom'],
  [['frog', 'umbrella'], 'deciduous-tree'],
  [['carrot', 'tractor'], 'deciduous-tree'],
  [['drum', 'canoe'], 'herb'],
  [['spiral-shell', 'beach-with-umbrella'], 'palm-tree'],
  [['thong-sandal', 'octopus'], 'coral'],
  [['rabbit', 'moon-cake'], 'evergreen-tree'],
  [['candy', 'jack-o-lantern'], 'deciduous-tree'],
  [['pancakes', 'artist-palette'], 'maple-leaf'],
  [['wrapped-gift', 'snowman-without-snow'], 'christmas-tree'],
]

const [width, height] = [750, 620]
const bulbs = ['#ff8a5c', '#ffe066', '#7be0a0', '#7cc8ff', '#ff9ac8']

/** Sky, hills and a string of lights. It fades into white, on which the pass itself stands. */
function land([light, dark]: [string, string]): Drawing {
  const paints = new Paints()
  const each = (count: number, draw: (n: number) => string) =>
    Array.from({ length: count }, (_, n) => draw(n)).join('')
  const lineAt = (share: number) => 108 + 34 * Math.sin(share * 2 * Math.PI)
  const line = `M0 108${each(30, n => `L${((n + 1) / 30) * width} ${lineAt((n + 1) / 30)}`)}`
  const flake = (n: number) => {
    const [x, y] = [(n * 173) % width, (n * 97) % 430]
    return `<circle cx="${x}" cy="${y}" r="${2 + (n % 3)}" fill="#ffffff" opacity=".${5 + (n % 4)}"/>`
  }
  return drawn(
    paints.svg(
      width,
      height,
      [
        `<path d="M0 0H${width}V${height}H0Z" fill="${paints.down(dark, light, '#ffffff')}"/>`,
        `<circle cx="560" cy="230" r="300" fill="${paints.glow('#ffffff', '#ffffff00')}" opacity=".7"/>`,
        `<path d="M0 400Q150 290 330 390T${width} 340V${height}H0Z" fill="${dark}" opacity=".28"/>`,
        `<path d="M0 450Q220 360 430 430T${width} 400V${height}H0Z" fill="${paints.down(light, '#ffffff')}"/>`,
        each(46, flake),
        `<path d="${line}" fill="none" stroke="#4a2410" stroke-width="3" opacity=".6"/>`,
        each(13, n => {
          const share = (n + 0.5) / 13
          const [x, y] = [share * width, lineAt(share) + 12]
          const colour = bulbs[n % bulbs.length]
          return (
            `<circle cx="${x}" cy="${y}" r="20" fill="${colour}" opacity=".28"/>` +
            `<ellipse cx="${x}" cy="${y}" rx="8" ry="10" fill="${colour}"/>`
          )
        }),
      ].join(''),
    ),
  )
}

const mixed = (colour: string, share: number) =>
  `#${[1, 3, 5]
    .map(at => Math.round(255 - (255 - Number.parseInt(colour.slice(at, at + 2), 16)) * share))
    .map(part => part.toString(16).padStart(2, '0'))
    .join('')}`

/** The back of a card of the draw: the season's sign in gold frames, in a colour for each storey. */
function cardBack(sign: string, [light, dark]: [string, string]): Drawing {
  const corner = (x: number, y: number) => `<path d="M${x} ${y - 9}l9 9-9 9-9-9Z" fill="#ffd67c"/>`
  const paints = new Paints()
  const body = [
    `<rect y="6" width="160" height="164" rx="26" fill="${dark}"/>`,
    `<rect width="160" height="164" rx="26" fill="#ffffff"/>`,
    `<rect x="6" y="6" width="148" height="152" rx="21" fill="${paints.down(light, dark)}"/>`,
    `<rect x="17" y="17" width="126" height="130" rx="14" fill="none" stroke="#ffd67c" stroke-width="3"/>`,
    corner(30, 30) + corner(130, 30) + corner(30, 134) + corner(130, 134),
    `<circle cx="80" cy="82" r="42" fill="#ffffff" opacity=".22"/>`,
  ]
  return stack(160, 170, drawn(paints.svg(160, 170, body.join(''))), emoji(sign, 66).at(0, -3))
}

const backs: [string, string][] = [
  ['#ff8f7a', '#d8433a'],
  ['#7cc7f7', '#2f74c2'],
  ['#b79af0', '#6f4bc0'],
  ['#ffcf6a', '#e08a1e'],
]

/** The look of a month's pass: its land with the heroine, its name, its sign and its tabs. */
export function seasonPictures(month: number): Pictures {
  const { name, icon, colours, wears } = seasons[month - 1]!
  const [[left, right], far] = things[month - 1]!
  const [light, dark] = colours
  const placed = (thing: string, size: number, x: number, foot: number) =>
    emoji(thing, size)
      .shaded(4, '#2b1030', 0.25)
      .at(x - size / 2, foot - size)
  const look = { ...wears, mood: 'laugh' as const }
  const girl = drawn(heroine(look, moves.greet(0)))
  const scene = [
    land(colours),
    placed(far, 96, 424, 424),
    placed(far, 124, 716, 420),
    placed('house', 104, 506, 428),
    placed('house-with-garden', 110, 650, 430),
    placed(left, 84, 452, 476),
    girl.scaled(0.56).at(470, 480 - girl.height * 0.56),
    placed(right, 104, 692, 482),
  ]
  const at = (picture: string) => `season${month}/${picture}`
  return {
    [at('scene')]: svg(width, height, ...scene.map(part => part.svg)).detailed(1.25),
    [at('title')]: headline(name, name.length > 5 ? 60 : 74),
    [at('sign')]: emoji(icon, 72),
    [at('tab')]: drawn(tab(false, [mixed(dark, 0.72), dark])),
    [at('veil')]: svg(8, 8, `<path d="M0 0H8V8H0Z" fill="${mixed(light, 0.4)}"/>`).stretching(2),
  }
}

/** The card backs of a month. */
export function cardBacks(month: number): Pictures {
  const { icon } = seasons[month - 1]!
  return Object.fromEntries(backs.map((colours, n) => [`season${month}/back${n}`, cardBack(icon, colours)]))
}
