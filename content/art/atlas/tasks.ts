import { emoji, type Pictures, stack } from '../../../tools/content/draw'
import { buildings } from '../../story'

/** What stands for building tasks in lists and windows. */
export const pictures: Pictures = {
  'task/icon/icon_jiesuo': stack(76, 104, emoji('clipboard', 104).at(-14, 0)).shaded(2),
  ...Object.fromEntries(
    buildings.map(({ name, icon }) => [`task/icon/${name}`, stack(120, 120, emoji(icon, 108)).shaded(3)]),
  ),
}
