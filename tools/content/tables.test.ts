import { expect, test } from 'vitest'
import type { AllTables } from '../../content/kit/rows'
import { checkTables, loadTables, pictureRequests } from './tables'

const settings = Object.fromEntries(
  ['auto_strength', 'auto_strength_time', 'share_minTime', 'share_frist_minTime', 'share_txt1'].map(name => [
    name,
    {},
  ]),
)
const placesOf = (tables: AllTables) =>
  checkTables({ setting: settings, ...tables }).map(({ place }) => place)

test('the tables of the game have no faults', async () => {
  const tables = await loadTables()
  expect(checkTables(tables)).toEqual([])
  expect(pictureRequests(tables)).toContainEqual({
    path: 'merge/shop/item_jinbi1',
    place: 'prop 5201, imgPath',
  })
})

const item = { imgPath: 'a/one', itemGroup: 1, mergeDropId: 0 }
const propGroup = { 1: {} }
const lastLevel = { level: 3, experience: 999_999 }
test.each<[string, AllTables, string[]]>([
  [
    'the id of a missing row',
    { prop: { 101: { ...item, mergeDropId: 7 } }, propGroup },
    ['prop 101, mergeDropId'],
  ],
  ['the id of a row in a missing table', { prop: { 101: item } }, ['prop 101, itemGroup']],
  [
    'a drop with an unknown item',
    { drop: { 1: { type: '2,5', propId: '0,102', num: '9,1' } } },
    ['drop 1, propId'],
  ],
  [
    'unknown rewards of any kind',
    { drop: { 1: { type: '17,8,2,2', propId: '3,101|102,0,7', num: '1,1|1,5,5' } }, roleHat: { 3: {} } },
    ['drop 1, propId', 'drop 1, propId', 'drop 1, propId'],
  ],
  [
    'an unknown item in a list of amounts',
    {
      taskAct: { 2001: { needId: '', itemList: '101|150,102|1', rewardList: '2|50' } },
      prop: { 101: item },
      propGroup,
    },
    ['taskAct 2001, itemList'],
  ],
  [
    'an unknown task, and one that is in two tables',
    {
      taskTicket: { 2001: { needId: '' } },
      taskSky: { 2002: { needId: '2001,2003' }, 2001: { needId: '' } },
    },
    ['taskSky 2002, needId', 'taskSky 2001'],
  ],
  ['lists of different length', { drop: { 1: { type: '2,2', propId: 0, num: '9,1' } } }, ['drop 1, propId']],
  [
    'items that share the name of a picture',
    {
      prop: { 101: item, 102: { ...item, imgPath: 'b/one' }, 103: item, 104: { ...item, imgPath: 'a/two' } },
      propGroup,
    },
    ['prop 102, imgPath', 'prop 103, imgPath'],
  ],
  [
    'a level that needs no more experience than the one before',
    { level: { 1: { level: 1, experience: 5 }, 2: { level: 2, experience: 5 }, 3: lastLevel } },
    ['level 2'],
  ],
  ['a last level that players can complete', { level: { 1: { level: 1, experience: 5 } } }, ['level 1']],
  [
    'settings that are missing',
    { setting: { share_minTime: {} } },
    ['setting', 'setting', 'setting', 'setting'],
  ],
])('refuses %s', (_, tables, places) => {
  expect(placesOf(tables)).toEqual(places)
})

test('rows can name pictures by name, by path, in several folders, or not at all', () => {
  const requests = pictureRequests({
    card: { 1: { icon: 'a', cardPic: 'b' }, 2: { icon: 'c', cardPic: 'd' } },
    MainlineActivity: {
      102: { enterType: 1, mergeEnterIcon: 'e' },
      103: { enterType: 2, mergeEnterIcon: 'f' },
    },
    roleHat: { 1: { spineName: 'base' }, 2: { spineName: 'g' } },
    taskSky: { 4001: { icon: '' }, 4002: { icon: 'h' } },
    towerlayer: { 1: { towerbuild: 'i|j' } },
    weeklyCard: { 1: { titleImg: 'k/l' } },
  })
  expect(requests.map(({ path, place }) => `${place}: ${path}`)).toEqual([
    'card 1, icon: headerSkin/a',
    'card 1, cardPic: ui/rank/b',
    'card 2, icon: headerSkin/c',
    'card 2, cardPic: headerSkin/d',
    'MainlineActivity 102, mergeEnterIcon: ui/mergeItem/MLA/e',
    'roleHat 2, spineName: roleSkin/hat_forward/g',
    'roleHat 2, spineName: roleSkin/hat_backward/g',
    'taskSky 4002, icon: task/icon/h',
    'towerlayer 1, towerbuild: ui/climbTower/towerBg/i',
    'towerlayer 1, towerbuild: ui/climbTower/towerBg/j',
    'weeklyCard 1, titleImg: k/l',
  ])
})
