import { expect, test, vi } from 'vitest'
import { ActivityManager } from '../src/activity/ActivityManager'
import { SevenDayHappyManager } from '../src/activity/SevenDayHappyManager'
import { UserManager } from '../src/data/UserManager'
import { trackLoading } from '../src/engine/assets/loading'
import { touches } from '../src/engine/input/touches'
import type { Node, Point } from '../src/engine/Node'
import { Button } from '../src/engine/widgets/Button'
import { AppUtils } from '../src/framework/AppUtils'
import { guideEnd } from '../src/framework/tables/LevelUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import type { UIMaskView } from '../src/framework/windows/UIMaskView'
import { WindowID } from '../src/framework/windows/WindowID'
import type { UINewDialogPanel } from '../src/guide/story/UINewDialogPanel'
import { LevelFeast } from '../src/map/view/LevelFeast'
import { MapCamera } from '../src/map/view/MapCamera'
import type { UILevelInfoView } from '../src/map/view/UILevelInfoView'
import type { UIMapView } from '../src/map/view/UIMapView'
import { TaskManager } from '../src/tasks/TaskManager'
import { isBuilding } from '../src/tasks/taskRows'
import { MapAnimationManager } from '../src/world/MapAnimationManager'
import { WorldMapManager } from '../src/world/WorldMapManager'
import { type Game, wholeGame } from './kit/wholeGame'

const frame = 1 / 30
const firstIsland = 6
/** The task that builds the helicopter, which takes off at once. */
const helicopter = 3903

const open = <T>(id: WindowID) => UIManager.Instance.FindWindow(id) as T | null
const map = () => open<UIMapView>(WindowID.UIMapView)!
const masks = () => open<UIMaskView>(WindowID.UIMaskView)!.maskCount
const user = () => UserManager.Instance

/** The buildings whose stars can be tapped. */
const stars = () =>
  TaskManager.Instance.getCurTaskList().filter(id => {
    const row = TaskManager.Instance.getTaskDataById(id)!
    return isBuilding(row) && user().getLevel() >= Number(row.needLevel || 0)
  })
const isNear = (node: Node) => {
  const { x, y } = node.toWorld()
  return x > 0 && x < 750 && y > -100 && y < 1624
}
const isSeen = (id: number) => {
  const node = map().starCache[id]!
  return node.isValid && node.active && isNear(node)
}

/** Closes what opens by itself when there is something to celebrate or to buy. */
function closeDialogs(): void {
  const talk = open<UINewDialogPanel>(WindowID.UINewDialogPanel)
  if (talk?.btnSkipNode.active) talk.OnClickBtnSkip()
  const level = open<UILevelInfoView>(WindowID.UILevelInfoView)
  if (level && user().checkUpgrade()) level.onUpgradeBtnClick()
  else if (level) level.onCloseBtnClick()
  if (open(WindowID.UILevelGiftBagView)) UIManager.Instance.DestroyWindow(WindowID.UILevelGiftBagView)
}
const dialogs = [WindowID.UINewDialogPanel, WindowID.UILevelInfoView, WindowID.UILevelGiftBagView]

/** Lets the game go on until the town can be touched. Returns the longest wait for that, in seconds. */
async function rest(game: Game): Promise<number> {
  let [longest, wait, calm] = [0, 0, 0]
  while (calm < 0.4) {
    await game.run(frame, frame)
    closeDialogs()
    const isFree = masks() === 0 && !dialogs.some(open)
    wait = masks() === 0 ? 0 : wait + frame
    calm = isFree ? calm + frame : 0
    longest = Math.max(longest, wait)
  }
  return longest
}

test('after each building the next star is in view within six seconds, and the heroine comes there', {
  timeout: 600_000,
}, async () => {
  const game = await wholeGame()
  await game.until(() => !!map()?.people?.npcNvZhu)
  AppUtils.mapTest = true
  ActivityManager.Instance.firstOpen = false
  Object.assign(user().getData(), { lastGuidStepID: guideEnd })
  // Flights and the event of the first week would lead away from here.
  MapAnimationManager.Instance.stage = null
  vi.spyOn(SevenDayHappyManager.Instance, 'enter').mockImplementation(() => {})
  /** Places whose pictures the camera loaded: first the one made ready ahead, last the one it went to. */
  const ways: Point[] = []
  const { prepareWay } = MapCamera.prototype
  vi.spyOn(MapCamera.prototype, 'prepareWay').mockImplementation(function (this: MapCamera, point) {
    ways.push({ x: point.x / this.scale, y: point.y / this.scale })
    prepareWay.call(this, point)
  })
  const faults: unknown[] = []
  let built = 0
  for (const area of [1, firstIsland]) {
    if (area === firstIsland) {
      WorldMapManager.Instance.toWorldArea(area, [WindowID.UIMapView])
      await game.until(() => WorldMapManager.Instance.getCurrentMapId() === 2 && !!map()?.people?.npcNvZhu)
      await rest(game)
      map().moveToStar(stars()[0]!)
      await rest(game)
    }
    while (stars().length) {
      const [id] = stars() as [number]
      map().curSelectId = id
      ways.length = 0
      TaskManager.Instance.taskFinish(id)
      const wait = await rest(game)
      built++
      const [ready, gone] = [ways[0], ways.at(-1)]
      if (ready && gone && Math.hypot(ready.x - gone.x, ready.y - gone.y) > 250)
        faults.push([id, 'the way elsewhere was made ready', ready, gone])
      const next = stars()
      if ((wait > 6 && id !== helicopter) || (next.length && !next.some(isSeen)))
        faults.push([id, wait, next])
      const heroine = map().people!.npcNvZhu!.node
      if (!(await game.until(() => isNear(heroine), 5))) faults.push([id, 'the heroine is elsewhere'])
    }
  }
  expect(faults).toEqual([])
  expect(built).toBe(164)
})

test('a level-up celebration appears when it is loaded, and an early tap does not end it', async () => {
  const game = await wholeGame()
  await game.until(() => !!map()?.people?.npcNvZhu)
  user().getData().experience = 1_000_000
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.until(() => !!open<UILevelInfoView>(WindowID.UILevelInfoView)?.hasOpened)
  const level = open<UILevelInfoView>(WindowID.UILevelInfoView)!
  game.tap(level.upgrade.node)
  const feast = level.node.getComponentInChildren(LevelFeast)!
  const bring = trackLoading(feast)
  await game.run(0.5)
  const tap = () => game.tap(feast.node.getComponentInChildren(Button)!.node)
  tap()
  expect([feast.isValid, feast.node.opacity]).toEqual([true, 0])
  bring()
  const { text } = level.levelNum
  await game.until(() => level.levelNum.text !== text)
  expect(feast.node.opacity).toBe(255)
  await game.run(0.1)
  tap()
  expect([feast.isValid, feast.node.opacity]).toEqual([true, 255])
  await game.run(0.6)
  tap()
  expect(feast.isValid).toBe(false)
  await game.run(0.6)
  // A player who leaves as the next feast begins, and comes back after its end, finds the new level.
  game.tap(level.upgrade.node)
  await game.run(frame, frame)
  await game.run(10, 10)
  expect(level.levelNum.text).toBe(String(user().getLevel()))
})

/** Starts the game and completes this level. */
async function levelAfter(before: number) {
  const game = await wholeGame()
  await game.until(() => !!map()?.people?.npcNvZhu)
  Object.assign(user().getData(), { lastGuidStepID: guideEnd, level: before, experience: 1_000_000 })
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.until(() => !!open<UILevelInfoView>(WindowID.UILevelInfoView)?.hasOpened)
  const level = open<UILevelInfoView>(WindowID.UILevelInfoView)!
  game.tap(level.upgrade.node)
  return { game, level }
}

test('four rewards for a level fit on their panel', async () => {
  const { game, level } = await levelAfter(9)
  await game.run(0.5)
  const { rewards } = level.node.getComponentInChildren(LevelFeast)!
  expect(rewards.children).toHaveLength(4)
  expect(rewards.worldRect.width).toBeLessThan(rewards.parent!.worldRect.width)
})

test('the gift for a new level is offered after the celebration, not on top of it', async () => {
  const { game, level } = await levelAfter(5)
  await game.run(1)
  // The first tap ends the feast. Further ones beside the dialog would close that, and then buy the gift.
  for (let taps = 0; taps < 5; taps++) {
    touches.start(1, 375, 60)
    touches.end(1, 375, 60)
    await game.run(0.2)
  }
  const feast = level.node.getComponentInChildren(LevelFeast)
  expect([feast?.node.active, level.isOpen, game.isOpen(WindowID.UILevelGiftBagView)]).toEqual([
    false,
    true,
    false,
  ])
  level.onCloseBtnClick()
  // Whatever opens at that moment comes first.
  UIManager.Instance.ShowWindow(WindowID.UIActivityEnterView)
  await game.run(2, frame)
  expect(game.isOpen(WindowID.UILevelGiftBagView)).toBe(false)
  UIManager.Instance.DestroyWindow(WindowID.UIActivityEnterView)
  expect(await game.until(() => game.isOpen(WindowID.UILevelGiftBagView))).toBe(true)
})

test('the event of the first week opens by itself once, even if the game was closed before', async () => {
  let game = await wholeGame()
  await game.until(() => !!map()?.people?.npcNvZhu)
  Object.assign(user().getData(), { lastGuidStepID: guideEnd, level: 5 })
  user().saveData()
  SevenDayHappyManager.Instance.openfirstDay()
  game = await game.restart(5000)
  expect(await game.until(() => game.isOpen(WindowID.UISevenDayHappyView), 60)).toBe(true)
  await game.run(2)
  game = await game.restart(3_600_000)
  await game.until(() => !!map()?.people?.npcNvZhu)
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.until(() => !!open<UILevelInfoView>(WindowID.UILevelInfoView)?.hasOpened)
  open<UILevelInfoView>(WindowID.UILevelInfoView)!.onCloseBtnClick()
  await game.run(2, frame)
  expect([user().getLevel(), game.isOpen(WindowID.UIMapView)]).toEqual([5, true])
})
