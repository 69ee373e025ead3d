import { expect, test, vi } from 'vitest'
import { StrengthManager } from '../src/data/StrengthManager'
import { UserManager } from '../src/data/UserManager'
import { assets } from '../src/engine/assets/assets'
import { touches } from '../src/engine/input/touches'
import { Label } from '../src/engine/widgets/Label'
import { EventMonitor } from '../src/framework/registers/EventMonitor'
import { GameEvent } from '../src/framework/registers/GameEvent'
import { MergeItemStatus, PackMode } from '../src/framework/tables/LevelUtils'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import { MergeManager } from '../src/merge/MergeManager'
import { propOf } from '../src/merge/rules/kinds'
import type { MergeCellData, PackNeed } from '../src/merge/types'
import type { MergeActivityCommonItem } from '../src/merge/view/MergeActivityCommonItem'
import { ShopManager } from '../src/shop/ShopManager'
import { BoardPlayer } from './board'
import { wholeGame } from './kit/wholeGame'

const step = () => UserManager.Instance.getGuidStepID()

test('the merges that the guide asks for make the right items in the right cells', async () => {
  const player = await BoardPlayer.open(await wholeGame())
  // The step, the cells from and to which an item is dragged, and the item that the merge makes.
  const merges: [number, number, number, number][] = [
    [2, 30, 31, 1002],
    [3, 31, 32, 1003],
    [4, 32, 37, 1004],
  ]
  for (const [at, from, to, made] of merges) {
    expect(step(), `${at}`).toBe(at)
    await player.drag(from, to)
    expect([player.idAt(from), player.idAt(to), player.seenAt(to)], `${at}`).toEqual([undefined, made, made])
  }

  // The producer gives what the script wants, each time into the cell beside it.
  const energy = StrengthManager.Instance.getStrength()
  await player.tap(37)
  expect(player.idAt(30)).toBeGreaterThan(1100)
  await player.tap(37)
  expect([player.idAt(31), step()]).toEqual([1101, 7])
  expect(StrengthManager.Instance.getStrength(), 'free while a guide runs').toBe(energy)

  await player.drag(31, 24)
  expect([player.idAt(24), step()]).toEqual([1102, 8])
  // Another merge would take what the next steps need.
  await player.drag(24, 29)
  expect([player.idAt(24), player.idAt(29), step()]).toEqual([1102, 1102, 8])
  await player.drag(24, 25)
  expect([player.idAt(25), step()]).toEqual([1103, 9])

  // The first order has been paid, its star built; back on the board the guide goes on.
  MergeManager.Instance.consumeItems([1103])
  UserManager.Instance.setGuidStepID(15)
  player.view.Show()
  await player.game.run(1)
  await player.tap(37)
  await player.tap(37)
  expect([player.idAt(31), step()]).toEqual([1102, 16])
  await player.drag(31, 36)
  expect([player.idAt(31), player.idAt(36), step()]).toEqual([1102, 1102, 16])
  await player.drag(31, 29)
  expect([player.idAt(29), step()]).toEqual([1103, 17])
  await player.drag(29, 39)
  expect([player.idAt(39), player.seenAt(39), step()]).toEqual([1104, 1104, 18])
})

test('the guide also goes on if the player moves the chest instead of tapping it', async () => {
  const player = await BoardPlayer.open(await wholeGame())
  MergeManager.Instance.removeMultipleItemInMain([24])
  MergeManager.Instance.pushItemToMain(4801, 24, MergeItemStatus.Lock)
  UserManager.Instance.setGuidStepID(25)
  player.view.Show()
  await player.game.run(1)
  await player.drag(24, 17)
  expect([player.idAt(24), player.view.checkerboardView.selectIndex, step()]).toEqual([4801, 24, 26])
})

test('a guide step about the chest selects it wherever it lies', async () => {
  const player = await BoardPlayer.open(await wholeGame())
  MergeManager.Instance.removeMultipleItemInMain([45])
  MergeManager.Instance.pushItemToMain(4801, 45, MergeItemStatus.Lock)
  UserManager.Instance.setGuidStepID(26)
  player.view.Show()
  await player.game.run(1)
  expect(player.view.checkerboardView.selectIndex).toBe(45)
})

test('a diamond purse pays when it is used, and disappears', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  const user = UserManager.Instance
  user.getData().lastGuidStepID = 99
  const player = await BoardPlayer.open(game)
  const merge = MergeManager.Instance
  merge.removeMultipleItemInMain([45])
  merge.pushItemToMain(5301, 45)
  player.view.checkerboardView.sync()
  const before = user.getDiamond()
  await player.tap(45)
  await player.tap(45)
  expect([user.getDiamond() > before, player.idAt(45), player.seenAt(45)]).toEqual([
    true,
    undefined,
    undefined,
  ])
})

test('a picture that loads late does not appear on the item that has replaced its own', async () => {
  const player = await BoardPlayer.open(await wholeGame())
  const merge = MergeManager.Instance
  const atlas = assets.bundle('atlas')!
  const coming: (() => void)[] = []
  vi.spyOn(atlas, 'get').mockReturnValue(null)
  vi.spyOn(atlas, 'load').mockImplementation(
    path => new Promise(done => coming.push(() => done(atlas.picture(path) as never))),
  )
  for (const id of [1101, 1203]) {
    merge.removeMultipleItemInMain([45])
    merge.pushItemToMain(id, 45)
    player.view.checkerboardView.sync()
  }
  const { icon } = player.view.checkerboardView.at(45)!
  const arrive = () => new Promise(resolve => setImmediate(resolve))
  await arrive()
  expect(icon.spriteFrame).toBeNull()
  for (const done of coming.toReversed()) done()
  await arrive()
  expect(`merge/cleaning/${icon.spriteFrame?.name}`).toBe(`merge/${propOf(1203)!.imgPath}`)
  vi.restoreAllMocks()
})

test('while one finger holds an item, another one cannot press the buttons around the board', async () => {
  const player = await BoardPlayer.open(await wholeGame())
  GuideManager.Instance.hide()
  const { backBtn, checkerboardView } = player.view
  const { x, y } = backBtn.toWorld()
  const isFree = () => touches.nodeAt(x, y) === backBtn
  const finger = checkerboardView.getAppointidPosByIndex(30)!
  expect(isFree()).toBe(true)
  touches.start(1, finger.x, finger.y)
  expect(isFree()).toBe(false)
  touches.move(1, finger.x + 50, finger.y)
  // The item disappears while it is held.
  MergeManager.Instance.removeMultipleItemInMain([30])
  checkerboardView.sync()
  touches.move(1, finger.x + 60, finger.y)
  expect(isFree()).toBe(true)
  touches.end(1, finger.x, finger.y)
})

test('a guest on the board fits into one cell with the items it asks for, and is not covered', async () => {
  const game = await wholeGame()
  const needs = [1101, 1102, 1103].map((id): PackNeed => [String(id), 2, 1])
  await game.until(() => game.isOpen(WindowID.UIMainView))
  const extra: MergeCellData['extra'] = { pack: [PackMode.Single, needs, 5802] }
  const guest = { id: 5603, timeStamp: 0, state: MergeItemStatus.Activity, extra }
  MergeManager.Instance.board.set(24, guest)
  const { view } = await BoardPlayer.open(game)
  const item = view.checkerboardView.at(24) as MergeActivityCommonItem
  await game.until(() => !!item.icon.spriteFrame, 2)
  const bubble = item.inputPropsBubble.node
  const cell = item.node.toWorld()
  const parts = bubble.children.flatMap(wish => [wish, wish.children[1]!])
  expect(parts).toHaveLength(6)
  for (const { worldRect: part } of [...parts, item.icon.node]) {
    expect(Math.abs(part.x + part.width / 2 - cell.x) + part.width / 2).toBeLessThanOrEqual(50)
    expect(Math.abs(part.y + part.height / 2 - cell.y) + part.height / 2).toBeLessThanOrEqual(50)
  }
  // Only the tip of a hat may reach behind the bubble.
  const { y, height } = item.icon.node.worldRect
  const lowest = Math.min(...parts.map(({ worldRect }) => worldRect.y))
  expect(y + 0.8 * height).toBeLessThan(lowest)
})

test('an item taken out of the warehouse flies from the warehouse button to its cell', async () => {
  const player = await BoardPlayer.open(await wholeGame())
  const { checkerboardView: board, mergeDepotCtrl } = player.view
  MergeManager.Instance.removeMultipleItemInMain([62])
  MergeManager.Instance.pushItemToMain(1101, 62)
  EventMonitor.Instance.Dispach(GameEvent.DepotPushToMain, { 62: {} })
  const { x, y } = board.at(62)!.node.toWorld()
  expect([x, y]).toEqual(Object.values(mergeDepotCtrl.depotBtn.toWorld()).map(value => expect.closeTo(value)))
  await player.game.run(1)
  expect(board.at(62)!.node.toWorld()).toEqual(board.getAppointidPosByIndex(62))
})

test('merges are still there after a restart, and the board shows them', async () => {
  const game = await wholeGame()
  const player = await BoardPlayer.open(game)
  await player.drag(30, 31)
  await player.drag(31, 32)
  const before = structuredClone(MergeManager.Instance.board.data.mergeMain)
  const again = await BoardPlayer.open(await game.restart(60_000))
  expect(MergeManager.Instance.board.data.mergeMain).toEqual(before)
  for (const cell of [30, 31, 32, 37]) expect(again.seenAt(cell), `cell ${cell}`).toBe(again.idAt(cell))
  expect(again.idAt(32)).toBe(1003)
})

test('shop and warehouse appear once they are unlocked and no guide is running, and then stay', async () => {
  const game = await wholeGame()
  const user = UserManager.Instance
  const player = await BoardPlayer.open(game)
  const { view } = player
  const shown = () => {
    view.Show()
    return [view.shopBtn.node.active, view.mergeDepotCtrl.node.active]
  }
  expect(shown()).toEqual([false, false])
  MergeManager.Instance.getData().mergeDepot.push({ id: 1101, timeStamp: 0 })
  expect(shown()).toEqual([false, true])
  MergeManager.Instance.getData().mergeDepot = []
  user.getData().level = 2
  GuideManager.Instance.curGuideState = 'new'
  expect([shown(), user.checkSystemHasGuide('shop')]).toEqual([[false, false], 0])
  GuideManager.Instance.curGuideState = ''
  expect([shown(), user.checkSystemHasGuide('shop')]).toEqual([[true, true], 1])
  GuideManager.Instance.curGuideState = 'new'
  user.getData().level = 1
  expect(shown()).toEqual([true, true])
})

test('the gift button appears after the main guide, and goes away when its time is up', async () => {
  const game = await wholeGame()
  const player = await BoardPlayer.open(game)
  const { view } = player
  let seconds = 3
  vi.spyOn(ShopManager.Instance, 'getCurScreenShopType').mockReturnValue(1)
  vi.spyOn(ShopManager.Instance, 'getShopRefreshTimeByType').mockImplementation(() => seconds)
  const places = () => [view.giftBtn.active, view.shopBtn.node.x, view.mergeDepotCtrl.node.width]
  const [, x, width] = places() as [boolean, number, number]
  UserManager.Instance.setGuidStepID(34)
  view.Show()
  expect(places()).toEqual([false, x, width])
  UserManager.Instance.setGuidStepID(35)
  MergeManager.Instance.getData().mergeDepot = [1101, 1102, 1103, 1104].map(id => ({ id, timeStamp: 0 }))
  view.Show()
  view.Show()
  expect(places()).toEqual([true, x + 90, width - 90])
  await game.run(0.1)
  const { content, mScrollView } = view.mergeDepotCtrl
  const isFirstInSight = () => content.children[0]!.worldRect.x >= mScrollView.node.worldRect.x
  expect(isFirstInSight()).toBe(true)
  expect(view.giftBtn.getComponentInChildren(Label)!.text).toBe('00:03')
  seconds = 0
  await game.run(3)
  expect([places(), isFirstInSight()]).toEqual([[false, x, width], true])
})

test('waiting items drop as soon as an order frees a cell', async () => {
  const player = await BoardPlayer.open(await wholeGame())
  GuideManager.Instance.hide()
  const merge = MergeManager.Instance
  merge.removeMultipleItemInMain([24, 25])
  merge.pushItemToMain(1907, 24)
  merge.pushItemToMain(1103, 25)
  const { checkerboardView: board, propDes } = player.view
  board.sync()
  board.selectCell(25)
  const shown = vi.spyOn(propDes, 'show')
  merge.consumeItems([1103])
  expect([board.selectIndex, shown.mock.lastCall?.[0]]).toEqual([-1, -1])
  await player.game.run(1)
  expect([player.idAt(25), player.seenAt(25)]).toEqual([expect.any(Number), player.idAt(25)])

  // The same goes for what became due while the board was closed.
  merge.removeMultipleItemInMain([25])
  merge.updateitemTime(24, 1200)
  player.view.Show()
  await player.game.run(1)
  expect(player.idAt(25)).toBeGreaterThan(0)
})

test('an item that is gone is no longer selected, even if another one lies in its cell', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.getData().lastGuidStepID = 99
  const player = await BoardPlayer.open(game)
  const [merge, { checkerboardView: board }] = [MergeManager.Instance, player.view]
  merge.removeMultipleItemInMain([45])
  merge.pushItemToMain(1101, 45)
  board.sync()
  await player.tap(45)
  expect(board.selectIndex).toBe(45)
  merge.removeMultipleItemInMain([45])
  merge.pushItemToMain(5701, 45)
  board.sync()
  board.checkSelection()
  expect([board.selectIndex, player.seenAt(45)]).toEqual([-1, 5701])
})

test('a time machine that runs out while it is dragged disappears completely', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.getData().lastGuidStepID = 99
  const player = await BoardPlayer.open(game)
  const [merge, { checkerboardView: board }] = [MergeManager.Instance, player.view]
  merge.removeMultipleItemInMain([45, 46])
  merge.pushItemToMain(21401, 45)
  merge.recordAccelerateStartTime(45)
  board.sync()
  const start = player.pointOf(45)
  touches.start(1, start.x, start.y)
  touches.move(1, start.x + 60, start.y)
  // The machine's hours run out while it is held.
  merge.board.at(45)!.accelerateStartTime = game.host.now() - 86_400_000
  const end = player.pointOf(46)
  touches.move(1, end.x, end.y)
  touches.end(1, end.x, end.y)
  await game.run(1)
  expect([player.idAt(45), player.idAt(46), player.seenAt(45), player.seenAt(46)]).toEqual(
    Array(4).fill(undefined),
  )
  expect(board.fictitiousView.children).toEqual([])
})

test('items sped up by a time machine pulse steadily, except while the machine is dragged', async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  UserManager.Instance.getData().lastGuidStepID = 99
  const player = await BoardPlayer.open(game)
  const merge = MergeManager.Instance
  merge.removeMultipleItemInMain([45, 46])
  merge.pushItemToMain(21401, 45)
  merge.recordAccelerateStartTime(45)
  merge.pushItemToMain(4801, 46, MergeItemStatus.Lock)
  merge.unlockTreasureChest(46)
  player.view.checkerboardView.sync()
  /** How large the chest gets in each second. Frames don't come as evenly as the ticks of the board. */
  const sizes = async () => {
    const { node } = player.view.checkerboardView.at(46)!.icon
    const largest = [0, 0, 0]
    for (let frame = 0; frame < 45; frame++) {
      await game.run(1 / 15, 1 / 15)
      const second = Math.floor(frame / 15)
      largest[second] = Math.max(largest[second]!, node.scaleX)
    }
    return largest.map(size => Number(size.toFixed(1)))
  }
  await game.run(1)
  expect(await sizes()).toEqual([1.1, 1.1, 1.1])
  const { x, y } = player.pointOf(45)
  touches.start(1, x, y)
  touches.move(1, x, y + 60)
  await game.run(0.2)
  expect(await sizes()).toEqual([1, 1, 1])
  touches.end(1, x, y)
  await game.run(1)
  expect(await sizes()).toEqual([1.1, 1.1, 1.1])
})
