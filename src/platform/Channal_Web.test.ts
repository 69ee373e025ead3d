import { beforeEach, expect, test, vi } from 'vitest'
import '../data/part'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { AdVideoType } from '../framework/channels'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { UIManager } from '../framework/windows/UIManager'
import { setHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import { Channal_Web } from './Channal_Web'

declare const tttt: (date: string | number) => void

let host: HeadlessHost

/** Starts the channel as the next visit to the page does. */
function start(): Channal_Web {
  forgetInstances()
  AppUtils.resetSwitches()
  host = new HeadlessHost(host?.storage, host?.now())
  setHost(host)
  const channel = new Channal_Web()
  channel.init()
  return channel
}

beforeEach(() => {
  vi.restoreAllMocks()
  host = new HeadlessHost()
})

test('the game clock can be set to another time, and stays set after a restart', () => {
  let channel = start()
  const now = host.now()
  expect(channel.getDateNow()).toBe(now)
  tttt(now + 86_400_000)
  channel = start()
  host.advance(1000)
  expect(channel.getDateNow()).toBe(now + 86_401_000)
  tttt('no date')
  expect([channel.getDateNow(), start().getDateNow()]).toEqual([host.now(), host.now()])
})

test('a browser keeps its generated player id, and its count of ads until the daily reset', () => {
  const ids: string[] = []
  const channel = start()
  channel.getChannelOpenId(id => ids.push(id))
  channel.m_interstitialCnt = 3
  channel.saveData()
  host.advance(1000)
  const next = start()
  next.getChannelOpenId(id => ids.push(id))
  expect(ids[0]).toBe(ids[1])
  expect(next.m_interstitialCnt).toBe(3)
  next.resetData()
  expect(start().m_interstitialCnt).toBe(0)
})

test.each([
  [true, 'videoPlayFinish', true, '看视频成功，获得奖励'],
  [true, 'videoClosed', false, '视频未播放完！'],
  [false, 'videoPlayFinish', false, '加载视频失败！'],
])('with a video (%s) that ends as %s, the reward is given: %s', (hasVideo, phase, isDue, text) => {
  const channel = start()
  const tip = vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(() => {})
  Object.assign(host.sdk, { hasVideo, videoPhase: phase })
  const answers: boolean[] = []
  channel.showVideoAd(AdVideoType.Shop, watched => answers.push(watched))
  host.advance(host.sdk.videoMs)
  expect([answers, tip.mock.calls]).toEqual([[isDue], [[text]]])
  expect(UserManager.Instance.getDayWatchAdCnt()).toBe(isDue ? 1 : 0)
})

test('the game is told when the page is hidden and shown again', () => {
  start()
  const events: string[] = []
  for (const event of [GameEvent.AppEnterBackground, GameEvent.AppEnterForeground]) {
    EventMonitor.Instance.on(event, (name: string) => events.push(name), events)
  }
  host.show(false)
  host.show(true)
  expect(events).toEqual(['AppEnterBackground', 'AppEnterForeground'])
})
