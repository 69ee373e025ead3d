import { emoji, type Pictures, stack } from '../../../tools/content/draw'
import { taskIconsOf } from '../taskIcons'

/** The first tasks, and what stands for one without a picture. */
export const pictures: Pictures = {
  'task/icon/icon_jiesuo': stack(76, 104, emoji('clipboard', 104).at(-14, 0)).shaded(2),
  ...taskIconsOf(1),
}
