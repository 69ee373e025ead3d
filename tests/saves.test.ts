import { expect, test, vi } from 'vitest'
import { DataManager } from '../src/data/DataManager'
import { type GameSaveData, hasLostSections, readSections } from '../src/data/saveSections'
import { HeadlessHost, MemoryStorage } from '../src/host/headless'
import { MergeManager } from '../src/merge/MergeManager'
import { propOf } from '../src/merge/rules/kinds'
import { loadTables } from '../tools/content/tables'
import { MortalStorage } from './kit/rulesOnly'
import { type SavedGame, savedGame, savedLevels, storedTexts } from './kit/savedGame'
import { rulesWith } from './kit/withTables'

process.env.TZ = 'UTC'
// Festivals, passes and towers are dated from the day of the build.
vi.setSystemTime('2026-12-23')
const tables = await loadTables()
vi.useRealTimers()

/** The save with what a start rightly changes: the count of writes, and the date. */
function atStart({ savedAt, sections }: SavedGame, writes: number): SavedGame['sections'] {
  const userData = { ...sections.userData, lastLoginDate: savedAt }
  return { ...sections, saveCount: sections.saveCount + writes, userData }
}

/** Sections that gain an entry for each row which the tables have gained since. */
const growing = ['actInfo', 'photoData']
const withoutNew = (text: string, stored: object) =>
  JSON.stringify(Object.fromEntries(Object.entries(JSON.parse(text)).filter(([id]) => id in stored)))
/** Shelf 501 sells other looks today, in place of those that now only season passes give. */
const withOldLooks = (text: string, stored: object) =>
  JSON.stringify({ ...JSON.parse(text), 501: (stored as { 501: unknown })[501] })
/** More people walk about today than when the save was written. */
const withoutNewRoutes = (text: string, { onMove }: { onMove: object }) =>
  `{"onMove":${withoutNew(JSON.stringify(JSON.parse(text).onMove), onMove)}}`

test.each(savedLevels)('a save of level %i is written back byte for byte when nothing was played', level => {
  const save = savedGame(level)
  const keyOf = (name: string) => `vemo_${name}`
  const device = new MortalStorage(storedTexts(save))
  rulesWith(tables, new HeadlessHost(device, save.savedAt))
  const writes = device.seen.get(keyOf('saveCount'))!.size
  for (const [name, value] of Object.entries(atStart(save, writes))) {
    const text = device.get(keyOf(name))!
    let written = growing.includes(name) ? withoutNew(text, value as object) : text
    if (name === 'npcAutoMoveData') written = withoutNewRoutes(text, value as { onMove: object })
    if (name === 'shopRandomInfoData') written = withOldLooks(text, value as object)
    expect(written, name).toBe(JSON.stringify(value))
    // `adData` is written only when a video is shown.
    if (name !== 'adData') expect(device.seen.has(keyOf(name)), `${name} is written`).toBe(true)
  }
})

test.each(savedLevels)('a save of level %i does not look incomplete on any later day', level => {
  const save = savedGame(level)
  const device = new MemoryStorage(storedTexts(save))
  const copies: GameSaveData[] = []
  for (const day of [0, 1, 2, 7, 8, 31, 32, 100, 365, 400]) {
    rulesWith(tables, new HeadlessHost(device, save.savedAt + day * 86_400_000))
    const read = readSections()
    expect(copies.filter(copy => hasLostSections(read, copy)).length, `on day ${day}`).toBe(0)
    copies.push(read, JSON.parse(JSON.stringify(DataManager.Instance.serialize)))
  }
})

test.each(savedLevels)(
  'a device with hardly any progress does not look incomplete beside a save of level %i',
  level => {
    const save = savedGame(level)
    rulesWith(tables, new HeadlessHost(new MemoryStorage(storedTexts(save)), save.savedAt))
    const rich = readSections()
    rulesWith(tables, new HeadlessHost(new MemoryStorage(), save.savedAt))
    const poor = readSections()
    const lost = Object.keys(rich).filter(name => hasLostSections({ ...rich, [name]: poor[name] }, rich))
    expect(lost).toEqual([])
  },
)

test('old ids of dream items are translated when a save is read, and back when it is written', () => {
  const save = savedGame(22)
  const item = (id: number, more = {}) => ({ id, timeStamp: save.savedAt, ...more })
  const inPot = { inputPotTime: save.savedAt, data: item(40402) }
  const cells = [
    item(40201),
    item(40202, { storgeTime: save.savedAt, storgeCount: 10 }),
    item(39301, { extra: { headIndex: 2, inputProp: [inPot] }, state: 7 }),
    item(39302, { extra: { headIndex: 3, dropPropId: 40406 }, state: 7 }),
  ]
  const older = { mergeMain: cells, mergeDepot: [item(40405)], mergeCache: [40201, 1001] }
  const mergeData = {
    ...save.sections.mergeData,
    ...older,
    mergeCartography: { 39301: 1, 39302: 1, 40201: 1, 40202: 1, 40401: 2 },
  }
  const device = new MemoryStorage([['vemo_mergeData', JSON.stringify(mergeData)]])
  rulesWith(tables, new HeadlessHost(device, save.savedAt))
  const { mergeMain, mergeDepot, mergeCache, mergeCartography } = MergeManager.Instance.getData()
  const [glass, greenhouse, pot, fullPot] = mergeMain
  const items = [glass, greenhouse, mergeDepot[0], pot?.extra?.inputProp?.[0]?.data]
  const known = [...items.map(item => item?.id), fullPot?.extra?.dropPropId, mergeCache[0]]
  const names = ['月光玻璃', '梦的温室', '太阳花冠', '星光花', '梦之花', '月光玻璃']
  expect(known.map(id => propOf(id)?.name)).toEqual(names)
  expect(mergeCartography).toEqual({ 39301: 1, 39302: 1, 39401: 1, 39402: 1, 39501: 2 })
  MergeManager.Instance.saveData()
  expect(JSON.parse(device.get('vemo_mergeData')!)).toEqual(mergeData)
})
