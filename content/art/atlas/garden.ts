import { down, emoji, type Pictures } from '../../../tools/content/draw'
import { chainOf } from '../look'
import { cart, part, together } from '../things'

const arch = together(
  part(
    `<path d="M20 92V46Q20 16 50 16T80 46V92" fill="none" stroke="${down('#ffffff', '#e9d9bd')}" stroke-width="11" stroke-linecap="round"/>`,
  ),
  ...(
    [
      ['hibiscus', -30, 30],
      ['blossom', 30, 32],
      ['rose', -31, 8],
      ['cherry-blossom', 31, 10],
      ['cherry-blossom', -26, -14],
      ['hibiscus', 26, -14],
      ['blossom', -10, -30],
      ['cherry-blossom', 11, -30],
    ] as const
  ).map(([name, x, y]) => emoji(name, 30).at(x, y)),
)

export const pictures: Pictures = chainOf(
  'flower',
  emoji('seedling', 76),
  emoji('potted-plant', 88),
  emoji('blossom', 88),
  emoji('tulip', 92),
  emoji('rose', 94),
  emoji('sunflower', 94),
  emoji('bouquet', 96),
  together(
    emoji('hibiscus', 40).at(-22, -18),
    emoji('sunflower', 42).at(2, -24),
    emoji('rose', 40).at(24, -16),
    emoji('basket', 88).at(0, 12),
  ),
  cart(
    ['#fff0b8', '#f5b83f'],
    emoji('tulip', 42).at(-28, -14),
    emoji('sunflower', 44).at(-4, -20),
    emoji('hibiscus', 38).at(20, -12),
  ),
  arch,
)
