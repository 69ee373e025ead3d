import { expect, test } from 'vitest'
import type { AllTables } from '../../content/kit/rows'
import { checkTraps } from './traps'

/** Items that merge up to 103, a producer for them, a container, and a chest. */
const sound: AllTables = {
  prop: {
    101: { mergeDropId: 1 },
    102: { mergeDropId: 2 },
    103: { mergeDropId: 0 },
    201: {},
    301: { extraType: 3 },
    4801: { extraType: 1, boxUnlockTime: 10 },
  },
  drop: {
    1: { type: 5, propId: 102 },
    2: { type: 5, propId: 103 },
    3: { type: '5,5', propId: '101,102' },
    4: { type: 2, propId: 0 },
  },
  useDropProp: {
    201: { useDropId: 3, startStorageMerge: 9, refreshStorageTime: '3|600' },
    4801: { useDropId: 3, startStorageMerge: 3 },
  },
  pack: { 1: { itemId: 301, mode: 1, itemList: '102|1' } },
}
const change = (changes: AllTables): AllTables => {
  const tables = { ...sound }
  for (const [name, rows] of Object.entries(changes)) tables[name] = { ...sound[name], ...rows }
  return tables
}

test('tables in which nobody can get stuck are accepted', () => {
  expect(checkTraps(sound)).toEqual([])
  const fixedProp = {
    1: { itemId: 201, dropList: 101 },
    2: { itemId: 201, dropList: 102, startLevel: 3, finishTaskId: 7 },
    3: { itemId: 201, dropList: 102, startLevel: 3, finishTaskId: '7,9' },
    4: { itemId: 301, dropList: 1 },
  }
  const actefaultItem = { 1: { PlayerLevelType: 101, index: 0, ItemId: 103, ItemState: 2, ItemStatus: 1 } }
  expect(checkTraps(change({ fixedProp, actefaultItem }))).toEqual([])
})

const pot = { extraType: 8, extraValue: '1|2' }
const cell = { PlayerLevelType: 0, index: 5, ItemId: 101, ItemState: 1 }
test.each<[string, AllTables, string[]]>([
  [
    'a producer of items that nobody can use',
    {
      useDropProp: { 201: { ...sound.useDropProp[201], useDropId: 2 } },
      selfDropProp: { 201: { selfDropId: 2 } },
    },
    ['useDropProp 201', 'selfDropProp 201'],
  ],
  [
    'a producer that dries up',
    { useDropProp: { 201: { useDropId: 3, startStorageMerge: 9 } } },
    ['useDropProp 201'],
  ],
  [
    'a refill that brings nothing',
    { useDropProp: { 201: { useDropId: 3, startStorageMerge: 9, refreshStorageTime: '0|3600' } } },
    ['useDropProp 201'],
  ],
  ['a chest without charges', { useDropProp: { 4801: { useDropId: 3 } } }, ['useDropProp 4801']],
  [
    'a producer that disappears when it gives coins',
    { useDropProp: { 201: { ...sound.useDropProp[201], useDropId: 4 } } },
    ['useDropProp 201'],
  ],
  [
    'containers that take nothing',
    { pack: { 1: { itemId: 301, mode: 2, itemList: '101|102' } }, prop: { 302: { extraType: 3 } } },
    ['prop 302', 'pack 1'],
  ],
  [
    'a container for items that merge with other ones',
    { propCombo: { 1: { prop1: 102, prop2: 103, mergeDropId: 1 } } },
    ['pack 1'],
  ],
  [
    'orders for items that cannot be handed in',
    { task: { 1: { itemList: '101|1,4801|1' }, 2: { itemList: '301|1,2|50' } } },
    ['task 1, itemList', 'task 2, itemList'],
  ],
  [
    'orders for items that players never get',
    {
      defaultProp: { 1: { PlayerLevelType: 0, index: 0, ItemId: 201 } },
      task: { 1: { itemList: '103|1,202|1' }, 2: { itemList: '202|1', actid: 101 } },
    },
    ['task 1, itemList'],
  ],
  [
    'festivals without levels or orders that pay',
    {
      activityInfo: { 205: { pays: 'levels' }, 206: { pays: 'points' }, 207: { pays: 'points' } },
      act: { 205: { itemGroup: 419 } },
      independentTask: { 1: { actid: 207 } },
    },
    ['activityInfo 205, pays', 'activityInfo 206, pays'],
  ],
  [
    'scripted items that may come before earlier ones',
    {
      fixedProp: {
        1: { itemId: 201, startLevel: 5 },
        2: { itemId: 201, startLevel: 3 },
        3: { itemId: 301, finishTaskId: 7 },
        4: { itemId: 301, finishTaskId: 9 },
      },
    },
    ['fixedProp 2', 'fixedProp 4'],
  ],
  [
    'special items without the settings that they need',
    {
      prop: {
        4802: { extraType: 1, boxUnlockTime: 10 },
        5001: { bubbleTime: 60 },
        5002: { extraType: 4 },
        5003: { extraType: 8, extraValue: '2|2' },
        5004: { extraType: 7, extraValue: '40|9999' },
      },
    },
    ['prop 4802', 'prop 5001', 'prop 5002', 'prop 5003', 'prop 5004'],
  ],
  [
    'a producer that gives flowerpots',
    { prop: { 39301: pot }, drop: { 3: { type: '5,5', propId: '101,39301' } } },
    ['useDropProp 201', 'useDropProp 4801'],
  ],
  [
    'seeds without a recipe',
    { putinto39301: { 1: {}, 2: {} }, mergepack39301: { 1: { position: '2|1' }, 2: { position: '1|1' } } },
    ['mergepack39301'],
  ],
  [
    'an opening board that cannot be cleared',
    { defaultProp: { 1: cell, 2: cell, 3: { ...cell, index: 63 }, 4: { ...cell, index: 6, ItemId: 103 } } },
    ['defaultProp 2', 'defaultProp 3', 'defaultProp 4'],
  ],
  [
    'rewards that could be claimed for ever',
    {
      drop: { 5: { type: '11,11', propId: '71,72' }, 6: { type: '11,2', propId: '71,0' } },
      photo: { 1: { dropId: 5 }, 2: { dropId: 6 } },
      rankdrop: { 1: { DropId: 5 } },
      inviteAwardLevel: { 1: { LevelAward: 5 } },
    },
    ['photo 1, dropId', 'rankdrop 1, DropId', 'inviteAwardLevel 1, LevelAward'],
  ],
  [
    'a building whose story ends with a scene on the map',
    {
      talk: {
        1: { jqtype: 1, nextId: 2 },
        2: { jqtype: 3, tiggerId: 10002 },
        3: { jqtype: 1, nextId: 0, tiggerId: 4 },
        4: { jqtype: 3, tiggerId: 10001 },
        5: { jqtype: 1, tiggerId: 1 },
      },
      task: { 1: { storyId: 1 }, 2: { storyId: 3 } },
    },
    ['talk 5, tiggerId', 'task 1, storyId'],
  ],
])('refuses %s', (_, changes, places) => {
  expect(checkTraps(change(changes)).map(({ place }) => place)).toEqual(places)
})
