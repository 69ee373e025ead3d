import { beforeEach, expect, test, vi } from 'vitest'
import { boardsWith, chain, heard, mergesOf } from '../../tests/kit/withTables'
import { UserManager } from '../data/UserManager'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import type { RowId } from '../framework/tables/ConfigManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { MergeItemStatus } from '../framework/tables/LevelUtils'
import type { HeadlessHost } from '../host/headless'
import { TaskManager } from '../tasks/TaskManager'
import { MergeManager } from './MergeManager'
import type { MergeData } from './types'

const { Trap, Cover, Bubble, Lock, Activity, TrashCan, Flowerpot } = MergeItemStatus
const prop = {
  ...chain(11, 4),
  ...chain(10, 1),
  ...chain(48, 2, { boxUnlockTime: 30 }),
  ...chain(60, 2, { extraType: 3 }, { extraType: 7, extraValue: '20|1104' }),
  ...chain(393, 1, { extraType: 8, extraValue: '1|2' }),
}
const tables = {
  prop,
  drop: mergesOf(prop),
  useDropProp: {
    1001: {
      useDropId: 1,
      refreshStorageTime: '3|600',
      startStorageMerge: 8,
      totalStorage: 10,
      BottomLine: '1104|2',
    },
    4801: { useDropId: 1, startStorageMerge: 3, refreshStorageTime: '0' },
    4802: { useDropId: 1 },
  },
  selfDropProp: { 1104: { selfDropId: 1, selfDropCD: 60, selfDropMax: 3, selfDropStart: 1 } },
  pack: { 1: { itemId: 6001, mode: 1, itemList: '1101|2,1102|1', changeItemId: 1104, ratio: 1 } },
  defaultProp: {
    1: { PlayerLevelType: 0, index: 0, ItemId: 1101, ItemState: 0 },
    2: { PlayerLevelType: 0, index: 2, ItemId: 1102, ItemState: 1 },
    3: { PlayerLevelType: 0, index: 3, ItemId: 1102, ItemState: 4 },
    4: { PlayerLevelType: 0, index: 4, ItemId: 0, ItemState: 0 },
  },
  fixedProp: {
    1: { itemId: 1001, dropList: '1101,1102', startLevel: 1 },
    2: { itemId: 1001, dropList: 1103, startLevel: 2 },
    3: { itemId: 1001, dropList: 1104, finishTaskId: '7,9' },
  },
  task: { 5: { itemList: '1103|1', rewardList: '2|50,1104|1' } },
  house: { 1: { time: 60, maxNum: 3 }, 2: { time: -1, maxNum: 9 } },
}

let host: HeadlessHost
let merge: MergeManager
const restart = (later = 0) => {
  host.advance(later)
  boardsWith(tables, host)
  merge = MergeManager.Instance
}
const put = (cell: number, id: number, state?: MergeItemStatus) => merge.pushItemToMain(id, cell, state)
const at = (cell: number) => merge.getMergeMainData(cell)

beforeEach(() => {
  host = boardsWith(tables)
  merge = MergeManager.Instance
})

test('a new board is laid out by its table and comes back after a restart', () => {
  expect(merge.getMergeMainData()).toMatchObject([
    { id: 1101 },
    null,
    { id: 1102, state: Trap },
    { id: 1102, state: Cover },
  ])
  put(9, 1001)
  merge.getData().mergeMain[9]!.storgeCount = -2
  merge.saveData()
  restart(5000)
  expect(at(9)).toMatchObject({ storgeCount: 0, storgeTime: host.now() })
  expect(merge.checkItems([1101, 1102, 1001])).toEqual([1, 0, 1])
  // A record of an older version lacks what came later.
  merge.init({ mergeMain: [{ id: 1101, timeStamp: 0 }] } as unknown as MergeData)
  expect([at(0)!.id, merge.getMergeCache(), merge.getRealDepotNum()]).toEqual([1101, [], 5])
})

test('each kind of item begins with a record of its own', () => {
  const now = host.now()
  const kinds = {
    1001: { storgeCount: 8, storgeTime: now },
    4801: { state: Lock, storgeCount: 3 },
    1104: { autoStorgeCount: 1, autoStorgeTime: now },
    6001: {
      state: Activity,
      extra: {
        pack: [
          1,
          [
            ['1101', '2', 0],
            ['1102', '1', 0],
          ],
          1104,
        ],
      },
    },
    6002: { state: TrashCan, extra: { putProgress: 0 } },
    39301: { state: Flowerpot, extra: { headIndex: 20, inputProp: [] } },
  }
  for (const [key, fields] of Object.entries(kinds)) {
    const id = Number(key)
    expect(merge.calcDataInfo(id, undefined, 20), key).toEqual({
      id,
      timeStamp: now,
      ...fields,
    })
  }
  expect(merge.calcDataInfo(4801, Bubble, 20)).toMatchObject({ state: Bubble, bubbleTime: now })
  // Unknown items, and a producer that could never give anything
  expect([9999, 4802].map(id => merge.calcDataInfo(id, undefined, 20))).toEqual([undefined, undefined])
})

test('a flowerpot needs all its cells, and waits in the queue where one is taken', () => {
  put(20, 39301)
  expect([20, 27].map(cell => at(cell)!.extra)).toEqual([{ headIndex: 20, inputProp: [] }, { headIndex: 20 }])
  put(40, 1101)
  for (const cell of [33, 60]) expect(put(cell, 39301), `cell ${cell}`).toBeUndefined()
  expect([at(33), at(40)!.id, at(60)]).toEqual([null, 1101, null])
  expect(merge.getMergeCache()).toEqual([39301, 39301])
  expect(merge.checkOneItem(39301)).toBe(1)
  merge.initItemMap()
  expect(merge.checkOneItem(39301)).toBe(1)
  merge.removeMultipleItemInMain([27])
  expect([at(20), at(27), merge.checkOneItem(39301)]).toEqual([null, null, 0])
})

test('a flowerpot that is restored takes both cells of its new place', () => {
  put(20, 39301)
  const pot = merge.board.at(20)
  merge.removeMultipleItemInMain([20])
  merge.recoveryItemToMain(30, pot)
  expect([30, 37].map(cell => at(cell)!.extra!.headIndex)).toEqual([30, 30])
})

test('orders take free items in the order of their cells; closed chests count but stay', () => {
  for (const cell of [40, 5, 12]) put(cell, 1103)
  for (const cell of [50, 51]) put(cell, 4801)
  const taken = heard(GameEvent.CousumeItem)
  const card = { wpos: { x: 1, y: 2 } }
  const wanted = [1103, 1103, 4801]
  expect([merge.checkOneItem(4801), merge.canConsumeItems(wanted), merge.canConsumeItems([1103])]).toEqual([
    2,
    false,
    true,
  ])
  merge.consumeItems(wanted, card)
  expect(taken).toEqual([
    [5, card],
    [12, card],
  ])
  expect([wanted, merge.checkItems([1103, 4801])]).toEqual([[4801], [1, 2]])
})

test('hints pair equal items, or an item with a container that wants it; moved items swap places', () => {
  const { board } = merge
  expect(merge.getItemMergeTips()).toBeUndefined()
  put(30, 1102)
  expect(merge.getItemMergeTips()).toEqual([
    [2, 1102],
    [30, 1102],
  ])
  merge.removeMultipleItemInMain([2])
  put(1, 6001)
  expect(merge.getItemMergeTips()).toEqual([
    [0, 1101],
    [1, 6001],
  ])
  merge.moveItemInMain(30, 1)
  expect([board.at(1)!.id, board.at(30)!.id]).toEqual([1102, 6001])
  merge.moveItemInMain(1, 50)
  merge.moveItemInMain(50, -1)
  expect([board.at(1), board.at(50)!.id]).toEqual([null, 1102])
})

test('the search for a free cell nearby continues across the ends of rows', () => {
  const occupied = [24, 17, 25, 13, 6, 20]
  for (const cell of occupied) put(cell, 1101)
  expect([merge.calcNewIdx(9), merge.calcNewIdx(24), merge.calcNewIdx(13)]).toEqual([9, 31, 14])
  for (let cell = 0; cell < 62; cell++) if (merge.board.isFree(cell)) put(cell, 1101)
  expect(merge.calcNewIdx(0)).toBe(62)
  put(62, 1101)
  expect(merge.calcNewIdx(0)).toBe(-1)
})

test('the collection book records each item once, and rewards only items that were found', () => {
  expect([merge.getCartographyState(1101), merge.getCartographyState(1103)]).toEqual([1, undefined])
  put(10, 1101)
  const found = host.analytics.named('handbook_canGet')
  expect(found).toEqual([{ itemId: 1101 }])
  merge.setCartography(1103, 2)
  expect([merge.getCartographyState(1103), merge.hasCanAwardAtlas()]).toEqual([undefined, true])
  merge.setCartography(1101, 2)
  expect(merge.hasCanAwardAtlas()).toBe(false)
})

test('scripted outputs come in order, as far as the player has come', () => {
  const next = () => merge.checkFixedItem(1001)
  expect([next(), next(), next()]).toEqual([1101, 1102, null])
  UserManager.Instance.getData().level = 2
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateLevel, 2)
  expect([next(), next()]).toEqual([1103, null])
  for (const task of [7, 9]) {
    TaskManager.Instance.getFinishTaskList().push(task)
    EventMonitor.Instance.Dispach(GameEvent.TaskFinish, task)
  }
  for (let cell = 0; cell < 63; cell++) if (merge.board.isFree(cell)) put(cell, 1101)
  expect([next(), merge.checkFixedItem(1001, false)]).toEqual([null, 1104])
})

test('a guaranteed drop comes after it was missed twice in a row', () => {
  const draw = (drawn: number) => {
    const due = merge.getBottomLineID(1001)
    const id = due === -1 ? drawn : Number(due)
    merge.addBottomLineCount(1001, id)
    return id
  }
  expect([1, 2, 3, 4, 5, 6].map(() => draw(1101))).toEqual([1101, 1101, 1104, 1101, 1101, 1104])
})

test('the warehouse: slots that expire go once they are empty, and producers stand still inside', () => {
  merge.addFreeDepot(1, 2)
  merge.addFreeDepot(1, 2)
  merge.addFreeDepot(3, 9)
  expect([merge.getRealDepotNum(), merge.getFreeDepotDataList().length]).toEqual([8, 3])
  for (const cell of [10, 11, 12, 13, 14, 15]) put(cell, 1001)
  for (const cell of [10, 11, 12, 13, 14, 15]) merge.pushItemToDepot(cell, 0)
  const start = host.now()
  host.advance(61 * 60_000)
  expect([merge.getRealDepotNum(), merge.checkDepotIsFilled()]).toEqual([6, true])
  put(20, 1101)
  expect([merge.pushItemToDepot(20, 0), at(20)!.id]).toEqual([false, 1101])
  expect(merge.pushItemToMainFromDepot(0, 20)).toBeUndefined()
  expect(merge.pushItemToMainFromDepot(0, 10)).toMatchObject({ id: 1001, storgeTime: host.now() })
  expect([merge.getRealDepotNum(), at(10)!.depotTime, start < host.now()]).toEqual([5, undefined, true])
})

test('granted items wait in line until there is room', () => {
  for (const [id, isHead] of [
    [1101, false],
    [39301, true],
    [9999, true],
  ] as const) {
    merge.createItemToCache(id, isHead)
  }
  put(27, 1101)
  expect([merge.pushItemToMainFromCache(20), merge.getMergeCache()]).toEqual([undefined, [39301, 1101]])
  merge.pushItemToMainFromCache(21)
  restart()
  expect([at(28)!.id, merge.getMergeCache()]).toEqual([39301, [1101]])
  // An item that only another version knows doesn't block the queue.
  merge.getMergeCache().unshift(9999)
  for (const cell of [40, 40]) merge.pushItemToMainFromCache(cell)
  expect([at(40)!.id, merge.getMergeCache()]).toEqual([1101, [9999]])
})

test('the stock of a producer is capped unless forced, and timers can be set', () => {
  put(10, 1001)
  const stock = (change: number, isForced?: boolean) => {
    merge.updateUseItemData(10, undefined, change, isForced)
    return at(10)!.storgeCount
  }
  expect([stock(5), stock(5, true), stock(5), stock(-17)]).toEqual([10, 15, 15, -2])
  put(11, 4801)
  merge.unlockTreasureChest(11)
  merge.updateitemTime(11, -30)
  expect(at(11)).toMatchObject({ lockTime: host.now() + 30_000 })
  expect(at(11)!.state).toBeUndefined()
  merge.unlockTreasureChest(11)
  expect(at(11)!.lockTime).toBeUndefined()
  put(12, 1104)
  merge.useDropPropEnterCd(12)
  merge.updateSelfItemData(12, host.now() + 5, 9, true)
  expect(at(12)).toMatchObject({
    autoStorgeCount: 3,
    autoStorgeTime: host.now() + 5,
    extra: { selfDropNum: 1, useDropPropEnterCdCount: 1 },
  })
})

test('a producer pauses while it lies in a flowerpot', () => {
  put(20, 39301)
  for (const id of [1001, 4801]) {
    put(5, id)
    merge.flowerpotInputProp(20, 5)
    merge.removeMultipleItemInMain([5])
  }
  host.advance(90_000)
  expect(merge.checkOneItem(1001)).toBe(0)
  merge.pushItemToMainFromPot(20, 40, 41)
  expect([at(40)!.storgeTime, at(41)!.id, merge.checkOneItem(1001)]).toEqual([host.now(), 4801, 1])
  expect(at(20)!.extra!.inputProp).toEqual([])
})

test('pictures: the screen waits for them, but never longer than ten seconds', () => {
  const coming: (() => void)[] = []
  const asked: RowId[] = []
  vi.spyOn(ConfigUtils, 'setImg').mockImplementation((id, done) => {
    asked.push(id)
    coming.push(done as () => void)
  })
  const done = vi.fn()
  merge.preloadBuildingIcon(5, done)
  expect(asked).toEqual([1103, 1104])
  for (const come of coming) come()
  expect(done).toHaveBeenCalledTimes(1)
  merge.preloadUsedIcon(done)
  host.advance(9999)
  expect(done).toHaveBeenCalledTimes(1)
  host.advance(1)
  for (const come of coming) come()
  expect(done).toHaveBeenCalledTimes(2)
})

test.each([{}, { mergeMain: [] }, { mergeMain: [null, null], depotNum: 9 }])(
  'a save without a single item starts with a new board: %j',
  record => {
    merge.init(record as MergeData)
    expect([...merge.board.items()].length).toBeGreaterThan(2)
  },
)
