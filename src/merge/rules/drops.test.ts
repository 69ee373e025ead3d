import { beforeEach, expect, test } from 'vitest'
import { boardsWith, chain, mergesOf } from '../../../tests/kit/withTables'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import type { HeadlessHost } from '../../host/headless'
import { MergeManager } from '../MergeManager'
import { dropOn, noGuide } from './dropOn'
import { recipeOf, settlePot, tapPot } from './flowerpot'
import { boosterTargets, stateOf } from './kinds'
import { chargeItem, copyItem, feedContainer, feedTrashCan, mergeItems, splitItem } from './playDrop'
import { tapProducer } from './tapProducer'

const { Trap, Cover, Bubble, Lock } = MergeItemStatus
const prop = {
  ...chain(11, 6),
  ...chain(12, 3),
  ...chain(13, 2),
  ...chain(10, 5, {}, { extraType: 1 }, { extraType: 2, extraValue: 7 }, { extraType: 6, extraValue: '2|7' }),
  ...chain(60, 3, { extraType: 3 }, { extraType: 7, extraValue: '20|1104' }, { extraType: 4 }),
  ...chain(61, 2, { extraType: 7, extraValue: '5|9999' }, { extraType: 3 }),
  ...chain(209, 3),
  ...chain(210, 2),
  ...chain(214, 2),
  ...chain(393, 2, { extraType: 8, extraValue: '1|2', mergeDropId: 0 }, { extraType: 8, extraValue: '1|2' }),
}
const refill = { refreshStorageTime: '3|60', startStorage: 4, totalStorage: 10 }
const tables = {
  prop,
  drop: {
    ...mergesOf(prop),
    101201: { type: '5,5,2', propId: '1202,1101,0', num: '1,1,9', extra: '0,6,0' },
    101202: { type: 5, propId: 9999 },
    101301: { type: 5, propId: 39301 },
    7: { type: 5, propId: 1103 },
    8: { type: 5, propId: 1203 },
  },
  useDropProp: {
    1001: { useDropId: 7, ...refill, startStorageMerge: 2 },
    1002: { useDropId: 7, startStorageMerge: 1 },
    1003: { useDropId: 7, startStorageMerge: 1 },
    1004: { useDropId: 7, ...refill, startStorageMerge: 1 },
    1005: { useDropId: 7, ...refill, startStorage: 10 },
  },
  propCombo: {
    1: { prop1: 1104, prop2: 1203, mergeDropId: 7 },
    2: { prop1: 1203, prop2: 1104, mergeDropId: 8 },
  },
  propGroup: { 11: { coef: 3 }, 12: { coef: 0 } },
  pack: {
    1: { itemId: 6001, mode: 1, itemList: '1101|1,1102|1', changeItemId: 1103, ratio: 1 },
    2: { itemId: 6102, mode: 1, itemList: '1101|1', changeItemId: 9999, ratio: 1 },
  },
  super: { 6003: { superNum: 3 } },
  putinto39301: { 1: { propid: 1101 }, 2: { propid: 1201 } },
  mergepack39301: { 1: { position: '2|1', merge: 1106 } },
}

let merge: MergeManager
let device: HeadlessHost
const put = (cell: number, id: number, state?: MergeItemStatus) => merge.pushItemToMain(id, cell, state)
const at = (cell: number) => merge.getMergeMainData(cell)?.id
const fill = (...free: number[]) => {
  for (let cell = 0; cell < 63; cell++) if (merge.board.isFree(cell) && !free.includes(cell)) put(cell, 1302)
}
const pay = () => true

beforeEach(() => {
  device = boardsWith(tables)
  merge = MergeManager.Instance
})

// What lies on cell 10, on cell 20, and what comes of the first on the second: freely, and during a guide.
test.each<[string, [number, MergeItemStatus?], [number, MergeItemStatus?] | null, string, string?]>([
  ['on an empty cell', [1101], null, 'move', 'home'],
  ['on an equal item', [1101], [1101], 'merge', 'merge'],
  ['on an equal item in a cobweb', [1101], [1101, Trap], 'merge', 'merge'],
  ['on an equal item in a box', [1101], [1101, Cover], 'home'],
  ['on an equal item in a bubble', [1101], [1101, Bubble], 'swap', 'home'],
  ['a bubble on an equal item', [1101, Bubble], [1101], 'swap', 'home'],
  ['on an equal item at the top of its chain', [1106], [1106], 'swap', 'home'],
  ['on an equal item when the tables lack the merge', [1202], [1202], 'home'],
  ['on another item', [1101], [1102], 'swap', 'home'],
  ['on another item in a cobweb', [1101], [1102, Trap], 'home'],
  ['on an item that it combines with', [1104], [1203], 'merge', 'merge'],
  ['a combinable item on one that it does not combine with', [1104], [1101], 'swap', 'swap'],
  ['a combinable item on a flowerpot', [1104], [39301], 'intoPot'],
  ['a bubble on a flowerpot', [1101, Bubble], [39301], 'home'],
  ['on a container that wants it', [1101], [6001], 'intoContainer', 'intoContainer'],
  ['on a container that does not want it', [1106], [6001], 'swap', 'home'],
  ['a bubble on a container', [1101, Bubble], [6001], 'swap', 'home'],
  ['on a trash can', [1102], [6002], 'intoTrashCan', 'intoTrashCan'],
  ['on a trash can for another chain', [1201], [6002], 'swap', 'swap'],
  ['a charge card on a producer', [20901], [1001], 'charge', 'home'],
  ['a charge card on a plain item', [20901], [1101], 'swap', 'home'],
  ['a split card', [21001], [1104], 'split', 'home'],
  ['a split card on the lowest level', [21001], [1101], 'swap', 'home'],
  ['a copy card', [6003], [1103], 'copy', 'home'],
  ['a copy card on too high a level', [6003], [1105], 'swap', 'home'],
])('dropping an item: %s', (_name, [id, state], target, freely, guided = freely) => {
  put(10, id, state)
  if (target) put(20, ...target)
  const kinds = [false, true].map(isRunning => dropOn(merge.board, 10, 20, { ...noGuide, isRunning }).kind)
  expect(kinds).toEqual([freely, guided])
  expect([at(10), at(20)]).toEqual([id, target?.[0]])
})

test('a running time machine merges with nothing, and keeps out of flowerpots', () => {
  for (const cell of [10, 11]) put(cell, 21401)
  put(20, 39301)
  expect(dropOn(merge.board, 10, 11).kind).toBe('merge')
  merge.recordAccelerateStartTime(10)
  expect([dropOn(merge.board, 10, 11), dropOn(merge.board, 11, 10), dropOn(merge.board, 10, 20)]).toEqual([
    { kind: 'swap' },
    { kind: 'swap' },
    { kind: 'home' },
  ])
})

test('a flowerpot moves as a whole and swaps with what is in its way, except held items and edges', () => {
  put(10, 39301)
  put(24, 1101)
  put(31, 39301)
  put(12, 1102, Trap)
  const move = (from: number, to: number) => {
    const outcome = dropOn(merge.board, from, to)
    if (outcome.kind === 'movePot') for (const step of outcome.steps) merge.moveItemInMain(...step)
    return outcome.kind
  }
  expect([move(10, 12), move(10, 5), move(10, 60), move(10, 38), move(10, -1)]).toEqual(Array(5).fill('home'))
  expect([move(10, 17), at(10), at(17), at(24)]).toEqual(['movePot', 1101, 39301, 39301])
  expect([17, 24].map(cell => merge.getMergeMainData(cell)?.extra?.headIndex)).toEqual([17, 17])
  expect([move(17, 31), merge.getMergeMainData(24)?.extra?.headIndex]).toEqual(['movePot', 17])
  expect(merge.getMergeMainData(38)?.extra?.headIndex).toBe(31)
})

test('a merge: the main thing in its place, the rest beside it, boxes open around a cobweb', () => {
  put(10, 1201)
  put(24, 1201, Trap)
  for (const cell of [17, 23, 25, 31, 16]) put(cell, 1301, Cover)
  const play = mergeItems(merge, 10, 24, 101_201)!
  expect(play.arrivals.map(({ cell, item }) => [cell, item.id, item.state])).toEqual([
    [24, 1202, undefined],
    [30, 1101, Bubble],
  ])
  expect(play.opened).toEqual([23, 31, 17, 25])
  expect([16, 17].map(cell => merge.getMergeMainData(cell)?.state)).toEqual([Cover, Trap])
  // New players get no bubbles.
  put(10, 1201)
  put(11, 1201)
  expect(mergeItems(merge, 10, 11, 101_201, { ...noGuide, isCalm: true })!.arrivals).toHaveLength(1)
})

test('nothing is taken for what can not be made', () => {
  const cells = { 1: 1202, 2: 1202, 3: 1101, 4: 6101, 5: 6102, 6: 21001, 7: 1301 }
  for (const [cell, id] of Object.entries(cells)) put(Number(cell), id)
  const before = merge.getMergeMainData()
  expect(mergeItems(merge, 1, 2, 101_202)).toBeUndefined()
  expect(feedTrashCan(merge, 3, 4, 6)).toBeUndefined()
  expect(feedContainer(merge, 3, 5, 0)).toBeUndefined()
  expect(splitItem(merge, 6, 7)).toBeUndefined()
  expect(merge.getMergeMainData()).toEqual(before)
})

test('a flowerpot from a merge waits in the queue when there are no two free cells for it', () => {
  put(30, 1301)
  put(31, 1301)
  fill()
  const play = mergeItems(merge, 30, 31, 101_301)!
  expect([play.arrivals, merge.getMergeCache(), at(38)]).toEqual([[], [39301], 1302])
})

test('cards: a split makes two of the level below, a copy lands beside, and both find room on a full board', () => {
  put(30, 21001)
  put(31, 1104)
  put(40, 6003)
  fill()
  const targets = boosterTargets(merge.board, 30)
  expect([31, 30, 40].map(cell => targets.includes(cell))).toEqual([true, false, false])
  expect(splitItem(merge, 30, 31)!.map(({ cell, item }) => [cell, item.id])).toEqual([
    [31, 1103],
    [30, 1103],
  ])
  expect(copyItem(merge, 40, 31)).toMatchObject({ kind: 'made', arrival: { cell: 40, item: { id: 1103 } } })
})

test.each([
  ['a full producer holds more than its usual limit', 1, 8, 0, 13],
  ['an empty producer works at once, even below its usual minimum', 1, 0, 0, 5],
  ['the part of a refill that has already passed counts', 3, 0, 30, 21],
])('a charge card: %s', (_name, level, stock, waited, expected) => {
  put(1, 1005)
  put(2, 20900 + level)
  merge.updateUseItemData(1, merge.now, stock, true)
  device.advance(waited * 1000)
  chargeItem(merge, 2, 1)
  expect([merge.board.at(1)!.storgeCount, at(2)]).toEqual([expected, undefined])
  expect(tapProducer(merge, 1, pay).kind).toBe('produced')
})

test('a full container turns into its prize; a full trash can disappears and leaves one beside it', () => {
  put(20, 6001)
  put(1, 1101)
  put(2, 1102)
  expect(feedContainer(merge, 1, 20, 0)).toEqual({ isFull: false })
  expect(dropOn(merge.board, 2, 20)).toEqual({ kind: 'intoContainer', entry: 1 })
  expect(feedContainer(merge, 2, 20, 1)).toMatchObject({
    isFull: true,
    prize: { arrival: { cell: 20, item: { id: 1103 } } },
  })

  put(30, 6002)
  put(1, 1103)
  put(2, 1103)
  expect(dropOn(merge.board, 1, 30)).toEqual({ kind: 'intoTrashCan', amount: 12 })
  expect(feedTrashCan(merge, 1, 30, 12)).toEqual({ progress: 12, need: 20 })
  expect(feedTrashCan(merge, 2, 30, 12)!.prize).toMatchObject({ arrival: { cell: 29, item: { id: 1104 } } })
  expect(at(30)).toBeUndefined()
})

test('two things in a flowerpot become its product in either order, or come out again', () => {
  put(20, 39301)
  const feed = (...ids: number[]) => {
    for (const id of ids) {
      put(0, id)
      merge.flowerpotInputProp(20, 0)
      merge.removeMultipleItemInMain([0])
    }
  }
  feed(1101, 1102)
  expect(settlePot(merge, 20)!.map(({ cell, item }) => [cell, item.id])).toEqual([
    [19, 1101],
    [13, 1102],
  ])
  feed(1101, 1201)
  expect(recipeOf(merge.getMergeMainData(20)!.extra!.inputProp!)).toBe(1106)
  settlePot(merge, 20)
  expect(merge.getMergeMainData(20)).toMatchObject({ id: 39302, extra: { dropPropId: 1106 } })
  expect(tapPot(merge, 20, () => false)).toEqual({ kind: 'unpaid' })
  expect(tapPot(merge, 20, pay)).toMatchObject({ arrival: { item: { id: 1106 } } })
  expect(merge.getMergeMainData(20)).toMatchObject({ id: 39301, extra: { inputProp: [] } })
})

test('a tap uses one charge; an empty producer waits, disappears or turns into another item', () => {
  for (const id of [1001, 1002, 1003, 1004]) put(id - 1000, id)
  const tap = (cell: number) => {
    const result = tapProducer(merge, cell, pay)
    return result.kind === 'produced' ? result.after.kind : result.kind
  }
  expect([tap(1), tap(1), tap(1)]).toEqual(['ready', 'cooling', 'cooling'])
  expect([tap(2), at(2), tap(3), at(3)]).toEqual(['gone', undefined, 'turned', 1103])
  expect(tap(4)).toBe('cooling')
  // It takes two refills of 3 charges until there are enough.
  device.advance(119_000)
  expect(tap(1)).toBe('cooling')
  device.advance(1000)
  expect([tap(1), merge.getMergeMainData(1)!.storgeCount]).toEqual(['ready', 5])
  for (let n = 0; n < 5; n++) tap(4)
  expect([tap(4), at(4)]).toEqual(['turned', 1103])
})

test('a production that fails costs nothing', () => {
  put(31, 1001)
  fill()
  let paid = 0
  const count = () => ++paid > 1
  const tap = () => tapProducer(merge, 31, count)
  expect([tap(), paid]).toEqual([{ kind: 'failed', production: { kind: 'full' } }, 0])
  merge.removeMultipleItemInMain([0])
  expect(tap()).toEqual({ kind: 'failed', production: { kind: 'unpaid' } })
  expect(merge.getMergeMainData(31)!.storgeCount).toBe(2)
  expect(tap()).toMatchObject({ production: { kind: 'made', arrival: { cell: 0 } } })
})

test.each([
  [1101, undefined, 0],
  [1101, '5', Trap],
  [1101, 6, Bubble],
  [1101, 7, Lock],
  [1101, 2, 0],
  [6001, 5, MergeItemStatus.Activity],
  [39301, 7, MergeItemStatus.Flowerpot],
  [6002, 0, MergeItemStatus.TrashCan],
])('item %i with the code %s begins in state %i', (id, state, expected) => {
  expect(stateOf({ id, state })).toBe(expected)
})
