import type { Hono } from 'hono'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { Device } from './Device'
import { type Database, openDatabase } from './database'
import { clock, login, serverFor } from './testing/login'

const pack = { price: 6, title: '', desc: '' }
let database: Database
let server: Hono
let device: Device
/** The HTTP status of the latest response. */
let status = 0

beforeAll(async () => {
  database = await openDatabase()
  clock.now = Date.UTC(2026, 0, 5)
  server = serverFor({ database, rules: { pay: { 5: pack } } })
  device = await login({
    async request(path, options) {
      const answer = await server.request(path, options)
      status = answer.status
      return answer
    },
  } as Hono)
})
afterAll(() => database.close())

const empty = 'a\0'
const trap = { toString: 1 }
const user = {}

test.each<[path: string, data: unknown]>([
  ['uploadUserData', undefined],
  ['uploadUserData', { user, saveCnt: -1 }],
  ['consume/upload', { currencyChangeData: [] }],
  ['executeBan', { banData: [7, trap, '2|0|0'] }],
  ['verify/addDiamond', { addValue: trap }],
  ['verify/flowingDiamond', { flowing: trap }],
  ['rank/getOriginGroup', { rankId: trap }],
  ['rank/getRankList', { rankId: 1, group: trap }],
  ['rank/addScore', { rankId: trap, score: 1, info: { common: {} } }],
  ['rank/addScore', { rankId: 1, score: 1e300, info: { common: {} } }],
  ['rank/reportRankAward', { rankId: 1, sortArr: [0, 1], type: 'all' }],
  ['invite/newInvitation', { inviteId: empty, channelId: 3, info: {} }],
  ['invite/upgrade', { level: [5], info: {} }],
  ['invite/getAward', { awardList: [null] }],
  ['invite/getAward', { awardList: [{ friendsOpenid: 'a', awardLevel: trap }] }],
  ['gift/upload', { gift: { startDate: 0, items: [trap] } }],
  ['gift/getInfo', { targetOpenid: empty }],
  ['gift/select', { targetOpenid: trap, itemIndex: 1 }],
  ['gift/select', { targetOpenid: 'a', itemIndex: 1, askedAt: -1e300 }],
  ['pay/getOrderid', { goodid: trap }],
  ['pay/getOrderid', { goodid: empty }],
  ['pay/pollingResult', { orderid: empty }],
  ['pay/midasPay', { orderid: 'a', amount: '600' }],
])('%s with %j is a bad request', async (path, data) => {
  expect([await device.ask(path, { data }), status]).toEqual([{ code: -2 }, 400])
})

test('stalled uploads and slow payments do not block other requests of the same player', async () => {
  const isPaid = vi.fn(() => new Promise<boolean>(() => {}))
  const paying = serverFor({ database, rules: { pay: { 5: pack } }, cashier: { isPaid } as never })
  const player = await login(paying)
  const { orderid } = await player.ask('pay/getOrderid', { data: { goodid: 5 } })
  const headers = { Authorization: `Bearer ${player.token}` }
  for (let n = 0; n < 3; n++) {
    player.ask('pay/pollingResult', { data: { orderid } })
    const stalls = { method: 'POST', headers, body: new ReadableStream(), duplex: 'half' }
    paying.request('/vemo2/WX/uploadUserData', stalls as RequestInit)
  }
  // The third request waits for these two.
  await vi.waitFor(() => expect(isPaid).toHaveBeenCalledTimes(2))
  expect(await player.ask('getUserData')).toMatchObject({ code: 2 })
})

test('at most 50 requests of a player are read at once, and later ones are accepted again', async () => {
  const headers = { Authorization: `Bearer ${device.token}` }
  const ends: (() => void)[] = []
  const ask = () => {
    const body = new ReadableStream({ start: stream => void ends.push(() => stream.close()) })
    const options = { method: 'POST', headers, body, duplex: 'half' } as RequestInit
    return server.request('/vemo2/WX/uploadUserData', options)
  }
  for (let n = 0; n < 60; n++) {
    const cut = new ReadableStream({ start: stream => stream.error('cut') })
    const options = { method: 'POST', headers, body: cut, duplex: 'half' } as RequestInit
    await expect(server.request('/vemo2/WX/uploadUserData', options)).rejects.toBe('cut')
  }
  const crowd = Array.from({ length: 60 }, ask)
  expect((await ask()).status).toBe(429)
  for (const end of ends) end()
  const answers = (await Promise.all(crowd)).map(answer => answer.status)
  expect(answers.sort()).toEqual([...Array(50).fill(400), ...Array(10).fill(429)])
  expect((await device.ask('getUserData')).code).toBe(2)
})

test('excess requests never reach the database, nor do over two logins of a player at once', async () => {
  const query = vi.fn(() => new Promise(() => {}))
  const hanging = serverFor({ database: { query } as never })
  const ask = (path: string, body: string) =>
    hanging.request(`/vemo2/WX/${path}`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${device.token}` },
      body,
    })
  for (let n = 0; n < 50; n++) ask('getUserData', '{}')
  expect((await ask('getUserData', '{}')).status).toBe(429)
  expect(query).toHaveBeenCalledTimes(50)
  for (let n = 0; n < 5; n++) ask('login', '{"code":"player-0001.aaaaaaaa"}')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(query).toHaveBeenCalledTimes(52)
})

test('a save with 5,000 orders can be uploaded with a copy, and so can a list of their ids', async () => {
  const orderids = Array.from({ length: 5000 }, (_, order) => String(order).padStart(24, '0'))
  const data = { user, orders: orderids.map(id => ({ id, extra: 'x'.repeat(300) })) }
  expect(await device.ask('uploadUserData', { data, levelGameData: data })).toEqual({ code: 0 })
  expect((await device.ask('pay/paidOrders', { data: { orderids, resetCnt: 0 } })).code).toBe(0)
  await device.ask('uploadUserData', { data: { user } })
})

test('a short answer is not compressed', async () => {
  const headers = { 'Accept-Encoding': 'gzip' }
  const answer = await server.request('/vemo2/WX/getUserData', { method: 'POST', headers })
  expect([answer.headers.get('content-encoding'), await answer.json()]).toEqual([null, { code: -98 }])
})

test('a series of queries to the embedded database does not block the event loop', async () => {
  let answers = 0
  const ask = async () => {
    for (; answers < 50; answers++) await database.query('select 1')
  }
  const asked = ask()
  await new Promise(heard => setImmediate(heard))
  expect(answers).toBeLessThan(10)
  await asked
})

test('a token with a malformed player id is refused', async () => {
  for (const name of ['%00', '%', '%ff', 'a%00b']) {
    const headers = { Authorization: `Bearer ${name}.${'a'.repeat(43)}` }
    const answer = await server.request('/vemo2/WX/getUserData', { method: 'POST', headers, body: '{}' })
    expect([answer.status, await answer.json()], name).toEqual([200, { code: -98 }])
  }
})

test('malformed or deeply nested JSON is a bad request, not a server error', async () => {
  const headers = { Authorization: `Bearer ${device.token}` }
  const failure = vi.spyOn(console, 'error')
  const deep = `{"data":{"user":{},"more":${'['.repeat(50_000)}${']'.repeat(50_000)}}}`
  for (const body of [deep, '['.repeat(1_000_000), '{"data":', 'null']) {
    const answer = await server.request('/vemo2/WX/uploadUserData', { method: 'POST', headers, body })
    expect([answer.status, await answer.json()], body.slice(0, 30)).toEqual([400, { code: -2 }])
  }
  expect(failure).not.toHaveBeenCalled()
  // Brackets within a text don't count as depth.
  const data = { user: { name: `\\"${'['.repeat(1000)}` } }
  expect(await device.ask('uploadUserData', { data })).toEqual({ code: 0 })
  expect((await device.ask('getUserData')).data.data).toEqual(data)
})
