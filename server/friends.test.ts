import { randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import type { Device } from './Device'
import type { Database } from './database'
import { dayMs } from './dates'
import type { Rules } from './leaderboards'
import { databases } from './testing/databases'
import { clock, login, serverFor } from './testing/login'

const levels = [0, 5, 15, 30]
const rules: Rules = {
  inviteAwardLevel: Object.fromEntries(
    levels.map((levelNeed, index) => [index + 1, { levelNeed, LevelAward: 1 }]),
  ),
  drop: {
    5001: { type: '2,3,5', propId: '0,0,101', num: '50,5,1' },
    5002: { type: '4,5,2', propId: '0,102,0', num: '20,2,10' },
  },
}
/** The 5th of January at ten in the morning, in the game's time zone. */
const start = Date.UTC(2026, 0, 5, 2)
const hour = 3_600_000

let database: Database
let server: Hono

describe.each(databases)('with $name', ({ open, isMissing }) => {
  beforeAll(async () => {
    if (!isMissing) database = await open()
  })
  afterAll(() => database?.close())
  beforeEach(context => {
    if (isMissing) context.skip()
    clock.now = start
    server = serverFor({ database, rules })
  })

  describe('invitations', () => {
    const accept = (friend: Device, inviteId: string, channelId: unknown = 3) =>
      friend.ask('invite/newInvitation', {
        data: { inviteId, channelId, info: { nickName: '小满', level: 1 } },
      })
    const rise = (friend: Device, level: unknown) =>
      friend.ask('invite/upgrade', { data: { level, info: { level } } })
    const friendsOf = async (device: Device) =>
      (await device.ask('invite/getInfo', { data: {} })).data.friends
    const claim = (device: Device, ...awardList: [friend: Device, levels: unknown][]) =>
      device.ask('invite/getAward', {
        data: {
          awardList: awardList.map(([friend, awardLevel]) => ({ friendsOpenid: friend.openid, awardLevel })),
        },
      })
    const named = (device: Device, claim: string, friend: Device, awardLevel: number[]) => {
      const awardList = [{ friendsOpenid: friend.openid, awardLevel }]
      return device.ask('invite/getAward', { data: { awardList, claim } })
    }
    const pair = async () => {
      const [host, friend] = [await login(server), await login(server)]
      expect(await accept(friend, host.openid)).toEqual({ code: 0 })
      return { host, friend }
    }

    test('an invited friend appears on the list of the inviter, with a level that never falls', async () => {
      const { host, friend } = await pair()
      await rise(friend, 6)
      expect(await friendsOf(host)).toMatchObject([
        { openid: friend.openid, level: 6, channel: 3, awardGet: [], info: { level: 6 } },
      ])
      await rise(friend, 4)
      expect((await friendsOf(host))[0].level).toBe(6)
      // Two newcomers can't have invited each other.
      expect((await accept(host, friend.openid)).code).toBe(1)
      expect(await friendsOf(friend)).toEqual([])
    })

    test('only a new player can accept an invitation, only once, and not their own', async () => {
      const { host, friend } = await pair()
      const other = await login(server)
      expect((await accept(friend, other.openid)).code).toBe(1)
      expect((await accept(other, other.openid)).code).toBe(1)
      expect((await accept(other, 'nobody')).code).toBe(1)
      for (const channel of [0, 5, '1'])
        expect((await accept(other, host.openid, channel)).code, `channel ${channel}`).toBe(-2)
      clock.now += dayMs
      expect((await accept(other, host.openid)).code).toBe(1)

      // Clearing the list doesn't let a player invite the same friends again.
      await host.ask('invite/delInfo', { data: {} })
      expect((await accept(friend, host.openid)).code).toBe(1)
      expect(await friendsOf(host)).toEqual([])
    })

    test('rewards for the levels of a friend are paid in order, once each', async () => {
      const { host, friend } = await pair()
      const second = await login(server)
      await accept(second, host.openid)
      await rise(friend, 9)
      expect((await claim(host, [friend, [5]])).code).toBe(1)
      const claims = await Promise.all([1, 2, 3].map(() => claim(host, [friend, [0]])))
      expect(claims.map(({ code }) => code).sort()).toEqual([0, 1, 1])

      // One reward that isn't owed makes the whole claim fail.
      expect((await claim(host, [friend, [5]], [second, [0, 5]])).code).toBe(1)
      expect((await claim(host, [friend, [5]], [friend, [15]])).code).toBe(1)
      const { code, data } = await claim(host, [friend, [5]], [second, [0]])
      expect([code, data[0].awardGet, data[1].awardGet]).toEqual([0, [0, 5], [0]])
      expect(await friendsOf(host)).toEqual(data)

      expect((await claim(second, [friend, [0]])).code).toBe(1)
      for (const levels of [[], [15], [0]])
        expect((await claim(host, [friend, levels])).code, JSON.stringify(levels)).toBe(1)
    })

    test('a repeated claim is confirmed again if it has the same key, otherwise refused', async () => {
      const { host, friend } = await pair()
      await rise(friend, 9)
      const first = await named(host, 'a', friend, [0])
      expect([first.code, first.data[0].awardGet]).toEqual([0, [0]])
      expect((await named(host, 'b', friend, [0])).code).toBe(1)
      expect((await named(host, 'b', friend, [5])).code).toBe(0)
      const again = await Promise.all([1, 2, 3].map(() => named(host, 'a', friend, [0])))
      expect(again.map(({ code, data }) => [code, data[0].awardGet])).toEqual(Array(3).fill([0, [0, 5]]))
      // A key stands only for the claim that it was first sent with.
      expect((await named(host, 'a', friend, [5])).code).toBe(1)
    })

    test('the level of a friend cannot rise faster than anybody can play', async () => {
      const { host, friend } = await pair()
      await rise(friend, 30)
      expect((await friendsOf(host))[0].level).toBe(10)
      expect((await claim(host, [friend, [0, 5, 15]])).code).toBe(1)
      clock.now += 4 * hour
      await rise(friend, 30)
      expect((await friendsOf(host))[0].level).toBe(30)
      expect((await rise(friend, 0)).code).toBe(-2)
    })
  })

  describe('gifts', () => {
    const [coins, gem, item] = [
      { type: 2, num: 50, id: 0 },
      { type: 3, num: 5, id: 0 },
      { type: 5, num: 1, id: 101 },
    ]
    const [energy, pair, change] = [
      { type: 4, num: 20, id: 0 },
      { type: 5, num: 2, id: 102 },
      { type: 2, num: 10, id: 0 },
    ]
    const free = [coins, gem, item, energy, pair, change].map(gift => ({
      ...gift,
      avatar: '',
      openid: 0 as unknown,
    }))
    /** The owner has taken the first gift and shown the board to friends. */
    const boardOf = ({ openid }: Device, fields: object = {}) => ({
      startDate: clock.now,
      isShare: 1,
      items: free.with(0, { ...free[0]!, avatar: '', openid }),
      hasGetNum: 0,
      isGetAward: 1,
      getAwardItem: [],
      isVip: 0,
      ...fields,
    })
    const upload = (device: Device, gift: unknown) => device.ask('gift/upload', { data: { gift } })
    const look = (device: Device, { openid }: Device) =>
      device.ask('gift/getInfo', { data: { targetOpenid: openid } })
    const take = (device: Device, { openid }: Device, itemIndex: unknown, avatar = '') =>
      device.ask('gift/select', { data: { targetOpenid: openid, itemIndex, avatar } })
    const sharing = async () => {
      const owner = await login(server)
      expect(await upload(owner, boardOf(owner))).toEqual({ code: 0 })
      return owner
    }

    test('a gift that a friend has taken stays taken when the owner uploads an older board', async () => {
      const [owner, friend] = [await sharing(), await login(server)]
      const avatar = 'https://host.example/a.jpg'
      expect((await take(friend, owner, 3, avatar)).targetData.items[3]).toMatchObject({
        avatar,
        openid: friend.openid,
      })
      await upload(owner, boardOf(owner, { getAwardItem: [2] }))
      const { code, targetData } = await look(owner, owner)
      expect(code).toBe(0)
      expect(targetData.getAwardItem).toEqual([2])
      expect(targetData.items.map((slot: { openid: unknown }) => slot.openid)).toEqual([
        owner.openid,
        0,
        0,
        friend.openid,
        0,
        0,
      ])
    })

    test('a gift can be taken without a valid avatar, and shows the default one', async () => {
      const [owner, friend] = [await sharing(), await login(server)]
      const { items } = (await take(friend, owner, 1, 'javascript:alert(1)')).targetData
      expect([items[0].avatar, items[1].avatar]).toEqual(['normalAvatar', 'normalAvatar'])
    })

    test('a player takes one gift per board and two a day, and each gift goes to one player', async () => {
      const friend = await login(server)
      const owners = [await sharing(), await sharing(), await sharing()]
      expect((await take(friend, owners[0]!, 1)).code).toBe(0)
      // A retry, as after a lost response.
      expect((await take(friend, owners[0]!, 1)).code).toBe(0)
      expect((await take(friend, owners[0]!, 2)).code).toBe(2)
      const others = await Promise.all([take(friend, owners[1]!, 1), take(friend, owners[2]!, 1)])
      expect(others.map(({ code }) => code).sort()).toEqual([0, 3])

      const crowd = await Promise.all(Array.from({ length: 5 }, () => login(server)))
      const answers = await Promise.all(crowd.map(one => take(one, owners[0]!, 5)))
      expect(answers.map(({ code }) => code).sort()).toEqual([0, 2, 2, 2, 2])
      expect((await take(crowd[0]!, owners[0]!, 0)).code).toBe(2)
    })

    test('a gift board expires at four in the morning', async () => {
      const [owner, friend] = [await sharing(), await login(server)]
      const board = boardOf(owner)
      clock.now = Date.UTC(2026, 0, 5, 19, 59)
      expect((await look(friend, owner)).code).toBe(0)
      clock.now += 60_000
      expect(await look(friend, owner)).toEqual({ code: 1 })
      expect(await take(friend, owner, 1)).toEqual({ code: 1 })
      expect((await upload(owner, board)).code).toBe(-3)
      expect((await upload(owner, boardOf(owner))).code).toBe(0)
      expect((await look(friend, owner)).targetData.items[1]).toMatchObject({ openid: 0 })
    })

    test('a board with impossible gifts is refused, and friends see only shared boards', async () => {
      const [owner, friend] = [await login(server), await login(server)]
      const dear = free.with(1, { ...free[1]!, num: 5000 })
      const swapped = free.with(1, free[3]!)
      const twice = free.with(1, free[2]!)
      const drawn = [dear, swapped, twice, free.slice(1), null]
      const wrong = [null, { ...boardOf(owner), startDate: '1' }, ...drawn]
      for (const items of wrong) {
        const board = Array.isArray(items) ? boardOf(owner, { items }) : items
        expect((await upload(owner, board)).code, JSON.stringify(items)).toBe(-2)
      }
      expect(await look(owner, owner)).toEqual({ code: 2 })
      await upload(owner, boardOf(owner, { isShare: 0 }))
      expect((await look(owner, owner)).code).toBe(0)
      expect(await look(friend, owner)).toEqual({ code: 2 })
      expect(await take(friend, owner, 1)).toEqual({ code: 2 })
      for (const index of [-1, 6, '1'])
        expect((await take(friend, owner, index)).code, `index ${index}`).toBe(-2)
      expect((await take(owner, owner, 1)).code).toBe(-2)
      expect((await look(friend, { openid: randomUUID() } as Device)).code).toBe(2)
    })
  })
})
