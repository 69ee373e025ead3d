import { beforeEach, expect, test, vi } from 'vitest'
import { JsonAsset } from '../../engine/assets/types'
import { type Host, setHost } from '../../host/Host'
import { forgetInstances } from '../../host/instances'
import { AppUtils } from '../AppUtils'
import { LoaderManager } from '../assets/LoaderManager'
import { type ChannelDoor, provideChannel } from '../channel'
import { ChannalID } from '../channels'
import { ConfigManager } from './ConfigManager'
import { SettingUtils } from './SettingUtils'
import type { Tables } from './Tables'

const platform = { channelExtraFunc: vi.fn() }
provideChannel(() => platform as Partial<ChannelDoor> as ChannelDoor)

const stored = new Map<string, string>()
const set = vi.fn()
let config: ConfigManager

/** Loads these tables, and the remote copy over them if there is one. */
function load(tables: unknown, remote?: unknown): typeof done {
  const done = vi.fn()
  const loader = LoaderManager.Instance
  vi.spyOn(loader, 'loadAsset').mockImplementation((_bundle, _path, _type, answer) => {
    answer((tables ? new JsonAsset('GameJsonCfg', tables) : null) as never)
  })
  vi.spyOn(loader, 'loadRemoteJson').mockImplementation((_address, answer) => answer(remote))
  AppUtils.isEnableRemoteLoad = remote !== undefined
  config.preload(done)
  return done
}

/** The tables as they come from the content build: nothing has been checked. */
const rowsOf = (table: string) =>
  config.getDataList(table as keyof Tables) as unknown as Record<string, object>

beforeEach(() => {
  vi.restoreAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  forgetInstances()
  AppUtils.resetSwitches()
  AppUtils.channalID = ChannalID.QQ
  stored.clear()
  set.mockImplementation((key: string, text: string) => stored.set(key, text))
  setHost({
    storage: { get: key => stored.get(key) ?? null, set, remove: key => void stored.delete(key) },
  } as Partial<Host> as Host)
  config = ConfigManager.Instance
})

test('a table row is found by its id, which it also has as a field', () => {
  load({ card: { 1101: { name: 'seed' }, 0: { name: 'nothing' }, 5: {} }, setting: { shop: {} } })
  expect(config.getDataByID('card', 1101)).toEqual({ name: 'seed', id: 1101 })
  expect(config.getDataByID('setting', 'shop')).toEqual({ id: 'shop' })
  for (const id of [0, null, undefined, 7]) {
    expect(config.getDataByID('card', id), `id ${id}`).toBeUndefined()
  }
  for (const id of ['', 'constructor']) expect(config.getDataByID('setting', id), id).toBeUndefined()
  expect(config.getDataByID('skin', 1)).toBeUndefined()
  expect([config.getDataCount('card'), config.getDataCount('skin')]).toEqual([3, 0])
})

test('lists and pairs are read from texts and numbers; a missing or empty one is an empty list', () => {
  load({
    fixedProp: {
      1: { dropList: '1101,1102' },
      2: { dropList: '7|8' },
      3: { dropList: 5 },
      4: { dropList: '0' },
    },
    pack: { 1: { itemList: '1104|1,1105|2', ratio: '30' }, 2: { itemList: '' } },
    mapVemo: { 1: { itemId: '1001', arenaView: '7' } },
  })
  expect(config.getDataByID('mapVemo', 1)).toEqual({ id: 1, itemId: '1001', arenaView: 7 })
  const lists = config.getDataByLimit('fixedProp', () => true)
  expect(lists.map(row => row.dropList)).toEqual([[1101, 1102], [7, 8], [5], []])
  expect(lists[0]!.finishTaskId).toEqual([])
  const pairs = [
    [1104, 1],
    [1105, 2],
  ]
  expect(config.getDataByID('pack', 1)).toEqual({ id: 1, itemList: pairs, ratio: 30 })
  expect(config.getDataByID('pack', 2)!.itemList).toEqual([])
})

test.each([
  [5, [1, 2]],
  ['5', [1, 2]],
  [0, [3, 4, 5]],
  ['', [3, 4, 5]],
  [undefined, [6]],
])('a search for %j finds the rows %j', (wanted, ids) => {
  load({
    task: {
      6: {},
      5: { storyId: '0' },
      4: { storyId: '' },
      3: { storyId: 0 },
      2: { storyId: '5' },
      1: { storyId: 5 },
    },
  })
  expect(config.getDataByField('task', 'storyId', wanted).map(row => row.id)).toEqual(ids)
})

test('a filter that throws leaves out only the row it was looking at', () => {
  load({ words: { 1: {}, 2: { zh: 'late' } } })
  expect(config.getDataByLimit('words', row => row.zh.length > 0)).toEqual([{ zh: 'late', id: 2 }])
  expect([config.getWord(2), config.getWord(3)]).toEqual(['late', ''])
})

test('a remote table replaces the local one entirely, but tasks missing from it are kept', () => {
  const local = {
    task: { 1: { from: 'task' }, 2: { from: 'task' } },
    taskAct: { 2: { from: 'act' }, 3: { from: 'act' }, 4: { from: 'act' } },
    taskSky: { 3: { from: 'sky' } },
    words: { 1: { zh: 'old' } },
  }
  const done = load(local, { taskAct: { 2: { from: 'new act' } }, words: { 2: { zh: 'new' } } })
  expect(rowsOf('task')).toMatchObject({
    1: { from: 'task', id: 1 },
    2: { from: 'new act', id: 2 },
    3: { from: 'sky', id: 3 },
    4: { from: 'act', id: 4 },
  })
  expect(Object.keys(rowsOf('taskAct'))).toEqual(['2'])
  expect(rowsOf('words')).toEqual({ 2: { zh: 'new', id: 2 } })
  expect(vi.mocked(LoaderManager.Instance.loadRemoteJson).mock.calls[0]![0]).toMatch(
    /^https:\/\/.*\/config\/vemo\/QQ\/2023-06-06\.json$/,
  )
  expect(done.mock.calls).toEqual([[true]])
})

test.each([
  [null],
  ['<html>'],
  [[{ words: {} }]],
  [{ words: 5 }],
  [{ words: [] }],
  [{ words: { 1: 'text' } }],
])('the remote answer %j leaves the tables as they are', remote => {
  const done = load({ words: { 1: { zh: 'old' } } }, remote)
  expect(config.getWord(1)).toBe('old')
  expect([config.IsLoaded, done.mock.calls]).toEqual([true, [[true]]])
})

test('without its own tables the game asks for a restart and does not go on', () => {
  const done = load(null)
  expect(platform.channelExtraFunc).toHaveBeenCalledWith('restartModel', expect.any(String))
  expect([config.IsLoaded, done.mock.calls.length]).toEqual([false, 0])
})

test('settings are read as whole numbers or as they stand; share texts of remote tables are added', () => {
  const setting = {
    init_strength: { Value: '30 points' },
    auto_strength: { Value: 12.7 },
    share_max: { Value: 'none' },
    climbTower: { Value: '9' },
    share_txt1: { Value: 'old' },
  }
  load({ setting }, { setting: { ...setting, max_strength: { Value: 300 }, share_txt1: { Value: 'new' } } })
  expect({ ...SettingUtils }).toMatchObject({
    init_strength: 30,
    auto_strength: 12,
    share_max: Number.NaN,
    climbTower: 9,
    max_strength: 300,
    auto_strength_unit: 1,
    photoOpen: undefined,
    shareTxt: ['old', 'new'],
  })
})

test('saved sections are readable with Base64 on or off; a bare number only under a few keys', () => {
  const section = { name: '澜屿', cells: [1, 2] }
  config.setLocalStorage('plain', section)
  AppUtils.isBase64 = true
  config.setLocalStorage('wrapped', section)
  config.setLocalStorage('testTime', 5)
  config.setLocalStorage('other', 5)
  expect([stored.get('vemo_wrapped'), stored.get('vemo_testTime')]).toEqual([
    expect.stringMatching(/^[\w+/]+=*$/),
    '5',
  ])
  AppUtils.isBase64 = false
  config.setLocalStorage('other2', 5)
  const read = (key: string) => config.getLocalStorage<unknown>(key, 'fallback')
  expect(['plain', 'wrapped'].map(read)).toEqual([section, section])
  expect(['testTime', 'other2', 'missing'].map(read)).toEqual([5, 'fallback', 'fallback'])
  expect(config.getLocalStorage('missing')).toEqual({})
  expect([config.saveCount, stored.get('vemo_saveCount')]).toEqual([5, '5'])
})

test('writes are counted from the stored count until init sets another one', () => {
  stored.set('vemo_saveCount', '400')
  forgetInstances()
  ConfigManager.Instance.setLocalStorage('adData', {})
  expect(stored.get('vemo_saveCount')).toBe('401')
  ConfigManager.Instance.init()
  ConfigManager.Instance.setLocalStorage('adData', {})
  expect(stored.get('vemo_saveCount')).toBe('1')
})

test('saving null or undefined removes a section, and a stored "null" counts as missing', () => {
  for (const nothing of [null, undefined]) {
    config.setLocalStorage('screenGift', { a: 1 })
    config.setLocalStorage('screenGift', nothing)
    expect([...stored.keys()], `${nothing}`).toEqual(['vemo_saveCount'])
  }
  expect(config.saveCount).toBe(4)
  for (const text of ['null', 'undefined', btoa('null'), btoa('undefined')]) {
    stored.set('vemo_growthfund', text)
    expect(config.getLocalStorage('growthfund', 'fallback'), `text ${text}`).toBe('fallback')
  }
  expect([...stored.keys()]).toEqual(['vemo_saveCount', 'vemo_growthfund'])
})

test('each unreadable text of a section is kept under a backup key', () => {
  for (const text of ['{"level":41,', '{"level":41,', '{"level":50,']) {
    stored.set('vemo_userData', text)
    expect(config.getLocalStorage('userData', null), JSON.stringify(text)).toBeNull()
    config.setLocalStorage('userData', { level: 1 })
  }
  expect(Object.fromEntries(stored)).toMatchObject({
    vemo_userData: '{"level":1}',
    vemo_userData_unreadable: '{"level":41,',
    vemo_userData_unreadable2: '{"level":50,',
  })
})

test('a write that the device refuses is still counted, and the game goes on', () => {
  config.setLocalStorage('userData', { level: 1 })
  set.mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  config.setLocalStorage('userData', { level: 2 })
  stored.set('vemo_mergeData', '{broken')
  expect(config.getLocalStorage('mergeData', 'fallback')).toBe('fallback')
  expect([config.saveCount, stored.get('vemo_userData')]).toEqual([2, '{"level":1}'])
})
