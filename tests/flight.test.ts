import { afterEach, expect, test, vi } from 'vitest'
import { ActivityManager } from '../src/activity/ActivityManager'
import { UserManager } from '../src/data/UserManager'
import { touches } from '../src/engine/input/touches'
import type { Node } from '../src/engine/Node'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { guideEnd } from '../src/framework/tables/LevelUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import type { UIMaskView } from '../src/framework/windows/UIMaskView'
import { WindowID } from '../src/framework/windows/WindowID'
import type { UINewDialogPanel } from '../src/guide/story/UINewDialogPanel'
import { NpcId } from '../src/map/people/who'
import { MapSprite } from '../src/map/scene/MapSprite'
import { MapCamera } from '../src/map/view/MapCamera'
import type { UIMapView } from '../src/map/view/UIMapView'
import { TaskManager } from '../src/tasks/TaskManager'
import { WorldMapFileId } from '../src/world/GameConstant'
import { MapManager } from '../src/world/MapManager'
import { WorldMapManager } from '../src/world/WorldMapManager'
import { type Game, wholeGame } from './kit/wholeGame'

afterEach(() => vi.restoreAllMocks())

const [helicopterTask, helicopter, landingPlace, firstAbove] = [3903, 5127, 17100, 4001]

/** All that is built in the town before the helicopter. */
const earlier = Array.from({ length: helicopterTask - 2001 }, (_, index) => 2001 + index)

const map = () => UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!
const dialog = () => UIManager.Instance.FindWindow<UINewDialogPanel>(WindowID.UINewDialogPanel)
/** Whether somebody speaks, and the player can go on or skip. */
const isTalking = () => !!dialog()?.btnSkipNode.active && dialog()!.btnNextNode2.active
const world = () => WorldMapManager.Instance

const levelEnd = (level: number) =>
  ConfigManager.Instance.getDataByField('level', 'level', level)[0]!.experience

async function arrive(game: Game): Promise<void> {
  expect(await game.until(() => game.isOpen(WindowID.UIMapView) && !!map().mapNode)).toBe(true)
  await game.run(1)
}

/** A player who has the helicopter. */
async function pilot(taskFinish = [2001, 2002, helicopterTask]): Promise<Game> {
  const game = await wholeGame()
  await arrive(game)
  const user = UserManager.Instance
  Object.assign(user.getData(), { level: 20, lastGuidStepID: 99 })
  user.saveData()
  TaskManager.Instance.init({
    taskFinish,
    hasTask: [],
    loopTask: {},
    extra: null,
  })
  TaskManager.Instance.saveData()
  const restarted = await game.restart()
  await arrive(restarted)
  // New activities would be announced as soon as nothing else is going on.
  ActivityManager.Instance.firstOpen = false
  UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
  return restarted
}

/** Listens to a conversation until the scene after it begins. */
async function listen(game: Game): Promise<void> {
  expect(await game.until(isTalking)).toBe(true)
  while (isTalking()) {
    dialog()!.StopTextShow()
    dialog()!.OnClickBtnNext()
    await game.run(0.1)
  }
}

/** Checks that the bars around the map are back, and that the player can drag it. */
async function expectFree(game: Game): Promise<void> {
  await game.run(2)
  expect(UIManager.Instance.FindWindow<UIMaskView>(WindowID.UIMaskView)!.maskCount).toBe(0)
  const bar = UIManager.Instance.FindWindow(WindowID.UITopView)!.node.child('root') ?? map().root
  expect([map().taskFrame.active, map().mergeFrame.active, bar.active, !!dialog()]).toEqual([
    true,
    true,
    true,
    false,
  ])
  const { x } = map().camera.content
  touches.start(1, 300, 900)
  for (let step = 1; step <= 10; step++) {
    touches.move(1, 300 - 15 * step, 900)
    await game.run(1 / 60)
  }
  touches.end(1, 150, 900)
  expect(map().camera.content.x).toBeLessThan(x - 50)
  await game.run(2)
}

test('the helicopter flies from the town to the islands, and is then back on its pad', async () => {
  const game = await pilot()
  const stand = MapManager.Instance.getPropNode(helicopter)!
  const pad = { x: stand.x, y: stand.y, parent: stand.parent }
  UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, 4001)
  const crew = map().people!.walkers([NpcId.ZhuJue, NpcId.NanZhu])
  await listen(game)
  await game.run(5)
  expect(stand.parent).not.toBe(pad.parent)
  // People who sit in the helicopter don't stand on the ground as well.
  expect([crew.length > 0, crew.some(({ view }) => view.visible)]).toEqual([true, false])
  expect(await game.until(() => world().getCurrentMapId() === 2 && !!dialog()?.isOpen, 20)).toBe(true)
  expect(stand).toMatchObject(pad)
  // The town is out of sight. If it kept its pictures, those of the flight would have to wait.
  const town = MapManager.Instance.getMapTempCache(WorldMapFileId.Vemo)!.getComponentsInChildren(MapSprite)
  expect(town.filter(({ isReg, m_sprite }) => isReg && m_sprite?.frame).length).toBe(0)

  await game.run(1)
  await listen(game)
  expect(world().getIsMapFirstEnter(2)).toBe(false)
  await game.run(6)
  await listen(game)
  const above = MapManager.Instance.getPropNode(landingPlace)!
  const height = above.y
  await game.run(1)
  expect(above.y).toBeGreaterThan(height - 1000)
  await game.run(8)
  const people = map().people!
  expect(people.walkers().some(({ view }) => view.visible)).toBe(false)
  await listen(game)
  // The people who walk about here fade in, and the heroine stands where she got off.
  await game.until(() => people.npcNvZhu!.node.view.visible)
  await game.run(0.2)
  const walkers = people.walkers().filter(({ active }) => active)
  const isFading = ({ view, opacity }: Node) => view.visible && opacity > 0 && opacity < 255
  expect([walkers.length > 1, walkers.every(isFading)]).toEqual([true, true])
  const { x, y } = people.npcNvZhu!.getCurrentNpcPos()
  expect(Math.hypot(x - above.x, y - above.y)).toBeLessThan(150)
  await game.run(1)
  expect(walkers.every(({ view, opacity }) => view.visible && opacity === 255)).toBe(true)
  await expectFree(game)
  expect(above.children.length).toBeGreaterThan(0)
})

test('one skip ends all talk of the flight; after a restart on the way, the rest is still told', async () => {
  const skipFarewell = async (game: Game) => {
    UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, 4001)
    expect(await game.until(isTalking)).toBe(true)
    dialog()!.OnClickBtnSkip()
  }
  const heard: number[] = []
  /** Runs the game for this long, and notes every conversation that appears, even one without words. */
  const fly = async (game: Game, seconds: number) => {
    for (let passed = 0; passed < seconds; passed += 0.1) {
      await game.run(0.1)
      if (dialog()?.btnSkipNode.active) heard.push(dialog()!.dialogId)
    }
  }
  let game = await pilot()
  await skipFarewell(game)
  await fly(game, 35)
  expect([heard, dialog(), world().getCurrentMapId()]).toEqual([[], null, 2])
  await expectFree(game)
  game = await game.restart()
  await arrive(game)
  await fly(game, 5)
  expect(heard).toEqual([])

  // The game is closed as they land.
  game = await pilot()
  await skipFarewell(game)
  await game.until(() => world().getCurrentMapId() === 2 && !!dialog(), 20)
  await game.run(8)
  game = await game.restart()
  await arrive(game)
  expect(await game.until(isTalking, 10)).toBe(true)
  expect(dialog()!.dialogId).toBe(4201)
})

test('the helicopter does not go down to the islands before they can be seen', async () => {
  const game = await pilot()
  const { prepareWay } = MapCamera.prototype
  let showLand: (() => void) | undefined
  vi.spyOn(MapCamera.prototype, 'prepareWay').mockImplementation(function (this: MapCamera, point, done) {
    if (done) showLand = done
    else prepareWay.call(this, point)
  })
  UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, 4001)
  expect(await game.until(isTalking)).toBe(true)
  dialog()!.OnClickBtnSkip()
  expect(await game.until(() => !!showLand, 40)).toBe(true)
  const height = () => MapManager.Instance.getPropNode(landingPlace)!.y
  const above = height()
  await game.run(2)
  expect(height()).toBe(above)
  showLand!()
  await game.run(3)
  expect(height()).toBeLessThan(above - 1000)
})

test('the first flight ends at a star, and opens the level dialog if the level is complete', async () => {
  const game = await pilot([...earlier, helicopterTask])
  Object.assign(UserManager.Instance.getData(), {
    level: 20,
    experience: levelEnd(20),
    lastGuidStepID: guideEnd,
  })
  // The window of a star doesn't open before the player has arrived there.
  world().toWorldArea(6, [WindowID.UIMapView], firstAbove)
  expect(await game.until(() => !!dialog(), 20)).toBe(true)
  await game.run(3)
  expect(game.isOpen(WindowID.UINewMapBuildingView)).toBe(false)
  for (const seconds of [6, 9, 3]) {
    await game.run(1)
    await listen(game)
    await game.run(seconds)
  }
  const star = map().starCache[firstAbove]!
  const { x, y } = star.toWorld()
  expect([star.active, x > 100 && x < 650, y > 300 && y < 1300]).toEqual([true, true, true])
  expect(await game.until(() => game.isOpen(WindowID.UILevelInfoView))).toBe(true)
})

test('a player who closes the game during the flight can go on afterwards', async () => {
  // During the departure: the player is still in the town, and can fly again by the map of the world.
  let game = await pilot()
  UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, 4001)
  await listen(game)
  await game.run(4)
  game = await game.restart()
  await arrive(game)
  expect(world().getCurrentMapId()).toBe(1)
  await expectFree(game)

  // On the way, and while they still talk about what they see
  world().toWorldArea(6, [WindowID.UIMapView])
  await listen(game)
  for (const seconds of [3, 4]) {
    await game.run(seconds)
    game = await game.restart()
    await arrive(game)
    expect(world().getCurrentMapId()).toBe(2)
    UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
    expect([await game.until(() => !!dialog()?.isOpen, 10), dialog()?.dialogId]).toEqual([true, 4201])
    dialog()!.StopTextShow()
    dialog()!.OnClickBtnNext()
  }
  await listen(game)
  await expectFree(game)
})
