import { expect, test } from 'vitest'
import { UserManager } from '../../src/data/UserManager'
import { AppUtils } from '../../src/framework/AppUtils'
import { HeadlessHost } from '../../src/host/headless'
import { TaskManager } from '../../src/tasks/TaskManager'
import { rulesWith } from '../../tests/kit/withTables'
import { loadTables } from '../content/tables'
import { VirtualPlayer } from './VirtualPlayer'
import { ordersNow, tasksNow } from './wishes'

const tables = await loadTables()

test('a new player reaches level 8 without getting stuck or waiting long for an order to fill', () => {
  const player = new VirtualPlayer(tables, 11)
  player.playTo(8)
  expect([player.level, player.isStuck]).toEqual([8, false])
  expect(player.firstOrder).toBeLessThan(2)
  const minutes = player.diary.slice(0, 4).reduce((sum, level) => sum + level.minutes, 0)
  expect(minutes).toBeLessThan(30)
  // The first level has no orders but those of the guide.
  for (const { inReach, minutes, longestDry } of player.diary.slice(1)) {
    expect(inReach[2] + inReach[3]).toBeGreaterThan(minutes / 2)
    expect(longestDry).toBeLessThan(3)
  }
})

test('tasks never run out until everything is built, and orders go on after that', () => {
  const host = rulesWith(tables, new HeadlessHost(undefined, Date.UTC(2026, 0, 5)))
  UserManager.Instance.getData().level = 60
  const tasks = TaskManager.Instance
  // Nothing has to be paid then.
  AppUtils.mapTest = true
  try {
    for (let n = 0; n < 2000; n++) {
      expect(tasksNow().length).toBeGreaterThan(1)
      tasks.taskFinish(tasksNow()[0]!.id)
      host.advance(0)
    }
  } finally {
    AppUtils.mapTest = false
  }
  const buildings = Object.keys(tables.task!).map(Number)
  expect(buildings.filter(id => !tasks.checkIsTaskFnish(id))).toEqual([])
  expect(ordersNow().length).toBeGreaterThan(1)
})
