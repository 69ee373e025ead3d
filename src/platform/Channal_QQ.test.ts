import { beforeEach, expect, test, vi } from 'vitest'
import { answersArrive, startChannel } from '../../tests/kit/channel'
import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import { Node } from '../engine/Node'
import { AppUtils } from '../framework/AppUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import type { Channal_QQ } from './Channal_QQ'

const { UINewSettingView } = WindowID

beforeEach(() => {
  vi.restoreAllMocks()
  Object.assign(SettingUtils, { qqErrorBanner: undefined, qqErrorInters: undefined })
})

function start() {
  const started = startChannel<Channal_QQ>('QQ')
  started.host.advance(10)
  const ads = () => started.screen.overlays.filter(ad => ad.isShown).map(ad => ad.text)
  return { ...started, ads }
}

test('a banner at the lower edge is reused for a minute; without banners a block of ads is shown', () => {
  const { channel, host, screen, ads } = start()
  const create = vi.spyOn(channel.m_api!, 'createBannerAd')
  for (const seconds of [30, 31, 0]) {
    channel.showBannerAd(UINewSettingView)
    host.advance(seconds * 1000)
  }
  expect([create.mock.calls.length, ads()]).toEqual([2, ['横幅广告']])
  expect(screen.overlays[0]!.rect).toMatchObject({ left: (375 - 280) / 2, top: 812 - 80 + 10 })
  channel.hideBannerAd(UINewSettingView)
  expect(ads()).toEqual([])

  Object.assign(channel, { m_bannerAd: null })
  channel.m_api!.createBannerAd = undefined
  channel.showBannerAd(UINewSettingView)
  expect(ads()).toEqual(['格子广告'])
})

test('a banner that fails to show is replaced by a new one', async () => {
  const { channel } = start()
  const create = vi.spyOn(channel.m_api!, 'createBannerAd')
  channel.showBannerAd(UINewSettingView)
  channel.m_bannerAd!.show = () => Promise.reject(new Error('no ad'))
  for (let shown = 0; shown < 2; shown++) {
    channel.showBannerAd(UINewSettingView)
    await answersArrive()
  }
  expect(create).toHaveBeenCalledTimes(2)
})

test.each([
  [10, 'moves', 0, 1],
  [40, 'masks', 1, 1],
  [70, 'does not change', 1, 1],
])(
  'a banner ad with a random draw of %i %s the close button, if the settings allow it',
  (draw, what, atOnce, later) => {
    const { channel, host, ads } = start()
    const [view, ui, button] = ['view', 'uiNode', 'closeBtn'].map(name => new Node(name))
    view!.addChild(ui!)
    ui!.addChild(button!)
    button!.y = 300
    vi.spyOn(UIManager.Instance, 'FindWindow').mockReturnValue({ node: view } as never)
    vi.spyOn(host, 'random').mockReturnValue(draw / 100)
    Object.assign(SettingUtils, { qqErrorBanner: 30, qqErrorInters: 20 })
    channel.showBannerAd(UINewSettingView)
    expect([ads().length, button!.y === 300, ui!.child('mask') !== null]).toEqual([
      atOnce,
      what !== 'moves',
      what === 'masks',
    ])
    host.advance(1000)
    expect([ads().length, button!.y]).toEqual([later, 300])
  },
)

test('passing ads are not shown too often, and every fourth one is the box of other games', async () => {
  const { channel, host, ads } = start()
  const shown: string[] = []
  for (const seconds of [0, 10, 20, 30, 30, 30]) {
    host.advance(seconds * 1000)
    channel.showPassingAd()
    await answersArrive()
    shown.push(ads().join())
    channel.appbox?.hide()
    channel.m_interstitialAd?.hide()
  }
  expect(shown).toEqual(['更多小游戏', '', '插屏广告', '插屏广告', '插屏广告', '更多小游戏'])
})

test('adding the game to the desktop gives energy only once', () => {
  const { adaptor, host, screen } = start()
  UserManager.Instance.init(null)
  const add = vi.spyOn(StrengthManager.Instance, 'addStrength').mockReturnValue(undefined as never)
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(() => {})
  const done = vi.fn()
  for (const isAdded of [false, true, true]) {
    adaptor.deskTopInstalled(done)
    screen.reply(isAdded)
    host.advance(10)
  }
  expect([add.mock.calls, done.mock.calls.length]).toEqual([[[2]], 2])
  expect(tips.mock.calls).toEqual([['体力+2'], ['体力已获取过了']])
})

test('the servers of the publisher are called only if configured; then players can subscribe', async () => {
  const { channel, host } = start()
  const done = vi.fn()
  channel.login(done)
  host.advance(10)
  expect(host.requests).toEqual([])
  expect(channel.getRandomShare().url).toMatch(/\/share\/share01\.png$/)

  AppUtils.qq = { ...AppUtils.qq, siblingServer: 'sibling/game', chapterMarker: 'chapter_' }
  host.answer(/login$/, () => ({ openid: 'me', token: 'secret' }))
  host.answer(/subscribe$/, () => ({}))
  channel.sendSubscribeEvent()
  for (let step = 0; step < 3; step++) {
    host.advance(10)
    await answersArrive()
  }
  expect(host.requests).toEqual(['POST https://sibling/game/login', 'POST https://sibling/game/subscribe'])
  const report = vi.spyOn(channel.m_api!.extension!, 'reportLevel')
  channel.sendEvent('chapter_12', {})
  channel.sendEvent('other_3', {})
  expect(report.mock.calls.map(([level]) => level)).toEqual([12])
})
