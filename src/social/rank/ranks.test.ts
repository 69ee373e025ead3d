import { beforeEach, expect, test, vi } from 'vitest'
import { leaderboardTables } from '../../../content/social/leaderboards'
import { createApp } from '../../../server/app'
import { channelsFrom } from '../../../server/channels'
import { type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { levelStepOf } from '../../data/contract/limits'
import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { gameNow } from '../../framework/gameClock'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { AccountManager } from '../../platform/AccountManager'
import { nextAwards } from '../../rewards/awards'
import { MailManager } from '../mail/MailManager'
import { RankManager, RankType } from '../RankManager'
import { payWonPlaces } from './awards'
import { tierAt } from './tables'

const id = 202612
const now = Date.UTC(2026, 11, 23, 4)
/** What the game server answers, by the end of the path. All else about leaderboards fails. */
let answers: Record<string, object | string>
let player: Player
const ranks = () => RankManager.Instance

beforeEach(async () => {
  vi.restoreAllMocks()
  answers = {}
  const tables = new Map([['WX', leaderboardTables(new Date(now))]])
  player = await rulesOnly(undefined, {
    server: createApp({ tables, channels: channelsFrom({}), now: () => now }),
    now,
    fate: path => {
      const answer = answers[path.split('/').at(-1)!]
      if (!path.startsWith('/vemo2/WX/rank/')) return 'passes'
      return answer
        ? { status: 200, text: typeof answer === 'string' ? answer : JSON.stringify(answer) }
        : 'fails'
    },
  })
  UserManager.Instance.getData().level = 30
  AccountManager.Instance.resetData({ openid: 'me' })
})

const score = async (points = 5) => {
  const done = vi.fn()
  ranks().addRankScore(id, points, done)
  await player.wait(0)
  return done.mock.calls.map(([{ code }]) => code)
}

test('players are grouped by level, and each place gets the reward of its range', () => {
  expect([1, 25, 26, 40, 41, 55, 56].map(levelStepOf)).toEqual([0, 0, 1, 1, 2, 2, 3])
  const ranges = [0, 2, 3, 9, 10, 60].map(place => tierAt(id, place, 2)?.Rank)
  expect(ranges).toEqual([1, 3, '4-10', '4-10', '11-30', undefined])
})

test('a leaderboard ends everywhere at the same moment, and then takes no points or players', async () => {
  const next = 202701
  const running = () => [id, next].map(rank => ranks().getCurrRankIdList().includes(rank))
  const end = Date.UTC(2026, 11, 31, 20)
  player.host.advance(end - 1 - gameNow())
  expect(running()).toEqual([true, false])
  player.host.advance(1)
  expect(running()).toEqual([false, true])
  // The pass may go on for hours.
  expect([await score(), player.asked('/rank/addScore')]).toEqual([[0], 0])
  const joined = vi.fn()
  ranks().chooseGroup(id, 0, joined)
  expect([joined.mock.calls, ranks().isPlayerChooseGroup(id)]).toEqual([[[false]], false])
  AppUtils.isEnableRemoteSave = false
  expect(running()).toEqual([false, false])
})

test('points count only when the server confirms them, and every failure is reported', async () => {
  answers.addScore = { code: 0, data: { allScore: 5 } }
  expect([await score(), ranks().getRankInfoData(id)?.allScore]).toEqual([[0], 5])
  answers.addScore = { code: -3 }
  expect([await score(), player.tips.pop()]).toEqual([[-3], '活动已经结束了!'])
  for (const broken of ['<html>', 'null', { code: 0, data: { allScore: 'many' } }, { data: {} }]) {
    answers.addScore = broken
    expect(await score(), JSON.stringify(broken)).toEqual([-998])
  }
  answers = {}
  expect(await score()).toEqual([-998])
  vi.spyOn(ranks(), 'getCurrRankIdList').mockReturnValue([])
  const asked = player.requests.length
  expect([await score(), player.requests.length]).toEqual([[0], asked])
  AppUtils.isEnableRemoteSave = false
  expect(await score()).toEqual([-999])
  AppUtils.isTest = true
  expect(await score()).toEqual([0])
})

test('unconfirmed points are sent again first, and joining a team does not count as points', async () => {
  ranks().chooseGroup(id, 3, () => {})
  await player.wait(0)
  expect(ranks().pointsOfNextReport(id, 9)).toBe(9)
  await score(5)
  expect([9, 4].map(maxPoints => ranks().pointsOfNextReport(id, maxPoints))).toEqual([5, 4])
})

test('two equal scores sent at the same moment count as two reports', async () => {
  await Promise.all([score(), score()])
  expect(new Set(player.requests.map(({ body }) => body.ts)).size).toBe(2)
})

test('rankings are cached for a while, and players without a name get one', async () => {
  const update = () => new Promise(done => ranks().updateSeverRankData(id, done))
  answers.addScore = { code: 0, data: {} }
  ranks().chooseGroup(id, 3, () => {})
  const rank = [
    { openid: 'you', score: 9 },
    { openid: 'me', score: 4, info: { nickName: 'old' } },
  ]
  const self = { group: 2, levelStep: 1, allAward: [], allState: [] }
  answers.getRankList = { code: 0, data: { bRank: { rank, rankIndex: 1 }, self } }
  const ok = update()
  await player.wait(0)
  expect([await ok, await update(), player.asked('/rank/getRankList')]).toEqual([true, true, 1])
  const names = ranks()
    .getRankData(id, RankType.AllRank)
    .map(({ info }) => [info.nickName, info.level])
  expect(names).toEqual([
    ['禾苒', '-'],
    ['禾苒', 30],
  ])
  expect([ranks().getSelfRankIndex(id), ranks().getGroup(id)]).toEqual([
    [1, -1],
    [2, 1],
  ])
})

test('without a network a list is retried three times in all, not three times per request', async () => {
  const done = vi.fn()
  ranks().getGroupsData(id, done)
  await player.wait(9000)
  expect([player.asked('/rank/getOriginGroup'), done.mock.calls]).toEqual([4, [[false]]])
  ranks().getGroupsData(id, done)
  await player.wait(0)
  expect([player.asked('/rank/getOriginGroup'), done.mock.calls.length]).toEqual([5, 2])
})

test('what was won and not claimed comes by mail, and is paid once the server agrees', async () => {
  answers.getRankInfo = { code: 0, data: { [id]: { allAward: [5, 12], allState: [1] } } }
  ranks().checkPlayerGroup()
  await player.wait(0)
  const mails = MailManager.Instance.getMailData().single.filter(mail => mail.id.startsWith('rank_'))
  expect(mails.map(mail => mail.id)).toEqual([`rank_${id}_1`])
  expect(mails[0]!.content).toContain('排行榜第13名')
  const claim = async () => {
    const done = vi.fn()
    MailManager.Instance.claim(mails[0]!, done)
    MailManager.Instance.claim(mails[0]!, done)
    await player.wait(0)
    return [done.mock.calls, nextAwards()?.items.length]
  }
  answers.reportRankAward = { code: 1 }
  expect(await claim()).toEqual([[[false]], undefined])
  answers.reportRankAward = 'no JSON'
  expect(await claim()).toEqual([[[false]], undefined])
  answers.reportRankAward = { code: 0 }
  expect(await claim()).toEqual([[[true]], 2])
  expect(await claim()).toEqual([[], undefined])
})

test('a leaderboard mail pays exactly the reward of the place it names', async () => {
  const rewards: [places: string, coins: number][] = [
    ['1', 100],
    ['2', 50],
    ['3-4', 20],
    ['5-6', 5],
  ]
  const rows = rewards.map(([Rank, num], n) => [
    n + 1,
    { Rankid: Number(id), List: '2', Rank, DropId: n + 1, num },
  ])
  ConfigManager.Instance['onLoadConfig']({
    rankdrop: Object.fromEntries(rows),
    drop: Object.fromEntries(rewards.map(([, num], n) => [n + 1, { type: '2', propId: '0', num: `${num}` }])),
  } as never)
  ranks().checkMailAward({ [id]: { allAward: [0, 1, 2, 3, 4, 5, 6] } })
  answers.reportRankAward = { code: 0 }
  const paid = []
  for (const mail of MailManager.Instance.getMailData().single) {
    MailManager.Instance.claim(mail, () => {})
    await player.wait(0)
    const [place] = /第\d+名/.exec(mail.content) ?? []
    paid.push([place, ...nextAwards()!.items.map(({ Num }) => Number(Num))])
  }
  expect(paid.toSorted()).toEqual([
    ['第1名', 100],
    ['第2名', 50],
    ['第3名', 20],
    ['第4名', 20],
    ['第5名', 5],
    ['第6名', 5],
  ])
})

test('reward claims keep the same id until the server answers, even when repeated from a mail', async () => {
  const self = { allAward: [0], allState: [], dayAward: [0], dayState: [0] }
  const names = () =>
    player.requests.flatMap(({ path, body }) => {
      return path.endsWith('reportRankAward') ? [(body.data as { claim: string }).claim] : []
    })
  const claim = async (type: 'all' | 'day') => {
    const done = vi.fn()
    ranks().reportRankAward(id, 0, type, done)
    await player.wait(0)
    return done.mock.calls[0]![0].code
  }
  expect([await claim('day'), await claim('day'), await claim('all')]).toEqual([-998, -998, -998])

  // The server has noted both, and the leaderboard has ended meanwhile.
  ranks().init(structuredClone(ranks().getData()))
  vi.spyOn(ranks(), 'getCurrRankIdList').mockReturnValue([])
  ranks().checkMailAward({ [id]: { ...self, allState: [1], dayState: [1] } })
  const mails = MailManager.Instance.getMailData().single.filter(mail => mail.id.startsWith('rank_'))
  expect(mails.map(mail => mail.id).sort()).toEqual([`rank_${id}_0`, `rank_${id}_day0`])
  answers.reportRankAward = { code: 0 }
  for (const mail of mails) MailManager.Instance.claim(mail, () => {})
  // The screen may ask for the same at this moment.
  const second = vi.fn()
  ranks().reportRankAward(id, 0, 'all', second)
  await player.wait(0)
  expect(second).toHaveBeenCalledWith({ code: 1 })
  expect([names().length, new Set(names()).size]).toEqual([5, 1])
  expect([nextAwards()?.items.length, nextAwards()?.items.length]).not.toContain(undefined)
  expect(ranks().getData()).not.toHaveProperty('claims')
})

test('won places are paid one by one, overall before daily ones, until the server refuses', async () => {
  answers.addScore = { code: 0, data: {} }
  ranks().chooseGroup(id, 0, () => {})
  const self = { allAward: [0, 2, 4], allState: [1], dayAward: [0], dayState: [0] }
  answers.getRankList = { code: 0, data: { self } }
  ranks().updateSeverRankData(id, () => {})
  await player.wait(0)
  ranks().checkMailAward({ [id]: self })
  answers.reportRankAward = { code: 0 }
  const collect = async () => {
    await player.wait(0)
    const { param } = nextAwards() ?? {}
    const isAlone = !nextAwards()
    param?.getBtnCb?.()
    return isAlone && param?.titleDesc
  }
  payWonPlaces(id, () => true)
  expect([await collect(), await collect(), await collect(), await collect()]).toEqual([
    '总榜第3名奖励',
    '总榜第5名奖励',
    '日榜第1名奖励',
    undefined,
  ])
  // Nothing is offered again in the same run, nor by mail.
  expect(
    MailManager.Instance.getMailData().single.filter(mail => !MailManager.Instance.isClaimed(mail.id)),
  ).toEqual([])
  payWonPlaces(id, () => true)
  expect([await collect(), player.asked('/rank/reportRankAward')]).toEqual([undefined, 3])
  Object.assign(ranks().getSelfData(id)!, self, { allState: [], dayState: [] })
  answers.reportRankAward = { code: 1 }
  payWonPlaces(id, () => true)
  expect([await collect(), player.asked('/rank/reportRankAward')]).toEqual([undefined, 4])
})
