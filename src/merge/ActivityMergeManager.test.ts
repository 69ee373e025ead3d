import { beforeEach, expect, test, vi } from 'vitest'
import { boardsWith, chain, heard, mergesOf } from '../../tests/kit/withTables'
import { ActivityManager } from '../activity/ActivityManager'
import { GameEvent } from '../framework/registers/GameEvent'
import { MergeItemStatus } from '../framework/tables/LevelUtils'
import type { HeadlessHost } from '../host/headless'
import { PayManager } from '../shop/payment/PayManager'
import { PayOrderState } from '../shop/payment/PayOrder'
import { ActivityMergeManager } from './ActivityMergeManager'
import { emptyBoard } from './Board'
import { MergeManager } from './MergeManager'
import type { MergeData } from './types'

const { Trap, Cover } = MergeItemStatus
const own = { activity: 203 }
const prop = { ...chain(11, 4, own, own, own, own), ...chain(52, 2), ...chain(58, 4), ...chain(310, 5) }
const cell = (index: number, ItemId: number, ItemState: number, ItemStatus?: number) => [
  index,
  { PlayerLevelType: 203, index, ItemId, ItemState, ItemStatus },
]
const level = (number: number, experience: number, rewardItemList = '', limitRewardList?: string) => ({
  actId: 203,
  level: number,
  experience,
  rewardItemList,
  limitRewardList,
})
const tables = {
  prop,
  drop: mergesOf(prop),
  act: { 203: { itemGroup: 310, gradeExp: '1|3|8|20|50' }, 205: { itemGroup: 311 } },
  actefaultItem: Object.fromEntries([
    cell(0, 1101, 0),
    cell(1, 1102, 1),
    cell(8, 1103, 4, 1),
    cell(9, 1103, 2),
    cell(10, 0, 0),
  ]),
  actLevel: {
    1: level(1, 20, '1101|1'),
    2: level(2, 60, '1101|2,1102|1', '1103|1'),
    3: level(3, 140, '1102|3'),
    4: level(4, 999_999),
  },
  shop: {
    1: { activityId: 203, goodid: '5|6|7', activityResetItem: '1101,1102|1103|1104', shopNums: '1|9|9' },
  },
}

let host: HeadlessHost
let acts: ActivityMergeManager

beforeEach(() => {
  host = boardsWith(tables)
  acts = ActivityMergeManager.Instance
  vi.spyOn(ActivityManager.Instance, 'checkActIsOpen').mockReturnValue(true)
})

test('each activity has a board of its own, which a restart brings back', () => {
  acts.enter(999)
  expect(acts.actId).toBeNull()
  acts.enter(203)
  expect(acts.getData()).toMatchObject({ actLevel: 1, actExp: 0 })
  expect(acts.getMergeMainData().map(item => item && [item.id, item.state])).toEqual([
    [1101, undefined],
    [1102, Trap],
    ...Array(6).fill(null),
    [1103, Cover],
    [1103, Cover],
  ])
  acts.unlockMultipleCoverItem([8, 9])
  expect([8, 9].map(index => acts.getMergeMainData(index)!.state)).toEqual([undefined, Trap])
  expect(acts.checkItems([1101, 1102, 1103])).toEqual([1, 0, 1])
  expect([MergeManager.Instance.checkOneItem(1103), MergeManager.Instance.getCartographyState(1103)]).toEqual(
    [0, 1],
  )

  boardsWith(tables, host)
  acts = ActivityMergeManager.Instance
  acts.enter(203)
  expect(acts.getMergeMainData(9)!.state).toBe(Trap)
})

test('granted items go to the board they are meant for, and to the main one where there is none', () => {
  const main = MergeManager.Instance
  const told = heard(GameEvent.CreateItemToCache)
  main.createItemToCache(1101, false, 203)
  acts.enter(203)
  main.createItemToCache(1102, false, 203)
  acts.createItemToCache(1103, true)
  acts.quit()
  acts.createItemToCache(1104)
  expect([main.getMergeCache(), acts.getDataById(203)!.mergeCache]).toEqual([
    [1101, 1104],
    [1103, 1102],
  ])
  expect(told.map(([item]) => (item as { actId?: unknown }).actId)).toEqual([undefined, 203, 203, undefined])
})

test('a new board restores the items that were paid for, up to the limits of the shop', () => {
  const { Delivered, Unpaid } = PayOrderState
  const orders = [
    [5, Delivered],
    [5, Delivered],
    [6, Unpaid],
    [7, Delivered],
  ] as const
  for (const [n, [goodid, state]] of orders.entries()) {
    PayManager.Instance.getData()[n] = {
      goodid,
      orderid: String(n),
      state,
      awardTs: '',
      price: 6,
      ts: 0,
      type: '',
      extra: {},
    }
  }
  acts.enter(203)
  expect(acts.getMergeCache()).toEqual([1101, 1102, 1104])
})

test('levels: experience adds up, each level is claimed by itself, the rest is owed at the end', () => {
  acts.enter(203)
  expect([acts.judgeIsActivityXp(310), acts.judgeIsActivityXp(11), acts.checkActExp(6)]).toEqual([
    true,
    false,
    0,
  ])
  for (const piece of [5, 4]) acts.addActExp(piece)
  expect([acts.getActExp(), acts.addActLevel()]).toEqual([[70, 20], true])
  expect(acts.getActExp()).toEqual([50, 40])
  expect([acts.addActLevel(), acts.addActLevel(), acts.getActLevel()]).toEqual([true, false, 3])
  expect(MergeManager.Instance.getMergeCache()).toEqual([1102, 1101, 1101, 1103, 1101])
  acts.getData()!.actLevel = 2
  acts.getData()!.actExp = 140
  for (const index of [20, 21]) acts.pushItemToMain(5201, index)
  // Town items stay the player's, on the board or in the queue, unless they are still in a cobweb.
  acts.pushItemToMain(5801, 22)
  acts.pushItemToMain(5804, 23, Trap)
  for (const id of [1103, 5801, 5802]) acts.createItemToCache(id)
  expect(acts.getAllRewardItemsById(203)).toEqual([
    [1101, 2],
    [1102, 4],
    [1103, 1],
    [5201, 2],
    [5801, 2],
    [5802, 1],
  ])
})

test.each([
  ['begun', 1, 5, [5, 20], []],
  ['in the middle, all claimed', 3, 45, [40, 80], []],
  ['with levels to claim', 2, 45, [80, 40], [1102, 1101, 1101, 1103]],
  ['full', 1, 60, [140, 20], [1102, 1102, 1102, 1102, 1101, 1101, 1103, 1101]],
])(
  'a board saved when levels needed less experience (%s) keeps its level, progress and rewards',
  (_name, level, exp, shown, paid) => {
    const before = [20, 30, 60]
    const actLevel = Object.fromEntries(
      Object.values(tables.actLevel).map((row, index) => [index, { ...row, before: before[index] }]),
    )
    const saved = (): Record<string, MergeData> => JSON.parse(host.storage.get('vemo_actMergeData')!)
    const put = (board: MergeData) => host.storage.set('vemo_actMergeData', JSON.stringify({ 203: board }))
    const start = () => {
      boardsWith({ ...tables, actLevel }, host)
      acts = ActivityMergeManager.Instance
      acts.enter(203)
    }
    const older = { ...emptyBoard(), actLevel: level, actExp: exp }
    // An old save can come back: when a page closes early, or from the server.
    for (const save of [older, older, null, null]) {
      if (save) put(save)
      start()
      expect([acts.getActLevel(), acts.getActExp()]).toEqual([level, shown])
      expect(saved()[203]).toMatchObject({ actLevel: level, actExp: exp })
    }
    // Played on in the older build, on another device: half of the second level.
    put({ ...saved()[203]!, actLevel: 2, actExp: 25 })
    start()
    expect(acts.getActExp()).toEqual([20, 40])
    acts.addActExp(1)
    start()
    expect(acts.getActExp()).toEqual([21, 40])

    put(older)
    start()
    while (acts.addActLevel());
    expect(MergeManager.Instance.getMergeCache()).toEqual(paid)
  },
)

test('the photo album takes items from boards that are not in use', () => {
  acts.enter(203)
  acts.quit()
  const wanted = [1101, 1102]
  expect(acts.getSpecifyPropById(203, 1101)).toBe(1)
  acts.photoUnlockConsumeItems(wanted, {}, 203)
  expect([wanted, acts.getSpecifyPropById(203, 1101)]).toEqual([[1102], 0])
})

test('once an activity ends while its board is open, changes to the board do nothing', () => {
  acts.enter(203)
  acts.endById(203)
  acts.pushItemToMain(1101, 30)
  acts.addActExp(5)
  expect([acts.getAllData(), acts.getData(), acts.checkDepotIsFilled()]).toEqual([{}, undefined, null])
  acts.enter(203)
  expect(acts.getMergeMainData(30)).toBeNull()
})
