import { entry } from '../../drawings/entries'
import { drawn, type Pictures, stack } from '../../kit/draw'
import { taskIconsOf } from '../taskIcons'

const icons = Object.entries(taskIconsOf(1))
/** The first two tasks have two icons each: after and before. */
const first = 4

/**
 * The icons of the first area's tasks, and the one for tasks without a picture. The town of a new player
 * waits for those of the first two.
 */
export const groups: Record<string, Pictures> = {
  tasksFirst: Object.fromEntries(icons.slice(0, first)),
  tasks: {
    'task/icon/icon_jiesuo': stack(76, 104, drawn(entry('tasks')).within(80)),
    ...Object.fromEntries(icons.slice(first)),
  },
}
