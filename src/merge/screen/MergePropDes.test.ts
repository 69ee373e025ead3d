import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BoardPlayer } from '../../../tests/board'
import { wholeGame } from '../../../tests/kit/wholeGame'
import { SevenDayHappyManager } from '../../activity/SevenDayHappyManager'
import { UserManager } from '../../data/UserManager'
import { touches } from '../../engine/input/touches'
import { Label } from '../../engine/widgets/Label'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { MergeManager } from '../MergeManager'
import { propOf } from '../rules/kinds'
import type { MergeCellData } from '../types'
import type { MergePropDes } from './MergePropDes'
import type { UIMergeSellView } from './UIMergeSellView'

let player: BoardPlayer
let bar: MergePropDes
let answerVideo: (isWatched: boolean) => void

const user = () => UserManager.Instance
const now = () => player.game.host.now()
const at = (cell: number) => MergeManager.Instance.board.at(cell)
const cell = 10

beforeEach(async () => {
  const game = await wholeGame()
  await game.until(() => game.isOpen(WindowID.UIMainView))
  Object.assign(user().getData(), { level: 12, lastGuidStepID: 99, coin: 100, diamond: 100, unlockFree: 0 })
  user().setActivityGuidStep(1, 2)
  player = await BoardPlayer.open(game)
  bar = player.view.propDes
  vi.spyOn(PlatAdaptorManager.Instance, 'showVideoAd').mockImplementation((_place, done) => {
    answerVideo = done as typeof answerVideo
  })
})

afterEach(() => vi.restoreAllMocks())

type Item = Partial<MergeCellData> & { id: number }

/** Lays these items on an empty board, the first one into `cell`, and selects that. */
async function lay(...items: Item[]): Promise<void> {
  const { board } = MergeManager.Instance
  for (let other = 0; other < 63; other++) board.set(other, null)
  for (const [n, item] of items.entries()) board.set(cell + n, { timeStamp: now(), ...item })
  player.view.checkerboardView.sync()
  player.view.checkerboardView.selectCell(cell)
  await player.game.run(0.5)
}

/** The actions that the bar offers, with what they say. */
function offers(): Record<string, string> {
  const buttons = [...bar.btnView.children.slice(2), bar.cancelBtn.node].filter(({ active }) => active)
  return Object.fromEntries(buttons.map(node => [node.name, node.children[0]!.getComponent(Label)!.text]))
}

const cooling = (id: number): Item => ({ id, storgeCount: 0, storgeTime: now() })
const bubble = (id: number): Item => ({ id, state: MergeItemStatus.Bubble, bubbleTime: now() })

test('each item comes with what can be done with it, and the text ends before the buttons', async () => {
  const cases: [Item[], Record<string, string>][] = [
    [[{ id: 1104 }], { sellBtn: '+7' }],
    [[{ id: 1104, state: MergeItemStatus.Trap }], {}],
    [[cooling(1005)], { accDiamondBtn: '6', accVideoBtn: '1次' }],
    [[{ id: 4802, state: MergeItemStatus.Lock }], { unlockBtn: '解锁' }],
    [[{ id: 4802, lockTime: now() }], { accDiamondBtn: '免费' }],
    [[bubble(1206)], { bubbleDiamondBtn: '4' }],
  ]
  for (const [items, wanted] of cases) {
    await lay(...items)
    expect(offers(), JSON.stringify(items)).toEqual(wanted)
    const lefts = bar.btnView.children.filter(({ active }) => active).map(({ x, width }) => x - width / 2)
    expect(bar.dec.node.x + bar.dec.node.width).toBeLessThan(Math.min(...lefts, 344))
  }
  Object.assign(propOf(1005)!, { extraType: 6, extraValue: [3, 1] })
  await lay({ id: 1005, storgeCount: 5, extra: { useDropPropEnterCdCount: 1 } })
  expect(bar.dec.text).toMatch(/等级5.*\n.*还能生产2轮$/)

  await lay()
  expect([offers(), bar.dec.text, bar.icon.frame]).toEqual([{}, '点击道具查看详情', null])
})

test('in chains the player needs, the only item of the highest level cannot be sold', async () => {
  const isForSale = async (...items: Item[]) => {
    await lay(...items)
    return 'sellBtn' in offers()
  }
  expect(await isForSale({ id: 1003 })).toBe(false)
  expect(await isForSale({ id: 1003 }, { id: 1004, state: MergeItemStatus.Trap })).toBe(false)
  expect(await isForSale({ id: 1003 }, { id: 1002 })).toBe(false)
  expect(await isForSale({ id: 1003 }, { id: 1003 })).toBe(true)
  expect(await isForSale({ id: 1003 }, { id: 1004 })).toBe(true)
})

test('the first waits can be skipped for free: some of producers, two of each chain of chests', async () => {
  Object.assign(user().getData(), { level: 3, unlockFree: 1 })
  await lay(cooling(1005))
  expect([offers(), bar.countdown.node.parent!.active]).toEqual([{ accDiamondBtn: '免费' }, false])
  player.game.tap(bar.accDiamondBtn.node)
  await player.game.run(0.2)
  expect([user().getUnlockFreeCount(), at(cell)!.storgeCount, offers()]).toEqual([0, 35, {}])

  for (const isFree of [true, true, false]) {
    await lay({ id: 4805, lockTime: now() })
    expect(offers().accDiamondBtn === '免费').toBe(isFree)
    player.game.tap(bar.accDiamondBtn.node)
    await player.game.run(0.2)
    expect(at(cell)!.lockTime).toBeUndefined()
  }
  expect(user().getDiamond()).toBeLessThan(100)
})

test('while one chest is opening, a second one can neither start nor count for a task', async () => {
  const record = vi.spyOn(SevenDayHappyManager.Instance, 'taskRecord')
  await lay({ id: 4802, state: MergeItemStatus.Lock }, { id: 4803, state: MergeItemStatus.Lock })
  player.game.tap(bar.unlockBtn.node)
  expect(at(cell)!.lockTime).toBe(now())
  player.view.checkerboardView.selectCell(cell + 1)
  player.game.tap(bar.unlockBtn.node)
  expect([at(cell + 1)!.lockTime, record.mock.calls.length]).toEqual([undefined, 1])
})

test('the clock of an item goes on where it stood when its video was not watched', async () => {
  await lay(cooling(1005))
  await player.game.run(60)
  const left = () => player.view.getCoolSurplusTime(cell)
  const before = left()
  player.game.tap(bar.accVideoBtn.node)
  await player.game.run(30)
  answerVideo(false)
  expect(left()).toBeCloseTo(before, 0)
  await player.game.run(10)
  expect(left()).toBeCloseTo(before - 10, 0)
  expect(bar.countdown.text).toBe(
    `0:0${Math.floor(left() / 60)}:${String(Math.ceil(left() % 60)).padStart(2, '0')}`,
  )

  player.game.tap(bar.accVideoBtn.node)
  answerVideo(true)
  expect(at(cell)!.storgeCount).toBe(35)
})

test('quick taps that close a dialog spend no diamonds on the board below it', async () => {
  await lay(cooling(1005))
  const { game } = player
  UIManager.Instance.ShowWindow(WindowID.UINewSettingView)
  await game.until(() => game.isOpen(WindowID.UINewSettingView))
  await game.run(1)
  const before = user().getDiamond()
  for (let n = 0; n < 8; n++) {
    game.tap(bar.accDiamondBtn.node)
    await game.run(0.25)
  }
  expect([game.isOpen(WindowID.UINewSettingView), user().getDiamond()]).toEqual([false, before])
  await game.run(0.5)
  game.tap(bar.accDiamondBtn.node)
  expect(user().getDiamond()).toBe(before - 6)
})

test('waits of one item after the other can be skipped as fast as fingers are', async () => {
  await lay(cooling(1005), cooling(1005), cooling(1005))
  for (const n of [0, 1, 2]) {
    const { x, y } = player.pointOf(cell + n)
    touches.start(1, x, y)
    touches.end(1, x, y)
    await player.game.run(0.3)
    player.game.tap(bar.accDiamondBtn.node)
    await player.game.run(0.3)
  }
  expect([0, 1, 2].map(n => at(cell + n)!.storgeCount)).toEqual([35, 35, 35])
})

test('a bubble opens for its diamonds, and bursts in its time without them', async () => {
  await lay(bubble(1206))
  player.game.tap(bar.bubbleDiamondBtn.node)
  expect([at(cell), user().getDiamond()]).toMatchObject([{ id: 1206 }, 96])
  expect(at(cell)!.state).toBeFalsy()

  user().getData().diamond = 0
  await lay(bubble(1206))
  player.game.tap(bar.bubbleDiamondBtn.node)
  expect(at(cell)!.state).toBe(MergeItemStatus.Bubble)
  await player.game.run(61)
  expect(at(cell)?.id).not.toBe(1206)
})

test('diamonds paid for an item that is gone are returned, and the new item there is spared', async () => {
  await lay(cooling(1005))
  let pay = () => {}
  const useDiamond = user().useDiamond.bind(user())
  vi.spyOn(user(), 'useDiamond').mockImplementation((...order) => {
    pay = () => useDiamond(...order)
  })
  player.game.tap(bar.accDiamondBtn.node)
  await lay(cooling(1005))
  pay()
  expect([user().getDiamond(), at(cell)!.storgeCount]).toEqual([100, 0])
})

test('a sale can be taken back until another item is looked at', async () => {
  await lay({ id: 1104 }, { id: 1103 })
  player.game.tap(bar.sellBtn.node)
  await player.game.run(0.3)
  expect([at(cell), user().getCoin(), offers()]).toEqual([null, 107, { cancelBtn: '-7' }])
  expect(bar.dec.text).toContain('水管')
  player.game.tap(bar.cancelBtn.node)
  await player.game.run(0.5)
  expect([at(cell)?.id, user().getCoin(), offers()]).toEqual([1104, 100, { sellBtn: '+7' }])

  player.game.tap(bar.sellBtn.node)
  user().getData().coin = 6
  player.game.tap(bar.cancelBtn.node)
  expect([at(cell), user().getCoin(), offers()]).toEqual([null, 6, {}])

  await lay({ id: 1104 }, { id: 1103 })
  player.game.tap(bar.sellBtn.node)
  player.view.checkerboardView.selectCell(cell + 1)
  expect(offers()).toEqual({ sellBtn: '+4' })
})

test('an item whose sale is undone waits in the queue if the board is full', async () => {
  await lay(...Array.from({ length: 53 }, () => ({ id: 1104 })))
  const { board } = MergeManager.Instance
  for (let other = 0; other < cell; other++) board.set(other, { id: 1101, timeStamp: 0 })
  player.game.tap(bar.sellBtn.node)
  board.set(cell, { id: 1102, timeStamp: 0 })
  player.game.tap(bar.cancelBtn.node)
  expect([MergeManager.Instance.getMergeCache(), at(cell)!.id, bar.index]).toEqual([[1104], 1102, -1])
})

test('selling a rare item asks first, sells it once, and never sells what has taken its place', async () => {
  const ask = async () => {
    player.game.tap(bar.sellBtn.node)
    await player.game.run(0.5)
    return UIManager.Instance.FindWindow<UIMergeSellView>(WindowID.UIMergeSellView)!
  }
  await lay({ id: 1104 }, { id: 1103 })
  bar.data.sellTip = true
  const dialog = await ask()
  expect(at(cell)?.id).toBe(1104)
  player.game.tap(dialog.sellBtn.node)
  player.game.tap(dialog.sellBtn.node)
  await player.game.run(0.5)
  expect([at(cell), user().getCoin(), player.game.isOpen(WindowID.UIMergeSellView)]).toEqual([
    null,
    107,
    false,
  ])

  await lay({ id: 1104 })
  bar.data.sellTip = true
  const second = await ask()
  await lay({ id: 1110 })
  second.onSellBtnClick()
  expect([at(cell)?.id, user().getCoin()]).toEqual([1110, 107])
})

test('tapping the item, or something it wants, opens the merge chain of what was tapped', async () => {
  const open = vi.spyOn(UIManager.Instance, 'ShowWindow').mockReturnValue()
  const pack = [
    1,
    [
      [1405, 1, 1],
      [3104, 2, 0],
    ],
    5802,
  ] as unknown as NonNullable<MergeCellData['extra']>['pack']
  await lay({ id: 5605, state: MergeItemStatus.Activity, extra: { pack } })
  const [rose, shelf] = bar.inputPropTipView.children
  expect(shelf!.child('num')!.getComponent(Label)!.text).toBe('0/2')
  expect([rose, shelf].map(tile => tile!.child('ready')!.active)).toEqual([true, false])
  player.game.tap(shelf!)
  player.game.tap(bar.icon.node)
  expect(open.mock.calls).toEqual([
    [WindowID.UINewMergePathView, { propId: 3104 }],
    [WindowID.UINewMergePathView, { propId: 5605 }],
  ])
  user().getData().lastGuidStepID = 12
  player.game.tap(bar.icon.node)
  expect(open).toHaveBeenCalledTimes(2)
})

test('a hint explains the first wait until it ends; unlocking a chest continues the main guide', async () => {
  const guide = vi.spyOn(GuideManager.Instance, 'show').mockReturnValue()
  user().getData().activityGuidStep = {}
  await lay({ ...cooling(1005) })
  expect([guide.mock.calls, user().getActivityGuidStep(1, 2)]).toEqual([[[{ step: 38 }]], 1])
  Object.assign(GuideManager.Instance, { curGuideState: 'new', step: 38 })
  player.game.tap(bar.accDiamondBtn.node)
  expect(guide.mock.calls.slice(1)).toEqual([[{ hide: 1 }]])

  await lay({ id: 4801, state: MergeItemStatus.Lock })
  guide.mockClear()
  user().getData().lastGuidStepID = 26
  player.game.tap(bar.unlockBtn.node)
  expect([guide.mock.calls, user().getGuidStepID()]).toEqual([[[{ step: 30 }]], 30])
})
