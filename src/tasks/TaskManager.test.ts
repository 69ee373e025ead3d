import { beforeEach, expect, test, vi } from 'vitest'
import { boardsWith, chain, heard } from '../../tests/kit/withTables'
import { ActivityManager } from '../activity/ActivityManager'
import { MLAManager } from '../activity/MLAManager'
import { UserManager } from '../data/UserManager'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { RedManager } from '../framework/registers/RedManager'
import { MLAType } from '../framework/tables/LevelUtils'
import type { HeadlessHost } from '../host/headless'
import { FurnitureSkinManager } from '../looks/FurnitureSkinManager'
import { MergeManager } from '../merge/MergeManager'
import { MapManager } from '../world/MapManager'
import { WorldMapManager } from '../world/WorldMapManager'
import './part'
import { TaskManager } from './TaskManager'

const [byItems, order, byTicket, ofPass] = [1, 2, 3, 5]
const needId = ''
const forSale = { storesells: 1, diamondprices: 5 }
const prop = { ...chain(11, 4), ...chain(12, 4, {}, forSale), 13: forSale }

/** Two buildings, one after the other, and two orders, of which the second waits for all. */
const tasks = {
  10001: { type: order, needId, itemList: '1101|1', ticket: 3 },
  2001: { type: byTicket, needId, ticket: 15, rewardExp: 10, mapShowId: '1,2' },
  2002: {
    type: byItems,
    needId: '2001',
    itemList: '1103|1,1104|2',
    rewardList: '1|9,2|50,3|7,4|5,1102|2,11|7',
    mapShowId: 3,
    mapHideId: '1,8',
  },
  2003: { type: order, needId: '2002,10001', itemList: '1101|1', ticket: 1 },
}
/** Two groups that come round twice. */
const loops = {
  taskTicket: { 1: { type: order, needId, itemList: '', ticket: 1 } },
  loopTask: {
    31: { type: order, needId: '1', group: 5, itemList: '', ticket: 1 },
    32: { type: order, needId: '31', group: 5, itemList: '', ticket: 1 },
    33: { type: order, needId, group: 6, itemList: '', ticket: 1 },
    34: { type: order, needId: '1', group: 5, itemList: '', ticket: 1 },
  },
  loopTaskControl: { 1: { loopCount: 2, queue: '5|6', type: 1 } },
}

let host: HeadlessHost
const manager = () => TaskManager.Instance
const user = () => UserManager.Instance
const finish = (...ids: number[]) => ids.map(id => manager().taskFinish(id)?.nextIds)
const put = (...ids: number[]) => {
  for (const [cell, id] of ids.entries()) MergeManager.Instance.pushItemToMain(id, 2 * cell)
}

/** Starts with what is saved. */
function start(tables: object, device?: HeadlessHost): void {
  host = boardsWith({ prop, ...tables }, device)
  manager().init(JSON.parse(host.storage.texts.get('vemo_taskData') ?? 'null'))
  expect(manager().checkIsInit()).toBe(false)
  host.advance(10)
  expect(manager().checkIsInit()).toBe(true)
}

beforeEach(() => vi.restoreAllMocks())

test('new players get the first tasks, and each finished one opens what waits for it', () => {
  start({ task: tasks })
  expect(manager().getCurTaskList()).toEqual([10001, 2001])
  user().addTicket(15)
  put(1101, 1103, 1104, 1104)
  // The last order waits for two tasks.
  expect(finish(10001, 2001, 2002)).toEqual([[], [2002], [2003]])
  expect(MapManager.Instance.getPropList()).toEqual([2, 3])

  start({ task: tasks }, host)
  expect([manager().getCurTaskList(), manager().getFinishTaskList()]).toEqual([[2003], [10001, 2001, 2002]])
  expect(MapManager.Instance.getPropList()).toEqual([2, 3])
})

test('a building task takes its stars only when there are enough, and the map hears of it first', () => {
  start({ task: tasks })
  user().addTicket(14)
  const [changes, finished] = [heard(GameEvent.ChangeMapProp), heard(GameEvent.TaskFinish)]
  expect([finish(2001), user().getTicket(), changes]).toEqual([[undefined], 14, []])
  user().addTicket(1)
  const experience = vi.spyOn(user(), 'addExperience')
  const events: string[] = []
  for (const event of [GameEvent.ChangeMapProp, GameEvent.TaskFinish]) {
    EventMonitor.Instance.on(event, () => events.push(GameEvent[event]), events)
  }
  finish(2001, 2001)
  expect([user().getTicket(), experience.mock.calls, events]).toEqual([
    0,
    [[10]],
    ['ChangeMapProp', 'TaskFinish'],
  ])
  expect([changes, finished]).toEqual([
    [[{ showMapIds: [1, 2], hideMapIds: [], nextIds: [2002], taskId: 2001 }]],
    [[2001]],
  ])
})

test('the task dot goes when no task can be paid, and comes back when a new level unlocks one', () => {
  start({ task: { 2001: tasks[2001], 2004: { type: byTicket, needId, ticket: 15, needLevel: 2 } } })
  const isDue = () => changes.findLast(([tag]) => tag === 'TaskRed')?.[1]
  expect(RedManager.Instance.updateRedTag('TaskRed')).toBe(false)
  const changes = heard(GameEvent.OnUpdateRed)
  user().addTicket(30)
  expect(isDue()).toBe(true)
  finish(2001)
  expect([user().getTicket(), isDue()]).toEqual([15, false])
  vi.spyOn(user(), 'getLevel').mockReturnValue(2)
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateLevel, 2)
  expect(isDue()).toBe(true)
})

test('a building task pays all that it shows, diamonds too', () => {
  start({ task: { 2002: { ...tasks[2002], needId } } })
  const before = { ...user().getData() }
  const furniture = vi.spyOn(FurnitureSkinManager.Instance, 'addFurniture')
  expect(finish(2002)).toEqual([undefined])
  put(1103, 1104, 1104)
  finish(2002)
  const { coin, diamond } = user().getData()
  expect([coin - before.coin, diamond - before.diamond]).toEqual([50, 7])
  expect(MergeManager.Instance.getData().mergeCache).toEqual([1102, 1102])
  expect(furniture.mock.calls.map(([id]) => id)).toEqual([7])
})

test('furniture that is complete takes the place of what stood there', () => {
  start({ task: { 2002: { ...tasks[2002], needId, itemList: '' } } })
  const skins = FurnitureSkinManager.Instance
  MapManager.Instance.addProp(8)
  MapManager.Instance.addProp(20)
  vi.spyOn(skins, 'getFntByMapId').mockReturnValue(62)
  vi.spyOn(skins, 'getGroupByFntId').mockReturnValue(6)
  vi.spyOn(skins, 'getMapIdByFntId').mockReturnValue([20])
  const worn = vi.spyOn(skins, 'getGroupState2').mockReturnValue(61)
  const added = vi.spyOn(skins, 'addFurnitureByMapId').mockImplementation(() => {
    worn.mockReturnValue(62)
    return 62
  })
  const changes = heard(GameEvent.ChangeMapProp)
  finish(2002)
  expect(changes).toMatchObject([[{ showMapIds: [3], hideMapIds: [8, 20] }]])

  // A skin waits until there is what it covers.
  added.mockReturnValue(62)
  worn.mockReturnValue(-1)
  const shown = [...MapManager.Instance.getPropList()]
  expect(
    manager().updateMapProp({ ...tasks[2002], mapShowId: [9], mapHideId: [3], id: 4 } as never, false),
  ).toEqual({ showMapIds: [], hideMapIds: [] })
  expect(MapManager.Instance.getPropList()).toEqual(shown)
})

test('orders of a pass pay experience, stars and things, and nothing is taken once it has ended', () => {
  const row = {
    type: ofPass,
    needId,
    itemList: '1101|1',
    ticket: 4,
    ticket2: 1,
    rewardList: '2|9,1102|1',
    mlaId: 102,
  }
  start({ taskAct: { 7: row, 8: { ...row } } })
  put(1101, 1101)
  const coins = user().getCoin()
  MergeManager.Instance.createItemToCache(1201)
  const phase = vi.spyOn(MLAManager.Instance, 'judgePassOpen').mockReturnValue(MLAType.Open)
  const pay = vi.spyOn(MLAManager.Instance, 'addPassExp').mockReturnValue()
  expect(manager().getTaskListFilterAct()).toEqual([7, 8])
  manager().taskFinish(7, { MLAId: 102 })
  expect([pay.mock.calls, user().getTicket()]).toEqual([[[102, 4]], 1])
  expect([user().getCoin() - coins, MergeManager.Instance.getMergeCache()]).toEqual([9, [1102, 1201]])
  phase.mockReturnValue(MLAType.End)
  expect([manager().getTaskListFilterAct(), finish(8)]).toEqual([[], [undefined]])
  expect([MergeManager.Instance.checkOneItem(1101), manager().getFinishTaskList()]).toEqual([1, [7]])
})

test('groups of tasks repeat as often as their table allows', () => {
  start(loops)
  expect(finish(1)).toEqual([[31, 34]])
  expect(finish(31, 32, 34)).toEqual([[32], [], [33]])
  start(loops, host)
  expect(manager().getCurTaskList()).toEqual([33])
  expect(finish(33, 31, 32, 34, 33)).toEqual([[31, 34], [32], [], [33], []])
  expect([manager().getCurTaskList(), manager().getFinishTaskList()]).toEqual([[], [1]])
})

test('a task group finished after its activity ended starts its next round once, on the next start', () => {
  const row = { type: order, needId, group: 5, itemList: '', ticket: 1, actid: 201 }
  const tables = { loopTask: { 31: row }, loopTaskControl: { 1: { loopCount: 3, queue: '5' } } }
  start(tables)
  manager().getData().loopTask = { 1: { curGrouopId: 5, loopCount: 0 } }
  vi.spyOn(ActivityManager.Instance, 'judgeActNoEnter').mockReturnValue(true)
  expect([finish(31), manager().getFinishTaskList()]).toEqual([[[]], [31]])
  start(tables, host)
  const { loopTask, taskFinish } = manager().getData()
  expect([manager().getTaskListFilterAct(), taskFinish, loopTask[1]!.loopCount]).toEqual([[31], [], 1])
})

test('tasks of other maps, activities and boards stay out of the list', () => {
  vi.spyOn(WorldMapManager.Instance, 'getMapIdFormArea').mockImplementation(area => Number(area))
  const row = { type: order, needId, itemList: '' }
  start({
    task: {
      1: row,
      2: { ...row, worldMapArea: 2 },
      3: { ...row, actId: 9 },
      4: { ...row, actId: 9, actIdNeedClose: 1 },
      // Of a festival and of a loop whose newer tables no longer have them.
      7: { ...row, actid: 201 },
      8: { ...row, group: 5 },
    },
    independentTask: { 5: { ...row, actid: 201 }, 6: { ...row, actid: 202 } },
  })
  vi.spyOn(WorldMapManager.Instance, 'getMapIdFormArea').mockImplementation(area => Number(area))
  const isStarted = vi.spyOn(ActivityManager.Instance, 'checkActIsStart').mockReturnValue(true)
  expect(manager().getTaskListFilterAct()).toEqual([1, 2, 3])
  expect(manager().getCurTaskList()).toEqual([1, 3])
  isStarted.mockReturnValue(false)
  expect(manager().getCurTaskList()).toEqual([1])
  expect(manager().getIndependentTaskList(201)).toEqual([5])
})

test.each([
  ['as the game starts', false],
  ['in the middle of the game', true],
])('a new season brings back the orders of its own festival only: announced %s', (_when, isLater) => {
  const row = { type: order, needId, itemList: '', actid: 201 }
  const independentTask = {
    5: row,
    6: { ...row, needId: '5' },
    7: { ...row, needId: '6' },
    8: { ...row, actid: 202 },
  }
  const offered = () => [201, 202].map(festival => manager().getIndependentTaskList(festival))
  start({ independentTask })
  finish(5, 6, 8)
  expect(offered()).toEqual([[7], []])
  boardsWith({ prop, independentTask }, host)
  manager().init(JSON.parse(host.storage.texts.get('vemo_taskData')!))
  if (isLater) host.advance(10)
  tell('beginSeason', 1, 201)
  host.advance(10)
  expect([offered(), manager().getFinishTaskList()]).toEqual([[[5], []], [8]])
  expect(finish(5, 6)).toEqual([[6], [7]])
  start({ independentTask }, host)
  expect(offered()).toEqual([[7], []])
})

test('the shop proposes what lies two levels below a missing item, and nothing for the first levels', () => {
  start({
    task: {
      1: { type: order, needId, itemList: '1204|1,1202|1,1104|1' },
      2: { type: order, needId, itemList: '1203|1' },
    },
  })
  put(1203)
  expect(manager().getLockIdInTask()).toEqual([1202])
})
