import { afterAll, beforeAll, expect, test } from 'vitest'
import { createApp } from '../server/app'
import { channelsFrom } from '../server/channels'
import { type Database, openDatabase } from '../server/database'
import { UserManager } from '../src/data/UserManager'
import { InviteListManager } from '../src/social/InviteListManager'
import { MailManager } from '../src/social/mail/MailManager'
import { RankManager } from '../src/social/RankManager'
import { type Fate, MortalStorage, type Player, rulesOnly } from './kit/rulesOnly'

const start = Date.UTC(2026, 11, 23, 4)
const hour = 3_600_000
/** What each player has won on a leaderboard that is over, and has earned through friends of level 10. */
const [days, friends] = [20, 20]
const [ofDay, ofMonth] = [150, 16]
const [ofFifthLevel, ofTenthLevel] = [12, 3]
const board = 7
const runningBoard = 8
const season = { GroupName: '海浪|沙滩|灯塔', awardMail: 1 }
const tables = {
  rank: {
    [board]: {
      Name: '十二月',
      List: 1,
      startTime: '2026/12/01_04:00:00',
      endTime: '2026/12/22_04:00:00',
      ...season,
    },
    [runningBoard]: {
      Name: '新年',
      List: 2,
      startTime: '2026/12/22_04:00:00',
      endTime: '2027/12/01_04:00:00',
      ...season,
    },
  },
  rankdrop: {
    1: { Rankid: board, List: 1, Rank: '1-10', DropId: 205205 },
    2: { Rankid: board, List: 2, Rank: '1-10', DropId: 205304 },
  },
  inviteAwardLevel: {
    1: { levelNeed: 5, LevelAward: 205202 },
    2: { levelNeed: 10, LevelAward: 205302 },
  },
}

let now = start
let database: Database
let server: ReturnType<typeof createApp>
beforeAll(async () => {
  database = await openDatabase()
  const rules = tables as never
  const online = new Map([['WX', tables]])
  server = createApp({ database, channels: channelsFrom({}), rules, tables: online, now: () => now })
})
afterAll(() => database.close())

/** A player who claims again and again, while pages are killed and requests fail at random. */
class Claimer {
  readonly storage = new MortalStorage()
  player!: Player
  isOnline = false
  private seed = 1

  constructor(private readonly number: number) {}

  any(end: number): number {
    this.seed = (this.seed * 48271 + this.number) % 2147483647
    return Math.floor((this.seed / 2147483647) * end)
  }

  async start(later = 0): Promise<void> {
    now += later
    const fate = (path: string): Fate => {
      if (this.storage.writesLeft <= 0) return 'fails'
      const fates = ['passes', 'passes', 'fails', 'is lost'] as const
      return !this.isOnline && /Award$|addScore$/.test(path) ? fates[this.any(fates.length)]! : 'passes'
    }
    const query = `player=claimer-${this.number}`
    this.player = await rulesOnly(this.storage, { server, now, query, fate })
  }

  async wait(ms: number): Promise<void> {
    await this.player.wait(ms)
    now = this.player.host.now()
  }

  /** Gives the player awards of a leaderboard and friends with levels, as if weeks had passed. */
  async earn(): Promise<void> {
    const id = `WX/claimer-${this.number}`
    const columns = 'player, board, team, step, room, card'
    await database.query(`insert into leaderboard_player (${columns}) values ($1, $2, 0, 0, $3, '{}')`, [
      id,
      `WX/${board}`,
      this.number,
    ])
    await database.query(
      'insert into leaderboard_award (player, board, day, place) select $1, $2, day, 0 from generate_series(0, $3::integer) day',
      [id, `WX/${board}`, days],
    )
    await database.query(
      `insert into invitation (friend, inviter, channel, invited_at, level, card)
      select $1 || '-' || n, $1, 3, n, 10, '{}' from generate_series(1, $2::integer) n`,
      [id, friends],
    )
    UserManager.Instance.getData().level = 12
    UserManager.Instance.saveData()
  }

  /** Claims one reward that waits, or those for all friends, with one tap or two. */
  claim(): void {
    const mails = MailManager.Instance.getMailData().single.filter(
      ({ id }) => !MailManager.Instance.isClaimed(id),
    )
    const list = InviteListManager.Instance
    const friend = list.getFriendsList().find(friend => list.owedBy(friend).length > 0)
    const ways = [
      () =>
        mails[this.any(mails.length)] && MailManager.Instance.claim(mails[this.any(mails.length)]!, () => {}),
      () => friend && list.getAwardSingle(friend.openid, list.owedBy(friend)[0]!, () => {}),
      () => this.any(8) === 0 && list.getAllAward(() => {}),
    ]
    const way = ways[this.any(ways.length)]!
    for (let taps = this.any(4) === 0 ? 2 : 1; taps > 0; taps--) way()
  }

  /** Opens the mailbox and the list of friends: both ask the server again what it still owes. */
  async look(): Promise<void> {
    RankManager.Instance.checkPlayerGroup()
    InviteListManager.Instance.updateInviteFriendList(() => {})
    await this.wait(0)
  }
}

test('every claim is paid exactly once, despite lost answers, double taps and closed games', async () => {
  for (let number = 1; number <= 12; number++) {
    const claimer = new Claimer(number)
    await claimer.start()
    await claimer.earn()
    await claimer.start(hour)
    await claimer.look()
    for (let turn = 0; turn < 120; turn++) {
      const isKilled = claimer.any(8) === 0
      if (isKilled) claimer.storage.writesLeft = claimer.any(8)
      claimer.claim()
      await claimer.wait(claimer.any(2) * 1000)
      if (!isKilled) continue
      claimer.storage.writesLeft = 0
      await claimer.wait(0)
      claimer.storage.writesLeft = Number.POSITIVE_INFINITY
      await claimer.start(hour)
      await claimer.look()
    }
    // In the end the network is back.
    claimer.isOnline = true
    for (let starts = 0; starts < 2; starts++) {
      await claimer.start(hour)
      await claimer.look()
      const { single } = MailManager.Instance.getMailData()
      for (const mail of single) MailManager.Instance.claim(mail, () => {})
      InviteListManager.Instance.getAllAward(() => {})
      await claimer.wait(1000)
    }
    const { coin, diamond } = UserManager.Instance.getData()
    expect([coin, diamond], `claimer ${number}`).toEqual([
      188 + ofDay * days + ofFifthLevel * friends,
      30 + ofMonth + ofTenthLevel * friends,
    ])
  }
})

test('points count exactly once, despite lost answers and closed games', async () => {
  const reporter = new Claimer(99)
  await reporter.start()
  RankManager.Instance.chooseGroup(runningBoard, 1, () => {})
  await reporter.wait(0)
  const points = 400
  let [earned, reported] = [0, 0]
  while (reported < points) {
    earned = Math.min(earned + 1 + reporter.any(20), points)
    const ranks = RankManager.Instance
    const report = ranks.pointsOfNextReport(runningBoard, earned - reported)
    ranks.addRankScore(runningBoard, report, ({ code }) => {
      if (code === 0) reported += report
    })
    await reporter.wait(60_000)
    if (reporter.any(6) === 0) await reporter.start()
  }
  // `waiting` are points that count once a save has them.
  const sql = 'select score + waiting as score from leaderboard_player where player = $1'
  const card = await database.query(sql, ['WX/claimer-99'])
  expect(card).toEqual([{ score: points }])
})
