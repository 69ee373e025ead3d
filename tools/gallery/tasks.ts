import { UserManager } from '../../src/data/UserManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { readTable } from '../../src/framework/tables/fields'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import { TaskManager } from '../../src/tasks/TaskManager'

const titles = [
  '修好海边的木码头',
  '给小院刷一层新漆',
  '种下第一排郁金香',
  '搭一座能看海的小屋',
  '点亮街角的路灯',
]

/** The list of building tasks with this many entries. */
const showTasks = (count: number) => () => {
  const table = ConfigManager.Instance.getDataList('task')!
  const icons = Object.values(table).flatMap(({ icon }) => icon || [])
  for (const id of Object.keys(table)) delete table[id]
  for (let n = 0; n < count; n++) {
    const title = titles[n % titles.length]!
    const needLevel = n < 3 ? 0 : 13
    const id = 9001 + n
    const icon = icons[3 * n]
    const row = { type: 3, title, icon, ticket: 5 + 6 * n, rewardExp: 20 + 5 * n, needLevel }
    Object.assign(table, readTable('task', { [id]: row }))
  }
  Object.assign(UserManager.Instance.getData(), { level: 12, ticket: 15, lastGuidStepID: 99 })
  TaskManager.Instance.init(null)
  UIManager.Instance.ShowWindow(WindowID.UINewMergeTaskView)
}

export const tasks = {
  UINewMergeTaskView: showTasks(7),
  UINewMergeTaskView_empty: showTasks(0),
}
