import { taskIconsOf } from '../taskIcons'

export const pictures = taskIconsOf(6)
