// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './rewards'
import { useActivityBoards } from '../activity/boards'
import { useProgress } from '../data/progress'
import { onDeed } from '../framework/registers/deeds'
import { GameEvent } from '../framework/registers/GameEvent'
import { defineRedDot } from '../framework/registers/RedManager'
import { defineStartStep, loadAhead } from '../framework/registers/start'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { PayableTasks } from '../tasks/PayableTasks'
import { TaskManager } from '../tasks/TaskManager'
import { ActivityMergeManager } from './ActivityMergeManager'
import { defineBoardScreens } from './boardScreens'
import { MergeManager } from './MergeManager'

const taskPollMs = 100

useProgress({
  tasks: () => TaskManager.Instance.getCurTaskList(),
  finished: () => TaskManager.Instance.getFinishTaskList(),
  activity: () => ActivityMergeManager.Instance.actId,
})

useActivityBoards({
  standing(actId) {
    const board = ActivityMergeManager.Instance.getDataById(actId)
    return board ? { level: board.actLevel ?? 1, experience: board.actExp ?? 0 } : undefined
  },
  owed: actId => ActivityMergeManager.Instance.getAllRewardItemsById(actId),
  drop: actId => ActivityMergeManager.Instance.endById(actId),
})
onDeed('beginSeason', (_times, actId) => TaskManager.Instance.beginSeason(actId))

defineRedDot('TaskRed', () => PayableTasks.Instance.hasNews(), [GameEvent.OnUpdateTicket])
defineRedDot('MegerRed', (_, isSeen) => !isSeen && MergeManager.Instance.checkCanProduct())
defineRedDot('AtlasRed', () => MergeManager.Instance.hasCanAwardAtlas())

defineBoardScreens()

loadAhead([WindowID.UIMergeView, WindowID.UINewMergePathView], true)
loadAhead([WindowID.UIMergeDepotView, WindowID.UINewMergeTaskView, WindowID.UIMergeSellView])

defineStartStep({ name: 'task', failure: 'PreloadTask fail', run: awaitTasks })

function awaitTasks(done: () => void): void {
  if (TaskManager.Instance.checkIsInit()) done()
  else host.after(taskPollMs, () => awaitTasks(done))
}
