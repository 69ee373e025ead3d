import { emoji, type Pictures, stack } from '../../../tools/content/draw'

/** What stands for building tasks in lists. */
export const pictures: Pictures = {
  'task/icon/icon_jiesuo': stack(76, 104, emoji('clipboard', 104).at(-14, 0)).shaded(2),
}
