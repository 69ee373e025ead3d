import { beforeEach, expect, test } from 'vitest'
import { boardsWith, chain, heard, mergesOf } from '../../../tests/kit/withTables'
import '../../engine/widgets'
import '../../framework/widgets'
import { StrengthManager } from '../../data/StrengthManager'
import { UserManager } from '../../data/UserManager'
import { build } from '../../engine/jsx/build'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import type { HeadlessHost } from '../../host/headless'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { MergeManager } from '../MergeManager'
import { MergeInfoCtrl } from './MergeInfoCtrl'
import { MergeItem } from './MergeItem'
import { Cell, Panel } from './parts'
import { canCut, cut, dropAround, mergeWith, sellItemInMain, tap } from './rules'

const things = {
  ...chain(4, 6, {}, {}, {}, {}, { sellCoin: 9 }),
  ...chain(10, 4, {}, {}, {}, { extraType: 2, extraValue: 3 }),
  ...chain(48, 1, { boxUnlockTime: 30 }),
  ...chain(70, 1),
  ...chain(80, 22),
  ...chain(90, 1, { bubbleTime: 60 }),
}
const tables = {
  prop: things,
  drop: {
    ...mergesOf(things),
    1: { type: 5, propId: 401 },
    2: { type: 2, num: 30 },
    3: { type: '5,5', propId: '401,402', weight: '0,1' },
    4: { type: 5, propId: 401, extra: 5 },
  },
  useDropProp: {
    1001: { useDropId: 2, startStorageMerge: 2, totalStorage: 2 },
    1002: { useDropId: 4, startStorageMerge: 2, totalStorage: 2 },
    1003: {
      useDropId: 1,
      startStorageMerge: 4,
      totalStorage: 4,
      startStorage: 4,
      refreshStorageTime: '2|600',
    },
    1004: { useDropId: 1, startStorageMerge: 1, totalStorage: 1 },
    4801: { useDropId: 1, startStorageMerge: 2, totalStorage: 2, diamondSpeed: 6 },
  },
  selfDropProp: { 7001: { selfDropId: 1, selfDropCD: 600, selfDropMax: 3 } },
}
const centre = 24

let host: HeadlessHost
let boards: MergeManager
let tips: string[]
const put = (id: number, cell: number, state?: MergeItemStatus) => boards.pushItemToMain(id, cell, state)!
const at = (cell: number) => boards.board.at(cell)
const idsAt = (...cells: number[]) => cells.map(cell => at(cell)?.id)
const fill = (...free: number[]) => {
  for (let cell = 0; cell < 63; cell++) if (!free.includes(cell) && !at(cell)) put(8001, cell)
}

beforeEach(() => {
  host = boardsWith(tables)
  boards = MergeManager.Instance
  tips = []
  UIManager.Instance.ShowTips = text => tips.push(text) as never
})

test('a producer gives one drop per charge, and changes or disappears only with its last one', () => {
  const coins = UserManager.Instance.getData().coin
  put(1001, 0)
  expect(tap(boards, 0, () => true)).toEqual({ kind: 'given', currency: 2 })
  expect([UserManager.Instance.getData().coin - coins, at(0)!.storgeCount]).toEqual([30, 1])
  tap(boards, 0, () => true)
  expect(at(0)).toBeNull()

  put(1002, centre)
  expect(tap(boards, centre, () => false)).toEqual({ kind: 'failed' })
  tap(boards, centre, () => true)
  expect([at(17), at(centre)!.storgeCount]).toMatchObject([{ id: 401, state: MergeItemStatus.Trap }, 1])

  put(1004, 62)
  tap(boards, 62, () => true)
  expect(idsAt(55, 62)).toEqual([401, 402])

  put(1003, 40)
  host.advance(500_000)
  tap(boards, 40, () => true)
  expect(at(40)).toMatchObject({ storgeCount: 3, storgeTime: boards.now })
})

test('a self-dropper left alone fills the free cells around it, and keeps its maximum in stock', () => {
  put(7001, centre)
  put(8001, 16)
  fill(16, 17, 25, 30)
  host.advance(599_000)
  expect(dropAround(boards, centre)).toBe(false)
  host.advance(601_000)
  expect(dropAround(boards, centre)).toBe(true)
  // Column by column: the last one finds nothing left.
  expect(idsAt(30, 17, 25)).toEqual([401, 401, undefined])
  expect(at(centre)).toMatchObject({ autoStorgeCount: 0 })

  boards.removeMultipleItemInMain([15, 16, 17, 18, 22, 23, 25, 29, 30, 31, 32])
  host.advance(86_400_000)
  expect(dropAround(boards, centre)).toBe(true)
  expect(idsAt(16, 17, 18, 23, 25, 30, 31, 32)).toEqual(Array(8).fill(401))
  expect([idsAt(15, 22), at(centre)]).toMatchObject([
    [undefined, undefined],
    { autoStorgeCount: 3, autoStorgeTime: boards.now },
  ])
})

test('equal items merge, and cutting an item gives two of the level below', () => {
  put(401, 0)
  put(401, 1, MergeItemStatus.Bubble)
  expect([mergeWith(boards, 0, 401), mergeWith(boards, 0, 402), mergeWith(boards, 1, 401)]).toMatchObject([
    [{ 0: 5, 1: 402 }],
    false,
    false,
  ])
  put(8020, 2)
  put(8021, 3)
  put(1001, 4)
  expect([canCut(boards, 2, 3), canCut(boards, 2, 2), canCut(boards, 3, 3), canCut(boards, 4, 3)]).toEqual([
    true,
    false,
    false,
    false,
  ])
  cut(boards, 2)
  expect(idsAt(2, 9)).toEqual([8019, 8019])
})

test.each([
  ['is the only one', false, () => {}],
  ['has only a lesser one beside it', false, () => put(404, 1)],
  ['has one in a cobweb beside it', false, () => put(406, 1, MergeItemStatus.Trap)],
  ['has another beside it', true, () => put(405, 1)],
  ['has another in the warehouse', true, () => boards.getData().mergeDepot.push({ id: 405, timeStamp: 0 })],
])('a precious piece that %s can be sold: %s', (_case, isSold, more) => {
  const record = put(405, 0)
  more()
  const { coin } = UserManager.Instance.getData()
  expect(sellItemInMain(boards, 0)).toBe(isSold ? record : null)
  expect([UserManager.Instance.getData().coin - coin, at(0)]).toEqual(isSold ? [9, null] : [0, record])
})

// The cell and its panel

const second = () => EventMonitor.Instance.Dispach(GameEvent.OnMainUpdate, host.now())
function show(cell: number): { item: MergeItem; panel: MergeInfoCtrl } {
  const item = build(Cell()).getComponent(MergeItem)!
  item.init(cell)
  item.show()
  const panel = build(Panel()).getComponent(MergeInfoCtrl)!
  panel.init()
  panel.setInfo(cell, item)
  return { item, panel }
}

test('a chest stays locked while it opens, one at a time, and can be opened at once', () => {
  const reports: unknown[][] = []
  AnalyticsManager.Instance.sendEvent = (...report) => reports.push(report) as never
  Object.assign(UserManager.Instance.getData(), { level: 5, lastGuidStepID: 20, diamond: 10 })
  put(4801, 0)
  put(4801, 1)
  const { item, panel } = show(0)
  item.clickEvent()
  expect(at(0)).not.toHaveProperty('lockTime')
  panel.onUnlock()
  expect(at(0)).toMatchObject({ state: MergeItemStatus.Lock, lockTime: boards.now })
  show(1).panel.onUnlock()
  item.clickEvent()
  expect(tips).toEqual(['同时只能解锁一个', '正在倒计时，点击右上角加速哦'])

  host.advance(900_000)
  second()
  expect(item.getStorgeRate()).toBe(0.5)
  panel.setInfo(0)
  expect(panel.accDiamond.text).toBe('免费')
  panel.onDiamond()
  expect([at(0)!.state, at(0)!.lockTime, UserManager.Instance.getData().diamond]).toEqual([
    undefined,
    undefined,
    10,
  ])
  expect(reports).toContainEqual(['item_speedup', { itemId: 4801 }])
})

test('a sale can be taken back as long as the coins are there', () => {
  put(405, 0)
  put(405, 1)
  const { panel } = show(0)
  const selected = heard(GameEvent.SelectItem)
  UserManager.Instance.getData().coin = 0
  panel.onSell()
  expect([at(0), panel.cancel.text, panel.des.text]).toEqual([
    null,
    '-9',
    expect.stringContaining('是否撤销'),
  ])
  UserManager.Instance.getData().coin = 0
  panel.onCancel()
  expect(at(0)).toBeNull()
  UserManager.Instance.getData().coin = 9
  panel.onCancel()
  panel.onCancel()
  expect([at(0)?.id, UserManager.Instance.getData().coin, selected]).toEqual([405, 0, [[0]]])
})

test('the third of three quick taps tells that the board is full', () => {
  put(1002, 0)
  fill()
  StrengthManager.Instance.getData().strength = 10
  const { item } = show(0)
  for (let taps = 0; taps < 3; taps++) item.clickEvent()
  expect([tips, at(0)!.storgeCount, StrengthManager.Instance.getData().strength]).toEqual([
    ['格子满啦，拖入下方仓库吧'],
    2,
    10,
  ])
})

test('only items with a bubble time are put into a bubble; others would burst at once', () => {
  put(401, 0)
  put(9001, 1)
  for (const cell of [0, 1]) show(cell).item.setBubbleNode()
  expect([at(0), at(1)]).toMatchObject([{ id: 401 }, { id: 9001, state: MergeItemStatus.Bubble }])
  expect(at(0)).not.toHaveProperty('state')
})
