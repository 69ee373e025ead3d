import { afterAll, beforeAll, expect, test } from 'vitest'
import { leaderboardTables } from '../content/social/leaderboards'
import { socialDrops as drop, inviteAwardLevel } from '../content/social/rewards'
import { type Database, openDatabase } from './database'
import { Neighbours } from './neighbours'
import { clock, login, serverFor } from './testing/login'

let database: Database

beforeAll(async () => {
  database = await openDatabase()
})
afterAll(() => database.close())

test('simulated neighbours give a lone player rivals and friends, and take the gifts', async () => {
  clock.now = Date.UTC(2027, 0, 5, 2)
  const rules = { ...leaderboardTables(new Date(clock.now)), inviteAwardLevel, drop }
  const server = serverFor({ database, rules })
  let seed = 1
  const random = () => {
    seed = (seed * 16807) % 2147483647
    return seed / 2147483647
  }
  const neighbours = new Neighbours({
    server,
    database,
    rules,
    key: 'app id',
    now: () => ++clock.now,
    random,
  })
  await neighbours.moveIn()

  const player = await login(server)
  const gift = (row: { type: unknown; propId: unknown; num: unknown }, entry: number) => {
    const [type, id, num] = [row.type, row.propId, row.num].map(list =>
      Number(String(list).split(',')[entry]),
    )
    return { type, id, num, avatar: '', openid: 0 as unknown }
  }
  const items = [0, 1, 2]
    .flatMap(entry => [gift(drop[5001]!, entry)])
    .concat([0, 1, 2].map(entry => gift(drop[5002]!, entry)))
  items[0]!.openid = player.openid
  const board = { startDate: clock.now, isShare: 1, items }
  expect(await player.ask('gift/upload', { data: { gift: board } })).toEqual({ code: 0 })

  const rank = { rankId: 202701 }
  const [group] = (await player.ask('rank/getOriginGroup', { data: rank })).data
  const list = async () =>
    (await player.ask('rank/getRankList', { data: { ...rank, group, levelStep: 0 } })).data.bRank
  const before = await list()
  expect(before.rank.length).toBeGreaterThan(10)

  for (let turn = 0; turn < 30; turn++) {
    clock.now += 600_000
    await neighbours.takeTurn()
  }
  expect((await list()).rank).not.toEqual(before.rank)
  const { friends } = (await player.ask('invite/getInfo', { data: {} })).data
  expect(friends).toHaveLength(6)
  expect(Math.max(...friends.map((friend: { level: number }) => friend.level))).toBeGreaterThan(3)
  const { targetData } = await player.ask('gift/getInfo', { data: { targetOpenid: player.openid } })
  expect(targetData.items.filter((slot: { openid: unknown }) => slot.openid === 0)).toEqual([])
})
