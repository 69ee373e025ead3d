import { beforeEach, expect, test, vi } from 'vitest'
import { answersArrive, startChannel } from '../../tests/kit/channel'
import { UserManager } from '../data/UserManager'
import { engine } from '../engine/Engine'
import { AppUtils } from '../framework/AppUtils'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import type { HeadlessHost, MemoryStorage } from '../host/headless'
import { GiftManager } from '../social/GiftManager'
import { InviteChannel, InviteListManager } from '../social/InviteListManager'
import { AccountManager } from './AccountManager'
import type { Channal_WeChat } from './Channal_WeChat'
import { TAManager } from './TAManager'

const start = (options: { storage?: MemoryStorage; now?: number; query?: string } = {}) =>
  startChannel<Channal_WeChat>('WX', { now: 10_000, ...options })

beforeEach(() => {
  vi.restoreAllMocks()
  engine.isPaused = false
})

const knowPlayers = (host: HeadlessHost) =>
  host.answer(/vemo2\/WX\/login$/, body => ({ openid: JSON.parse(body).code.split('.')[0] }))

test("the game uses the server's time, counted from the moment of the request", async () => {
  const { channel, host } = start()
  host.answer(/timestamp$/, () => 1_000_000)
  const measured = new Promise(done => channel.getDateNow(done))
  host.advance(400)
  expect(await measured).toBe(1_000_400)

  host.answer(/timestamp$/, () => '0')
  expect(await new Promise(done => channel.getDateNow(done))).toBe(10_400)
  AppUtils.dontUseServerTime = true
  const { length } = host.requests
  expect(await new Promise(done => channel.getDateNow(done))).toBe(10_400)
  expect(host.requests).toHaveLength(length)
})

test('an invalid server time is ignored; the player is asked after four tries, later after one', async () => {
  const { channel, host, screen } = start()
  host.answer(/timestamp$/, () => 1_000_000)
  await new Promise(done => channel.getDateNow(done))
  for (const nonsense of [{ msg: 'busy' }, 'soon', null, true, -5]) {
    const asked = host.requests.length
    host.answer(/timestamp$/, () => nonsense)
    const done = vi.fn()
    channel.getDateNow(done)
    await answersArrive()
    expect(done, JSON.stringify(nonsense)).not.toHaveBeenCalled()
    expect(channel.getDateNow(), JSON.stringify(nonsense)).toBe(1_000_000)
    expect(screen.questions.pop()?.question.content, JSON.stringify(nonsense)).toBe('网络错误，请稍候再试！')
    expect(host.requests.length - asked, JSON.stringify(nonsense)).toBe(asked === 1 ? 4 : 1)
  }
})

test('if the request for the server time times out, the player is asked to restart the game', async () => {
  const { channel, host, screen } = start()
  host.request = () => Promise.reject(Object.assign(new Error(), { name: 'TimeoutError' }))
  channel.getDateNow(() => {})
  await answersArrive()
  expect(screen.questions[0]?.question.content).toBe('网络错误，请重新启动游戏试试！')
  screen.reply(true)
  host.advance(10)
  expect(host.restarts).toBe(1)
})

test('after a return from the background the clock stands still until the server time is known', async () => {
  const { channel, host, screen, simulated } = start()
  const events: string[] = []
  const note = (name: string) => events.push(name)
  EventMonitor.Instance.on(GameEvent.AppEnterBackground, note, host)
  EventMonitor.Instance.on(GameEvent.AppEnterForeground, note, host)
  host.answer(/timestamp$/, () => 1_000_000)
  await new Promise(done => channel.getDateNow(done))

  simulated.hide('away')
  host.advance(60_000)
  host.answer(/timestamp$/, () => 'busy')
  simulated.show('away')
  expect([engine.isPaused, channel.getDateNow(), events]).toEqual([true, 1_000_000, ['AppEnterBackground']])
  await answersArrive()
  expect([engine.isPaused, channel.getDateNow()]).toEqual([false, 1_000_000])

  host.answer(/timestamp$/, () => 1_060_000)
  screen.reply(true)
  host.advance(10)
  await answersArrive()
  expect([channel.getDateNow(), events]).toEqual([1_060_010, ['AppEnterBackground', 'AppEnterForeground']])
})

test.each<[string, (started: ReturnType<typeof start>) => void]>([
  ['the host denies it', ({ simulated }) => simulated.change({ isLoginDenied: true })],
  ['the server is away', () => {}],
  ['the answer names no player', ({ host }) => host.answer(/login$/, () => ({ msg: 'ok' }))],
])('a login that fails is tried five times, 10 s apart, and gives no id: %s', async (_name, prepare) => {
  const started = start()
  const { host, channel } = started
  prepare(started)
  const logins = vi.spyOn(channel.m_api!, 'login')
  const ids: (string | null)[] = []
  channel.getChannelOpenId(id => ids.push(id))
  for (let tried = 1; tried <= 5; tried++) {
    host.advance(10)
    await answersArrive()
    await answersArrive()
    expect([logins.mock.calls.length, ids], `tried ${tried}`).toEqual([tried, tried < 5 ? [] : [null]])
    host.advance(10_000)
  }
  expect([logins.mock.calls.length, channel.openid, host.analytics.events]).toEqual([5, '', []])
})

test('analytics events are sent only after the login, and a new install is reported once', async () => {
  const login = async (storage?: MemoryStorage) => {
    const { channel, host } = start({ storage })
    knowPlayers(host)
    TAManager.Instance.track('too_early', {})
    const id = new Promise<string | null>(done => channel.getChannelOpenId(done))
    host.advance(10)
    expect(await id).toBe('simulated-player')
    TAManager.Instance.setOtherSuperProperties()
    return { host, id: await id }
  }
  const { host, id } = await login()
  const of = ({ analytics }: HeadlessHost) => analytics.events.filter(event => event.source === 'ta')
  expect(of(host).map(event => event.name)).toEqual(['new_device', 'user_setOnce'])
  expect(host.analytics.named('user_setOnce')).toEqual([{ account: id, create_time: 10_010 }])
  AccountManager.Instance.OpenId = id!

  const next = await login(host.storage)
  expect([next.id, of(next.host)]).toEqual([id, []])
  UserManager.Instance.addDiamond(5)
  TAManager.Instance.track('shop_buy', { shop_id: 7 })
  expect(next.host.analytics.named('shop_buy')).toMatchObject([
    { client_version: AppUtils.version, tmp_diamond: 35, total_pay_amount: 0, shop_id: 7 },
  ])
})

test.each([
  ['other', 'other', InviteChannel.OtherInvite, false],
  ['depot', 'depot', InviteChannel.Depot, false],
  ['friendsList', 'friendsList', InviteChannel.FriendsList, false],
  ['sharegift', 'sharegift', InviteChannel.GiftInvite, true],
  ['sharegift', 'other', InviteChannel.GiftInvite, false],
  ['unknown', 'unknown', null, false],
])('a link of type %s with key %s sets invite channel %s, gift: %s', (kind, key, invited, isGift) => {
  const query = `user_invite_openid=friend&sharetype=${kind}&curtiemsnap=5&share_key=${key}`
  const { channel, adaptor } = start({ query })
  const invite = vi.spyOn(InviteListManager.Instance, 'setInviteChannelAndInviterId')
  const gift = vi.spyOn(GiftManager.Instance, 'dealShareClick')
  expect(adaptor.getLaunchOptionsSync()).toBe(true)
  adaptor.dealNewUserShareInfo()
  channel.dealShareInfo()
  expect(invite.mock.calls).toEqual(invited ? [['friend', invited]] : [])
  expect(gift.mock.calls.map(([link]) => link.user_invite_openid)).toEqual(isGift ? ['friend'] : [])
})

test('requests of the game go through the host, whose answers come back as text', async () => {
  const { adaptor, host } = start()
  host.answer(/save/, body => ({ got: JSON.parse(body) }), 500)
  const done = vi.fn()
  expect(adaptor.httpsPos('https://server', '/save', 'a=1', '{"level":3}', done)).toBe(true)
  adaptor.httpsPos('https://nowhere', '/', null, '', done)
  await answersArrive()
  expect(done.mock.calls).toEqual([[null, '{"got":{"level":3}}'], [expect.any(Error)]])
  expect(host.requests).toEqual(['POST https://server/save?a=1', 'POST https://nowhere/'])
})

test('a new version is offered, and started if the player likes', () => {
  const { storage } = start().host
  start({ storage }).simulated.change({ isUpdateReady: true })
  const { host, screen } = start({ storage })
  host.advance(2000)
  expect(screen.questions[0]?.question.title).toBe('更新提示')
  screen.reply(true)
  host.advance(10)
  expect(host.restarts).toBe(1)
})
