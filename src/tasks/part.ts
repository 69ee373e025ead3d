// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import { onDeed } from '../framework/registers/deeds'
import { GameEvent } from '../framework/registers/GameEvent'
import { defineRedDot } from '../framework/registers/RedManager'
import { defineStartStep } from '../framework/registers/start'
import { PayableTasks } from './PayableTasks'
import { TaskManager } from './TaskManager'

onDeed('beginSeason', (_times, actId) => TaskManager.Instance.beginSeason(actId))

defineRedDot('TaskRed', () => PayableTasks.Instance.hasNews(), [
  GameEvent.OnUpdateTicket,
  GameEvent.TaskFinish,
  GameEvent.OnUpdateLevel,
])

defineStartStep({
  name: 'task',
  failure: 'PreloadTask fail',
  run: done => TaskManager.Instance.onceInit(done),
})
