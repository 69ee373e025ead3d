import { beforeEach, expect, test, vi } from 'vitest'
import { StrengthManager } from '../src/data/StrengthManager'
import { UserManager } from '../src/data/UserManager'
import { touches } from '../src/engine/input/touches'
import type { Node } from '../src/engine/Node'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import { noFocus } from '../src/guide/noFocus'
import { defineGuide } from '../src/guide/script'
import { MergeManager } from '../src/merge/MergeManager'
import { TaskManager } from '../src/tasks/TaskManager'
import { BoardPlayer } from './board'
import { isPointing, overlay } from './guided'
import { type Game, wholeGame } from './kit/wholeGame'

let game: Game
let player: BoardPlayer

const shown = () => (GuideManager.Instance.isRunning ? GuideManager.Instance.step : 0)

beforeEach(async () => {
  vi.restoreAllMocks()
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  Object.assign(UserManager.Instance.getData(), { level: 3, lastGuidStepID: 35, activityGuidStep: {} })
  MergeManager.Instance.getData().mergeMain = []
})

/** Opens the board with these things on it. */
async function open(items: Record<number, number> = {}): Promise<void> {
  const { mergeMain } = MergeManager.Instance.getData()
  for (const [cell, id] of Object.entries(items)) mergeMain[Number(cell)] = { id, timeStamp: game.host.now() }
  player = await BoardPlayer.open(game)
}

/** Whether the guide lights up a node, and lets it be touched. */
function isLit(node: Node): boolean {
  const { mask, clickView } = overlay()!
  const { x, y } = node.toWorld()
  const place = mask.node.toLocal(x, y)
  const hole = mask.hole!
  const isBright =
    place.x > hole.x && place.x < hole.x + hole.width && place.y > hole.y && place.y < hole.y + hole.height
  return isBright && Math.hypot(clickView.toWorld().x - x, clickView.toWorld().y - y) < 1
}

/** Taps beside the lit places. */
async function tapBeside(): Promise<void> {
  game.tap(overlay()!.clickView.children[0]!)
  await game.run(0.5)
}

test('the hint about the first flower scrolls to it, explains its chain, and scrolls back', async () => {
  vi.spyOn(TaskManager.Instance, 'getCurTaskList').mockReturnValue([1005, 11001, 11003, 11004, 11005])
  await open({ 8: 1104, 9: 1203 })
  const { mergeTaskCtrl } = player.view
  await game.run(1)
  const flower = mergeTaskCtrl.getItemNode(1005, 1402)!
  const strip = mergeTaskCtrl.mainScrollView.view.worldRect
  const { x, width } = flower.worldRect
  expect([x >= strip.x, x + width <= strip.x + strip.width]).toEqual([true, true])
  expect([shown(), isLit(flower)]).toEqual([36, true])
  expect(mergeTaskCtrl.mainScrollView.offset.x).toBeGreaterThan(0)

  game.tap(flower)
  await game.run(2)
  expect([game.isOpen(WindowID.UINewMergePathView), shown()]).toEqual([true, 37])
  await tapBeside()
  expect([shown(), UserManager.Instance.getActivityGuidStep(1, 1)]).toEqual([0, 2])
  expect(mergeTaskCtrl.mainScrollView.offset.x).toBe(0)
})

test('the hint about the first flower waits until the level dialog is closed', async () => {
  const orders = vi.spyOn(TaskManager.Instance, 'getCurTaskList').mockReturnValue([11001, 11003])
  await open({ 8: 1104, 9: 1104 })
  UIManager.Instance.ShowWindow(WindowID.UILevelInfoView)
  await game.until(() => game.isOpen(WindowID.UILevelInfoView))
  orders.mockReturnValue([1005, 11001, 11003])
  player.view.mergeTaskCtrl.renderAllTaskItem()
  await game.run(2)
  expect(shown()).toBe(0)

  UIManager.Instance.DestroyWindow(WindowID.UILevelInfoView)
  await game.run(1)
  await player.drag(8, 9)
  await game.run(1)
  expect(shown()).toBe(36)
})

test('the hints about crystals and hourglasses stay until these are used', async () => {
  await open({ 30: 5305 })
  await game.run(1)
  expect(shown()).toBe(40)
  await player.tap(30)
  await player.tap(30)
  expect([player.idAt(30) === 5305, shown()]).toEqual([false, 0])

  await open({ 40: 21101 })
  await game.run(1)
  expect(shown()).toBe(41)
  await player.tap(40)
  await player.tap(40)
  expect([player.idAt(40), shown()]).toEqual([undefined, 0])
})

test('a tap outside the highlighted area closes a hint', async () => {
  await open()
  const { board } = MergeManager.Instance
  board.set(10, { id: 1005, timeStamp: 0, storgeCount: 0, storgeTime: game.host.now() })
  player.view.checkerboardView.sync()
  player.view.checkerboardView.selectCell(10)
  await game.run(1)
  expect(shown()).toBe(38)
  await tapBeside()
  expect(shown()).toBe(0)

  vi.spyOn(StrengthManager.Instance, 'getStrength').mockReturnValue(0)
  UIManager.Instance.ShowWindow(WindowID.UIStrengthInfoView, 'get')
  await game.run(2)
  expect(shown()).toBe(39)
  await tapBeside()
  expect([shown(), game.isOpen(WindowID.UIStrengthInfoView)]).toEqual([0, true])
})

test.each([
  [38, 1005],
  [40, 5305],
])('hint %i waits for a warehouse that was opened just before it', async (hint, id) => {
  await open()
  const { checkerboardView, mergeDepotCtrl } = player.view
  game.tap(mergeDepotCtrl.depotBtn)
  // Things that the player tapped before it arrive on the board only now.
  const { board } = MergeManager.Instance
  board.set(10, { id, timeStamp: 0, storgeCount: 0, storgeTime: game.host.now() })
  checkerboardView.sync()
  checkerboardView.selectCell(10)
  await game.run(2)
  const seen = () => [game.isOpen(WindowID.UIMergeDepotView), shown(), isPointing()]
  expect(seen()).toEqual([true, hint, false])
  // Beside the warehouse.
  touches.start(1, 5, 5)
  touches.end(1, 5, 5)
  await game.run(1)
  expect(seen()).toEqual([false, hint, true])
})

test('a player who lost the gloves for the first building is guided on once there are new ones', async () => {
  UserManager.Instance.setGuidStepID(10)
  game = await game.restart()
  await game.until(() => game.isOpen(WindowID.UIMapView))
  const step = () => UserManager.Instance.getGuidStepID()
  const tapLit = async (at: number) => {
    expect(await game.until(() => shown() === at && overlay()!.clickView.width > 0)).toBe(true)
    game.tap(overlay()!.clickView)
    await game.run(2)
  }
  await tapLit(10)
  await tapLit(11)
  expect(await game.until(() => game.isOpen(WindowID.UIMergeView))).toBe(true)
  expect([step(), shown()]).toEqual([10, 0])

  MergeManager.Instance.removeMultipleItemInMain([30])
  MergeManager.Instance.pushItemToMain(1103, 30)
  game = await game.restart()
  await game.until(() => game.isOpen(WindowID.UIMapView))
  await tapLit(10)
  await tapLit(11)
  expect(step()).toBe(13)
})

test('the hint about items that give energy does not block any touch', async () => {
  defineGuide(noFocus)
  await open({ 8: 5805, 9: 1203 })
  const note = () => UserManager.Instance.getExtraData().energyGuide
  const point = async (node?: Node) => {
    GuideManager.Instance.show({ system: 'noFocus', step: 1, node })
    await game.run(1)
  }
  await point()
  expect([overlay(), note()]).toEqual([null, undefined])
  await point(player.view.checkerboardView.at(8)!.node)
  expect([overlay()!.label.text, shown(), note()]).toEqual(['双击获取超多体力', 0, 1])
  await player.drag(9, 10)
  expect([overlay(), player.idAt(10)]).toEqual([null, 1203])
})
