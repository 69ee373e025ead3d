import { emoji, type Pictures } from '../../kit/draw'
import { down } from '../../kit/fills'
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

const flowers = chainOf(
  'garden/flower',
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

const vegetables = chainOf(
  'garden/vegetable',
  emoji('pea-pod', 82),
  emoji('cucumber', 84),
  emoji('carrot', 88),
  emoji('tomato', 86),
  emoji('ear-of-corn', 94),
  emoji('eggplant', 92),
  emoji('broccoli', 94),
  together(
    emoji('carrot', 40).at(-22, -18),
    emoji('leafy-green', 44).at(2, -24),
    emoji('tomato', 36).at(24, -14),
    emoji('basket', 88).at(0, 12),
  ),
  cart(
    ['#ffb36b', '#e8703a'],
    emoji('ear-of-corn', 44).at(-28, -14),
    emoji('broccoli', 42).at(-4, -18),
    emoji('eggplant', 40).at(20, -12),
  ),
)

const fruits = chainOf(
  'garden/fruit',
  emoji('cherries', 80),
  emoji('strawberry', 84),
  emoji('lemon', 86),
  emoji('red-apple', 88),
  emoji('peach', 90),
  emoji('grapes', 94),
  emoji('pineapple', 98),
  emoji('watermelon', 96),
  together(
    emoji('pineapple', 48).at(-20, -22),
    emoji('red-apple', 38).at(6, -18),
    emoji('grapes', 38).at(26, -12),
    emoji('basket', 88).at(0, 12),
  ),
)

/** A large tree with things in its crown. */
const treeWith = (name: string, size: number) =>
  together(
    emoji('deciduous-tree', 98),
    ...(
      [
        [-20, -12],
        [2, -28],
        [20, -10],
        [0, -4],
        [-8, 10],
        [16, 10],
      ] as const
    ).map(([x, y]) => emoji(name, size).at(x, y)),
  )

const trees = chainOf(
  'garden/tree',
  emoji('fallen-leaf', 80),
  emoji('chestnut', 76),
  emoji('herb', 86),
  emoji('evergreen-tree', 88),
  emoji('deciduous-tree', 98),
  treeWith('cherry-blossom', 25),
  treeWith('tangerine', 22),
  together(emoji('deciduous-tree', 100), emoji('house', 46).at(0, -2), emoji('ladder', 30).at(0, 34)),
)

const visitors = chainOf(
  'garden/visitor',
  emoji('ant', 72),
  emoji('lady-beetle', 78),
  emoji('snail', 84),
  emoji('honeybee', 86),
  emoji('butterfly', 92),
  emoji('frog', 90),
  emoji('hedgehog', 94),
  emoji('chipmunk', 96),
  emoji('rabbit', 98),
)

export const pictures: Pictures = { ...flowers, ...vegetables, ...fruits, ...trees, ...visitors }
