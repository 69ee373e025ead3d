import { beforeEach, expect, test, vi } from 'vitest'
import { answersArrive, startChannel } from '../../tests/kit/channel'
import { UserManager } from '../data/UserManager'
import type { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { GiftManager } from '../social/GiftManager'
import { AccountManager } from './AccountManager'
import type { Channal_WeChat } from './Channal_WeChat'
import { readShareLink } from './ShareLink'

interface Question {
  desc: string
  okCb: () => void
  cancelCb: () => void
  isSingleBtn?: boolean
}

let tips: string[]
/** Dialogs as they were opened, and whether one is open still. */
let questions: [WindowID, Question][]
let isAsking: boolean

beforeEach(() => {
  vi.restoreAllMocks()
  Object.assign(SettingUtils, { share_max: 5, share_minTime: 3, share_frist_minTime: 5 })
  SettingUtils.shareTxt.splice(0, 9, '再分享一次吧')
  tips = []
  questions = []
  isAsking = false
})

function start(name: 'WX' | 'QQ') {
  const started = startChannel<Channal_WeChat>(name)
  const windows = UIManager.Instance
  vi.spyOn(windows, 'ShowTips').mockImplementation(text => void tips.push(text))
  vi.spyOn(windows, 'HideLoading').mockImplementation(() => {})
  vi.spyOn(windows, 'FindWindow').mockImplementation(() => (isAsking ? ({} as never) : null))
  vi.spyOn(windows, 'ShowWindow').mockImplementation((id, data) => {
    questions.push([id, data as Question])
    isAsking = true
  })
  UserManager.Instance.init(null)
  AccountManager.Instance.OpenId = 'me'
  const { host, screen } = started
  host.answer(/timestamp$/, () => host.now())
  host.advance(10)
  const answers: boolean[] = []
  const keep = (ok: boolean) => {
    answers.push(ok)
  }
  /** Shares, and comes back after this many seconds. */
  const share = async (seconds: number, withReward = true, done: (ok: boolean) => void = keep) => {
    screen.awayMs = seconds * 1000
    started.adaptor.shareAppMessage(withReward, done)
    host.advance(seconds * 1000)
    await answersArrive()
  }
  return { ...started, answers, share }
}

test.each(['WX', 'QQ'] as const)(
  'on %s six shares a day are rewarded, each after a long enough absence',
  async name => {
    const { answers, share } = start(name)
    for (const seconds of [5, 3, 3, 3, 3, 3]) await share(seconds)
    expect([answers, UserManager.Instance.getDayShareCnt(), questions]).toEqual([Array(6).fill(true), 6, []])
    await share(30)
    expect([answers.at(-1), UserManager.Instance.getDayShareCnt()]).toEqual([false, 6])
    expect(tips[0]).toMatch(/^今日分享达上限，明天再试吧$|^分享未成功/)
    await share(3, false)
    expect([answers.at(-1), UserManager.Instance.getDayShareCnt()]).toEqual([true, 6])
  },
)

test('WeChat: a player back too soon is told so, and can make up for it by leaving again', async () => {
  const { answers, share, simulated, host } = start('WX')
  await share(4)
  expect(questions).toMatchObject([[WindowID.UIComTipsView, { desc: '再分享一次吧', isSingleBtn: true }]])
  simulated.hide('away')
  host.advance(2000)
  simulated.show('away')
  await answersArrive()
  questions[0]![1].okCb()
  expect(answers).toEqual([true])

  await share(2, false)
  expect(questions[1]![1].desc).toBe('分享失败，再试一次吧')
  questions[1]![1].okCb()
  questions[1]![1].okCb()
  expect(answers).toEqual([true, false])
})

test('QQ: a share that was too short can be repeated, and then counts once', async () => {
  const { answers, share, simulated } = start('QQ')
  await share(4)
  // The dialog shares anew, and on success runs whatever it was last opened with.
  const again = (ok: boolean) => {
    if (ok) questions.at(-1)![1].okCb()
  }
  simulated.hide('away')
  simulated.show('away')
  await share(1, false, again)
  expect([answers, questions.length]).toEqual([[], 2])
  await share(3, false, again)
  isAsking = false
  expect([answers, UserManager.Instance.getDayShareCnt()]).toEqual([[true], 1])

  await share(1)
  questions.at(-1)![1].cancelCb()
  expect([answers, tips]).toEqual([[true, false], ['分享未成功，无法获得奖励哦']])
})

test("special characters in a player's name don't break the share link, and arrive unchanged", async () => {
  const { channel, screen, host } = start('WX')
  const name = '小&share_key=other#100%<b>'
  channel.playerName = name
  channel.avatarUrl = 'https://pictures/a?b=1&sharetype=other'
  vi.spyOn(channel, 'getShareGiftImgPath').mockImplementation(async (_entries, _callbacks, done) =>
    done(null),
  )
  const callbacks = { suc: vi.fn(), fail: vi.fn(), complete: vi.fn() }
  channel.shareGift([], callbacks)
  host.advance(6000)
  expect([callbacks.suc, callbacks.fail, callbacks.complete].map(one => one.mock.calls.length)).toEqual([
    1, 0, 1,
  ])

  const { query, picture } = screen.excursions[0]!
  expect(picture).toMatch(/\/share\/share0[12]\.jpg$/)
  const opened = startChannel<Channal_WeChat>('WX', { query }).channel.m_api!.getLaunchOptionsSync!().query
  expect(Object.keys(opened!).join()).toBe(
    'user_invite_openid,sharetype,curtiemsnap,player_name,avatarUrl,share_key',
  )
  expect(readShareLink(opened)).toMatchObject({
    user_invite_openid: 'me',
    sharetype: 'sharegift',
    player_name: name,
    avatarUrl: 'https://pictures/a?b=1&sharetype=other',
  })
})

test.each([
  [null],
  [{ sharetype: 'other' }],
  [{ sharetype: 'other', user_invite_openid: { toString: 1 } }],
  [{ sharetype: 'constructor', user_invite_openid: 'me' }],
])('a query that is no valid share link is rejected: %j', query => {
  expect(readShareLink(query)).toBeNull()
})

test('values in a share link that are too long or unsafe are cut or dropped', () => {
  const query = {
    sharetype: 'other',
    user_invite_openid: 'me',
    player_name: '长'.repeat(999),
    curtiemsnap: '1x2',
  }
  const link = readShareLink({ ...query, avatarUrl: 'javascript:alert(1)' })
  expect([link?.player_name.length, link?.curtiemsnap, link?.avatarUrl]).toEqual([32, '12', ''])
})

test('the gift card shows the gifts that are left, and a mark for those already taken', async () => {
  const { channel, screen, host } = start('WX')
  const frame = { x: 10, y: 20, width: 80, height: 60 }
  const picture = (resource: string) =>
    ({
      texture: { frame, source: { resolution: 2 } },
      image: async () => resource,
    }) as unknown as SpriteFrame
  vi.spyOn(LoaderManager.Instance, 'loadAsset').mockImplementation((_bundle, path, _type, done) =>
    done(picture(path) as never),
  )
  vi.spyOn(ConfigUtils, 'setImg').mockImplementation((id, done) => done(picture(`item ${id}`)))
  const fail = vi.fn()
  const draw = () => {
    const path = new Promise(done =>
      channel.getShareGiftImgPath(
        [
          [2, 1],
          [12, 0],
          [1005, 1],
        ],
        { fail },
        done,
      ),
    )
    return answersArrive().then(() => {
      host.advance(10)
      return path
    })
  }
  channel.getShareGiftImgPath([], { fail }, () => {})
  expect(fail.mock.calls).toEqual([['未初始化']])
  channel.initShareEvent()
  expect(await draw()).toBe('file://card.jpg')
  const part = [20, 40, 160, 120]
  expect(screen.canvases[0]!.drawn).toEqual([
    { picture: 'platform/share/shareBg', at: [...part, 0, 0, 500, 400] },
    { picture: 'merge/newest/item_jinbi4', at: [...part, 210, 145, 80, 60] },
    { picture: 'platform/share/shareSelect', at: [...part, 329, 109, 132, 132] },
    { picture: 'item 1005', at: [...part, 63, 290, 80, 60] },
  ])
  screen.canvases[0]!.canExport = false
  expect(await draw()).toBeNull()
  expect(fail).toHaveBeenLastCalledWith('截图失败')
})

test('a player who hides name and avatar is asked once a run, and never during the tutorial', () => {
  const { adaptor, channel, simulated, host, screen } = start('WX')
  simulated.change({ isPlayerUnknown: true })
  const done = vi.fn()
  const ask = (isForced = false) => {
    adaptor.getUserInfo(done, isForced)
    host.advance(10)
    return [done.mock.calls.length, questions.length]
  }
  expect(ask()).toEqual([1, 0])
  expect(GiftManager.Instance.recordIconUrl).toBe('normalAvatar')
  vi.spyOn(UserManager.Instance, 'getGuidStepID').mockReturnValue(35)
  expect([ask(), ask(), ask(true)]).toEqual([
    [1, 1],
    [1, 1],
    [1, 2],
  ])

  // The player taps the host's button and allows it.
  adaptor.showGetUserInfo({ posx: 1, posy: 2, width: 30, height: 40 })
  const [button] = screen.overlays
  expect(button).toMatchObject({ isShown: true, rect: { left: 1, top: 2, width: 30, height: 40 } })
  button!.tap()
  screen.reply(true)
  host.advance(10)
  expect([button!.isShown, channel.playerName]).toEqual([false, '小岛居民'])
  expect(ask()).toEqual([2, 2])
  expect(AccountManager.Instance.NickName).toBe('小岛居民')
})
