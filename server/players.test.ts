import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import type { ServerOptions } from './app'
import type { Connection, Device } from './Device'
import type { Database } from './database'
import { databases } from './testing/databases'
import { clock, login as loginAt, serverFor } from './testing/login'

const day = 86_400_000
let database: Database
const start = Date.UTC(2026, 0, 5)

const newServer = (options: ServerOptions = {}) => serverFor({ database, ...options })

const login = (openid?: string, server: Connection = newServer()) => loginAt(server, openid)

const upload = (device: Device, saveCnt: number, fields: object = {}) =>
  device.ask('uploadUserData', { data: saveOf(saveCnt), ...fields })

const load = async (device: Device) => (await device.ask('getUserData')).data.data

function diamonds(device: Device, kind: 'add' | 'use', amount: unknown, more: object = {}, ts = ++clock.now) {
  const data = { [`${kind}Value`]: amount, type: 'gift', curValue: 1_000_000, resetCount: 0, ...more }
  return device.ask(`verify/${kind}Diamond`, { data }, { ts })
}

const saveOf = (saveCnt: number, resetCnt = 0) => ({
  saveCnt,
  resetCnt,
  user: { coin: saveCnt, name: '澜"屿' },
})

describe.each(databases)('with $name', ({ open, isMissing }) => {
  beforeAll(async () => {
    if (!isMissing) database = await open()
  })
  afterAll(() => database?.close())
  beforeEach(context => {
    clock.now = start
    if (isMissing) context.skip()
  })

  test('a player finds the save again, on any server and after another login', async () => {
    const first = await login()
    expect(await first.ask('getUserData')).toEqual({ code: 2, data: {} })
    expect(await upload(first, 5)).toEqual({ code: 0 })
    const next = await login(first.openid)
    expect(await next.ask('getUserData')).toEqual({ code: 0, data: { data: saveOf(5) } })
  })

  test('an older upload that arrives late never replaces a newer save', async () => {
    const device = await login()
    await upload(device, 7)
    expect(await upload(device, 6)).toEqual({ code: 0 })
    expect(await load(device)).toEqual(saveOf(7))
    // After a reset, `saveCnt` may start from any number.
    const copy = { resetGameData: saveOf(7) }
    await device.ask('uploadUserData', { data: saveOf(2, 1), ...copy })
    await upload(device, 900)
    expect(await load(device)).toEqual(saveOf(2, 1))
    const kept = await database.query('select kind, save from snapshot where player = $1', [
      `WX/${device.openid}`,
    ])
    expect(kept).toEqual([{ kind: 'reset', save: JSON.stringify(saveOf(7)) }])
  })

  test('only the device that logged in last can play; others are told so and change nothing', async () => {
    const old = await login()
    await upload(old, 5)
    const next = await login(old.openid)
    for (const path of ['uploadUserData', 'online/checkState', 'verify/addDiamond', 'getUserData']) {
      expect(await old.ask(path, { data: saveOf(9) }), `path ${path}`).toEqual({ code: -20 })
    }
    expect(await next.ask('online/checkState')).toEqual({ code: 0 })
    expect(await load(next)).toEqual(saveOf(5))
  })

  test('an upload that arrives while another device logs in changes nothing', async () => {
    const first = await login()
    await upload(first, 5)
    const query: Database['query'] = async (sql, values) => {
      if (sql.startsWith('update player set save')) await login(first.openid)
      return database.query(sql, values)
    }
    const late = await login(first.openid, newServer({ database: { ...database, query } }))
    expect(await upload(late, 9)).toEqual({ code: -20 })
    expect(await load(await login(first.openid))).toEqual(saveOf(5))
  })

  test('nobody can use the save of another player, or any save without a login', async () => {
    const victim = await login()
    await upload(victim, 5)
    const other = await login()
    const asVictim = { openid: victim.openid }
    expect((await other.ask('getUserData', {}, asVictim)).code).toBeLessThan(0)
    expect((await other.ask('uploadUserData', { data: saveOf(99) }, asVictim)).code).toBeLessThan(0)
    other.token = ''
    expect(await other.ask('getUserData')).toEqual({ code: -98 })
    expect(await load(victim)).toEqual(saveOf(5))
  })

  test.each([
    ['a wrong signature', { sign: 'f'.repeat(32) }],
    ['no timestamp', { ts: null }],
    ['a player id that is not a string', { openid: { length: 1 } }],
  ])('a request with %s is refused', async (_what, envelope) => {
    expect(await (await login()).ask('getUserData', {}, envelope)).toEqual({ code: -98 })
  })

  test('requests are accepted however wrong the clock of the device is', async () => {
    const device = await login()
    for (const ts of [1, start - 400 * day, start + 400 * day]) {
      expect(await device.ask('online/checkState', {}, { ts }), `ts ${ts}`).toEqual({ code: 0 })
    }
  })

  test('the body of a request without a valid login is never read', async () => {
    const { openid, server, token } = await login()
    await login(openid)
    const stranger = `${openid}.${'x'.repeat(43)}`
    for (const [bearer, code] of Object.entries({
      rubbish: -98,
      '%E0.x': -98,
      [stranger]: -20,
      [token]: -20,
    })) {
      const pull = vi.fn()
      const body = new ReadableStream({ pull }, { highWaterMark: 0 })
      const headers = { Authorization: `Bearer ${bearer}` }
      const options = { method: 'POST', headers, body, duplex: 'half' }
      const answer = await server.request('/vemo2/WX/uploadUserData', options as RequestInit)
      expect([await answer.json(), pull.mock.calls.length], bearer).toEqual([{ code }, 0])
    }
  })

  test('an invalid save is refused, and the stored one stays', async () => {
    const device = await login()
    await upload(device, 5)
    const broken = [
      null,
      'text',
      [],
      {},
      { user: null },
      { ...saveOf(6), saveCnt: '6' },
      { ...saveOf(6), resetCnt: 1e99 },
    ]
    for (const data of broken)
      expect(await device.ask('uploadUserData', { data }), JSON.stringify(data)).toEqual({ code: -2 })
    expect(await device.post('uploadUserData', null)).toEqual({ code: -2 })
    expect(await load(device)).toEqual(saveOf(5))
  })

  test('the log of currency changes is kept for the support desk', async () => {
    const device = await login()
    const send = (data: unknown) => device.ask('consume/upload', { data })
    const log = { 20260105: [{ type: 3, count: 5 }] }
    expect(await send({ currencyChangeData: log })).toEqual({ code: 0 })
    expect(await send({ currencyChangeData: 'rubbish' })).toEqual({ code: -2 })
    const kept = await database.query('select kind, save from snapshot where player = $1', [
      `WX/${device.openid}`,
    ])
    expect(kept).toEqual([{ kind: 'currency', save: JSON.stringify(log) }])
  })

  test('a ban is sent with the save, and can be made longer but not shorter', async () => {
    const device = await login()
    const ban = (end: unknown) => device.ask('executeBan', { data: { banData: [7, end, '2|0|0'] } })
    expect(await ban('2026-02-01 00:00:00')).toMatchObject({ code: 0 })
    await ban('2026-01-01 00:00:00')
    for (const end of ["2027'; drop table player", '2026-02-30 00:00:00', ['2027-01-01 00:00:00']]) {
      expect(await ban(end), `${end}`).toEqual({ code: -2 })
    }
    expect((await device.ask('getUserData')).data.isBanDate).toEqual([7, '2026-02-01 00:00:00', '2|0|0'])
  })

  test('players get their own mails and those to everybody, but no others', async () => {
    const [one, other] = [await login(), await login()]
    const write = (id: string, player: string | null, title: string) =>
      database.query('insert into mail values ($1, $2, $3)', [id, player, JSON.stringify({ type: 2, title })])
    await write('501', null, '台风过去了')
    await write('502', `WX/${one.openid}`, '给您的补偿')
    const everybody = { 501: { type: 2, title: '台风过去了' } }
    const own = { 502: { type: 2, title: '给您的补偿', openid: [one.openid] } }
    expect(await one.ask('mail/getMailList')).toEqual({ code: 0, data: { ...everybody, ...own } })
    expect(await other.ask('mail/getMailList')).toEqual({ code: 0, data: everybody })
  })

  test('the server counts diamonds itself, whatever balance the game reports', async () => {
    const device = await login()
    expect(await diamonds(device, 'add', 5)).toEqual({ code: 0, data: 35 })
    expect(await diamonds(device, 'use', 20)).toEqual({ code: 0, data: 15 })
    expect(await diamonds(device, 'use', 16)).toEqual({ code: 1, data: 15 })
    for (const amount of [0, -5, 1.5, 1e9, '5', null, Number.NaN]) {
      expect(await diamonds(device, 'add', amount), `amount ${amount}`).toEqual({ code: -2 })
      if (amount !== 1e9)
        expect(await diamonds(device, 'use', amount), `amount ${amount}`).toEqual({ code: -2 })
    }
    expect(await diamonds(device, 'add', 1, { resetCount: 1 })).toEqual({ code: 0, data: 31 })
    expect(await diamonds(device, 'add', 1, { resetCount: 0 })).toEqual({ code: 0, data: 32 })
  })

  test('a diamond change that is sent again counts once, even if it comes back as a late grant', async () => {
    const device = await login()
    const ts = ++clock.now
    const late = (...flowing: unknown[]) => device.ask('verify/flowingDiamond', { data: { flowing } })
    for (let time = 0; time < 3; time++) {
      expect(await diamonds(device, 'add', 5, {}, ts), `time ${time}`).toEqual({ code: 0, data: 35 })
    }
    expect(await late(['diamond', 5, 'gift', ts])).toEqual({ code: 0, data: 35 })
    const entries = [
      ['diamond', 7, 'gift', ts + 1],
      ['diamond', 1e9, 'gift', ts + 2],
      null,
      ['coin', 1, '', 1],
    ]
    expect(await late(...entries)).toEqual({ code: 0, data: 42 })
    expect(await late(...entries, ['diamond', 1, 'gift', ts + 3])).toEqual({ code: 0, data: 43 })
    expect(await diamonds(device, 'use', 43, {}, ts)).toEqual({ code: 0, data: 0 })
    expect(await diamonds(device, 'use', 43, {}, ts)).toEqual({ code: 0, data: 0 })
  })

  test('a thousand late grants take fewer than ten database queries', async () => {
    let queries = 0
    const transaction: Database['transaction'] = work =>
      database.transaction(({ query }) =>
        work({
          query(sql, values) {
            queries++
            return query(sql, values)
          },
        }),
      )
    const device = await login(undefined, newServer({ database: { ...database, transaction } }))
    const grants = Array.from({ length: 1000 }, (_, index) => ['diamond', 2, 'gift', start + (index % 900)])
    const data = { flowing: grants }
    expect(await device.ask('verify/flowingDiamond', { data })).toEqual({ code: 0, data: 1830 })
    expect(queries).toBeLessThan(10)
    expect(await device.ask('verify/flowingDiamond', { data })).toEqual({ code: 0, data: 1830 })
  })

  test('diamonds have a daily limit, which a reset does not lift', async () => {
    const device = await login()
    await diamonds(device, 'add', 10_000)
    expect(await diamonds(device, 'add', 10_000)).toEqual({ code: 1, data: 10_030 })
    expect(await diamonds(device, 'add', 9_970)).toEqual({ code: 0, data: 20_000 })
    expect(await diamonds(device, 'use', 1, { resetCount: 1 })).toEqual({ code: 1, data: 0 })
    clock.now += day
    expect(await diamonds(device, 'add', 10_000)).toEqual({ code: 0, data: 10_000 })
  })

  test('grants that arrive at the same moment all count', async () => {
    const device = await login()
    await Promise.all(Array.from({ length: 50 }, () => diamonds(device, 'add', 2)))
    expect(await diamonds(device, 'add', 1)).toEqual({ code: 0, data: 131 })
  })

  test('after many uploads at once, the latest save of each player is stored', async () => {
    const servers = [newServer(), newServer()]
    const players = await Promise.all(
      Array.from({ length: 6 }, (_, index) => login(undefined, servers[index % 2])),
    )
    const counts = Array.from({ length: 20 }, (_, index) => index + 1)
    await Promise.all(
      players.map(async player => {
        // They arrive in any order: a player's latest save is not the last to be written.
        const order = counts.toSorted((a, b) => ((a * 7) % 23) - ((b * 7) % 23))
        const answers = await Promise.all(order.map(count => upload(player, count)))
        expect(answers.filter(answer => answer.code !== 0)).toEqual([])
      }),
    )
    expect(await Promise.all(players.map(player => load(player)))).toEqual(players.map(() => saveOf(20)))
  })
})
