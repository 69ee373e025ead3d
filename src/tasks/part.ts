// What this part registers with the rest of the game. It imports managers, never views.
import { onDeed } from '../framework/registers/deeds'
import { GameEvent } from '../framework/registers/GameEvent'
import { defineRedDot } from '../framework/registers/RedManager'
import { defineStartStep } from '../framework/registers/start'
import { TaskManager } from './TaskManager'
import { TaskNews } from './TaskNews'

onDeed('beginSeason', (_times, actId) => TaskManager.Instance.beginSeason(actId))

defineRedDot('TaskRed', () => TaskNews.Instance.hasNews(), [
  GameEvent.OnUpdateTicket,
  GameEvent.TaskFinish,
  GameEvent.OnUpdateLevel,
])

defineStartStep({
  name: 'task',
  failure: 'PreloadTask fail',
  run: done => TaskManager.Instance.onceInit(done),
})
