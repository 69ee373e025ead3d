import { randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import type { Device } from './Device'
import type { Database } from './database'
import { dayMs } from './dates'
import type { Rules } from './leaderboards'
import { databases } from './testing/databases'
import { clock, login, serverFor } from './testing/login'

/** The 5th of January at four in the morning, in the game's time zone. */
const start = Date.UTC(2026, 0, 4, 20)

/** Each test has a leaderboard of its own, of three days, so that it doesn't meet another test's players. */
let id = 100
const rulesOf = (awardMail = 0): Rules => ({
  rank: {
    [id]: {
      Name: '',
      List: 1,
      startTime: '2026/01/05_04:00:00',
      endTime: '2026/01/08_04:00:00',
      GroupName: '海浪|沙滩|灯塔|贝壳|海鸥',
      awardMail,
      topImage: '',
      backGroundImage: '',
      rankItemImage: '',
    },
  },
  rankdrop: {
    1: { Rankid: id, List: 2, Rank: '1-3', DropId: 1 },
    2: { Rankid: id, List: 1, Rank: 1, DropId: 1 },
    3: { Rankid: id, List: 1, Rank: '2-2', DropId: 1 },
  },
})

let database: Database
let server: Hono

interface Choice {
  group?: unknown
  levelStep?: unknown
  common?: object
}

const score = (device: Device, points: unknown, info: Choice = {}, ts = ++clock.now) =>
  device.ask('rank/addScore', { data: { rankId: id, score: points, info: { common: {}, ...info } } }, { ts })
const list = async (device: Device) => (await device.ask('rank/getRankList', { data: { rankId: id } })).data
const claim = (device: Device, type: string, index: unknown = 0, name?: string) =>
  device.ask('rank/reportRankAward', { data: { rankId: id, sortArr: [index], type, claim: name } })

/** Uploads a save with these fields. */
const save = (device: Device, says: object) => device.ask('uploadUserData', { data: { user: {}, ...says } })

/** Logs in players who join the same group one after the other, with these points. */
function join(points: number[], choice: Choice = { group: 1, levelStep: 0 }): Promise<Device[]> {
  return points.reduce<Promise<Device[]>>(async (before, count) => {
    const others = await before
    const device = await login(server)
    expect(await score(device, count, choice)).toMatchObject({ code: 0, data: { allScore: count } })
    return [...others, device]
  }, Promise.resolve([]))
}

describe.each(databases)('with $name', ({ open, isMissing }) => {
  beforeAll(async () => {
    if (!isMissing) database = await open()
  })
  afterAll(() => database?.close())
  beforeEach(context => {
    if (isMissing) context.skip()
    clock.now = start
    id++
    server = serverFor({ database, rules: rulesOf() })
  })

  test('players see who is ahead of them, overall and today', async () => {
    const [first, second, third, fourth] = await join([30, 20, 20, 20])
    // A report of no points doesn't change who reached an equal score first.
    await score(second!, 0)
    await score(third!, 5)
    const { bRank, sRank, self } = await list(second!)
    expect(bRank.rank.map((entry: { openid: string }) => entry.openid)).toEqual(
      [first, third, second, fourth].map(device => device!.openid),
    )
    expect(bRank.rank[1].score).toBe(25)
    expect([bRank.rankIndex, sRank.rankIndex]).toEqual([2, 2])
    expect(self).toMatchObject({ group: 1, levelStep: 0, allScore: 20, dayScore: 20, isBan: 0, allAward: [] })

    clock.now += dayMs
    await score(second!, 17)
    const next = await list(second!)
    expect([next.bRank.rankIndex, next.sRank.rankIndex, next.sRank.rank.length]).toEqual([0, 0, 1])
    expect(next.sRank.rank[0].score).toBe(17)
  })

  test('names and pictures on a leaderboard carry neither markup nor scripts', async () => {
    const [device] = await join([30])
    const common = { nickName: '<b>海</b>伯', headerImg: 'javascript:alert(1)', level: 7 }
    await score(device!, 5, { common })
    const { bRank } = await list(device!)
    expect(bRank.rank[0].info).toMatchObject({ nickName: 'b海/b伯', headerImg: '', level: 7 })
  })

  test('each day and the whole leaderboard have awards, which are fixed once and paid once', async () => {
    const [first, second, third, lazy] = await join([30, 20, 10, 0])
    clock.now = start + dayMs
    await score(third!, 50)
    clock.now = start + 2 * dayMs
    // On the first day all three had points, on the second only one.
    expect((await list(third!)).self).toMatchObject({ dayAward: [0], dayState: [0], allAward: [] })
    expect((await list(second!)).self).toMatchObject({ dayAward: [1] })

    clock.now = start + 3 * dayMs
    expect(await score(first!, 5)).toEqual({ code: -3 })
    const info = async (device: Device) => (await device.ask('rank/getRankInfo', { data: {} })).data[id]
    expect(await info(third!)).toMatchObject({ allAward: [0], allState: [], dayAward: [0] })
    expect(await info(lazy!)).toMatchObject({ allAward: [], dayAward: [] })
    // Nobody else moves up when a winner leaves.
    await third!.ask('rank/delRankInfo', { data: {} })
    expect(await info(first!)).toMatchObject({ allAward: [1], dayAward: [0] })

    const claims = await Promise.all(Array.from({ length: 5 }, () => claim(first!, 'all')))
    expect(claims.map(({ code }) => code).sort()).toEqual([0, 1, 1, 1, 1])
    expect(await claim(first!, 'day')).toEqual({ code: 0 })
    expect(await info(first!)).toMatchObject({ allState: [1], dayState: [1] })
    for (const index of [1, -1, '0'])
      expect((await claim(first!, 'all', index)).code, `index ${index}`).not.toBe(0)
    expect((await claim(lazy!, 'all')).code).toBe(1)

    clock.now = start + 6 * dayMs - 1000
    expect((await claim(second!, 'day')).code).toBe(0)
    clock.now = start + 6 * dayMs
    expect((await claim(second!, 'all')).code).toBe(1)
    // Awards that also come by mail can be claimed for longer.
    server = serverFor({ database, rules: rulesOf(1) })
    expect((await claim(await login(server, second!.openid), 'all')).code).toBe(0)
  })

  test('a repeated claim is confirmed again if it has the same key, otherwise refused', async () => {
    const [first] = await join([30, 10])
    clock.now = start + 3 * dayMs
    await first!.ask('rank/getRankInfo', { data: {} })
    for (const type of ['all', 'day']) {
      const asked = ['mine', 'mine', 'another', undefined, 'mine']
      const codes: number[] = []
      for (const name of asked) codes.push((await claim(first!, type, 0, name)).code)
      expect(codes, type).toEqual([0, 0, 1, 1, 0])
    }
  })

  test('nobody gets more points than the time allows, or the same points twice', async () => {
    const [device] = await join([0])
    for (const points of [-1, 1.5, '5', null, 5001])
      expect(await score(device!, points), `points ${points}`).toEqual({ code: -2 })
    // A new player can't have many points.
    expect(await score(device!, 260)).toEqual({ code: 1 })
    await save(device!, { MLA: { 1: { exp: 10_000 } } })
    clock.now += 3 * dayMs - 1_500_000
    expect((await score(device!, 5000)).code).toBe(0)
    expect(await score(device!, 100)).toEqual({ code: 1 })
    clock.now += 200_000
    const ts = ++clock.now
    const answers = await Promise.all([1, 2, 3].map(() => score(device!, 100, {}, ts)))
    expect(answers.map(({ data }) => data.allScore)).toEqual([5100, 5100, 5100])
    expect(await score(device!, 100)).toEqual({ code: 1 })
    // A retry doesn't count either after other requests have come in between.
    clock.now += 1_000_000
    for (let others = 0; others < 60; others++) await score(device!, 1)
    expect((await score(device!, 100, {}, ts)).data.allScore).toBe(5160)
    // Nor does it help to leave and come again.
    await device!.ask('rank/delRankInfo', { data: {} })
    expect(await score(device!, 5000)).toEqual({ code: 1 })
  })

  test('points are accepted at once, but count only when the save shows that they were earned', async () => {
    const independentTask = Object.fromEntries(
      [200, 500, 300].map((ticket, index) => [10 + index, { actid: id, ticket }]),
    ) as unknown as Rules['independentTask']
    const board = { ...rulesOf().rank![id]!, List: id }
    const festival = serverFor({ database, rules: { rank: { [id]: board }, independentTask } })
    const scoreOf = async (device: Device) =>
      (await device.ask('rank/getRankInfo', { data: {} })).data[id].allScore

    const [player, spender] = [await login(festival), await login(server)]
    clock.now += 10_000_000
    // The save with the orders is uploaded after their points were reported.
    for (const ticket of [200, 500]) expect((await score(player, ticket)).code).toBe(0)
    expect(await scoreOf(player)).toBe(300)
    // Neither an order that is listed twice nor one of another festival counts.
    await save(player, { task: { taskFinish: [10, '10', 99, { toString: 1 }] } })
    expect(await scoreOf(player)).toBe(500)
    await save(player, { task: { taskFinish: [10, 11] } })
    expect(await scoreOf(player)).toBe(700)
    // The same goes for saves from before the server stored summaries.
    await database.query('update player set level = null, earned = null where id = $1', [
      `WX/${player.openid}`,
    ])
    expect((await score(player, 400)).data.allScore).toBe(1000)
    // Nobody gets more points than all orders pay.
    await save(player, { task: { taskFinish: [10, 11, 12] } })
    expect(await scoreOf(player)).toBe(1000)

    // Leaving and coming again doesn't count the same points twice, but after a reset new ones count.
    const comeAgain = async () => {
      await player.ask('rank/delRankInfo', { data: {} })
      return (await score(player, 300)).data.allScore
    }
    expect([await comeAgain(), await comeAgain()]).toEqual([0, 0])
    await player.ask('uploadUserData', { data: { user: {}, resetCnt: 1 } })
    expect(await comeAgain()).toBe(300)

    // Where experience counts, points are limited by the energy of a day.
    await save(spender, { MLA: { 1: { exp: 1e300 } } })
    expect((await score(spender, 5000)).data.allScore).toBe(3300)
    clock.now = start + dayMs
    await save(spender, { MLA: { 1: { exp: 1e300 } } })
    expect((await list(spender)).self).toMatchObject({ allScore: 5000, dayScore: 1700 })

    // `actExp` may be recounted for older versions of the game; `actExpToday` is what counts.
    const climber = await login(server)
    clock.now += 10_000_000
    await save(climber, { activityMerge: { 1: { actExp: 100, actExpToday: 700 } } })
    expect((await score(climber, 1000)).data.allScore).toBe(1000)
  })

  test('points that arrive at the same moment as their save all count', async () => {
    let atCount: (() => Promise<unknown>) | undefined
    const query: Database['query'] = async (sql, values) => {
      if (sql.startsWith('update leaderboard_player')) {
        const meanwhile = atCount
        atCount = undefined
        await meanwhile?.()
      }
      return database.query(sql, values)
    }
    const player = await login(serverFor({ database: { ...database, query }, rules: rulesOf() }))
    clock.now += 10_000_000
    const upload = (exp: number, ts = ++clock.now) =>
      player.ask('uploadUserData', { data: { user: {}, MLA: { 1: { exp } } } }, { ts })
    const scoreOf = async () => (await player.ask('rank/getRankInfo', { data: {} })).data[id].allScore

    // Both may be sent in the same millisecond,
    const ts = ++clock.now
    await score(player, 800, {}, ts)
    await upload(800, ts)
    expect(await scoreOf()).toBe(800)

    // and the save may come while the server looks at the points.
    atCount = () => upload(1600)
    await score(player, 800)
    expect(await scoreOf()).toBe(1600)
  })

  test('a player without rivals of the same level wins no award', async () => {
    const [alone] = await join([30], { group: 2, levelStep: 0 })
    const strong = await login(server)
    await save(strong, { user: { level: 60 } })
    expect((await score(strong, 5, { group: 2, levelStep: 0 })).data).toMatchObject({ levelStep: 3 })
    // A player who leaves and comes again is no rival either.
    for (let time = 0; time < 3; time++) {
      await alone!.ask('rank/delRankInfo', { data: {} })
      await score(alone!, 30, { group: 2, levelStep: 0 })
    }
    clock.now = start + 3 * dayMs
    expect((await list(alone!)).self).toMatchObject({ allAward: [], dayAward: [] })
  })

  test('no point is lost when 200 players score at once on two servers', async () => {
    const servers = [server, serverFor({ database, rules: rulesOf() })]
    const choice = { group: 0, levelStep: 0 }
    const players = await Promise.all(
      Array.from({ length: 200 }, (_, index) => login(servers[index % 2]!, `${id}-${randomUUID()}`)),
    )
    const time = ++clock.now
    await Promise.all(
      players.flatMap(player => [1, 2].map(points => score(player, points, choice, time + points))),
    )
    const rooms = await database.query<{ members: number; score: number }>(
      `select count(*)::integer as members, sum(score)::integer as score from leaderboard_player
      where board = $1 group by room order by room`,
      [`WX/${id}`],
    )
    expect(rooms).toEqual(Array(2).fill({ members: 100, score: 300 }))
    expect((await list(players[7]!)).bRank.rank).toHaveLength(100)
  })

  test('rivals are players who joined at about the same time with about the same level', async () => {
    const [one] = await join([5])
    const [higher] = await join([5], { group: 1, levelStep: 2 })
    expect((await list(one!)).bRank.rank).toHaveLength(1)
    expect((await list(higher!)).bRank.rank).toHaveLength(1)
    // After two days a room with too few players stays open, and one with enough is closed.
    clock.now += 2 * dayMs
    await join(Array(19).fill(1))
    expect((await list(one!)).bRank.rank).toHaveLength(20)
    const [late] = await join([1])
    expect((await list(late!)).bRank.rank).toHaveLength(1)
  })

  test('the group that is filling up is offered first, and a chosen group cannot be changed', async () => {
    const newcomer = await login(server)
    const offer = async () => (await newcomer.ask('rank/getOriginGroup', { data: { rankId: id } })).data
    expect(await offer()).toEqual([0, 1, 2, 3, 4])
    await join([1], { group: 2, levelStep: 0 })
    expect(await offer()).toEqual([2, 0, 1, 3, 4])

    // Points from before the player chose a group count, but win nothing yet.
    const self = (await score(newcomer, 5)).data
    expect([self.allScore, 'group' in self]).toEqual([5, false])
    expect((await list(newcomer)).bRank).toEqual({ rank: [], rankIndex: -1 })
    for (const group of [5, -1, '1']) {
      expect(await score(newcomer, 0, { group, levelStep: 0 }), `group ${group}`).toEqual({ code: -2 })
    }
    expect((await score(newcomer, 0, { group: 2, levelStep: 0 })).data).toMatchObject({
      group: 2,
      allScore: 5,
    })
    expect((await score(newcomer, 0, { group: 0, levelStep: 3 })).data).toMatchObject({
      group: 2,
      levelStep: 0,
    })
  })

  test('a banned player is on no list and wins nothing', async () => {
    const [cheat, honest] = await join([90, 10])
    await cheat!.ask('executeBan', { data: { banData: [7, '2027-01-01 00:00:00', '9|0|0'] } })
    const { bRank, self } = await list(cheat!)
    expect([bRank.rankIndex, bRank.rank.length, self.isBan]).toEqual([-1, 1, 1])
    clock.now = start + 3 * dayMs
    expect((await list(honest!)).self).toMatchObject({ allAward: [0], dayAward: [0] })
    expect((await list(cheat!)).self).toMatchObject({ allAward: [] })
  })

  test('points for a leaderboard that is not running are refused', async () => {
    const device = await login(server)
    clock.now = start - 10_000
    expect(await score(device, 5)).toEqual({ code: -2 })
    clock.now = start
    expect(await device.ask('rank/addScore', { data: { rankId: 7, score: 5, info: {} } })).toEqual({
      code: -2,
    })
    expect(await device.ask('rank/getRankInfo', { data: {} })).toEqual({ code: 0, data: {} })
  })
})
