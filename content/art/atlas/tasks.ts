import { entry } from '../../drawings/entries'
import { drawn, type Pictures, stack } from '../../kit/draw'
import { taskIconsOf } from '../taskIcons'

const icons = Object.entries(taskIconsOf(1))
/** Those of the first two tasks, as things will be and as they are. */
const first = 4

/** The first tasks, and what stands for one without a picture. The town of a new player waits for the very first. */
export const groups: Record<string, Pictures> = {
  tasksFirst: Object.fromEntries(icons.slice(0, first)),
  tasks: {
    'task/icon/icon_jiesuo': stack(76, 104, drawn(entry('tasks')).within(80)),
    ...Object.fromEntries(icons.slice(first)),
  },
}
