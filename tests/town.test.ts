import { expect, test } from 'vitest'
import { UserManager } from '../src/data/UserManager'
import { touches } from '../src/engine/input/touches'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import type { UINewGuideView } from '../src/guide/UINewGuideView'
import type { UILevelInfoView } from '../src/map/view/UILevelInfoView'
import type { UIMapView } from '../src/map/view/UIMapView'
import type { UINewMapBuildingView } from '../src/map/view/UINewMapBuildingView'
import { MergeManager } from '../src/merge/MergeManager'
import type { UIMergeView } from '../src/merge/screen/UIMergeView'
import { TaskManager } from '../src/tasks/TaskManager'
import { MapManager } from '../src/world/MapManager'
import { scrollMarginAt } from '../src/world/mapMargins'
import { type Game, wholeGame } from './kit/wholeGame'

const [gloves, pipe] = [1103, 1104]
const [floor, dust, pump] = [22001, 42001, 22002]

const map = () => UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)!
const user = () => UserManager.Instance
const stands = (prop: number) => MapManager.Instance.getPropNode(prop)!.active

/** Opens the game up to the home map, and lets it come to rest. */
async function enterTown(game: Game): Promise<void> {
  await game.until(() => game.isOpen(WindowID.UIMapView))
  await game.run(1)
}

/** Taps a star and then the button of its window. */
async function build(game: Game, taskId: number): Promise<void> {
  game.tap(map().starCache[taskId]!.children[0]!)
  await game.until(() => game.isOpen(WindowID.UINewMapBuildingView))
  await game.run(1)
  game.tap(
    UIManager.Instance.FindWindow<UINewMapBuildingView>(WindowID.UINewMapBuildingView)!.contentBtn.node,
  )
  await game.run(1)
}

function put(itemId: number): void {
  const { mergeMain } = MergeManager.Instance.getData()
  mergeMain[30] = { id: itemId, timeStamp: 0 }
  MergeManager.Instance.initItemMap()
}

test('a new player builds twice and reaches level 2, and all of it is there the next day', async () => {
  let game = await wholeGame()
  await enterTown(game)
  user().setGuidStepID(99)
  expect([stands(floor), stands(dust), Object.keys(map().starCache)]).toEqual([false, true, ['2001']])

  // Without the gloves, the window leads to the board; from there it goes back to the town.
  await build(game, 2001)
  expect(await game.until(() => game.isOpen(WindowID.UIMergeView))).toBe(true)
  expect(game.isOpen(WindowID.UIMapView)).toBe(false)
  await game.run(1)
  game.tap(UIManager.Instance.FindWindow<UIMergeView>(WindowID.UIMergeView)!.backBtn)
  await enterTown(game)
  expect(game.isOpen(WindowID.UIMergeView)).toBe(false)

  put(gloves)
  await build(game, 2001)
  expect([user().getExperience().curExp, MergeManager.Instance.checkOneItem(gloves)]).toEqual([10, 0])
  await game.run(8.5)
  expect([stands(floor), stands(dust), map().starCache[2001]!.isValid]).toEqual([true, false, false])

  // With the second building the level is complete, and its dialog opens by itself.
  put(pipe)
  await build(game, 2002)
  expect(await game.until(() => game.isOpen(WindowID.UILevelInfoView))).toBe(true)
  await game.run(1)
  const dialog = UIManager.Instance.FindWindow<UILevelInfoView>(WindowID.UILevelInfoView)!
  expect([dialog.processLabel.text, dialog.levelNum.text]).toEqual(['20/20', '1'])
  game.tap(dialog.upgrade.node)
  game.tap(dialog.upgrade.node)
  await game.run(0.1)
  expect([user().getLevel(), dialog.levelNum.text, dialog.upgrade.interactable]).toEqual([2, '2', false])
  expect(MergeManager.Instance.getData().mergeCache).toEqual([4801])

  game = await game.restart(86_400_000)
  await enterTown(game)
  expect([floor, pump, dust].map(stands)).toEqual([true, true, false])
})

test('the guide leads through building and the new level to the board', async () => {
  let game = await wholeGame()
  await enterTown(game)
  put(gloves)
  TaskManager.Instance.taskFinish(2001)
  put(pipe)
  user().setGuidStepID(19)
  game = await game.restart()
  await enterTown(game)
  const guide = () => UIManager.Instance.FindWindow<UINewGuideView>(WindowID.UINewGuideView)
  const steps = []
  for (let taps = 0; taps < 5; taps++) {
    expect(await game.until(() => !!guide()?.isOpen && guide()!.clickView.width > 0)).toBe(true)
    game.tap(guide()!.clickView)
    await game.run(2)
    steps.push(user().getGuidStepID())
  }
  expect(steps).toEqual([19, 21, 21, 23, 24])
  expect(await game.until(() => game.isOpen(WindowID.UIMergeView))).toBe(true)
})

test('one finger drags the map up to its edge, two zoom it, and a restart keeps the view', async () => {
  let game = await wholeGame()
  await enterTown(game)
  // The guide of a new player would zoom, too.
  user().setGuidStepID(99)
  const { content } = map().camera
  const land = map().mapNode!
  const drag = async (fingers: number[][]) => {
    for (const [n, [x, y]] of fingers.entries()) touches.start(n, x!, y!)
    for (let step = 1; step <= 10; step++) {
      for (const [n, [x, y, dx, dy]] of fingers.entries()) {
        touches.move(n, x! + (dx! * step) / 10, y! + (dy! * step) / 10)
      }
      await game.run(1 / 60)
    }
    for (const n of fingers.keys()) touches.end(n, 0, 0)
    await game.run(3)
  }
  const edge = (land.width * land.scale - 750) / 2 + scrollMarginAt(land.scale)
  await drag([[100, 900, 400, 0]])
  expect(content.x).toBeCloseTo(edge)
  await drag([[500, 900, -300, 0]])
  expect(content.x).toBeLessThan(edge - 300)

  const middle = content.x / land.scale
  await drag([
    [300, 900, -100, 0],
    [400, 900, 100, 0],
  ])
  expect(land.scale).toBeCloseTo(0.95)
  expect(content.x / land.scale).toBeCloseTo(middle)

  await game.run(6)
  game = await game.restart()
  await enterTown(game)
  const { camera } = map()
  expect(camera.scale).toBeCloseTo(land.scale)
  expect(camera.content.x).toBeCloseTo(content.x)
})
