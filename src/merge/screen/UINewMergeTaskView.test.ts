import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type Game, wholeGame } from '../../../tests/kit/wholeGame'
import { UserManager } from '../../data/UserManager'
import { Label } from '../../engine/widgets/Label'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { readTable } from '../../framework/tables/fields'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { TaskManager } from '../../tasks/TaskManager'
import { MapManager } from '../../world/MapManager'
import { WorldMapManager } from '../../world/WorldMapManager'
import { MergeManager } from '../MergeManager'
import { TaskListScene, type UINewMergeTaskView } from './UINewMergeTaskView'

let game: Game

beforeEach(async () => {
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  Object.assign(UserManager.Instance.getData(), { level: 10, ticket: 20 })
})

afterEach(() => vi.restoreAllMocks())

/** Opens the list for these tasks, all of which are on offer in this order. */
async function open(rows: object[], scene?: TaskListScene): Promise<UINewMergeTaskView> {
  const ids = rows.map((row, n) => {
    const id = 90_001 + n
    const written = { [id]: { type: 3, title: `task ${n + 1}`, rewardExp: 5, ...row } }
    Object.assign(ConfigManager.Instance.getDataList('task')!, readTable('task', written))
    return id
  })
  vi.spyOn(TaskManager.Instance, 'getTaskListFilterAct').mockReturnValue(ids)
  UIManager.Instance.ShowWindow(WindowID.UINewMergeTaskView, scene ? { scene } : undefined)
  await game.run(0.5)
  return UIManager.Instance.FindWindow<UINewMergeTaskView>(WindowID.UINewMergeTaskView)!
}

const textOf = (window: UINewMergeTaskView, part: string, index: number) => {
  const node = window.scrollView.getItemChild(part, index)!
  return node.active ? node.getComponent(Label)!.text : null
}

test('what can be finished comes first, what waits for a level last, and orders are not there', async () => {
  MergeManager.Instance.board.itemMap = { 1103: 1 }
  const window = await open([
    { needLevel: 12 },
    { ticket: 21 },
    { type: 2, itemList: '1103|1' },
    { type: 1, itemList: '1103|2' },
    { ticket: 20 },
    { type: 5, itemList: '1103|1' },
    { type: 1, itemList: '1103|1' },
    { needLevel: 15 },
    { needLevel: 15 },
    { needLevel: 18 },
  ])
  const { scrollView: list } = window
  expect(list.numItems).toEqual([2, 2, 3])
  expect([0, 1, 2, 3].map(index => textOf(window, 'title', index))).toEqual([
    'task 5',
    'task 7',
    'task 2',
    'task 4',
  ])
  const looks = [0, 2, 3].map(index => [
    textOf(window, 'btnDec', index),
    list.getItemChild('btnDec', index)!.x,
    textOf(window, 'needTicket', index),
    list.getItemChild('wanchengBtn', index)!.active,
  ])
  expect(looks).toEqual([
    ['完成', 222, null, true],
    ['前往', 263, '21', false],
    ['前往', 222, null, false],
  ])
  expect(textOf(window, 'lockTitle', 4)).toBe(
    '提升到<color=#F57776>12</color>级可解锁<color=#F57776>task 1</color>',
  )
  expect(['title', 'qianwangBtn', 'wanchengBtn'].map(part => list.getItemChild(part, 4)!.active)).toEqual([
    false,
    false,
    false,
  ])

  UserManager.Instance.addTicket(5)
  expect([window.ticketNum.text, list.numItems]).toEqual(['25', [2, 2, 3]])
})

test('two locked tasks are shown, plus any others of the same level as the second', async () => {
  const locked = async (...levels: number[]) =>
    (await open(levels.map(needLevel => ({ needLevel })))).scrollView.numItems[2]
  expect(await locked(12, 15, 15)).toBe(3)
  expect(await locked(12, 15, 18)).toBe(2)
})

test('a short list fits without scrolling, a long one scrolls', async () => {
  const hidden = async (count: number) =>
    (await open(Array(count).fill({ ticket: 30 }))).scrollView.getComponent(ScrollView)!.maxOffset.y
  expect([await hidden(1), await hidden(5)]).toEqual([0, 0])
  expect(await hidden(9)).toBeGreaterThan(0)
})

test('each task leads to its place on the map, wherever the list was opened', async () => {
  const areas = { 1: { id: 1, mapFileId: 1 }, 7: { id: 7, mapFileId: 2 } }
  const real = ConfigManager.Instance.getDataList.bind(ConfigManager.Instance)
  vi.spyOn(ConfigManager.Instance, 'getDataList').mockImplementation(
    name => (name === 'worldMapArea' ? areas : real(name)) as never,
  )
  const moved = vi.fn()
  EventMonitor.Instance.on(GameEvent.MoveMapByTask, moved, moved)
  const isOpen = vi.spyOn(WorldMapManager.Instance, 'checkIsMapOpen').mockReturnValue(true)
  const go = async (worldMapArea: number | undefined, scene?: TaskListScene) => {
    const window = await open([{ ticket: 30, worldMapArea }], scene)
    expect(window.scrollView.getItemChild('mapTaskTag', 0)!.active).toBe(worldMapArea === 7)
    const show = vi.spyOn(UIManager.Instance, 'ShowWindow').mockReturnValue()
    game.tap(window.scrollView.getItemChild('qianwangBtn', 0)!)
    await game.run(0.5)
    expect(game.isOpen(WindowID.UINewMergeTaskView)).toBe(false)
    const calls = show.mock.calls.map(([id, data]) => [WindowID[id], data])
    show.mockRestore()
    // The map shows new activities by itself.
    return calls.filter(([name]) => name !== 'UIEffectView' && name !== 'UIActivityEnterView')
  }
  const curtain = (screen: WindowID, more = {}) => [
    ['UICrossingView', { preWindows: [screen], nextWindow: WindowID.UIMapView, moveTaskId: 90_001, ...more }],
  ]
  expect(await go(1)).toEqual(curtain(WindowID.UIMergeView))
  expect(await go(undefined, TaskListScene.SevenDays)).toEqual(curtain(WindowID.UISevenDayHappyView))
  expect(moved).not.toHaveBeenCalled()
  expect(await go(1, TaskListScene.Map)).toEqual([])
  // With the star already in sight nothing would happen, so its window opens, too.
  expect(moved.mock.calls[0]!.slice(1, 3)).toEqual([90_001, true])

  isOpen.mockReturnValue(false)
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  expect(await go(7, TaskListScene.Map)).toEqual([])
  expect(tips).toHaveBeenCalledWith('请先完成地图解锁任务')
  isOpen.mockReturnValue(true)
  const toOtherMap = { isPreloadMapFile: true, mapToMap: expect.anything() }
  expect(await go(7, TaskListScene.Map)).toEqual(curtain(WindowID.UIMapView, toOtherMap))
  expect(WorldMapManager.Instance.getCurrentMapId()).toBe(2)
})

test('a task without its own picture shows what it builds, or else a default picture', async () => {
  vi.spyOn(MapManager.Instance, 'getCurrentMapData').mockImplementation(id =>
    id === 5 ? { id, itemId: 'fountain', arenaView: 0 } : undefined,
  )
  MapManager.Instance.spriteCache[1] = { fountain: '??an-id' }

  const picture = { width: 100, height: 200 }
  const byId = vi
    .spyOn(LoaderManager.Instance, 'loadAssetByUuid')
    .mockImplementation((_bundle, id, _type, done) => done((id === 'an-id' ? picture : null) as never))
  const { scrollView: list } = await open([{ icon: 'nowhere', mapShowId: '5,6' }, { mapHideId: 9 }])
  await game.run(0.5)
  const size = (index: number) => {
    const { width, height } = list.getItemChild('img', index)!
    return [width, height]
  }
  expect([size(0), size(1)]).toEqual([
    [45, 90],
    [60.8, 83.2],
  ])
  expect(list.getItemChild('img', 1)!.getComponent(Sprite)!.frame).not.toBeNull()
  expect(byId).toHaveBeenCalledTimes(2)
})
