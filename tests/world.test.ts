import { expect, test, vi } from 'vitest'
import { ActivityManager } from '../src/activity/ActivityManager'
import { UserManager } from '../src/data/UserManager'
import { touches } from '../src/engine/input/touches'
import { AppUtils } from '../src/framework/AppUtils'
import { RedManager } from '../src/framework/registers/RedManager'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { MapSprite } from '../src/map/scene/MapSprite'
import type { UIMapView } from '../src/map/view/UIMapView'
import type { UIWorldMapView } from '../src/map/view/UIWorldMapView'
import type { WorldMapItem } from '../src/map/view/WorldMapItem'
import { TaskManager } from '../src/tasks/TaskManager'
import { isBuilding } from '../src/tasks/taskRows'
import { MapManager } from '../src/world/MapManager'
import { WorldMapManager } from '../src/world/WorldMapManager'
import { type Game, wholeGame } from './kit/wholeGame'

const [helicopter, inn, garden, shut] = [3903, 1, 2, 8]

const map = () => UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!
const world = () => UIManager.Instance.FindWindow<UIWorldMapView>(WindowID.UIWorldMapView)!
const area = (id: number): WorldMapItem => world().items.find(item => item.id === id)!
const tasksOf = (id: number) =>
  ConfigManager.Instance.getDataByField('task', 'worldMapArea', id).map(row => Number(row.id))

/** Goes on with these buildings, and looks at the world from the map. */
async function look(game: Game, built: number[]): Promise<Game> {
  TaskManager.Instance.init({ taskFinish: [...built, helicopter], hasTask: [], loopTask: {}, extra: null })
  TaskManager.Instance.saveData()
  Object.assign(UserManager.Instance.getData(), { level: 20, lastGuidStepID: 99 })
  UserManager.Instance.saveData()
  const next = await game.restart()
  await next.until(() => !!map()?.mapNode)
  ActivityManager.Instance.firstOpen = false
  await next.run(1)
  next.tap(map().root.find('atlasFrame/layout/worldMapBtn')!)
  expect(await next.until(() => !!world()?.isOpen)).toBe(true)
  await next.run(2)
  return next
}

test('the world map shows the progress of areas, rewards a finished one once, and leads there', async () => {
  let game = await wholeGame()
  await game.until(() => !!map()?.mapNode)
  const tasks = tasksOf(inn)
  game = await look(game, tasks.slice(2))
  const total = tasks.length
  expect(area(inn).precentFont.text).toBe(`${total - 2}/${total}`)
  expect(RedManager.Instance.updateRedTag('worldMapRed')).toBe(false)
  area(inn).tryGetAward()
  expect(game.isOpen(WindowID.UINewGetAwardView)).toBe(false)

  game = await look(game, tasks)
  expect([area(inn).precentFont.text, area(inn).shine.active]).toEqual([`${total}/${total}`, true])
  const riches = () => {
    const { coin, diamond } = UserManager.Instance.getData()
    return coin + diamond
  }
  const before = riches()
  // A tap on the progress bar claims the gift, too, even close below the name.
  const bar = area(inn).frame_jindutiao_small1.node
  const { x: barX, y: barY } = bar.toWorld(0, 0.4 * bar.height)
  touches.start(1, barX, barY)
  touches.end(1, barX, barY)
  const paid = riches()
  expect(paid).toBeGreaterThan(before)
  area(inn).tryGetAward()
  expect([riches(), area(inn).precentFont.text, area(inn).img_liwu.active]).toEqual([paid, '已领取', false])

  game = await look(game, [...tasks, tasksOf(garden)[0]!])
  area(inn).tryGetAward()
  expect(riches()).toBe(paid)

  // Nobody gets to a place that is still shut.
  area(shut).onClick()
  await game.run(2)
  expect(!!world()?.isOpen).toBe(true)
  game.tap(area(garden).plate.node)
  expect(await game.until(() => game.isOpen(WindowID.UIMapView) && !world(), 10)).toBe(true)
  await game.run(1)
  const place = WorldMapManager.Instance.getAreaMapPos(garden)
  const { x, y } = map().camera.getCameraPos()
  expect([x, y].map(Math.round)).toEqual([place.x, place.y].map(Math.round))
  expect(UIManager.Instance.FindWindow(WindowID.UITopView)!.node.active).toBe(true)
})

test('all ten areas can be finished, and each task adds something to its map', async () => {
  let game = await wholeGame()
  await game.until(() => !!map()?.mapNode)
  const tasks = () => TaskManager.Instance
  const user = UserManager.Instance
  Object.assign(user.getData(), { level: 60, ticket: 1e6, lastGuidStepID: 99 })
  // In this mode nothing costs anything.
  AppUtils.mapTest = true
  const isOpen = (id: number) => isBuilding(tasks().getTaskDataById(id)!)
  for (const mapId of [1, 2]) {
    const [first] = ConfigManager.Instance.getDataByField('worldMapArea', 'mapFileId', mapId)
    WorldMapManager.Instance.setCurrentArea(first!.id)
    await new Promise<void>(done => {
      MapManager.Instance.loadMapTemp(() => done(), mapId)
      game.run(1)
    })
    for (
      let next = tasks().getCurTaskList().filter(isOpen);
      next.length;
      next = tasks().getCurTaskList().filter(isOpen)
    ) {
      for (const id of next) {
        const { mapShowId } = tasks().getTaskDataById(id)!
        const [shown] = mapShowId
        expect([
          id,
          !!MapManager.Instance.getPropNode(Number(shown)),
          MapManager.Instance.getPropList().includes(Number(shown)),
        ]).toEqual([id, true, false])
        if (!tasks().taskFinish(id, {})) throw new Error(`${id} can't be finished`)
        expect(MapManager.Instance.getPropList()).toContain(Number(shown))
      }
    }
  }
  game = await game.restart()
  await game.until(() => !!map()?.mapNode)
  const areas = Array.from({ length: 10 }, (_, index) => index + 1)
  expect(areas.map(id => WorldMapManager.Instance.isAreaHaveAward(id))).toEqual(areas.map(() => 1))
})

test('pictures of the land around the first view are preloaded one by one, the nearest first', async () => {
  const asked: MapSprite[] = []
  let come = () => {}
  const fetch = vi.spyOn(MapSprite.prototype, 'fetch').mockImplementation(function (this: MapSprite) {
    asked.push(this)
    return new Promise(done => (come = done))
  })
  const game = await wholeGame()
  await game.until(() => !!map()?.mapNode)
  await game.run(0.1)
  const middle = map().camera.getCameraPos()
  for (let count = 1; count < 50; count++) {
    expect(asked.length).toBe(count)
    come()
    await game.run(0.1)
  }
  const far = asked.map(({ node }) => {
    const place = node.toWorld()
    const { x, y } = map().mapNode!.toLocal(place.x, place.y)
    return Math.hypot(x - middle.x, y - middle.y)
  })
  expect(far.slice(1).every((one, index) => one >= far[index]! - 1)).toBe(true)
  expect(asked.some(({ sfUuid }) => sfUuid.startsWith('map/ground'))).toBe(true)
  fetch.mockRestore()
})
