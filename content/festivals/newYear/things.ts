import { chainOf } from '../../art/look'
import { part, productive, timber, together } from '../../art/things'
import { type Drawing, emoji, type Pictures } from '../../kit/draw'
import { ball, down } from '../../kit/fills'
import type { Gradient } from '../../kit/panel'

const flourBag = together(
  part(
    `<path d="M24 20Q20 14 26 10H74Q80 14 76 20Q90 52 82 86Q80 92 72 92H28Q20 92 18 86Q10 52 24 20Z" fill="${down('#fffaf0', '#e6d0a8')}"/>`,
    '<path d="M24 21H76" stroke="#d9302c" stroke-width="6" stroke-linecap="round"/><circle cx="50" cy="58" r="21" fill="#ffd9a0"/>',
  ),
  emoji('sheaf-of-rice', 34).at(0, 8),
)
const dough = (x: number, y: number, width: number, height: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width}" ry="${height}" fill="${ball('#fffdf5', '#f8e6c2', '#d9b37c')}"/>`
const basin = `<path d="M8 54H92L82 84Q80 92 70 92H30Q20 92 18 84Z" fill="${down('#7fb7e8', '#3f74b8')}"/><rect x="4" y="48" width="92" height="11" rx="5.500" fill="${down('#d3ebff', '#7fb7e8')}"/>`
const batter = part(
  `<ellipse cx="50" cy="52" rx="44" ry="15" fill="#3f74b8"/><ellipse cx="50" cy="52" rx="38" ry="11" fill="${down('#fffaf0', '#f3dcae')}"/>`,
  `<path d="M8 54Q50 76 92 54L82 84Q80 92 70 92H30Q20 92 18 84Z" fill="${down('#7fb7e8', '#3f74b8')}"/>`,
  `<path d="M52 52 72 8" stroke="${timber}" stroke-width="8" stroke-linecap="round"/>`,
)
const sleepingDough = together(
  part(
    dough(50, 50, 37, 27),
    basin,
    `<path d="M10 50Q16 22 50 20T90 50Q70 58 50 52T10 50Z" fill="${down('#ff9f8a', '#e2504a')}"/><path d="M26 34 36 50M46 24 56 52M66 26 76 52" stroke="#ffffff" stroke-width="4" opacity="0.6"/>`,
  ),
  emoji('zzz', 34).at(28, -32),
)
const risen = part(
  dough(50, 44, 43, 34),
  '<path d="M28 32Q36 20 48 20" fill="none" stroke="#ffffff" stroke-width="5" stroke-linecap="round"/>',
  basin,
)
const chives = part(
  ...[-26, -13, 0, 13, 26].map(
    tilt =>
      `<path transform="rotate(${tilt * 0.9} 50 92)" d="M46 92Q42 40 50 4Q58 40 54 92Z" fill="${down('#3f9a2c', '#6cc245', '#f3fbe0')}"/>`,
  ),
  '<rect x="34" y="66" width="32" height="10" rx="5" fill="#e2504a"/>',
)

/** A chopping board, seen from above at a slant. */
const choppingBoard = (thick: number, ...things: Drawing[]) =>
  together(
    part(
      `<rect x="6" y="${34 + thick}" width="88" height="48" rx="12" fill="#8a5227"/>`,
      `<rect x="6" y="34" width="88" height="48" rx="12" fill="${down('#f3c88c', '#d99a5b')}"/>`,
      '<path d="M18 48H64M26 60H82M16 70H54" stroke="#b9773c" stroke-width="2.500" stroke-linecap="round" opacity="0.6"/>',
    ),
    ...things,
  )
const plank = part(
  `<g transform="rotate(-24 50 50)"><rect x="8" y="42" width="84" height="26" rx="4" fill="#8a5227"/><rect x="8" y="36" width="84" height="26" rx="4" fill="${down('#f3c88c', '#c98a4a')}"/><path d="M16 44H70M28 54H84" stroke="#a9683a" stroke-width="2.500" stroke-linecap="round"/></g>`,
)
const minced = (...colours: string[]) =>
  part(
    ...colours.flatMap((colour, kind) =>
      [0, 1, 2, 3, 4, 5].map(index => {
        const angle = (index * 60 + kind * 30) * (Math.PI / 180)
        const reach = 8 + 7 * kind
        const [x, y] = [50 + 1.5 * reach * Math.cos(angle), 50 + reach * 0.7 * Math.sin(angle)]
        return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="7.500" fill="${colour}"/>`
      }),
    ),
  )

const bowl = (colours: Gradient, ...content: Drawing[]) =>
  together(
    part(`<ellipse cx="50" cy="50" rx="42" ry="15" fill="${colours[1]}"/>`),
    ...content,
    part(
      `<path d="M8 50Q50 72 92 50Q90 80 66 88H34Q10 80 8 50Z" fill="${down(...colours)}"/><path d="M36 88H64L66 95H34Z" fill="${colours[1]}"/>`,
    ),
  )
const steamer = together(
  part(
    `<ellipse cx="50" cy="76" rx="45" ry="18" fill="#a9683a"/><path d="M5 52H95V76H5Z" fill="${down('#e8b878', '#b9773c')}"/>`,
    `<ellipse cx="50" cy="52" rx="45" ry="18" fill="#c98a4a"/><ellipse cx="50" cy="52" rx="38" ry="13.500" fill="#fbe7c0"/>`,
  ),
  emoji('dumpling', 44).at(-18, -6),
  emoji('dumpling', 44).at(18, -4),
)
const pot = (colours: Gradient) =>
  productive(
    together(
      part(
        '<rect x="0" y="50" width="100" height="11" rx="5.500" fill="#4a4358"/>',
        `<ellipse cx="50" cy="48" rx="43" ry="16" fill="${colours[1]}"/><ellipse cx="50" cy="49" rx="37" ry="12" fill="#eaf6ff"/>`,
      ),
      emoji('dumpling', 46).at(-16, -12),
      emoji('dumpling', 46).at(16, -10),
      part(`<path d="M7 50Q50 74 93 50L86 82Q84 92 72 92H28Q16 92 14 82Z" fill="${down(...colours)}"/>`),
    ),
  )
const feast = together(
  part(
    `<ellipse cx="50" cy="72" rx="49" ry="22" fill="#9c1f2a"/><ellipse cx="50" cy="66" rx="49" ry="22" fill="${down('#ff7a5c', '#d9302c')}"/><ellipse cx="50" cy="65" rx="40" ry="16" fill="#ffd98a"/>`,
  ),
  emoji('pot-of-food', 60).at(-15, -10),
  emoji('fish', 46).at(24, 8),
)

export const things: Pictures = {
  ...chainOf(
    'activityItem202/basket',
    productive(emoji('basket', 90)),
    productive(together(emoji('leafy-green', 56).at(0, -24), emoji('basket', 92).at(0, 6))),
    productive(emoji('shopping-cart', 96)),
    productive(emoji('delivery-truck', 100)),
  ),
  ...chainOf(
    'activityItem202/dough',
    emoji('sheaf-of-rice', 78),
    flourBag.scaled(0.88),
    batter.scaled(0.92),
    part(dough(50, 58, 36, 27)),
    sleepingDough,
    risen,
  ),
  ...chainOf(
    'activityItem202/veggie',
    emoji('garlic', 74),
    emoji('ginger-root', 80),
    chives.scaled(0.9),
    emoji('leafy-green', 88),
    emoji('brown-mushroom', 90),
    emoji('carrot', 94),
    emoji('green-salad', 96),
    emoji('shallow-pan-of-food', 100),
  ),
  ...chainOf(
    'activityItem202/meaty',
    emoji('egg', 66),
    emoji('nest-with-eggs', 82),
    emoji('shrimp', 84),
    emoji('bacon', 86),
    emoji('poultry-leg', 90),
    emoji('crab', 94),
    emoji('lobster', 98),
    together(emoji('fish', 94), emoji('sparkles', 44).at(26, -28)).glowing('#ffcf4a', 5),
  ),
  ...chainOf(
    'activityItem202/choppingboard',
    emoji('wood', 80),
    plank.scaled(0.92),
    choppingBoard(4).scaled(0.7),
    choppingBoard(12),
    choppingBoard(12, emoji('kitchen-knife', 70).at(4, -10)),
    productive(choppingBoard(12, minced('#ffd24a', '#59b53a').at(0, 6))),
    productive(choppingBoard(12, minced('#f29a8e', '#cdeb9a').at(0, 6))),
  ),
  ...chainOf(
    'activityItem202/filling',
    bowl(['#ffffff', '#b9d4ee'], minced('#ffd24a', '#59b53a').at(0, -4)),
    bowl(['#ffe08a', '#dd9a2e'], minced('#f29a8e', '#cdeb9a').at(0, -4)),
    bowl(['#ff9f8a', '#cf3a3a'], minced('#cdeb9a', '#ffb199').at(0, -4), emoji('shrimp', 50).at(4, -14)),
  ),
  ...chainOf(
    'activityItem202/reunion',
    emoji('dumpling', 78),
    bowl(['#ffffff', '#b9d4ee'], emoji('dumpling', 60).at(0, -12)),
    steamer,
    emoji('steaming-bowl', 92),
    together(emoji('fork-and-knife-with-plate', 100), emoji('fish', 60)),
    emoji('pot-of-food', 98),
    feast,
  ),
  ...chainOf(
    'activityItem202/dumplingpot',
    pot(['#8fdc6a', '#3f8f35']),
    pot(['#ffd76a', '#cf8a22']),
    pot(['#ff8a6a', '#c42a33']),
  ),
  ...chainOf(
    'activityItem202/fortune',
    productive(together(emoji('person-with-skullcap-light', 92).at(0, -4), emoji('coin', 42).at(-28, 28))),
    productive(
      together(emoji('person-with-skullcap-light', 84).at(8, -10), emoji('money-bag', 58).at(-22, 20)),
    ).glowing('#ffcf4a', 5),
  ),
  ...chainOf(
    'activityItem202/blessing',
    emoji('tangerine', 74),
    emoji('firecracker', 82),
    emoji('red-envelope', 84),
    emoji('long-drum', 90),
    emoji('folding-hand-fan', 92),
    emoji('carp-streamer', 94),
    emoji('fireworks', 96),
    emoji('rabbit', 98),
  ),
}
