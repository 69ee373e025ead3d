import { beforeEach, expect, test } from 'vitest'
import { GameEvent } from '../framework/GameEvent'
import { MergeItemStatus } from '../framework/LevelUtils'
import type { HeadlessHost } from '../host/headless'
import { chain, heard, mergesOf, startBoards } from './fixture'
import { MergeManager } from './MergeManager'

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
    1001: { useDropId: 1, refreshStorageTime: '3|600', startStorageMerge: 8, totalStorage: 10 },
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
  house: { 1: { time: 60, maxNum: 3 }, 2: { time: -1, maxNum: 9 } },
}

let host: HeadlessHost
let merge: MergeManager
const restart = (later = 0) => {
  host.advance(later)
  startBoards(tables, host)
  merge = MergeManager.Instance
}
const put = (cell: number, id: number, state?: MergeItemStatus) => merge.pushItemToMain(id, cell, state)
const at = (cell: number) => merge.getMergeMainData(cell)

beforeEach(() => {
  host = startBoards(tables)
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
  for (const [id, fields] of Object.entries(kinds)) {
    expect(merge.calcDataInfo(id, undefined, 20)).toEqual({ id: Number(id), timeStamp: now, ...fields })
  }
  expect(merge.calcDataInfo(4801, Bubble, 20)).toMatchObject({ state: Bubble, bubbleTime: now })
  // Unknown items, and a producer that could never give anything
  expect([9999, 4802].map(id => merge.calcDataInfo(id, undefined, 20))).toEqual([undefined, undefined])
})

test('a flowerpot needs all its cells, and waits in the queue where one is taken', () => {
  put(20, 39301)
  expect([20, 27].map(cell => at(cell)!.extra)).toEqual([{ headIndex: 20, inputProp: [] }, { headIndex: 20 }])
  put(40, 1101)
  for (const cell of [33, 60]) expect(put(cell, 39301)).toBeUndefined()
  expect([at(33), at(40)!.id, at(60)]).toEqual([null, 1101, null])
  expect(merge.getMergeCache()).toEqual([39301, 39301])
  expect(merge.checkOneItem(39301)).toBe(1)
  merge.initItemMap()
  expect(merge.checkOneItem(39301)).toBe(1)
  merge.removeMultipleItemInMain([27])
  expect([at(20), at(27), merge.checkOneItem(39301)]).toEqual([null, null, 0])
})

test('orders take free items in the order of their cells; closed chests count but stay', () => {
  for (const cell of [40, 5, 12]) put(cell, 1103)
  for (const cell of [50, 51]) put(cell, 4801)
  const taken = heard(GameEvent.CousumeItem)
  const wanted = [1103, 1103, 4801]
  expect([merge.checkOneItem(4801), merge.canConsumeItems(wanted), merge.canConsumeItems([1103])]).toEqual([
    2,
    false,
    true,
  ])
  merge.consumeItems(wanted, 'card')
  expect(taken).toEqual([
    [5, 'card'],
    [12, 'card'],
  ])
  expect([wanted, merge.checkItems([1103, 4801])]).toEqual([[4801], [1, 2]])
})
