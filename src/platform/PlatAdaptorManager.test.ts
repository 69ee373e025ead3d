import { beforeEach, expect, test, vi } from 'vitest'
import './Channal_QQ'
import './Channal_WeChat'
import './Channal_Web'
import '../data/part'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { AdVideoType, ChannalID } from '../framework/channels'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import type { SystemInfo } from '../host/MiniGameRuntime'
import { AccountManager } from './AccountManager'
import { PlatAdaptorManager } from './PlatAdaptorManager'

let host: HeadlessHost

function start(channel: ChannalID, platform = 'android'): PlatAdaptorManager {
  host.runtime = { getSystemInfoSync: () => ({ platform }) as SystemInfo }
  AppUtils.channalID = channel
  PlatAdaptorManager.Instance.setAppPlatAdaptor()
  return PlatAdaptorManager.Instance
}

beforeEach(() => {
  vi.restoreAllMocks()
  forgetInstances()
  AppUtils.resetSwitches()
  host = new HeadlessHost()
  setHost(host)
})

test.each([
  [ChannalID.Web, [false, false, false, true]],
  [ChannalID.QQ, [true, false, false, true]],
  [ChannalID.WX, [true, true, true, false]],
])('channel %i sets the switches of its build', (channel, switches) => {
  start(channel)
  const { isEnableRemoteLoad, isEnableRemoteSave, isBase64, isVideoVersion } = AppUtils
  expect([isEnableRemoteLoad, isEnableRemoteSave, isBase64, isVideoVersion]).toEqual(switches)
})

test('on iOS a setting decides whether goods are sold for real money, once it has loaded', () => {
  start(ChannalID.WX, 'ios')
  expect(AppUtils.isVideoVersion).toBe(true)
  SettingUtils.iosNoRMB = 0
  EventMonitor.Instance.Dispach(GameEvent.LoadingConfigFinish)
  expect(AppUtils.isVideoVersion).toBe(false)
})

test.each<[string, (adaptor: PlatAdaptorManager) => unknown, unknown, string | null]>([
  ['a yes-or-no query', adaptor => adaptor.hasScreenshot(), false, 'hasScreenshot'],
  ['a text query', adaptor => adaptor.getGameArchive(), '', 'getGameArchive'],
  ['the brand', adaptor => adaptor.getBrand(), 'dev', null],
  ['a share of gifts', adaptor => adaptor.shareGift([], {}), undefined, null],
  ['the channel flag', adaptor => adaptor.getAndroidChannal(), 0, 'channelFlag'],
  ['the clipboard', adaptor => adaptor.setClipboardData(''), undefined, 'setClipboardData'],
  [
    'an extra function',
    adaptor => adaptor.channelExtraFunc('shareSkinImg', 1),
    undefined,
    'channelExtraFunc-shareSkinImg',
  ],
])('an operation that the channel lacks gives a neutral answer: %s', (_name, ask, answer, warned) => {
  const adaptor = start(ChannalID.Web)
  const warn = vi.spyOn(console, 'warn')
  expect(ask(adaptor)).toBe(answer)
  expect(warn.mock.calls).toEqual(warned ? [[`Web平台暂无接口${warned}`]] : [])
})

test('an operation that the channel has receives the arguments and gives its own answer', () => {
  const adaptor = start(ChannalID.Web)
  const setClipboardData = vi.fn()
  adaptor.channalApi = { setClipboardData, getLaunchOptionsSync: () => true }
  expect(adaptor.getLaunchOptionsSync()).toBe(true)
  expect([adaptor.setClipboardData(), adaptor.setClipboardData('id')]).toEqual([true, undefined])
  expect(setClipboardData.mock.calls).toEqual([['id']])
})

test('a video masks the screen until it answers, for 5 s at most; requests meanwhile are refused', () => {
  const adaptor = start(ChannalID.Web)
  const answers: ((watched: boolean) => void)[] = []
  adaptor.channalApi = { showVideoAd: (_type, done) => answers.push(done) }
  let masks = 0
  const count = (_event: string, { isShow }: { isShow: boolean }) => {
    masks += isShow ? 1 : -1
  }
  EventMonitor.Instance.on(GameEvent.ChangeGameMaskState, count, host)
  const rewards: string[] = []
  const ask = (name: string) =>
    adaptor.showVideoAd(AdVideoType.Shop, watched => rewards.push(`${name} ${watched}`))

  ask('first')
  ask('refused')
  expect([answers.length, masks]).toEqual([1, 1])
  host.advance(5000)
  expect(masks).toBe(0)

  ask('second')
  answers[0]!(true)
  ask('refused')
  expect([answers.length, masks, rewards]).toEqual([2, 1, ['refused false', 'first true', 'refused false']])
  answers[1]!(false)
  host.advance(5000)
  expect([masks, rewards.slice(3)]).toEqual([0, ['second false']])

  adaptor.channalApi = {}
  ask('none')
  expect([masks, rewards.at(-1)]).toEqual([0, 'none false'])
})

test('a share link contains the id of the player; in a browser each share counts at once', () => {
  const adaptor = start(ChannalID.Web)
  AccountManager.Instance.OpenId = 'me'
  const share = vi.spyOn(adaptor.channalApi!, 'shareAppMessage')
  const done = vi.fn()
  adaptor.shareAppMessage(true, done)
  adaptor.shareAppMessage(false, done)
  const query = `user_invite_openid=me&sharetype=other&curtiemsnap=${host.now()}&share_key=other`
  expect(share.mock.calls).toEqual([
    [true, done, { query }],
    [false, done, { query }],
  ])
  expect(done.mock.calls).toEqual([[true], [true]])
  expect(UserManager.Instance.getDayShareCnt()).toBe(2)
})

test('a finished reward box gives diamonds; the usual ads are shown without waiting for it', () => {
  const adaptor = start(ChannalID.Web)
  const tip = vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(() => {})
  adaptor.showbox()
  host.advance(10)
  expect([UserManager.Instance.getDiamond(), host.sdk.banners]).toEqual([30, 1])
  host.sdk.hasRewardBox = true
  adaptor.showbox()
  expect(host.sdk.banners).toBe(2)
  host.advance(10)
  expect(UserManager.Instance.getDiamond()).toBe(130)
  expect(tip.mock.calls).toEqual([['获得100钻石奖励']])
})
