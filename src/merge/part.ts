// What this part registers with the rest of the game. It imports managers, never views.
import './guides'
import './rewards'
import { provideBoards } from '../data/boards'
import { provideProgress } from '../data/progress'
import { onDeed } from '../framework/registers/deeds'
import { defineRedDot } from '../framework/registers/RedManager'
import { definePicturePreload, definePreloadedWindows } from '../framework/registers/start'
import { WindowID } from '../framework/windows/WindowID'
import { TaskManager } from '../tasks/TaskManager'
import { ActivityMergeManager, boardOf } from './ActivityMergeManager'
import { defineBoardScreens } from './boardScreens'
import { MergeManager } from './MergeManager'

provideProgress({
  openTasks: () => TaskManager.Instance.getCurTaskList(),
  finished: () => TaskManager.Instance.getFinishTaskList(),
  activity: () => ActivityMergeManager.Instance.actId,
})

provideBoards({
  stock: boardOf,
  standing(actId) {
    const board = ActivityMergeManager.Instance.getDataById(actId)
    return board ? { level: board.actLevel ?? 1, experience: board.actExp ?? 0 } : undefined
  },
  owed: actId => ActivityMergeManager.Instance.getAllRewardItemsById(actId),
  drop: actId => ActivityMergeManager.Instance.endById(actId),
})
onDeed('helpWithWarehouse', (count, all) => MergeManager.Instance.lendSlots(count, all))

defineRedDot('MegerRed', (_, isSeen) => !isSeen && MergeManager.Instance.checkCanProduct())
defineRedDot('AtlasRed', () => MergeManager.Instance.hasCanAwardAtlas())

defineBoardScreens()

definePreloadedWindows([WindowID.UIMergeView, WindowID.UINewMergePathView], true)
definePicturePreload(() => MergeManager.Instance.preloadIcons())
definePreloadedWindows([WindowID.UIMergeDepotView, WindowID.UINewMergeTaskView, WindowID.UIMergeSellView])
