import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from '../../../server/app'
import { channelsFrom } from '../../../server/channels'
import { type Database, openDatabase } from '../../../server/database'
import { type Player, rulesOnly } from '../../../tests/kit/rulesOnly'
import { DataManager } from '../../data/DataManager'
import { UserManager } from '../../data/UserManager'
import type { MemoryStorage } from '../../host/headless'
import { nextAwards } from '../../rewards/awards'
import { MailManager } from '../mail/MailManager'
import { RankManager } from '../RankManager'
import { payWonPlaces } from './awards'

const board = 7
const tables = {
  rank: {
    [board]: {
      Name: '花艺大赛',
      List: 1,
      startTime: '2026/12/01_04:00:00',
      endTime: '2026/12/22_04:00:00',
      GroupName: '海浪|沙滩',
      awardMail: 1,
    },
  },
  rankdrop: {
    1: { Rankid: board, List: 1, Rank: '1-10', DropId: 205205 },
    2: { Rankid: board, List: 2, Rank: '1-10', DropId: 205205 },
  },
}
/** Days as the server numbers them; 0 stands for the whole time. */
const days = [0, Date.UTC(2026, 11, 3) / 86_400_000, Date.UTC(2026, 11, 9) / 86_400_000]
const ofPlace = 150
const [start, hour, day] = [Date.UTC(2026, 11, 23, 4), 3_600_000, 86_400_000]

let database: Database
let server: ReturnType<typeof createApp>
let now = start
let player: Player
let players = 0

beforeAll(async () => {
  database = await openDatabase()
  const online = new Map([['WX', tables]])
  server = createApp({
    database,
    channels: channelsFrom({}),
    rules: tables as never,
    tables: online,
    now: () => now,
  })
})
afterAll(() => database.close())

async function play(later = 0, storage?: MemoryStorage): Promise<void> {
  now += later
  player = await rulesOnly(storage, { server, now, query: `player=winner-${players}` })
  UserManager.Instance.getData().level = 12
  RankManager.Instance.getData().groupDataArray = [{ rankId: String(board), bigGroup: 0, smallGroup: 0 }]
  RankManager.Instance.checkPlayerGroup()
  await player.wait(0)
}

/** Somebody who has come first overall, and on two of the days. */
beforeEach(async () => {
  vi.restoreAllMocks()
  now = start
  const id = `WX/winner-${++players}`
  const columns = 'player, board, team, step, room, card'
  const sql = `insert into leaderboard_player (${columns}) values ($1, $2, 0, 0, $3, '{}')`
  await database.query(sql, [id, `WX/${board}`, players])
  for (const day of days) {
    const sql = 'insert into leaderboard_award (player, board, day, place) values ($1, $2, $3, 0)'
    await database.query(sql, [id, `WX/${board}`, day])
  }
  await play()
})

const letters = () => MailManager.Instance.getMailData().single
const unclaimed = () => letters().filter(({ id }) => !MailManager.Instance.isClaimed(id))
const won = () => UserManager.Instance.getCoin() - 188

const ways = {
  async leaderboard() {
    RankManager.Instance.updateSeverRankData(board, () => payWonPlaces(board, () => true))
    await player.wait(0)
    for (let next = nextAwards(); next; next = nextAwards()) {
      next.param.getBtnCb?.()
      await player.wait(0)
    }
  },
  async mailbox() {
    for (const mail of unclaimed()) MailManager.Instance.claim(mail, () => {})
    await player.wait(0)
  },
}

test.each([
  ['leaderboard', 'mailbox'],
  ['mailbox', 'leaderboard'],
] as const)('what was taken from the %s is gone from the %s at once', async (first, second) => {
  expect(unclaimed()).toHaveLength(3)
  // The lists stay cached for some minutes.
  RankManager.Instance.updateSeverRankData(board, () => {})
  await player.wait(0)
  await ways[first]()
  expect([won(), unclaimed()]).toEqual([3 * ofPlace, []])
  const asked = player.asked('/rank/reportRankAward')
  await ways[second]()
  expect([won(), player.asked('/rank/reportRankAward')]).toEqual([3 * ofPlace, asked])
})

test.each(['leaderboard', 'mailbox'] as const)(
  'a reward whose answer got lost is paid once on another device: %s',
  async way => {
    const { storage } = player
    player.fate = path => (path.endsWith('/reportRankAward') ? 'is lost' : 'passes')
    await ways[way]()
    expect(won()).toBe(0)

    await play(hour)
    await ways[way]()
    expect(won()).toBe(3 * ofPlace)
    await player.wait(60_000)
    DataManager.Instance.uploadRemoteData()
    await player.wait(0)
    // The first device takes over what the other has uploaded, and still has its own notes.
    await play(hour, storage)
    await ways.leaderboard()
    await ways.mailbox()
    expect(won()).toBe(3 * ofPlace)
  },
)

test('letters say which day they are for, and wait for most of a year', async () => {
  expect(letters().map(({ about }) => about)).toEqual([
    '花艺大赛总榜',
    '花艺大赛12月3日日榜',
    '花艺大赛12月9日日榜',
  ])
  expect(letters()[1]!.content).toContain('"花艺大赛"排行榜12月3日日榜第1名')
  await play(300 * day)
  await ways.mailbox()
  expect(won()).toBe(3 * ofPlace)
})
