import { beforeEach, expect, test, vi } from 'vitest'
import { leaderboardTables } from '../../content/social/leaderboards'
import { type Game, wholeGame } from '../../tests/kit/wholeGame'
import type { UIMLAView } from '../activity/pass/UIMLAView'
import type { ShareGiftRecord } from '../data/contract/gifts'
import { HttpManager } from '../data/HttpManager'
import { UserManager } from '../data/UserManager'
import { assets } from '../engine/assets/assets'
import { SpriteFrame } from '../engine/assets/types'
import { touches } from '../engine/input/touches'
import { TouchBlocker } from '../engine/widgets/TouchBlocker'
import { AppUtils } from '../framework/AppUtils'
import { gameNow } from '../framework/gameClock'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { HeadlessHost } from '../host/headless'
import { AccountManager } from '../platform/AccountManager'
import { GiftManager } from './GiftManager'
import type { UIShareGiftView } from './gift/UIShareGiftView'
import type { UIInviteListView } from './invite/UIInviteListView'
import { RankManager } from './RankManager'
import { openRank } from './rank/openRank'
import type { UIRankChooseGroupView } from './rank/UIRankChooseGroupView'
import type { UIRankView } from './rank/UIRankView'

const board = 202612
/** What the game server says to each kind of request; those that lack an answer wait for it. */
let answers: Record<string, object>
let waiting: (() => void)[]
let game: Game

beforeEach(async () => {
  vi.restoreAllMocks()
  const now = Date.UTC(2026, 11, 23, 4)
  game = await wholeGame(new HeadlessHost(undefined, now))
  await game.until(() => game.isOpen(WindowID.UIMainView))
  answers = { addScore: { data: {} }, upload: {} }
  waiting = []
  AppUtils.isEnableRemoteSave = true
  AccountManager.Instance.resetData({ openid: 'me' })
  Object.assign(UserManager.Instance.getData(), { level: 12, lastGuidStepID: 99 })
  ConfigManager.Instance['onLoadConfig'](leaderboardTables(new Date(now)) as never)
  vi.spyOn(HttpManager.Instance, 'Post').mockImplementation((_server, path, _query, _body, done) => {
    const name = path.split('/').at(-1)!
    const answer = () => done(null, JSON.stringify({ code: 0, ...answers[name] }))
    if (answers[name]) answer()
    else waiting.push(answer)
  })
})

const opened = async <View>(id: WindowID): Promise<View> => {
  expect(await game.until(() => game.isOpen(id))).toBe(true)
  await game.run(0.5)
  return UIManager.Instance.FindWindow(id) as View
}

test('a player joins a team on the way to a leaderboard, which shows everybody who is there', async () => {
  const rank = ['a', 'b', 'c', 'd', 'me'].map((openid, index) => ({
    openid,
    score: 9000 - index,
    info: { nickName: `<b>${openid}</b>一二三四五六` },
  }))
  const self = { group: 1, levelStep: 0, allScore: 8996, dayScore: 0, allAward: [], allState: [] }
  answers.getOriginGroup = { data: [1, 0, 3] }
  answers.getRankList = { data: { bRank: { rank, rankIndex: 4 }, sRank: { rank: [], rankIndex: -1 }, self } }
  openRank(board)
  const choice = await opened<UIRankChooseGroupView>(WindowID.UIRankChooseGroupView)
  // Nothing can be tapped while the cards are dealt.
  choice.onClickChooseButton()
  expect(RankManager.Instance.isPlayerChooseGroup(board)).toBe(false)
  await game.run(1)
  choice.onCardClick({ data: 2 } as never)
  choice.onClickChooseButton()
  expect(RankManager.Instance.getGroup(board)).toEqual([3, 0])
  const view = await opened<UIRankView>(WindowID.UIRankView)
  const shown = () => [
    view.names[0]!.text,
    view.list.allData.length,
    view.own.place.text,
    view.loading.active,
  ]
  expect(shown()).toEqual(['<b>a</b>..', 2, '5', false])
  view.onTabClick({ data: 1 } as never)
  expect(shown()).toEqual(['第一名', 0, '999+', true])
  view.OnBtnClose()
  expect(await game.until(() => !game.isOpen(WindowID.UIRankView) && game.isOpen(WindowID.UIMapView))).toBe(
    true,
  )
})

test('after joining a team from a season pass the top bar stays hidden until the map is back', async () => {
  answers.getOriginGroup = { data: [1, 0, 3] }
  answers.getRankList = { data: {} }
  const isBarShown = () => UIManager.Instance.FindWindow(WindowID.UITopView)!.node.active
  UIManager.Instance.ShowWindow(WindowID.UIMLAView, { MLAId: 102 })
  const page = await opened<UIMLAView>(WindowID.UIMLAView)
  // The whole invitation can be tapped, even where the best players will stand.
  game.tap(page.heads[1]!.node)
  const choice = await opened<UIRankChooseGroupView>(WindowID.UIRankChooseGroupView)
  await game.run(1)
  choice.onClickChooseButton()
  const view = await opened<UIRankView>(WindowID.UIRankView)
  await game.run(1)
  expect(isBarShown()).toBe(false)
  view.OnBtnClose()
  const again = await opened<UIMLAView>(WindowID.UIMLAView)
  await game.run(1)
  expect(isBarShown()).toBe(false)
  again.OnEventBackBtnClicked()
  await game.until(() => !game.isOpen(WindowID.UIMLAView))
  expect(isBarShown()).toBe(true)
})

test('a pass invites to a team until its leaderboard ends, and then shows members their result', async () => {
  answers.getRankList = { data: {} }
  UIManager.Instance.ShowWindow(WindowID.UIMLAView, { MLAId: 102 })
  const page = await opened<UIMLAView>(WindowID.UIMLAView)
  const shown = async () => {
    await game.run(1.1)
    return [page.rank.active, page.mask.active]
  }
  expect(await shown()).toEqual([true, true])
  game.host.advance(Date.UTC(2026, 11, 31, 20) - gameNow())
  expect((await shown())[0]).toBe(false)
  RankManager.Instance.getData().groupDataArray = [{ rankId: String(board), bigGroup: 1, smallGroup: 0 }]
  expect(await shown()).toEqual([true, false])
})

test('the team choice shows three teams at a time, in turn', async () => {
  answers.getOriginGroup = { data: [4, 2, 0, 1, 3] }
  openRank(board)
  const choice = await opened<UIRankChooseGroupView>(WindowID.UIRankChooseGroupView)
  const teams = []
  for (let round = 0; round < 3; round++) {
    await game.run(1.5)
    teams.push(choice.cards.map(({ teamName }) => teamName.text).join(' '))
    choice.onClickChangeButton()
  }
  expect(teams).toEqual(['海鸥队 灯塔队 海浪队', '沙滩队 贝壳队 海鸥队', '灯塔队 海浪队 沙滩队'])
})

test('every picture that the game server names for a leaderboard is there', () => {
  const rows = Object.values(leaderboardTables(new Date()).rank)
  const named = rows.flatMap(row => Object.entries(row).filter(([field]) => field.endsWith('Image')))
  const missing = named.filter(([, path]) => !assets.bundle('atlas')!.has(String(path), SpriteFrame))
  expect([named.length, missing]).toEqual([6 * rows.length, []])
})

test('a player takes one gift from their own board; a second choice is ignored', async () => {
  const gifts = GiftManager.Instance
  gifts.resetData()
  UIManager.Instance.ShowWindow(WindowID.UIShareGiftView)
  const view = await opened<UIShareGiftView>(WindowID.UIShareGiftView)
  expect([view.btnGet.active, view.btnShare.active, view.numDes.text]).toEqual([true, false, '0/6'])
  view.onCellClick({ data: 3 } as never)
  view.onBtnGet()
  view.onCellClick({ data: 4 } as never)
  view.onBtnGet()
  await game.run(0.1)
  expect(gifts.getShareItems().map(({ openid }) => openid)).toEqual([0, 0, 'me', 0, 0, 0])
  expect([view.btnGet.active, view.btnShare.active, view.numDes.text]).toEqual([false, true, '1/6'])
})

test('behind the prize for all six gifts a light turns until it was claimed', async () => {
  const gifts = GiftManager.Instance
  gifts.resetData()
  const take = (count: number) => {
    for (const slot of gifts.getShareItems().slice(0, count)) slot.openid = 'you'
  }
  take(5)
  UIManager.Instance.ShowWindow(WindowID.UIShareGiftView)
  const view = await opened<UIShareGiftView>(WindowID.UIShareGiftView)
  const { node, data } = view.btnGetDiamond[2]!
  const angle = async () => {
    EventMonitor.Instance.Dispach(GameEvent.RefreshShareGiftData)
    await game.run(1)
    return Math.round(node.child('light')!.angle)
  }
  expect(await angle()).toBe(0)
  take(6)
  expect(await angle()).toBe(90)
  view.onBtnGetDiamond({ data } as never)
  expect(await angle()).toBe(0)
})

test('a friend’s name is only ever a text, and a gift that somebody else has can’t be chosen', async () => {
  const gifts = GiftManager.Instance
  gifts.resetData()
  const items = gifts
    .getShareItems()
    .map((slot, index) => ({ ...slot, ...(index < 1 && { openid: 'you', avatar: 'javascript:x' }) }))
  answers.getInfo = { targetData: { ...gifts.getMyShareInfo(), items } as ShareGiftRecord }
  const card = { user_invite_openid: 'you', player_name: '<size=99>&' }
  UIManager.Instance.ShowWindow(WindowID.UIShareGiftView, card)
  const view = await opened<UIShareGiftView>(WindowID.UIShareGiftView)
  expect(view.otherPlayerDes.text).toContain('&lt;size=99&gt;&amp;</color>')
  view.onCellClick({ data: 1 } as never)
  view.onBtnGet()
  expect([waiting.length, view.btnGet.active]).toEqual([0, true])
  view.onCellClick({ data: 2 } as never)
  view.onBtnGet()
  expect([waiting.length, view.btnGet.active]).toEqual([1, false])
})

test('while a claim is on its way there is no other', async () => {
  const friends = [1, 2].map(n => ({
    openid: `friend${n}`,
    level: 6,
    channel: 3,
    info: {},
    awardGet: [] as number[],
  }))
  answers.getInfo = { data: { friends } }
  UIManager.Instance.ShowWindow(WindowID.UIInviteListView)
  const view = await opened<UIInviteListView>(WindowID.UIInviteListView)
  expect([view.btn_Award.active, view.list.allData.length]).toEqual([true, 2])
  // A tap beside the list reaches nothing behind it.
  expect(touches.nodeAt(5, 5)?.getComponent(TouchBlocker)).toBeTruthy()
  view.getAllAwardBtn()
  view.getAllAwardBtn()
  expect(waiting).toHaveLength(1)
  answers.getAward = { data: friends.map(friend => ({ ...friend, awardGet: [0, 5] })) }
  waiting[0]!()
  expect(await game.until(() => game.isOpen(WindowID.UINewGetAwardView))).toBe(true)
  expect(view.btn_Award.active).toBe(false)
})
