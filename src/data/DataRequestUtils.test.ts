import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { createApp } from '../../server/app'
import { channelsFrom } from '../../server/channels'
import { type Database, openDatabase } from '../../server/database'
import { type Fate, type Player, rulesOnly } from '../../tests/kit/rulesOnly'
import { decodeBase64, encodeBase64 } from '../framework/save/base64'
import { SettingUtils } from '../framework/tables/SettingUtils'
import type { MemoryStorage } from '../host/headless'
import { DataRequestUtils } from './DataRequestUtils'
import { UserManager } from './UserManager'

const now = Date.UTC(2026, 0, 5, 4)
let database: Database
let server: ReturnType<typeof createApp>
let players = 0
let player: Player

beforeAll(async () => {
  database = await openDatabase()
  server = createApp({ database, channels: channelsFrom({}), now: () => now })
})
afterAll(() => database.close())

const play = async (storage?: MemoryStorage) => {
  player = await rulesOnly(storage, { server, now, query: `player=rich-${players}` })
  SettingUtils.serverCurrency = 1
}

beforeEach(async () => {
  vi.restoreAllMocks()
  players++
  await play()
})

const user = () => UserManager.Instance
const queue = () => {
  const { request } = user().getExtraData()
  return request ? JSON.parse(decodeBase64(String(request))) : null
}
const ledgerRequests = () =>
  player.requests.filter(({ path }) => path.startsWith('/verify')).map(({ path, body }) => [path, body.data])

test('the server decides on the diamond balance, and each request waits for the one before', async () => {
  const done = vi.fn()
  user().addDiamond(5, false, 'gift', true, done)
  user().addDiamond(6, false, 'gift', true, done)
  user().useDiamond(20, false, 'shop', done)
  await Promise.resolve()
  expect(ledgerRequests()).toHaveLength(1)
  await player.wait(0)
  expect([done.mock.calls.flat(), user().getDiamond()]).toEqual([[true, true, true], 21])
  expect(ledgerRequests()[0]).toEqual([
    '/verify/addDiamond',
    { addValue: 5, type: 'gift', curValue: 30, resetCount: 0 },
  ])
  // A balance that only the device knows of buys nothing.
  user().getData().diamond = 500
  user().useDiamond(400, false, 'shop', done)
  await player.wait(0)
  expect(done).toHaveBeenLastCalledWith(false)
})

test.each<Fate>(['fails', 'is lost'])(
  'a diamond grant whose request %s five times is paid later, exactly once',
  async fate => {
    const done = vi.fn()
    player.fate = () => fate
    user().addDiamond(5, false, 'gift', true, done)
    user().addDiamond(5, false, 'gift', true, done)
    await player.wait(20_000)
    expect(player.asked('/verify/addDiamond')).toBe(10)
    expect([done.mock.calls.flat(), user().getDiamond()]).toEqual([[false, false], 30])
    expect(player.tips).toContain('当前网络出错，钻石将延迟到账')
    expect(queue()).toMatchObject([
      ['diamond', 5, 'gift', now],
      ['diamond', 5, 'gift', now + 1],
    ])

    // The answer to the first sending of the queue gets lost as well.
    player.fate = () => 'is lost'
    await player.wait(60_000)
    player.fate = () => 'passes'
    await player.wait(60_000)
    expect([user().getDiamond(), queue()]).toEqual([40, null])
    expect(player.tips.at(-1)).toBe('延迟钻石已到账,当前钻石数为40')
    await player.wait(120_000)
    expect(user().getDiamond()).toBe(40)
  },
)

test('a diamond change is made only once, even if the first answers are lost', async () => {
  let losses = 2
  player.fate = path => (path.includes('/verify/') && losses-- > 0 ? 'is lost' : 'passes')
  user().addDiamond(5, false, 'gift')
  await player.wait(5000)
  expect(user().getDiamond()).toBe(35)
  losses = 2
  user().useDiamond(20, false, 'shop')
  await player.wait(5000)
  expect(user().getDiamond()).toBe(15)
})

test('a purchase whose answer was lost is not charged again when the player retries it', async () => {
  const done = vi.fn()
  player.fate = () => 'is lost'
  user().useDiamond(10, false, 'shop', done)
  await player.wait(20_000)
  player.fate = () => 'passes'
  user().useDiamond(10, false, 'shop', done)
  await player.wait(0)
  expect([done.mock.calls.flat(), user().getDiamond()]).toEqual([[false, true], 20])
  user().useDiamond(10, false, 'shop', done)
  await player.wait(0)
  expect(user().getDiamond()).toBe(10)
})

test('grants queued while older ones are being sent wait for the next sending', async () => {
  const other = ['coin', 1, '', 7]
  const grants = [1, 2].map(amount => ['diamond', amount, 'gift', now - amount])
  user().setExtraData({ request: encodeBase64(JSON.stringify([other, ...grants])), policy: 1 })
  DataRequestUtils.Instance.resetRequest()
  await Promise.resolve()
  expect(ledgerRequests()).toMatchObject([['/verify/flowingDiamond', { flowing: [grants[1], grants[0]] }]])
  const late = ['diamond', 3, 'gift', now]
  user().setExtraData({ request: encodeBase64(JSON.stringify([other, ...grants, late])), policy: 1 })
  await player.wait(0)
  expect([user().getDiamond(), queue()]).toEqual([33, [other, late]])
  await player.wait(60_000)
  expect([user().getDiamond(), queue(), user().getExtraData().policy]).toEqual([36, [other], 1])
})

test('grants queued in an earlier run go out with the first request; unreadable ones are kept', async () => {
  // The game is closed after the first try.
  player.fate = () => 'fails'
  user().addDiamond(4, false, 'gift', true)
  await player.wait(0)
  await play(player.storage)
  user().addDiamond(1)
  await player.wait(0)
  expect([user().getDiamond(), queue()]).toEqual([35, null])
  for (const request of ['rubbish', encodeBase64('{"no":"list"}'), encodeBase64('[null]')]) {
    const done = vi.fn()
    user().setExtraData({ request })
    player.fate = () => 'fails'
    user().addDiamond(1, false, 'gift', true, done)
    await player.wait(70_000)
    expect(
      [user().getExtraData().request, player.asked('/verify/flowingDiamond')],
      JSON.stringify(request),
    ).toEqual([request, 1])
    expect(done, JSON.stringify(request)).toHaveBeenCalledWith(false)
  }
  // No tip promises a later payment for what can't be queued.
  expect(player.tips.filter(tip => tip.includes('延迟到账'))).toEqual([])
})

test('a grant over the daily limit is void, and the player is told so', async () => {
  user().addDiamond(10_000)
  user().addDiamond(9900)
  const done = vi.fn()
  user().addDiamond(500, false, 'gift', true, done)
  await player.wait(0)
  expect([done.mock.calls.flat(), user().getDiamond(), queue()]).toEqual([[true], 19_930, null])
  expect(player.tips).toEqual(['今日获取钻石已达上限，该钻石无效~'])
})
