import { type Drawing, emoji, letter, type Pictures, svg } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import type { Gradient } from '../../kit/panel'
import { chainOf } from '../look'
import { headOf } from '../portraits'
import { glasshouse, part, productive, shine, timber, together } from '../things'

const [green, blue, purple, gold]: Gradient[] = [
  ['#b6f07a', '#4fae34'],
  ['#8fdcff', '#2f8fd8'],
  ['#dcb3ff', '#8a55d0'],
  ['#ffe58a', '#f09a20'],
]
const bronze: Gradient = ['#f5c08f', '#b8703a']
const silver: Gradient = ['#ffffff', '#a9b8c9']

/** A number on a round badge in the lower right corner. */
const badge = (text: string) => {
  const width = 18 + 15 * text.length
  const plate = `<rect x="${98 - width}" y="64" width="${width}" height="32" rx="16" fill="#f4503c" stroke="#ffffff" stroke-width="3"/>`
  const letters = Array.from(text, (char, index) => {
    return letter(char, 26).at(98 - width + 8 + index * 15, 67).svg
  })
  return part(plate, `<g fill="#ffffff">${letters.join('')}</g>`)
}

const card = (colours: Gradient, ...signs: Drawing[]) =>
  together(
    part(
      `<rect x="14" y="4" width="72" height="92" rx="13" fill="#ffffff"/><rect x="20" y="10" width="60" height="80" rx="9" fill="${down(...colours)}"/>`,
      shine(27, 18, 26),
    ),
    ...signs,
  )
const medal = (colours: Gradient, sign: Drawing) =>
  together(
    part(
      `<circle cx="50" cy="50" r="45" fill="${colours[1]}"/><circle cx="50" cy="48" r="43" fill="${down(...colours)}"/><circle cx="50" cy="48" r="34" fill="#ffffff" opacity="0.45"/>`,
    ),
    sign,
  )
const copyCard = (colours: Gradient, levels: string) =>
  together(
    card(colours).scaled(0.82).at(14, -8).turned(10).faded(0.75),
    card(colours, emoji('star', 48).at(0, -8)).scaled(0.88).at(-10, 4),
    badge(levels),
  )

const bin = (colours: Gradient) =>
  together(
    part(
      `<path d="M16 30H84L78 88Q77 94 70 94H30Q23 94 22 88Z" fill="${down(...colours)}"/><rect x="9" y="19" width="82" height="14" rx="7" fill="${colours[1]}"/>`,
      `<path d="M38 19Q38 8 50 8T62 19" fill="none" stroke="${colours[1]}" stroke-width="7"/>`,
      '<circle cx="50" cy="62" r="21" fill="#ffffff"/>',
    ),
    emoji('recycling-symbol', 34).at(0, 12),
  )

/** Two cells high. */
const pot = (...plants: string[]) =>
  svg(
    100,
    200,
    ...plants,
    `<path d="M12 120H88L78 184Q77 192 68 192H32Q23 192 22 184Z" fill="${down('#f0a070', '#c25c34')}"/>`,
    `<rect x="5" y="106" width="90" height="22" rx="10" fill="${down('#ffc09a', '#dd7a4c')}"/><ellipse cx="50" cy="109" rx="36" ry="6" fill="#6b3f1d"/>`,
    `<path d="M50 140l5.500 11 12 1.800-8.700 8.500 2 12L50 167.700 39.200 173.300l2-12-8.700-8.500 12-1.800Z" fill="#ffe08a"/>`,
  ).shaded()
const emojiAt = (name: string, size: number, x: number, y: number) => emoji(name, size).at(x, y).svg
const trellis = `<path d="M24 108V14M50 108V6M76 108V14M18 34H82M18 68H82" stroke="${timber}" stroke-width="0"/><path d="M24 108V14M50 108V6M76 108V14M18 34H82M18 68H82" fill="none" stroke="#d99a5b" stroke-width="6" stroke-linecap="round"/>`

/** A plant from a dream, which stands on a cloud. */
const dreamt = (plant: Drawing) =>
  together(
    plant,
    part(
      `<path d="M24 96A13 13 0 0 1 22 70.500A15 15 0 0 1 46 66A17 17 0 0 1 76 70.500A13 13 0 0 1 76 96Z" fill="${down('#ffffff', '#c3b2f7')}"/>`,
      '<path d="M24 78A10 10 0 0 1 34 74" fill="none" stroke="#ffffff" stroke-width="4" stroke-linecap="round"/>',
    ),
  )
const leaf = (x: number, y: number, turn: number) =>
  `<path d="M0 0Q-13 -7 0 -25Q13 -7 0 0Z" transform="translate(${x} ${y}) rotate(${turn})" fill="${down('#a9e86a', '#4fae34')}"/>`
const vine = part(
  '<path d="M50 84C22 74 26 56 50 52S78 30 58 20S34 24 42 34" fill="none" stroke="#3f9a3a" stroke-width="7" stroke-linecap="round"/>',
  leaf(33, 72, -80),
  leaf(38, 55, -28),
  leaf(58, 50, 140),
  leaf(70, 40, 78),
  leaf(66, 24, 42),
  leaf(52, 17, -22),
)

const cauldron = together(
  part(
    `<path d="M25 84 18 97M75 84 82 97" stroke="#3b3157" stroke-width="9" stroke-linecap="round"/>`,
    `<path d="M14 40C2 62 12 92 50 92S98 62 86 40Z" fill="${ball('#8d7fc0', '#544583', '#352b57')}"/>`,
    `<rect x="6" y="31" width="88" height="15" rx="7.500" fill="${down('#8d7fc0', '#4a3d76')}"/>`,
    `<ellipse cx="50" cy="34" rx="37" ry="7" fill="${down('#d6ff8a', '#6cc83c')}"/>`,
    `<circle cx="34" cy="27" r="10" fill="${ball('#f4ffd0', '#a8ea62', '#5fbb38')}"/><circle cx="53" cy="20" r="13" fill="${ball('#f4ffd0', '#a8ea62', '#5fbb38')}"/><circle cx="70" cy="28" r="8" fill="${ball('#f4ffd0', '#a8ea62', '#5fbb38')}"/><circle cx="38" cy="8" r="5" fill="${ball('#f4ffd0', '#a8ea62', '#5fbb38')}"/>`,
    shine(21, 54, 20),
  ),
  emoji('crescent-moon', 36).at(2, 16),
)

/** A flower whose head is something else. */
const dreamFlower = (head: Drawing) =>
  together(
    part(
      '<path d="M50 50V96" stroke="#4fae34" stroke-width="7" stroke-linecap="round"/><path d="M50 86Q28 88 22 68Q44 66 50 86ZM50 80Q72 82 78 62Q56 60 50 80Z" fill="#7ccf4f"/>',
    ),
    head,
  )
const petals = (colours: string[], radius: number) =>
  part(
    ...colours.map((colour, index) => {
      const turn = (360 / colours.length) * index
      return `<ellipse cx="50" cy="${36 - radius}" rx="${radius * 0.62}" ry="${radius}" fill="${colour}" transform="rotate(${turn} 50 36)"/>`
    }),
    `<circle cx="50" cy="36" r="${radius * 0.6}" fill="${ball('#fff6c8', '#ffc23d')}"/>`,
  )
const rainbow = ['#ff7a6a', '#ffb04a', '#ffe05a', '#8fdc6a', '#6cc6f5', '#b38af0', '#ff9fd0']

export const pictures: Pictures = {
  ...chainOf(
    'helpers/charge',
    ...([green, blue, purple] as const).map((colours, index) =>
      together(card(colours, emoji('high-voltage', 60).at(0, -10)), badge(['+5', '+10', '+20'][index])),
    ),
  ),
  ...chainOf(
    'helpers/split',
    ...[bronze, silver, gold].map((colours, index) => medal(colours, emoji('scissors', 62 + 6 * index))),
  ),
  ...chainOf(
    'helpers/hourglass',
    together(emoji('hourglass-not-done', 76), badge('1')),
    together(
      part(`<circle cx="50" cy="50" r="46" fill="${down(...blue)}" opacity="0.75"/>`),
      emoji('hourglass-not-done', 80),
      badge('2'),
    ),
    together(
      part(`<circle cx="50" cy="50" r="47" fill="${down(...purple)}"/>`),
      emoji('hourglass-not-done', 84),
      badge('4'),
    ),
  ),
  ...chainOf('helpers/copy', copyCard(green, '4'), copyCard(blue, '6'), copyCard(purple, '8')),
  ...chainOf(
    'helpers/timemachine',
    together(emoji('watch', 88), badge('2')),
    together(emoji('stopwatch', 90), badge('4')),
    together(emoji('timer-clock', 92), badge('8')),
    together(emoji('cyclone', 98), emoji('timer-clock', 58), badge('16')),
  ),
  ...chainOf('helpers/recycling', bin(green).scaled(0.86), bin(blue)),
  ...chainOf(
    'helpers/guest',
    ...(['mechanic', 'gardener', 'cook', 'sailor', 'painter'] as const).map(who => headOf(who, 'glad', 98)),
  ),

  'merge/helpers/flowerpot_1': pot(trellis),
  'merge/helpers/flowerpot_2': pot(
    trellis,
    emojiAt('hibiscus', 46, 2, 6),
    emojiAt('lotus', 44, 52, 2),
    emojiAt('blossom', 40, 30, 34),
    emojiAt('hibiscus', 38, 60, 56),
    emojiAt('lotus', 42, 2, 62),
    emojiAt('sparkles', 30, 36, -2),
  ),
  ...chainOf(
    'helpers/rabbit',
    together(
      emoji('rabbit-face', 84).at(0, -10),
      part(
        `<path d="M17 68H83L77 91Q76 97 69 97H31Q24 97 23 91Z" fill="${down('#cbbcff', '#8271d6')}"/><rect x="11" y="60" width="78" height="13" rx="6.500" fill="${down('#efe9ff', '#a797ee')}"/>`,
      ),
      emoji('star', 24).at(0, 34),
    ),
  ),
  ...chainOf('helpers/cauldron', cauldron),
  ...chainOf(
    'helpers/dreamhouse',
    together(
      part(
        `<rect x="14" y="8" width="72" height="84" rx="8" fill="${down('#c9b8ff', '#6f7fe0')}" stroke="#ffffff" stroke-width="6"/>`,
        shine(24, 20, 40),
      ),
      emoji('crescent-moon', 46),
    ),
    productive(
      glasshouse(
        '#b38af0',
        emoji('crescent-moon', 34).at(0, -8),
        emoji('lotus', 38).at(-16, 22),
        emoji('hyacinth', 40).at(18, 20),
      ),
    ),
  ),
  ...chainOf(
    'helpers/dreamplant',
    dreamt(emoji('rose', 76).at(0, -12)),
    dreamt(emoji('lotus', 76).at(0, -8)),
    dreamt(vine.at(0, -4)),
    dreamt(emoji('deciduous-tree', 80).at(0, -14)),
    dreamt(emoji('mushroom', 80).at(0, -14)),
  ),
  ...chainOf(
    'helpers/dreamflower',
    emoji('hyacinth', 86),
    dreamFlower(emoji('glowing-star', 66).at(0, -16)),
    dreamFlower(emoji('crescent-moon', 64).at(0, -16)),
    dreamFlower(petals(rainbow, 17)),
    dreamFlower(together(petals(Array(10).fill('#ff9a5c'), 18), emoji('sun-with-face', 40).at(0, -14))),
    together(
      emoji('lotus', 96).glowing('#ffb0f0', 8),
      emoji('sparkles', 40).at(-30, -30),
      emoji('sparkles', 30).at(32, 30),
    ),
  ),
}
