import { beforeEach, expect, test, vi } from 'vitest'
import '../parts'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { ActivityMergeManager } from '../merge/ActivityMergeManager'
import { TAManager } from '../platform/TAManager'
import { CousumeManager } from './CousumeManager'
import { type UserData, UserManager } from './UserManager'

const day = 86_400_000
let host: HeadlessHost

/** Starts the game this much later, with what the last start has saved. */
function start(laterMs = 0): UserData {
  forgetInstances()
  host = new HeadlessHost(host.storage, host.now() + laterMs)
  setHost(host)
  UserManager.Instance.init(ConfigManager.Instance.getLocalStorage('userData', null))
  return UserManager.Instance.getData()
}

beforeEach(() => {
  host = new HeadlessHost()
  SettingUtils.navigateAppId = 'one,two,three'
})

test('login days in a row are counted, and the login report has the time since the last visit', () => {
  expect(start()).toMatchObject({ signDay: 1, continuousLoginDay: 0 })
  expect(start(day)).toMatchObject({ signDay: 2, continuousLoginDay: 1 })
  expect(start(60_000)).toMatchObject({ signDay: 2, continuousLoginDay: 1 })
  TAManager.Instance.initTASDK('player')
  UserManager.Instance.signSendEvent()
  expect(host.analytics.named('role_login')).toMatchObject([
    { this_offline_time: 60, continuous_login_day: 1, total_login_day: 2 },
  ])
  expect(start(3 * day)).toMatchObject({ signDay: 3, continuousLoginDay: 0 })
})

test('a record from an older version is completed and keeps what it has', () => {
  const { mail, extra, newBehavior, ...older } = start()
  ConfigManager.Instance.setLocalStorage('userData', { ...older, coin: 7 })
  ConfigManager.Instance.setLocalStorage('newBehavior', { firstUse5Exp: 1 })
  expect(start(day)).toMatchObject({
    coin: 7,
    mail: {},
    extra: { shopRefCount: [0, 0], mergeToMapCount: 0 },
    newBehavior: { firstUse5Exp: 1 },
  })
})

test('the mini program used for payments changes only when it is no longer listed', () => {
  const { navGame } = start()
  expect(['one', 'two', 'three']).toContain(navGame)
  SettingUtils.navigateAppId = `four,${navGame}`
  expect(start().navGame).toBe(navGame)
  SettingUtils.navigateAppId = 'four'
  expect(start().navGame).toBe('four')
  for (const unreadable of [undefined, '', ',']) {
    SettingUtils.navigateAppId = unreadable
    expect(start().navGame, unreadable).toBe('four')
  }
})

test('a finished guide step of an activity stays finished, in each form of the record', () => {
  start()
  const user = UserManager.Instance
  vi.spyOn(ActivityMergeManager.Instance, 'actId', 'get').mockReturnValue(101)
  expect([user.getActivityGuidStepID(), user.getActivityMultipleGuidStepIDIsExistExt(1)]).toEqual([0, false])
  user.setActivityGuidStepID(3)
  expect([3, 4].map(step => user.getActivityMultipleGuidStepIDIsExistExt(step))).toEqual([true, false])
  user.setActivityMultipleGuidStepID(6)
  user.setActivityMultipleGuidStepID(6)
  expect(user.getData().activity).toEqual({ 101: [1, 2, 3, 6] })
  expect(user.getActivityGuidStep(1, 3)).toBeNull()
  user.setActivityGuidStep(1, 3)
  expect(user.getActivityGuidStep(1, 3)).toBe(1)
})

test('a new day resets the daily counters and nothing else', () => {
  start()
  const user = UserManager.Instance
  user.setDayShareCnt()
  user.watchAd()
  user.addMergeToMapCount()
  user.addDiamond(3)
  expect(CousumeManager.Instance.getData()).toMatchObject({ addDiamond: 3 })
  user.setNewBehavior('turbo_twice')
  expect(start(1000)).toMatchObject({ dayShareCnt: 1, dayWatchAdCnt: 1, loginDay: 0 })
  const next = start(day)
  expect(next).toMatchObject({ dayShareCnt: 0, shareCnt: 1, dayWatchAdCnt: 0, watchAdCnt: 1, loginDay: 1 })
  expect(next).toMatchObject({ diamond: 33, extra: { shopRefCount: [0, 0], mergeToMapCount: 0 } })
  expect(CousumeManager.Instance.getData()).toEqual({})
  expect(UserManager.Instance.isNewBehavior('turbo_twice')).toBe(false)
})
