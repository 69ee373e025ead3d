import { expect, test } from 'vitest'
import { UserManager } from '../src/data/UserManager'
import { trackLoading } from '../src/engine/assets/loading'
import { engine } from '../src/engine/Engine'
import { screen } from '../src/engine/screen'
import { guideEnd, MergeItemStatus } from '../src/framework/tables/LevelUtils'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import type { UILevelInfoView } from '../src/map/view/UILevelInfoView'
import type { UINewMapBuildingView } from '../src/map/view/UINewMapBuildingView'
import { MergeManager } from '../src/merge/MergeManager'
import type { PackNeed } from '../src/merge/types'
import { TaskManager } from '../src/tasks/TaskManager'
import { BoardPlayer } from './board'
import { follow, isPointing, overlay, playGuide } from './guided'
import { wholeGame } from './kit/wholeGame'

const step = () => UserManager.Instance.getGuidStepID()

/** Starts a new player's game at this step, with these items on the board. */
async function at(id: number, items: Record<number, number> = {}) {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.getData().lastGuidStepID = id
  const { mergeMain } = MergeManager.Instance.getData()
  for (const [cell, item] of Object.entries(items)) mergeMain[Number(cell)] = { id: item, timeStamp: 0 }
  return BoardPlayer.open(game)
}

test('the guide allows touches only where it points, hides for windows and ends with the board', async () => {
  const player = await at(2)
  const { game, view } = player
  expect([overlay()!.label.text, overlay()!.mask.node.active]).toEqual(['把这两堆钢材拖放在一起', false])
  game.tap(view.backBtn)
  await player.drag(31, 32)
  expect([game.isOpen(WindowID.UICrossingView), player.idAt(31)]).toEqual([false, 1001])

  UIManager.Instance.ShowWindow(WindowID.UINewSettingView)
  await game.until(() => game.isOpen(WindowID.UINewSettingView))
  expect(overlay()!.node.scale).toBe(0)
  UIManager.Instance.DestroyWindow(WindowID.UINewSettingView)
  await game.run(1)
  expect(overlay()!.node.scale).toBe(1)
  UIManager.Instance.DestroyWindow(WindowID.UIMergeView)
  await game.run(0.1)
  expect([overlay(), GuideManager.Instance.isRunning]).toEqual([null, false])
})

test('the guide on the board waits until a late dialog of the town is closed', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  // From the first merge on, the guide leads the player.
  UserManager.Instance.setGuidStepID(3)
  MergeManager.Instance.getData().mergeMain[30] = { id: 1002, timeStamp: 0 }
  const ui = UIManager.Instance
  for (const id of [WindowID.UIMergeView, WindowID.UILevelInfoView]) ui.ShowWindow(id)
  await game.run(2)
  expect([GuideManager.Instance.step, overlay()!.node.scale]).toEqual([3, 0])
  game.tap(ui.FindWindow<UILevelInfoView>(WindowID.UILevelInfoView)!.closeBtn.node)
  await game.run(1)
  expect([game.isOpen(WindowID.UILevelInfoView), overlay()!.node.scale, isPointing()]).toEqual([
    false,
    1,
    true,
  ])
})

test('when the phone is turned, the guide goes on pointing at the same thing', async () => {
  const { game, view } = await at(guideEnd)
  MergeManager.Instance.getData().mergeCache = [4801]
  UserManager.Instance.setGuidStepID(24)
  GuideManager.Instance.show({ step: 24 })
  await game.until(isPointing)
  const { width, height } = screen
  const before = view.mergeCacheCtrl.toWorld().y
  screen.fit(812, 375)
  await game.run(1)
  const { x, y } = view.mergeCacheCtrl.toWorld()
  expect([overlay()!.clickView.toWorld(), y === before]).toEqual([{ x, y }, false])
  screen.fit(width, height)
})

test.each(['before', 'while'])(
  'turning the phone %s a dialog opens over the guide does not misplace the pointing hand',
  async when => {
    const { width, height } = screen
    screen.fit(375, 812)
    const { game, view } = await at(guideEnd)
    const [ui, id] = [UIManager.Instance, WindowID.UINewSettingView]
    // From now on the dialog opens at once.
    await new Promise<void>(done => ui.PreloadWindows([id], done))
    MergeManager.Instance.getData().mergeCache = [4801]
    GuideManager.Instance.show({ step: 2, system: 'mainLineAct107' })
    await game.until(isPointing)
    if (when === 'while') ui.ShowWindow(id)
    await game.run(1)
    screen.fit(812, 375)
    await game.run(1 / 60)
    if (when === 'before') ui.ShowWindow(id)
    await game.run(4)
    ui.DestroyWindow(id)
    await game.run(1)
    expect([isPointing(), overlay()!.clickView.toWorld()]).toEqual([true, view.mergeCacheCtrl.toWorld()])
    screen.fit(width, height)
  },
)

test('a tap anywhere ends the last step of the guide, and a full board ends the whole guide', async () => {
  const { game } = await at(34)
  const { clickView } = overlay()!
  await game.run(1)
  game.tap(clickView.children[0]!)
  await game.run(0.1)
  expect([step(), overlay(), GuideManager.Instance.isRunning]).toEqual([35, null, false])

  const free = MergeManager.Instance.getData().mergeMain.flatMap((item, cell) => (item ? [] : [cell]))
  await at(15, Object.fromEntries(free.map(cell => [cell, 1104])))
  expect([step(), overlay()]).toEqual([35, null])
})

test('the step about speeding up a chest waits for a locked one, and is skipped if it is open', async () => {
  const { game } = await at(guideEnd)
  const { mergeMain } = MergeManager.Instance.getData()
  const steps: number[] = []
  mergeMain[30] = null
  UserManager.Instance.setGuidStepID(30)
  for (const state of [MergeItemStatus.Lock, MergeItemStatus.Normal]) {
    mergeMain[24] = { id: 4801, state, timeStamp: 0 }
    GuideManager.Instance.show({ step: 30 })
    await game.run(2)
    steps.push(step())
  }
  expect(steps).toEqual([30, 31])
})

test('the guide ends for good if the thing that its step is about is gone', async () => {
  for (const id of [24, 25, 26, 30, 31]) {
    const { game } = await at(id)
    expect([id, step(), overlay(), GuideManager.Instance.isRunning]).toEqual([id, guideEnd, null, false])
    expect(game.isOpen(WindowID.UIMergeView)).toBe(true)
  }
  // A building that is done needs no order.
  const { game } = await at(guideEnd)
  TaskManager.Instance.getData().taskFinish.push(2002)
  UserManager.Instance.setGuidStepID(18)
  GuideManager.Instance.show({ step: 18 })
  await game.run(1)
  expect([step(), overlay()]).toEqual([guideEnd, null])
})

test('the chest of the guide comes before bought items, and a late present does not block it', async () => {
  const { game } = await at(guideEnd)
  const [card, present, chest] = [20902, 1201, 4801]
  MergeManager.Instance.getData().mergeCache = [card, card, chest]
  UserManager.Instance.setGuidStepID(24)
  GuideManager.Instance.show({ step: 24 })
  await game.until(isPointing)
  expect(MergeManager.Instance.getMergeCache()).toEqual([chest, card, card])
  MergeManager.Instance.createItemToCache(present, true)
  await follow(game)
  expect(step()).toBe(24)
  await follow(game)
  expect([step(), MergeManager.Instance.getMergeCache()]).toEqual([25, [card, card]])
})

test('the guide can be skipped after several taps in vain', async () => {
  // The order still lacks its gloves.
  const { game } = await at(9)
  const { skipGuideNode } = overlay()!
  await follow(game)
  expect(skipGuideNode.active).toBe(false)
  for (let touch = 0; touch < 5; touch++) await follow(game)
  game.tap(skipGuideNode)
  await game.run(0.1)
  expect([step(), overlay()]).toEqual([guideEnd, null])
})

test.each([
  [WindowID.UILevelInfoView, 21, 22],
  [WindowID.UINewMapBuildingView, 13, 14],
] as const)('window %i can be closed after the guide in it is skipped', async (id, progress, number) => {
  const { game } = await at(progress)
  UIManager.Instance.ShowWindow(id, { taskId: 2002 })
  await game.until(() => game.isOpen(id))
  GuideManager.Instance.show({ step: number })
  await game.run(2)
  const { closeBtn } = UIManager.Instance.FindWindow<UILevelInfoView | UINewMapBuildingView>(id)!
  expect(closeBtn.node.active).toBe(false)
  overlay()!.skipGuideBtnClicked()
  await game.run(0.1)
  game.tap(closeBtn.node)
  expect(await game.until(() => !game.isOpen(id), 2)).toBe(true)
})

test('the guide neither points into a dialog nor darkens it before its pictures are loaded', async () => {
  const { game } = await at(21)
  const ui = UIManager.Instance
  let arrive = () => {}
  ui.ShowWindow(WindowID.UILevelInfoView, undefined, window => {
    arrive = trackLoading(window)
  })
  await game.until(() => game.isOpen(WindowID.UILevelInfoView))
  GuideManager.Instance.show({ step: 22 })
  await game.run(0.8)
  expect([ui.isHoldingBack, isPointing(), overlay()!.mask.node.active]).toEqual([true, false, false])
  arrive()
  await game.run(0.2)
  expect([ui.isHoldingBack, isPointing()]).toEqual([false, true])
})

test('the title screen also goes away in time when the game starts on the board', async () => {
  const player = await at(2)
  await player.drag(30, 31)
  const game = await player.game.restart()
  engine.title = { isBelow: false, fill() {}, write() {}, leave: () => (engine.title = null) }
  expect(await game.until(() => !engine.title, 5)).toBe(true)
  expect(game.isOpen(WindowID.UIMergeView)).toBe(true)
})

test('a new player who follows the finger finishes the whole guide, despite several restarts', async () => {
  const { seen, touched } = await playGuide(await wholeGame(), [5, 9, 11, 16, 22, 25, 32])
  const all = [
    2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13, 14, 15, 16, 17, 18, 20, 21, 22, 23, 24, 25, 26, 30, 31, 32, 33, 34,
  ]
  expect([step(), seen]).toEqual([35, all])
  // The cart is selected already, so that it answers the first tap.
  expect(touched.filter(id => id === 15)).toEqual([15])
})

test('the guide explains the items from the dream event, and they work as it says', async () => {
  const player = await at(guideEnd)
  const { game } = player
  const { board } = MergeManager.Instance
  board.data.mergeMain = board.data.mergeMain.map((item, cell) => (cell < 21 ? null : item))
  const [pot, rabbit, cauldron] = [39301, 40201, 40401]
  board.data.mergeCache = [pot, rabbit, cauldron]
  const steps: number[] = []
  for (let visit = 0; visit < 3; visit++) {
    UIManager.Instance.DestroyWindow(WindowID.UIMergeView)
    await BoardPlayer.open(game)
    while (await game.until(isPointing, 3)) {
      steps.push(GuideManager.Instance.step)
      await follow(game)
    }
  }
  expect(steps).toEqual([4, 5, 6, 7, 8, 9, 10, 11])

  const cellOf = (id: number) => board.data.mergeMain.findIndex(item => item?.id === id)
  const give = async (id: number, to: number) => {
    const [cell = 0] = player.view.getAllEmptyIndex(0, 1, true)
    MergeManager.Instance.pushItemToMain(id, cell)
    player.view.checkerboardView.sync()
    await player.drag(cell, cellOf(to))
  }
  const home = cellOf(rabbit)
  for (const [id, count] of board.at(home)!.extra!.pack![1] as PackNeed[]) {
    for (let n = 0; n < Number(count); n++) await give(Number(id), rabbit)
  }
  await player.drag(home, cellOf(pot))
  await give(40301, pot)
  await give(1104, cauldron)
  const flower = board.at(cellOf(39302))?.extra?.dropPropId
  expect([flower, board.at(cellOf(cauldron))?.extra?.putProgress]).toEqual([expect.any(Number), 8])
})
