import { beforeEach, expect, test } from 'vitest'
import { UserManager } from '../src/data/UserManager'
import { touches } from '../src/engine/input/touches'
import type { Node } from '../src/engine/Node'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { MergeManager } from '../src/merge/MergeManager'
import { dropOwedItems } from '../src/merge/rules/selfDrop'
import type { UIMergeDepotView } from '../src/merge/screen/UIMergeDepotView'
import { BoardPlayer } from './board'
import { type Game, wholeGame } from './kit/wholeGame'

let game: Game
let player: BoardPlayer

const stored = () => MergeManager.Instance.getData().mergeDepot.map(({ id }) => id)
const strip = () => player.view.mergeDepotCtrl
const middleOf = (node: Node) => node.toWorld()
const put = (cell: number, id: number, more = {}) =>
  Object.assign(MergeManager.Instance.getData().mergeMain, { [cell]: { id, timeStamp: 0, ...more } })

/** Opens the board of a player who knows the warehouse, with these items stored. */
async function open(...ids: number[]) {
  game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
  const data = MergeManager.Instance.getData()
  data.mergeDepot = ids.map(id => ({ id, timeStamp: 0 }))
  for (const cell of [23, 30, 31, 38]) delete data.mergeMain[cell]
  put(30, 1101)
  MergeManager.Instance.init(data)
  player = await BoardPlayer.open(game)
}

/** Moves a finger in steps that a hand would take. */
async function drag(from: { x: number; y: number }, to: { x: number; y: number }) {
  touches.start(1, from.x, from.y)
  for (let share = 0.02; share <= 1; share += 0.14) {
    touches.move(1, from.x + share * (to.x - from.x), from.y + share * (to.y - from.y))
    await game.run(1 / 60)
  }
  touches.move(1, to.x, to.y)
  touches.end(1, to.x, to.y)
  await game.run(0.5)
}

beforeEach(() => open(1201, 1202, 1203))

test('an item dropped on the warehouse strip is stored; a full strip can still swap items', async () => {
  await player.dragTo(30, strip().content.toWorld(80, 0))
  expect([stored(), player.idAt(30), player.seenAt(30)]).toEqual([
    [1201, 1101, 1202, 1203],
    undefined,
    undefined,
  ])

  put(30, 1102)
  put(31, 1104)
  player.view.Show()
  await game.run(1)
  await player.dragTo(30, middleOf(strip().depotBtn))
  expect([stored(), player.idAt(30)]).toEqual([[1201, 1101, 1202, 1203, 1102], undefined])
  await player.dragTo(31, strip().content.toWorld(80, 0))
  expect([stored().length, player.idAt(31), player.seenAt(31)]).toEqual([5, 1104, 1104])

  // Drags from the full warehouse onto an item that can be moved, and onto one that can't.
  await drag(middleOf(strip().content.children[1]!), player.pointOf(31))
  expect([stored(), player.idAt(31), player.seenAt(31)]).toEqual([[1201, 1104, 1202, 1203, 1102], 1101, 1101])
  await drag(middleOf(strip().content.children[0]!), player.pointOf(24))
  expect([stored().length, player.idAt(24)]).toEqual([5, 1101])
})

test('all stored items can be scrolled into view, and scrolling takes none of them out', async () => {
  await open(1201, 1202, 1203, 1204, 1205, 1206, 1101)
  const { content, mScrollView } = strip()
  const first = middleOf(content.children[0]!)
  for (let n = 0; n < 4; n++)
    await drag({ x: first.x + 200, y: first.y }, { x: first.x - 60, y: first.y + 3 })
  await game.run(1)
  const view = mScrollView.node.worldRect
  const last = content.children[6]!.worldRect
  expect(last.x + last.width).toBeLessThanOrEqual(view.x + view.width + 1)
  expect(stored()).toHaveLength(7)
})

test('warehouse slots can be bought for coins until there are no more', async () => {
  game.tap(strip().depotBtn)
  await game.until(() => game.isOpen(WindowID.UIMergeDepotView))
  await game.run(0.5)
  const user = UserManager.Instance
  const { coinOpen, inviteBtn, content } = UIManager.Instance.FindWindow<UIMergeDepotView>(
    WindowID.UIMergeDepotView,
  )!
  const state = () => [MergeManager.Instance.getBaseDepotNum(), user.getCoin(), coinOpen.node.active]
  user.addCoin(200)
  game.tap(coinOpen.node)
  // The second tap of a double tap, on a phone that is so slow that it hears late of its end.
  const { x, y } = middleOf(coinOpen.node)
  touches.start(1, x, y)
  await game.run(0.5, 0.5)
  touches.end(1, x, y)
  expect(state(), 'a double tap buys one slot').toEqual([6, 288, true])

  MergeManager.Instance.getData().depotNum = 29
  const price = Number(ConfigManager.Instance.getDataByID('depot', 30)!.CostCoin)
  user.addCoin(price)
  await game.run(0.6)
  game.tap(coinOpen.node)
  expect(state()).toEqual([30, 288, false])
  expect([inviteBtn.node.x, content.children.length]).toEqual([0, 31])
})

test('a tap every 0.45 s buys a warehouse slot each time, even at 3 frames a second', async () => {
  game.tap(strip().depotBtn)
  await game.until(() => game.isOpen(WindowID.UIMergeDepotView))
  await game.run(1)
  UserManager.Instance.addCoin(10_000)
  const { node } = UIManager.Instance.FindWindow<UIMergeDepotView>(WindowID.UIMergeDepotView)!.coinOpen
  const before = MergeManager.Instance.getBaseDepotNum()
  const frame = 0.3
  for (const late of [0, 0.15, 0, 0.15]) {
    const { x, y } = middleOf(node)
    touches.start(1, x, y, late)
    await game.run(frame, frame)
    // The finger was down for 0.1 s.
    touches.end(1, x, y, late + 0.1 - frame)
    if (late) await game.run(frame, frame)
  }
  expect(MergeManager.Instance.getBaseDepotNum() - before).toBe(4)
})

test('a tap in the warehouse window takes an item out, and nothing else can drop into its cell', async () => {
  const { mergeMain } = MergeManager.Instance.getData()
  for (const cell of [23, 31, 38]) put(cell, 1104)
  delete mergeMain[62]
  player.view.Show()
  await game.run(1)
  // A fruit tree whose fruit is long due stands beside the only free cell.
  put(61, 1907, { autoStorgeCount: 1, autoStorgeTime: 0 })
  game.tap(strip().depotBtn)
  const window = () => UIManager.Instance.FindWindow<UIMergeDepotView>(WindowID.UIMergeDepotView)!
  await game.until(() => game.isOpen(WindowID.UIMergeDepotView))
  await game.run(0.5)

  game.tap(window().content.children[1]!.child('btn_i')!)
  await game.until(() => game.isOpen(WindowID.UINewMergePathView))
  expect(stored()).toEqual([1201, 1202, 1203])
  UIManager.Instance.DestroyWindow(WindowID.UINewMergePathView)
  await game.run(0.5)

  game.tap(window().content.children[1]!.child('img')!)
  expect([stored(), player.idAt(62)]).toEqual([[1201, 1203], 1202])
  expect(dropOwedItems(MergeManager.Instance, 61)).toMatchObject({ arrivals: [] })
  game.tap(window().content.children[0]!.child('img')!)
  expect(stored()).toEqual([1201, 1203])
  window().onCloseBtnClick()
  await game.run(1)
  expect([player.idAt(62), player.seenAt(62)]).toEqual([1202, 1202])
})

test('items can be dropped on every corner of the warehouse button', async () => {
  const { x, y, width, height } = strip().depotBtn.worldRect
  for (const [n, [across, up]] of [
    [0.05, 0.05],
    [0.95, 0.05],
    [0.05, 0.95],
    [0.95, 0.95],
  ].entries()) {
    put(30, 1101)
    player.view.checkerboardView.sync()
    MergeManager.Instance.getData().mergeDepot.length = 3
    await player.dragTo(30, { x: x + across! * width, y: y + up! * height })
    expect(stored(), `corner ${n}`).toEqual([1201, 1202, 1203, 1101])
  }
})
