// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './rewards'
import { GameEvent } from '../framework/GameEvent'
import { defineRedDot } from '../framework/RedManager'
import { defineBoardScreens } from './boardScreens'
import { MergeManager } from './boards'
import { PayableTasks } from './PayableTasks'

defineRedDot('TaskRed', () => PayableTasks.Instance.hasNews(), [GameEvent.OnUpdateTicket])
defineRedDot('MegerRed', (_, isSeen) => !isSeen && MergeManager.Instance.checkCanProduct())
defineRedDot('AtlasRed', () => MergeManager.Instance.hasCanAwardAtlas())

defineBoardScreens()
