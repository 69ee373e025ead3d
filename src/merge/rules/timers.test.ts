import { beforeEach, expect, test } from 'vitest'
import { boardsWith, chain } from '../../../tests/kit/withTables'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import type { HeadlessHost } from '../../host/headless'
import { MergeManager } from '../MergeManager'
import { dropOwedItems } from './selfDrop'
import { endTimer, shortenTimer, timerAt, useHourglass } from './timers'

const second = 1000
const hour = 3600
const tables = {
  prop: {
    ...chain(10, 1),
    ...chain(11, 2),
    ...chain(48, 1, { boxUnlockTime: 30 }),
    ...chain(70, 2, {}, { extraType: 5, extraValue: 1 }),
    ...chain(90, 2, { bubbleTime: 60, bubbleBurst: 1, buyBubbleValue: 7 }, { bubbleTime: 60 }),
    ...chain(211, 2),
    ...chain(214, 2),
  },
  drop: { 1: { type: 5, propId: 1101 } },
  useDropProp: {
    1001: { useDropId: 1, startStorage: 4, totalStorage: 6, refreshStorageTime: '2|600', diamondSpeed: 10 },
    4801: { useDropId: 1, startStorageMerge: 2, totalStorage: 2, diamondSpeed: 6, videoSpeed: 3 },
  },
  selfDropProp: {
    7001: { selfDropId: 1, selfDropCD: 600, selfDropMax: 3 },
    7002: { selfDropId: 1, selfDropCD: 600, selfDropMax: 2 },
  },
}

let host: HeadlessHost
let boards: MergeManager
const put = (id: number, cell: number, state?: MergeItemStatus) => boards.pushItemToMain(id, cell, state)!
const timer = (cell: number) => timerAt(boards.board, cell, boards.now)

beforeEach(() => {
  host = boardsWith(tables)
  boards = MergeManager.Instance
})

test('an empty producer waits for its whole refill, and skipping the wait gets cheaper over time', () => {
  put(1001, 0)
  expect(timer(0)).toMatchObject({ total: 1200, elapsed: 0, diamonds: 10, isFast: false })
  host.advance(600 * second)
  expect(timer(0)).toMatchObject({ elapsed: 600, diamonds: 5 })
  host.advance(599 * second)
  expect(timer(0)!.diamonds).toBe(1)
  host.advance(second)
  endTimer(boards, 0)
  expect(boards.board.at(0)!.storgeCount).toBe(4)
  expect(timer(0)).toBeUndefined()
})

test('shortening the countdown of a chest lowers its price, until the chest is open', () => {
  put(4801, 0)
  expect(timer(0)).toBeUndefined()
  boards.unlockTreasureChest(0)
  expect(timer(0)).toMatchObject({ total: 1800, diamonds: 6, videos: 3 })
  shortenTimer(boards, 0, 600)
  expect(timer(0)).toMatchObject({ elapsed: 600, diamonds: 4, videos: 2 })
  shortenTimer(boards, 0, 1200)
  endTimer(boards, 0)
  expect(boards.board.at(0)).not.toHaveProperty('lockTime')
  expect(boards.board.at(0)!.state).toBeUndefined()
})

test('a bubble bursts into its leftover item, or into nothing', () => {
  put(9001, 5, MergeItemStatus.Bubble)
  put(9002, 6, MergeItemStatus.Bubble)
  host.advance(59 * second)
  expect(timer(5)).toMatchObject({ total: 60, elapsed: 59, diamonds: 7, videos: 0 })
  host.advance(second)
  expect(endTimer(boards, 5)).toMatchObject([{ cell: 5, item: { id: 1101 } }])
  expect(boards.board.at(5)).toMatchObject({ id: 1101 })
  expect([endTimer(boards, 6), boards.board.at(6)]).toEqual([[], null])
})

test('an hourglass moves everything that runs by the clock, but no bubble', () => {
  put(21101, 0)
  put(1001, 1)
  put(1001, 2, MergeItemStatus.Bubble)
  put(1101, 3)
  put(7001, 4)
  put(4801, 5)
  // As the older cells open it.
  put(4801, 6).lockTime = boards.now
  expect(useHourglass(boards, 0)).toEqual([1, 4, 6])
  expect(timer(1)!.elapsed).toBe(hour)
  expect(timer(2)!.elapsed).toBe(0)
  expect(timer(6)!.elapsed).toBe(hour)
  expect(boards.board.at(0)).toBeNull()
})

test('time passes twice as fast beside a time machine, and a restart does not count it again', () => {
  put(1001, 8)
  put(21401, 9)
  put(21402, 16)
  host.advance(100 * second)
  boards.recordAccelerateStartTime(9)
  host.advance(50 * second)
  boards.recordAccelerateStartTime(16)
  host.advance(50 * second)
  // Two machines help no more than one.
  expect(timer(8)).toMatchObject({ elapsed: 300, isFast: true })

  host = boardsWith(tables, host)
  boards = MergeManager.Instance
  expect(timer(8)!.elapsed).toBe(300)
  host.advance(100 * second)
  expect(timer(8)!.elapsed).toBe(500)

  // What was won stays when the item leaves, and nothing more is won elsewhere.
  boards.moveItemInMain(8, 60)
  expect(timer(60)).toMatchObject({ elapsed: 500, isFast: false })
  host.advance(10 * second)
  expect(timer(60)!.elapsed).toBe(510)
})

test('an item that is swapped away keeps the time it gained from a time machine', () => {
  put(1001, 8)
  put(21401, 9)
  put(1101, 60)
  boards.recordAccelerateStartTime(9)
  host.advance(100 * second)
  boards.moveItemInMain(60, 8)
  expect(timer(60)!.elapsed).toBe(200)
})

test('a time machine helps only while it is beside an item, and the time gained stays', () => {
  put(1001, 0)
  put(21401, 60)
  boards.recordAccelerateStartTime(60)
  host.advance(100 * second)
  boards.moveItemInMain(60, 1)
  expect(timer(0)!.elapsed).toBe(100)
  host.advance(100 * second)
  expect(timer(0)!.elapsed).toBe(300)
  boards.removeMultipleItemInMain([1])
  expect(timer(0)!.elapsed).toBe(300)
})

test('the warehouse keeps time gained from a machine; a chest gains none before its countdown', () => {
  put(1001, 0)
  put(4801, 2)
  put(21401, 1)
  boards.recordAccelerateStartTime(1)
  host.advance(100 * second)
  boards.pushItemToDepot(0, 0)
  boards.unlockTreasureChest(2)
  expect(timer(2)!.elapsed).toBe(0)
  host.advance(100 * second)
  boards.pushItemToMainFromDepot(0, 40)
  expect([timer(40)!.elapsed, timer(2)!.elapsed]).toEqual([200, 200])
})

test('a time machine stops after two hours', () => {
  put(7001, 0)
  put(21401, 1)
  boards.recordAccelerateStartTime(1)
  host.advance(3 * hour * second)
  expect(timer(0)).toMatchObject({ elapsed: 5 * hour, isFast: false })
})

test('a self-dropper drops what it owes into cells that touch it, and keeps the rest until there is room', () => {
  put(7001, 0)
  expect(dropOwedItems(boards, 0)).toBeUndefined()
  put(1001, 1)
  put(1001, 8)
  host.advance(1300 * second)
  expect(dropOwedItems(boards, 0)!.arrivals).toMatchObject([{ cell: 7, item: { id: 1101 }, from: 0 }])
  expect(boards.board.at(0)!.autoStorgeCount).toBe(1)
  expect(dropOwedItems(boards, 0)).toEqual({ arrivals: [], isGone: false })
  boards.removeMultipleItemInMain([1])
  expect(dropOwedItems(boards, 0)!.arrivals).toMatchObject([{ cell: 1 }])
  // The period that had begun goes on.
  expect(timer(0)!.elapsed).toBeCloseTo(100)
})

test('after a long absence a self-dropper drops its maximum, and one that transforms does so last', () => {
  put(7001, 24)
  put(7002, 40)
  host.advance(24 * hour * second)
  expect(dropOwedItems(boards, 24)!.arrivals).toHaveLength(3)
  const { arrivals } = dropOwedItems(boards, 40)!
  expect(arrivals).toHaveLength(3)
  expect(arrivals.at(-1)).toMatchObject({ cell: 40, item: { id: 1101 } })
})
