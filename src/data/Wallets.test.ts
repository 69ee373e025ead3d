import { beforeEach, expect, test, vi } from 'vitest'
import '../parts'
import { AppUtils } from '../framework/AppUtils'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { DataManager } from './DataManager'
import { DataRequestUtils } from './DataRequestUtils'
import { UserManager } from './UserManager'

const day = 86_400_000
let host: HeadlessHost
let opened: [WindowID, unknown][]

beforeEach(() => {
  forgetInstances()
  AppUtils.resetSwitches()
  SettingUtils.freeAccLv = 3
  SettingUtils.serverCurrency = 0
  host = new HeadlessHost()
  setHost(host)
  const ends = [20, 50, 90, 140]
  vi.spyOn(ConfigManager.Instance, 'getDataByField').mockImplementation(
    (_table, _field, level) =>
      ends.flatMap((experience, i) => (i + 1 === level ? [{ id: level, level, experience }] : [])) as never,
  )
  opened = []
  vi.spyOn(UIManager.Instance, 'ShowWindow').mockImplementation((id, data) => {
    opened.push([id, data])
  })
  vi.spyOn(UIManager.Instance, 'ShowTips').mockReturnValue()
  UserManager.Instance.init(null)
})

function heard(event: GameEvent): unknown[] {
  const payloads: unknown[] = []
  const hear = (_event: string, payload?: unknown) => payloads.push(payload)
  EventMonitor.Instance.on(event, hear, payloads)
  return payloads
}

test('coins change by whole amounts, and a price the player can not pay leads to the shop', () => {
  const user = UserManager.Instance
  const told = heard(GameEvent.OnUpdateCoin)
  user.addCoin('12.9')
  user.addCoin(undefined)
  user.addCoin('nonsense')
  expect(user.useCoin(100)).toBe(true)
  expect(user.getCoin()).toBe(100)
  expect(told[0]).toEqual({ inAni: false, type: 0, oldValue: 188, value: 12, flag: 1 })
  expect(told.at(-1)).toEqual({ type: 0, oldValue: 200, value: 100, flag: 0 })

  expect(user.useCoin(101)).toBe(false)
  expect(user.getCoin()).toBe(100)
  expect(opened).toMatchObject([[WindowID.UIComTipsView2, { isLockType: 2 }]])
  ;(opened[0]![1] as { okCb(): void }).okCb()
  expect(opened[1]).toEqual([WindowID.UINewShopPanelView, 2])

  expect(user.useTicket(1)).toBe(false)
  expect(user.useSkinTicket(1)).toBe(false)
  expect(opened).toHaveLength(2)
})

test('with infinite currency switched on, no balance becomes negative', () => {
  const user = UserManager.Instance
  const balances = () => [user.getCoin(), user.getTicket(), user.getSkinTicket(), user.getDiamond()]
  user.addCoin(7)
  AppUtils.infiniteCurrency = true
  const done = vi.fn()
  user.useDiamond(user.getDiamond() + 79, false, 'test', done)
  expect([user.useCoin(5000), user.useTicket(1), user.useSkinTicket(1)]).toEqual([true, true, true])
  expect(done).toHaveBeenCalledWith(true)
  expect(balances()).toEqual([0, 0, 0, 0])
  // Balances that suffice are spent as usual.
  user.addCoin(7)
  user.useCoin(5)
  expect(balances()).toEqual([2, 0, 0, 0])
})

test('local diamonds can not be overspent, and every caller gets an answer', () => {
  const user = UserManager.Instance
  const done = vi.fn()
  user.addDiamond(5, false, 'gift', true, done)
  for (const amount of [35, 1, 0, -3, Number.NaN]) user.useDiamond(amount, false, 'test', done)
  expect(done.mock.calls.flat()).toEqual([true, true, false, false, false, false])
  expect(user.getDiamond()).toBe(0)
  expect(opened).toHaveLength(1)
})

test('the server decides on the diamond balance, even if it is 0, and the mask is always removed', () => {
  const user = UserManager.Instance
  AppUtils.isEnableRemoteSave = true
  SettingUtils.serverCurrency = 1
  const mask = heard(GameEvent.ChangeGameMaskState) as { isShow: boolean }[]
  const done = vi.fn()
  const ledger = DataRequestUtils.Instance
  const answers = [0, null, -1]
  vi.spyOn(ledger, 'addDiamond').mockImplementation((_count, _reason, _balance, _later, answer) => answer(77))
  vi.spyOn(ledger, 'useDiamond').mockImplementation((_count, _balance, answer) => answer(answers.shift()!))
  user.addDiamond(5, false, 'default', true, done)
  expect(user.getDiamond()).toBe(77)
  user.useDiamond(7, false, 'test', done)
  expect(user.getDiamond()).toBe(0)
  user.getData().diamond = 50
  user.useDiamond(7, false, 'test', done)
  user.useDiamond(7, false, 'test', done)
  expect(user.getDiamond()).toBe(50)
  expect(done.mock.calls.flat()).toEqual([true, true, false, false])
  expect(mask.map(({ isShow }) => isShow)).toEqual([true, false, true, false, true, false, true, false])
})

test('exactly the experience of a level is enough to rise; levels rise one by one, up to the last', () => {
  const user = UserManager.Instance
  const upload = vi.spyOn(DataManager.Instance, 'uploadLevelData')
  user.addExperience(19)
  expect(user.checkUpgrade()).toBe(false)
  const told = heard(GameEvent.OnUpdateExp)
  user.addExperience('1')
  expect(told).toEqual([{ totalExp: 20, exp: 20, level: 1 }])
  user.addExperience(120)
  user.setUnlockFreeCount()
  for (let level = 2; level <= 5; level++) {
    expect(user.upgrade(), `level ${level}`).toBe(true)
    expect(user.getLevel(), `level ${level}`).toBe(level)
  }
  expect(user.getUnlockFreeCount()).toBe(0)
  expect(upload).toHaveBeenCalledTimes(1)
  // Level 5 has no row.
  expect(user.upgrade()).toBe(false)
  expect(user.getExperience()).toEqual({ curExp: 0, totalExp: 0, experience: 140 })
})

test('progress in a level is never negative, even if an earlier level now needs more experience', () => {
  const user = UserManager.Instance
  Object.assign(user.getData(), { level: 2, experience: 15 })
  expect(user.getExperience()).toMatchObject({ curExp: 0, experience: 15 })
})

test('the level dialog opens by itself once a day, or when another level is reached', () => {
  const user = UserManager.Instance
  user.addExperience(21)
  user.checkAutoLevelView(2)
  expect(opened).toHaveLength(0)
  user.setGuidStepID(35)
  user.checkAutoLevelView(2)
  user.checkAutoLevelView(2)
  expect(opened).toHaveLength(1)
  user.addExperience(30)
  user.checkAutoLevelView(2)
  expect(opened).toHaveLength(1)
  user.upgrade()
  user.checkAutoLevelView(2)
  expect(opened).toHaveLength(2)
  host.advance(day)
  user.checkAutoLevelView(2)
  expect(opened).toHaveLength(3)
})
