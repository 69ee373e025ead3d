import { expect, test } from 'vitest'
import { type AllTables, checkTables, loadTables, pictureRequests } from './tables'

const settings = Object.fromEntries(
  ['auto_strength', 'auto_strength_time', 'share_minTime', 'share_frist_minTime', 'share_txt1'].map(name => [
    name,
    {},
  ]),
)
const placesOf = (tables: AllTables) =>
  checkTables({ setting: settings, ...tables }).map(({ place }) => place)

test('the tables of the game hold together', async () => {
  const tables = await loadTables()
  expect(checkTables(tables)).toEqual([])
  expect(pictureRequests(tables)).toContainEqual({
    path: 'merge/shop/item_jinbi1',
    place: 'prop 5201, imgPath',
  })
})

const item = { imgPath: 'a/one', itemGroup: 1, mergeDropId: 0 }
const propGroup = { 1: {} }
test.each<[string, AllTables, string[]]>([
  [
    'a row that is not there',
    { prop: { 101: { ...item, mergeDropId: 7 } }, propGroup },
    ['prop 101, mergeDropId'],
  ],
  ['a table that is not there', { prop: { 101: item } }, ['prop 101, itemGroup']],
  [
    'an item that a drop can not give',
    { drop: { 1: { type: '2,5', propId: '0,102', num: '9,1' } } },
    ['drop 1, propId'],
  ],
  [
    'rewards by their kind',
    { drop: { 1: { type: '17,8,2,2', propId: '3,101|102,0,7', num: '1,1|1,5,5' } }, roleHat: { 3: {} } },
    ['drop 1, propId', 'drop 1, propId', 'drop 1, propId'],
  ],
  [
    'pairs of an item or a kind and an amount',
    {
      taskAct: { 2001: { needId: '', itemList: '101|150,102|1', rewardList: '2|50' } },
      prop: { 101: item },
      propGroup,
    },
    ['taskAct 2001, itemList'],
  ],
  [
    'tasks of several tables',
    {
      taskTicket: { 2001: { needId: '' } },
      taskSky: { 2002: { needId: '2001,2003' }, 2001: { needId: '' } },
    },
    ['taskSky 2002, needId', 'taskSky 2001'],
  ],
  ['lists of different length', { drop: { 1: { type: '2,2', propId: 0, num: '9,1' } } }, ['drop 1, propId']],
  [
    'two pictures of one name',
    { prop: { 101: item, 102: { ...item, imgPath: 'b/one' } }, propGroup },
    ['prop 102, imgPath'],
  ],
  [
    'a level that takes nothing',
    { level: { 1: { level: 1, experience: 5 }, 2: { level: 2, experience: 5 } } },
    ['level 2'],
  ],
  [
    'settings that are missing',
    { setting: { share_minTime: {} } },
    ['setting', 'setting', 'setting', 'setting'],
  ],
])('%s', (_, tables, places) => {
  expect(placesOf(tables)).toEqual(places)
})
