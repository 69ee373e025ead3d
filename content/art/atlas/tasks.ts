import { drawn, type Pictures } from '../../../tools/content/draw'
import { entry } from '../../drawings/entries'
import { taskIconsOf } from '../taskIcons'

/** The first tasks, and what stands for one without a picture. */
export const pictures: Pictures = {
  'task/icon/icon_jiesuo': drawn(entry('tasks')).within(84),
  ...taskIconsOf(1),
}
