import { UserManager } from '../data/UserManager'
import { TaskManager } from './TaskManager'
import { isBuilding, type Task, taskOf } from './taskRows'

/** What the list of building tasks begins with: what can be finished now, else the first that is open. */
export function nextBuilding(): { task: Task; isReady: boolean } | undefined {
  const tasks = TaskManager.Instance
  const level = UserManager.Instance.getLevel()
  const open = tasks
    .getTaskListFilterAct()
    .map(id => taskOf(id))
    .filter(row => !!row && isBuilding(row) && (row.needLevel || 0) <= level) as Task[]
  const ready = open.find(({ id }) => tasks.checkTaskIsFinish(id))
  const task = ready ?? open[0]
  return task && { task, isReady: !!ready }
}
