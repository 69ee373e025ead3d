import { beforeEach, expect, test, vi } from 'vitest'
import { boardsWith, heard } from '../../tests/kit/withTables'
import { provideProgress } from '../data/progress'
import { UserManager } from '../data/UserManager'
import { onDeed } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import type { RowId } from '../framework/tables/ConfigManager'
import { HeadlessHost, MemoryStorage } from '../host/headless'
import { ActivityMergeManager } from '../merge/ActivityMergeManager'
import { type ActInfoEntry, ActivityManager, ActivityState } from './ActivityManager'

const { Locked, Preview, StartOpen, Opening, Award, Closed } = ActivityState
const [hour, day] = [3_600_000, 86_400_000]
const at = (...date: [number, number, number, number?, number?, number?]) => {
  const [year, month, ...rest] = date
  return new Date(year, month - 1, ...rest).getTime()
}

const stall = { limitType: 1, limitValue: 10, preview: 0, openType: 1, isHide: 0 }
const festival = { ...stall, preview: 3, previewValue: '2026|12|22|18', openType: 2, isHide: 1 }
const level = (actId: number, number: number, experience: number) => ({
  actId,
  level: number,
  experience,
  rewardItemList: experience < 999 ? '1101|1' : '',
})
const tables = {
  act: { 101: { actType: 1, actTimes: 72 }, 201: { actType: 2, actTimes: 360 } },
  actCatalog: { 101: stall, 201: festival },
  actLevel: { 1: level(101, 1, 20), 2: level(101, 2, 60), 3: level(101, 3, 999_999) },
  prop: { 1101: { itemGroup: 11 } },
}
type Rows = typeof tables | Record<string, Record<string, object>>

let host: HeadlessHost
let activities: ActivityManager
let finished: number[]
let inUse: RowId | null
let playerLevel: number

/** Starts the game with what was saved before. */
function start(now: number, rows: Rows = tables) {
  host = new HeadlessHost(host.storage as MemoryStorage, now)
  boardsWith(rows as never, host)
  provideProgress({ openTasks: () => [], finished: () => finished, activity: () => inUse })
  vi.spyOn(UserManager.Instance, 'getLevel').mockImplementation(() => playerLevel)
  activities = ActivityManager.Instance
  activities.init(SectionStorage.Instance.getLocalStorage('actInfo', null))
}

function tick(now = host.now()): void {
  if (now > host.now()) host.advance(now - host.now())
  EventMonitor.Instance.Dispach(GameEvent.OnMainUpdate, now)
}
const record = (id: number): ActInfoEntry => activities.getData()[id]!
const states = () => Object.values(activities.getData()).map(({ state }) => state)

beforeEach(() => {
  host = new HeadlessHost(new MemoryStorage())
  finished = []
  inUse = null
  playerLevel = 10
})

test('level 10 opens the stall and the festival of the season; the others wait or are over', () => {
  const rows = {
    ...tables,
    act: { ...tables.act, 202: tables.act[201], 206: tables.act[201] },
    actCatalog: {
      ...tables.actCatalog,
      202: { ...festival, previewValue: '2027|1|14|10' },
      206: { ...festival, previewValue: '2026|5|31|12' },
    },
  }
  playerLevel = 9
  start(at(2026, 12, 23), rows)
  expect(states()).toEqual([Locked, Locked, Locked, Locked])
  expect(activities.getMapBtnData()).toEqual({ type: 3, level: 10, actId: 101 })
  playerLevel = 10
  tick(host.now() + 1000)
  expect(states()).toEqual([StartOpen, Opening, Preview, Closed])
  expect([activities.getActPreviewTime(202), activities.getActEndTime(201), record(206)]).toEqual([
    at(2027, 1, 14, 10),
    at(2027, 1, 6, 18),
    { state: Closed, startTime: at(2026, 6, 15, 12), extraArg: 0, isFinish: 1, actType: 2 },
  ])
  expect([activities.getMapBtnData(), activities.firstOpen]).toEqual([{ type: 1, actId: 201 }, true])
  expect(host.analytics.named('activity_start')).toEqual([{ actid: 201 }, { actid: 206 }])
})

test('the stall runs 72 hours, keeps what is owed until it is claimed, and is ready again', () => {
  start(at(2026, 10, 1))
  const begun = host.now()
  activities.startActivity({ id: 101 })
  expect(activities.getActEndTime(101)).toBe(begun + 259_200_000)
  const boards = ActivityMergeManager.Instance
  boards.enter(101)
  boards.getData()!.actExp = 50
  expect(activities.getActivityMergeProgress(101)).toEqual([50, 20])
  boards.getData()!.actLevel = 2
  expect([activities.getActivityMergeLevel(101), activities.getActivityMergeProgress(101)]).toEqual([
    2,
    [30, 40],
  ])
  boards.getData()!.actLevel = 1
  boards.saveData()
  boards.quit()

  tick(begun + 72 * hour)
  expect(record(101).state).toBe(Opening)
  tick(begun + 72 * hour + 1)
  expect(record(101)).toMatchObject({ state: Award, startTime: begun + 72 * hour, extraArg: 0 })
  start(begun + 90 * day)
  expect(record(101).state).toBe(Award)

  const told = heard(GameEvent.RefreshActivityMenu)
  activities.getActAward(101)
  expect(told).toEqual([[101], [], [], [101]])
  expect([record(101), activities.firstOpen]).toMatchObject([{ state: StartOpen, isFinish: 0 }, true])
  expect(ActivityMergeManager.Instance.getAllData()).toEqual({})
  activities.startActivity({ id: 101 })
  expect(activities.checkActIsOpen(101)).toBe(true)
})

test('a board that is open keeps its activity until the player has left', () => {
  start(at(2026, 10, 1))
  activities.startActivity({ id: 101 })
  ActivityMergeManager.Instance.enter(101)
  inUse = 101
  tick(host.now() + 73 * hour)
  expect(record(101).state).toBe(Award)
  expect(ActivityMergeManager.Instance.getDataById(101)).not.toBeNull()
  inUse = null
  tick(host.now() + 1000)
  expect([record(101).state, ActivityMergeManager.Instance.getAllData()]).toEqual([StartOpen, {}])
})

test('a festival of last year gives way to the one of this year, in a newer build', () => {
  const seasons: RowId[] = []
  onDeed('beginSeason', (_times, id) => seasons.push(id))
  const nextYear = {
    ...tables,
    actCatalog: { 101: stall, 201: { ...festival, previewValue: '2027|12|22|18' } },
  }
  start(at(2026, 12, 23))
  start(at(2027, 2, 1))
  expect([record(201).state, seasons]).toEqual([Closed, []])
  start(at(2027, 2, 2), nextYear)
  expect([record(201).state, activities.getActPreviewTime(201), seasons]).toEqual([
    Preview,
    at(2027, 12, 22, 18),
    [201],
  ])
  start(at(2027, 12, 30), nextYear)
  expect([record(201).state, seasons.length]).toEqual([Opening, 1])

  // Players who had only seen the announcement wait for the new date.
  host.storage.texts.clear()
  start(at(2026, 12, 1))
  start(at(2027, 2, 2), nextYear)
  expect(activities.getActPreviewTime(201)).toBe(at(2027, 12, 22, 18))
})

test.each([
  ['stays locked until its task is finished', { limitType: 2, limitValue: 5 }, at(2026, 10, 1), false],
  ['unlocks at its date', { limitType: 3, limitValue: '2026|10|1|9' }, at(2026, 10, 1, 9, 0, 1), true],
  ['stays locked without a valid date', { limitType: 3, limitValue: 'soon' }, at(2026, 10, 1), false],
  // October 5th, 2026 is a Monday.
  ['is locked until its hour is over', { limitType: 4, limitValue: '1|0' }, at(2026, 10, 5, 0, 30), false],
  ['unlocks once its hour is over', { limitType: 4, limitValue: '1|0' }, at(2026, 10, 5, 1, 17), true],
  ['due on Saturday is open on Sunday', { limitType: 4, limitValue: '6|10' }, at(2026, 10, 4, 9), true],
  ['stays locked under an unknown rule', { limitType: 9, limitValue: 0 }, at(2026, 10, 1), false],
])('an activity %s', (_name, rule, now, opens) => {
  start(now, { ...tables, actCatalog: { 101: { ...stall, ...rule } } })
  expect(record(101).state).toBe(opens ? StartOpen : Locked)
})

test.each([
  ['opens after its hours of preview', { preview: 1, previewValue: 2 }, [Preview, 2 * hour, StartOpen]],
  ['opens on its weekday', { preview: 2, previewValue: '6|10' }, [Preview, 6 * day + 2 * hour, StartOpen]],
  ['waits for another activity', { preview: 4, previewValue: 201 }, [Preview, 100 * day, Preview]],
])('an announced activity %s', (_name, rule, [before, wait, after]) => {
  start(at(2026, 10, 4, 9), { ...tables, actCatalog: { 101: { ...stall, ...rule } } })
  expect(record(101).state).toBe(before)
  tick(host.now() + wait! + 1)
  expect(record(101).state).toBe(after)
})

test('an activity can end with a task instead of a time, or by its date before it ever began', () => {
  const rows = {
    ...tables,
    act: {
      101: { actTimes: 1, actEndTask: 7 },
      201: { ...tables.act[201], actEndTime: '2026|11|1|0' },
      301: { actTimes: 5 },
      302: { actTimes: 5 },
    },
    actCatalog: {
      ...tables.actCatalog,
      301: { ...stall, limitType: 5, limitValue: 101 },
      // Its whole run is already over whenever it begins.
      302: { ...stall, preview: 3, previewValue: '2026|1|1|0', openType: 2 },
    },
  }
  start(at(2026, 10, 1), rows)
  activities.startActivity({ id: 101 })
  tick(at(2026, 11, 2))
  expect(states()).toEqual([Opening, Closed, Locked, Award])
  expect([activities.getActEndTime(101), activities.getMapBtnData()]).toEqual([0, { type: 1, actId: 101 }])
  finished = [7]
  EventMonitor.Instance.Dispach(GameEvent.TaskFinish, 7)
  expect(states()).toEqual([Closed, Closed, StartOpen, Award])
  expect(record(101)).toMatchObject({ startTime: -1, isFinish: 1 })
})
