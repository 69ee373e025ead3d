import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { createApp } from '../server/app'
import { channelsFrom } from '../server/channels'
import { type Database, openDatabase } from '../server/database'
import { OnlineManager } from '../src/data/OnlineManager'
import { UserManager } from '../src/data/UserManager'
import { assets } from '../src/engine/assets/assets'
import { engine, type Title } from '../src/engine/Engine'
import { screen } from '../src/engine/screen'
import { CommerceType } from '../src/framework/channels'
import { TimeUtils } from '../src/framework/text/TimeUtils'
import type { UIComTipsView } from '../src/framework/windows/UIComTipsView'
import { UIManager } from '../src/framework/windows/UIManager'
import { WindowID } from '../src/framework/windows/WindowID'
import { GuideManager } from '../src/guide/GuideManager'
import { HeadlessHost, MemoryStorage } from '../src/host/headless'
import { AccountManager } from '../src/platform/AccountManager'
import { PlatAdaptorManager } from '../src/platform/PlatAdaptorManager'
import type { UINewSettingView } from '../src/shell/settings/UINewSettingView'
import type { UIPrivacyPolicyDesView2 } from '../src/shell/settings/UIPrivacyPolicyDesView2'
import policyLayout from '../src/shell/settings/UIPrivacyPolicyDesView2.layout'
import { InviteListManager } from '../src/social/InviteListManager'
import { type Game, wholeGame } from './kit/wholeGame'

// The game reads these settings while its code is loaded.
vi.hoisted(() => {
  for (const name of ['GAME', 'CONFIG']) vi.stubEnv(`VITE_${name}_SERVER`, 'server')
  vi.stubEnv('VITE_TIME_SERVER', 'server/time/')
})

/** Waits up to 600 s of game time, which passes quickly while the server's database is still working. */
const reachesMain = (game: Game) => game.until(() => game.isOpen(WindowID.UIMainView), 600)

let database: Database

beforeAll(async () => {
  database = await openDatabase()
})
afterAll(() => database.close())

/** A device that reaches our own server, whose clock is an hour ahead. */
function device(storage?: MemoryStorage, now?: number): HeadlessHost {
  const host = new HeadlessHost(storage, now)
  const server = createApp({ database, channels: channelsFrom({}), now: () => host.now() + 3_600_000 })
  const { request } = host
  host.request = async (url, options = {}) => {
    await request.call(host, url, options).catch(() => {})
    const { method, body, headers } = options
    const answer = await server.request(new URL(url).pathname, { method, body, headers })
    return { status: answer.status, text: await answer.text() }
  }
  return host
}

test('in the WeChat host a login brings the time of the server, and the save to every device', async () => {
  let game = await wholeGame(device(), 'WX')
  expect(await reachesMain(game)).toBe(true)
  const id = AccountManager.Instance.OpenId
  expect(id).toBe('simulated-player')
  const ahead = PlatAdaptorManager.Instance.getDateNow() - game.host.now()
  expect(Math.abs(ahead - 3_600_000)).toBeLessThan(100)
  expect(game.host.analytics.named('role_login')).toHaveLength(1)

  UserManager.Instance.addDiamond(5)
  // The first upload went with the start, and the next one may follow after 5 s.
  await game.run(5, 0.1)
  game.simulated.hide('away')
  game.simulated.show('away')
  expect(engine.isPaused).toBe(true)
  await game.run(0.1)
  expect(engine.isPaused).toBe(false)

  game = await wholeGame(device(game.host.storage), 'WX')
  expect(await reachesMain(game)).toBe(true)
  expect([AccountManager.Instance.OpenId, UserManager.Instance.getDiamond()]).toEqual([id, 35])

  // What the game uploaded as it went to the background is there on another device, too.
  game = await wholeGame(device(), 'WX')
  expect(await reachesMain(game)).toBe(true)
  expect(UserManager.Instance.getDiamond()).toBe(35)
})

test('a new player who opens an invitation card counts as invited', async () => {
  const card = 'user_invite_openid=friend&sharetype=depot&curtiemsnap=5&share_key=depot'
  const game = await wholeGame(device(), 'WX', `${card}&player=newcomer`)
  expect(await reachesMain(game)).toBe(true)
  expect(InviteListManager.Instance.isHaveInviter()).toBe(true)
  expect(game.host.analytics.named('create_role')).toMatchObject([{ is_share: true }])
})

test('without a login the game tells the player so, and neither starts nor saves anything', async () => {
  const storage = new MemoryStorage([['simulatedHost', '{"isLoginDenied":true}']])
  const game = await wholeGame(device(storage), 'WX')
  const tips = vi.spyOn(UIManager.Instance, 'ShowTips')
  expect(await game.until(() => tips.mock.calls.length > 0, 60)).toBe(true)
  expect(tips.mock.calls[0]![0]).toMatch(/^用户id获取错误/)
  expect(game.isOpen(WindowID.UIMainView)).toBe(false)
  expect(game.host.requests.filter(request => /vemo2/.test(request))).toEqual([])
  expect([...storage.texts.keys()].filter(key => key.endsWith('userData'))).toEqual([])
})

test('in the QQ host the game starts without a server, and its progress stays on the device', async () => {
  let game = await wholeGame(undefined, 'QQ')
  expect(await reachesMain(game)).toBe(true)
  UserManager.Instance.addDiamond(5)
  game = await game.restart(60_000)
  expect(await reachesMain(game)).toBe(true)
  expect(UserManager.Instance.getDiamond()).toBe(35)
})

test('in the QQ host no conversation begins before the player has accepted the privacy policy', async () => {
  const game = await wholeGame(undefined, 'QQ')
  const { UIMainView, UIPrivacyPolicyDesView2: policy, UINewDialogPanel } = WindowID
  assets.addLayouts('prefabs', {
    'prefabs/ui/UIPrivacyPolicyDesView2': async () => {
      await new Promise<void>(resolve => game.host.after(1000, resolve))
      return { default: policyLayout }
    },
  })
  await game.until(() => {
    const user = UserManager.Instance.getData()
    if (user) user.extra.dialogByLv = 0
    return game.isOpen(UIMainView)
  })
  expect(await game.until(() => game.isOpen(UINewDialogPanel), 8)).toBe(false)
  game.tap(UIManager.Instance.FindWindow<UIPrivacyPolicyDesView2>(policy)!.confirm.node)
  expect(await game.until(() => game.isOpen(UINewDialogPanel), 5)).toBe(true)
})

test('a banned player sees a notice above the title, and can play again when the ban is over', async () => {
  const title: Title = { isBelow: false, fill() {}, write() {}, leave() {} }
  const storage = new MemoryStorage()
  const host = device(storage)
  // The server's clock is an hour ahead.
  const end = TimeUtils.moment(new Date(host.now() + 3_600_000 + 60_000))
  await database.query("insert into player (id, session, ban_end) values ('WX/cheat', '', $1)", [end])
  let game = await wholeGame(host, 'WX', 'player=cheat')
  engine.title = title
  try {
    expect(await game.until(() => game.isOpen(WindowID.UIBanView), 50)).toBe(true)
    await game.run(5)
    expect([title.isBelow, host.restarts, game.isOpen(WindowID.UIMainView)]).toEqual([true, 0, false])
    expect(await game.until(() => host.restarts > 0, 60)).toBe(true)
  } finally {
    engine.title = null
  }
  game = await wholeGame(device(storage, host.now()), 'WX', 'player=cheat')
  expect(await reachesMain(game)).toBe(true)
})

test('neither a guide nor an open question blocks the message about a login on another device', async () => {
  const game = await wholeGame(device(), 'WX')
  await reachesMain(game)
  const exit = vi.spyOn(PlatAdaptorManager.Instance, 'exit').mockReturnValue()
  const ui = UIManager.Instance
  ui.ShowWindow(WindowID.UIComTipsView, { desc: '再分享一次？', adType: CommerceType.Share })
  await game.until(() => game.isOpen(WindowID.UIComTipsView))
  OnlineManager.Instance.forceQuit()
  await game.until(() => game.isOpen(WindowID.UIComTipsView))
  GuideManager.Instance.show({ step: 2 })
  await game.until(() => game.isOpen(WindowID.UINewGuideView))
  await game.run(0.5)
  game.tap(ui.FindWindow<UIComTipsView>(WindowID.UIComTipsView)!.m_btnOk.node)
  expect(exit).toHaveBeenCalledOnce()
})

test("the host's feedback button lies over the one in the settings, and never over another window", async () => {
  const game = await wholeGame(device(), 'WX')
  await reachesMain(game)
  UIManager.Instance.ShowWindow(WindowID.UINewSettingView)
  await game.run(1)
  const settings = () => UIManager.Instance.FindWindow<UINewSettingView>(WindowID.UINewSettingView)!
  const button = screen.toPage(settings().btnFeedBack.node.worldRect)
  const [feedback] = game.screen.overlays
  expect(feedback).toMatchObject({ isShown: true, rect: { left: Math.floor(button.left) } })
  feedback!.tap()
  expect(game.screen.excursions).toMatchObject([{ title: '意见反馈' }])
  settings().onRedeemClick()
  expect(feedback!.isShown).toBe(false)
  await game.until(() => game.isOpen(WindowID.UIRedeemCodeView))
  UIManager.Instance.DestroyWindow(WindowID.UIRedeemCodeView)
  await game.run(0.5)
  expect(feedback!.isShown).toBe(true)
  UIManager.Instance.CloseAllDialog()
  await game.run(0.5)
  expect(feedback!.isShown).toBe(false)
})
