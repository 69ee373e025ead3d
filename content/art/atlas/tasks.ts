import { entry } from '../../drawings/entries'
import { drawn, type Pictures, stack } from '../../kit/draw'
import { taskIconsOf } from '../taskIcons'

/** The first tasks, and what stands for one without a picture. */
export const pictures: Pictures = {
  'task/icon/icon_jiesuo': stack(76, 104, drawn(entry('tasks')).within(80)),
  ...taskIconsOf(1),
}
