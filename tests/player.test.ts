import { expect, test, vi } from 'vitest'
import { ConfigManager } from '../src/framework/tables/ConfigManager'
import { MergeItemStatus } from '../src/framework/tables/LevelUtils'
import { host } from '../src/host/Host'
import { ActivityMergeManager } from '../src/merge/ActivityMergeManager'
import { isUsable } from '../src/merge/Board'
import type { MergeBoard } from '../src/merge/MergeBoard'
import { MergeManager } from '../src/merge/MergeManager'
import { cellCount, findFreeCells } from '../src/merge/rules/cells'
import { canBeStored, dropOn, noGuide } from '../src/merge/rules/dropOn'
import { feedPot, settlePot, tapPot } from '../src/merge/rules/flowerpot'
import { producerOf, propOf } from '../src/merge/rules/kinds'
import {
  chargeItem,
  copyItem,
  feedContainer,
  feedTrashCan,
  mergeItems,
  splitItem,
} from '../src/merge/rules/playDrop'
import type { Production } from '../src/merge/rules/produce'
import { dropOwedItems } from '../src/merge/rules/selfDrop'
import { tapProducer, turnInto } from '../src/merge/rules/tapProducer'
import { endOfTimeMachine, endTimer, timerAt, useHourglass } from '../src/merge/rules/timers'
import type { MergeCellData } from '../src/merge/types'
import { loadTables } from '../tools/content/tables'
import { boardsWith, chain, mergesOf } from './kit/withTables'

const prop = {
  ...chain(11, 6, {}, {}, {}, {}, { bubbleBurst: 3 }),
  ...chain(12, 5),
  ...chain(10, 3, {}, { extraType: 1 }, { extraType: 6, extraValue: '2|3' }),
  ...chain(48, 2, { boxUnlockTime: 30, extraType: 1 }, { boxUnlockTime: 60, extraType: 2, extraValue: 3 }),
  ...chain(70, 2, {}, { extraType: 5, extraValue: 3 }),
  ...chain(60, 3, { extraType: 3 }, { extraType: 7, extraValue: '20|1105' }, { extraType: 4 }),
  ...chain(209, 3),
  ...chain(210, 3),
  ...chain(211, 2),
  ...chain(214, 2),
  ...chain(393, 2, { extraType: 8, extraValue: '1|2', mergeDropId: 0 }, { extraType: 8, extraValue: '1|2' }),
}
const refill = { refreshStorageTime: '2|60', startStorageMerge: 6, startStorage: 4, totalStorage: 10 }
const openingItems = [1001, 1101, 0, 1201, 1002, 1102, 4801, 0, 1003, 7001]
const opening = (board: number) =>
  Object.fromEntries(
    Array.from({ length: cellCount }, (_, index) => {
      const ItemId = openingItems[(index + board) % openingItems.length]
      return [index, { PlayerLevelType: board, index, ItemId, ItemState: index % 4, ItemStatus: index % 3 }]
    }),
  )
const tables = {
  prop,
  drop: {
    ...mergesOf(prop),
    1: {
      type: '5,5,5,2',
      propId: '1101,1201,39301,0',
      num: '1,1,1,9',
      weight: '60,30,1,1',
      extra: '0,6,0,0',
    },
    2: { type: '5,5', propId: '6001,4801', extra: '0,7' },
    3: { type: 5, propId: 1102 },
    4: { type: 5, propId: 39301 },
    100000: { type: '5,5', propId: '1104,1101', weight: '10000,5000', extra: '0,6' },
  },
  useDropProp: {
    1001: { useDropId: 1, ...refill, BottomLine: '20901|9,6002|7,21001|8,6003|9,21401|11,21101|12,7001|30' },
    1002: { useDropId: 2, ...refill, BottomLine: '39301|40' },
    1003: { useDropId: 1, ...refill },
    4801: { useDropId: 1, startStorageMerge: 3, totalStorage: 3 },
    4802: { useDropId: 2, startStorageMerge: 2, totalStorage: 2 },
  },
  selfDropProp: {
    7001: { selfDropId: 3, selfDropCD: 3600, selfDropMax: 2, SelfDropNum: 20 },
    7002: { selfDropId: 4, selfDropCD: 600, selfDropMax: 3 },
  },
  propCombo: { 1: { prop1: 1103, prop2: 1203, mergeDropId: 100_000 } },
  propGroup: { 11: { coef: 1 }, 12: { coef: 3 } },
  pack: {
    1: { itemId: 6001, mode: 1, itemList: '1101|2,1202|1', changeItemId: 1003, ratio: 1 },
    2: { itemId: 6001, mode: 1, itemList: '1201|1', changeItemId: 39301, ratio: 1 },
  },
  super: { 6003: { superNum: 3 } },
  putinto39301: { 1: { propid: 1101 }, 2: { propid: 1201 } },
  mergepack39301: { 1: { position: '2|1', merge: 1104 } },
  defaultProp: opening(0),
  actefaultItem: opening(101),
  act: { 101: { itemGroup: 12, gradeExp: '1|2|3' } },
}

const any = (end: number) => Math.floor(host.random() * end)

/** Everything that the player has, by its id: on the boards, in pots, in the warehouse and waiting. */
function belongings(): Map<number, number> {
  const found = new Map<number, number>()
  const add = (id: number, count = 1) => found.set(id, (found.get(id) ?? 0) + count)
  const addItem = ({ id, extra }: MergeCellData) => {
    add(id)
    for (const { data } of extra?.inputProp ?? []) addItem(data)
  }
  const records = [
    MergeManager.Instance.getData(),
    ...Object.values(ActivityMergeManager.Instance.getAllData()),
  ]
  for (const { mergeMain, mergeDepot, mergeCache } of records) {
    for (const [cell, item] of mergeMain.entries()) {
      if (item && (item.state !== MergeItemStatus.Flowerpot || item.extra!.headIndex === cell)) addItem(item)
    }
    mergeDepot.forEach(addItem)
    for (const id of mergeCache) add(id)
  }
  return found
}

/** What a move takes away and what it brings, as the rules tell it. */
type Exchange = { taken: number[]; given: number[] }
const nothing: Exchange = { taken: [], given: [] }

const made = (production?: Production): number[] => {
  if (production?.kind === 'made') return [production.arrival.item.id]
  return production?.kind === 'waits' ? [production.id] : []
}

function drag(board: MergeBoard, from: number, to: number): Exchange {
  const outcome = dropOn(board.board, from, to, { ...noGuide, isRunning: any(10) === 0 })
  const cell = board.board.headOf(to)
  const [dragged, target] = [from, cell].map(each => board.board.at(each)?.id ?? 0) as [number, number]
  const queue = board.getMergeCache()
  const waiting = queue.length
  switch (outcome.kind) {
    case 'move':
    case 'swap':
      board.moveItemInMain(from, cell)
      return nothing
    case 'movePot':
      for (const [source, goal] of outcome.steps) board.moveItemInMain(source, goal)
      return nothing
    case 'merge': {
      const play = mergeItems(board, from, cell, outcome.dropId)
      if (!play) return nothing
      const given = play.arrivals.map(({ item }) => item.id)
      return { taken: [dragged, target], given: [...given, ...queue.slice(waiting)] }
    }
    case 'charge':
      return chargeItem(board, from, cell) ? { taken: [dragged], given: [] } : nothing
    case 'split': {
      const arrivals = splitItem(board, from, cell)!
      expect(arrivals).toHaveLength(2)
      return { taken: [dragged, target], given: arrivals.map(({ item }) => item.id) }
    }
    case 'copy':
      return { taken: [dragged], given: made(copyItem(board, from, cell)) }
    case 'intoContainer': {
      const { prize } = feedContainer(board, from, cell, outcome.entry)!
      return { taken: prize ? [dragged, target] : [dragged], given: made(prize) }
    }
    case 'intoTrashCan': {
      const { prize } = feedTrashCan(board, from, cell, outcome.amount)!
      return { taken: prize ? [dragged, target] : [dragged], given: made(prize) }
    }
    case 'intoPot':
      feedPot(board, from, cell)
      return nothing
    default:
      return nothing
  }
}

function tap(board: MergeBoard, cell: number): Exchange {
  const item = board.board.at(board.board.headOf(cell))
  if (!item) return nothing
  const { id, state } = item
  const pay = () => any(20) > 0
  if (state === MergeItemStatus.Bubble) {
    if (any(2) === 0) {
      board.unlockBubble(cell)
      return nothing
    }
    const burst = turnInto(board, cell, propOf(id)?.bubbleBurst)
    return burst ? { taken: [id], given: made(burst) } : nothing
  }
  if (state === MergeItemStatus.Lock || item.lockTime) board.unlockTreasureChest(cell)
  if (state === MergeItemStatus.Flowerpot) {
    const head = board.board.headOf(cell)
    const given = made(tapPot(board, head, pay))
    if (given.length > 0) return { taken: [39302], given: [...given, 39301] }
    const inputs = item.extra?.inputProp?.map(({ data }) => data.id) ?? []
    const [arrival] = settlePot(board, head) ?? []
    return arrival?.item.id === 39302 ? { taken: [id, ...inputs], given: [39302] } : nothing
  }
  if (!state && id === 21401) board.recordAccelerateStartTime(cell)
  if (!state && id === 21101) {
    useHourglass(board, cell)
    return { taken: [id], given: [] }
  }
  const result = tapProducer(board, cell, pay)
  if (result.kind === 'currency') return { taken: [id], given: [] }
  if (result.kind !== 'produced') return nothing
  const { production, after } = result
  const given = made(production)
  if (after.kind === 'turned') given.push(...made(after.successor))
  return { taken: after.kind === 'turned' || after.kind === 'gone' ? [id] : [], given }
}

/** What the board does by itself once the time of an item is up. */
function endWait(board: MergeBoard, cell: number): Exchange {
  const item = board.board.at(cell)
  if (item?.accelerateStartTime && board.now >= endOfTimeMachine(item)) {
    board.removeMultipleItemInMain([cell])
    return { taken: [item.id], given: [] }
  }
  const queue = board.getMergeCache()
  const waiting = queue.length
  const timer = timerAt(board.board, cell, board.now)
  const isOver = !!timer && timer.elapsed >= timer.total
  const arrivals = dropOwedItems(board, cell)?.arrivals ?? (isOver ? endTimer(board, cell) : [])
  return {
    taken: item && board.board.at(cell) !== item ? [item.id] : [],
    given: [...arrivals.map(arrival => arrival.item.id), ...queue.slice(waiting)],
  }
}

function store(board: MergeBoard, cell: number): Exchange {
  const item = board.board.at(cell)
  const { mergeDepot } = board.getData()!
  if (!(board instanceof MergeManager)) return nothing
  if (any(2) === 0) board.pushItemToMainFromDepot(any(mergeDepot.length + 1), cell)
  else if (item && canBeStored(item)) board.pushItemToDepot(cell, any(mergeDepot.length + 1))
  return nothing
}

function grant(board: MergeBoard): Exchange {
  const ids = Object.keys(ConfigManager.Instance.getDataList('prop')!).map(Number)
  const id = ids[any(ids.length)]!
  if (id >= 39301 || !board.canMake(id)) return nothing
  board.createItemToCache(id, any(2) === 0)
  return { taken: [], given: [id] }
}

function takeWaiting(board: MergeBoard, cell: number): Exchange {
  const [next] = board.getMergeCache()
  const [room = cell] = findFreeCells(each => !!next && board.hasRoomFor(next, each), cell, 1, true, true)
  board.pushItemToMainFromCache(room)
  return nothing
}

function handIn(board: MergeBoard): Exchange {
  const wanted = board.getMergeMainData().flatMap(item => (item && any(20) === 0 ? [item.id] : []))
  const left = [...wanted]
  board.consumeItems(left)
  const taken = [...wanted]
  for (const id of left) taken.splice(taken.indexOf(id), 1)
  return { taken, given: [] }
}

const isProducer = ({ id, state }: MergeCellData) => !state && !!producerOf(id)

/** Sells an item, as players do when the board is nearly full. */
function sell(board: MergeBoard, cell: number): Exchange {
  const item = board.board.at(board.board.headOf(cell))
  if (!item || !isUsable(item) || isProducer(item) || item.extra?.inputProp?.length) return nothing
  board.removeMultipleItemInMain([cell])
  return { taken: [item.id], given: [] }
}

/** Mostly a cell whose item can be moved. */
function anyCell({ board }: MergeBoard): number {
  const items = [...board.items()].filter(([, item]) => isUsable(item))
  return items[any(10) > 0 ? any(items.length) : -1]?.[0] ?? any(cellCount)
}

function move(board: MergeBoard): Exchange {
  const [from, to] = [anyCell(board), any(cellCount + 1) - 1]
  const kind = any(100)
  if (findFreeCells(board.board.isFree, from, 12).length < 12 && any(3) === 0) return sell(board, from)
  if (kind < 35) return drag(board, from, to)
  if (kind < 60) {
    // Towards an equal item, as players do
    const { id } = board.board.at(from) ?? {}
    const isEqual = (item: MergeCellData | null, cell: number) =>
      cell !== from && item?.id === id && item?.state !== MergeItemStatus.Cover
    const equal = board.getData()!.mergeMain.findIndex(isEqual)
    return drag(board, from, equal < 0 ? to : equal)
  }
  if (kind < 70) return tap(board, from)
  if (kind < 85)
    return tap(
      board,
      board.getData()!.mergeMain.findIndex((item, n) => n >= from && item && isProducer(item)),
    )
  if (kind < 88) return store(board, from)
  if (kind < 92) return endWait(board, from)
  if (kind < 95) return takeWaiting(board, from)
  return kind < 98 ? handIn(board) : grant(board)
}

/** Compares two counts, and names only the items that differ. */
function expectSame(n: number, found: Map<number, number>, expected: Map<number, number>): void {
  const ids = [...new Set([...found.keys(), ...expected.keys()])]
  const wrong = ids.filter(id => found.get(id) !== expected.get(id))
  if (wrong.length === 0) return
  const pick = (counts: Map<number, number>) => wrong.map(id => `${id}: ${counts.get(id) ?? 0}`)
  expect({ n, items: pick(found) }).toEqual({ n, items: pick(expected) })
}

/** What must hold after every move. */
function expectWhole({ board }: MergeBoard): void {
  const counts: Record<string, number> = {}
  expect(board.data.mergeMain.length).toBeLessThanOrEqual(cellCount)
  for (const [, item] of board.items()) {
    if (isUsable(item)) counts[item.id] = (counts[item.id] ?? 0) + 1
  }
  expect(board.itemMap).toEqual(counts)
  for (const [cell, item] of board.data.mergeMain.entries()) {
    if (item?.state !== MergeItemStatus.Flowerpot) continue
    const head = item.extra!.headIndex!
    expect([cell, board.at(head)?.extra?.headIndex, board.at(head + 7)?.extra?.headIndex]).toEqual([
      cell === head ? head : head + 7,
      head,
      head,
    ])
  }
}

test.each([
  ['a board with every kind of item', 100_000, () => tables],
  ['the tables of the game', 20_000, loadTables],
])(
  '%s: no item is lost, duplicated or damaged in %i moves, even across restarts',
  async (_name, moves, load) => {
    for (const method of ['debug', 'info', 'warn', 'error'] as const)
      vi.spyOn(console, method).mockReturnValue()
    const content = await load()
    const device = boardsWith(content)
    const activity = Number(Object.keys(content.act ?? {})[0])
    let before = belongings()
    for (let n = 0; n < moves; n++) {
      if (n % 500 === 0) {
        device.advance(any(2) * 3_600_000)
        boardsWith(content, device)
        if (activity && n % 1000 === 0) ActivityMergeManager.Instance.enter(activity)
        if (n === 0) before = belongings()
        expectSame(n, belongings(), before)
      }
      device.advance(any(20_000))
      const acts = ActivityMergeManager.Instance
      const board = acts.isInActivity ? acts : MergeManager.Instance
      const { taken, given } = move(board)
      for (const id of given) before.set(id, (before.get(id) ?? 0) + 1)
      for (const id of taken) {
        if (before.get(id) === 1) before.delete(id)
        else before.set(id, before.get(id)! - 1)
      }
      if (n % 10 > 0) continue
      expectSame(n, belongings(), before)
      expectWhole(board)
    }
  },
  120_000,
)
