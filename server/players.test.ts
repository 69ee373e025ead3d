import { createHash, randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import { createApp, type ServerOptions } from './app'
import { identifySimulated } from './channels'
import type { Database } from './database'
import { databases } from './testing/databases'

const key = 'app id'
const day = 86_400_000
let database: Database
const start = Date.UTC(2026, 0, 5)
let now = start

const newServer = (options: ServerOptions = {}) =>
  createApp({
    channels: { WX: { key, identify: identifySimulated } },
    database,
    now: () => now,
    ...options,
  })

/** One start of the game: it logs in and asks as the game does. */
class Device {
  token = ''
  private constructor(
    readonly openid: string,
    readonly server: Hono,
  ) {}

  static async login(openid: string = randomUUID(), server = newServer()): Promise<Device> {
    const device = new Device(openid, server)
    const answer = await device.post('login', { code: `${openid}.${randomUUID()}` })
    device.token = answer.token
    return device
  }

  /** Sends a signed request; the envelope can be given otherwise. */
  ask(path: string, fields: object = {}, given: Record<string, unknown> = {}) {
    const envelope = { openid: this.openid, platform: 'WX', ts: ++now, ...given }
    const text = `openid=${envelope.openid}platform=${envelope.platform}ts=${envelope.ts}${key}`
    const sign = createHash('md5').update(text).digest('hex')
    return this.post(path, { ...envelope, sign, ...fields, ...('sign' in given && { sign: given.sign }) })
  }

  async post(path: string, body: unknown) {
    const headers = { Authorization: `Bearer ${this.token}` }
    const request = { method: 'POST', headers, body: JSON.stringify(body) }
    return (await this.server.request(`/vemo2/WX/${path}`, request)).json()
  }

  upload(saveCnt: number, fields: object = {}) {
    return this.ask('uploadUserData', { data: saveOf(saveCnt), ...fields })
  }

  async load() {
    return (await this.ask('getUserData')).data.data
  }

  diamonds(kind: 'add' | 'use', amount: unknown, more: object = {}, ts = ++now) {
    const data = { [`${kind}Value`]: amount, type: 'gift', curValue: 1_000_000, resetCount: 0, ...more }
    return this.ask(`verify/${kind}Diamond`, { data }, { ts })
  }
}

const saveOf = (saveCnt: number, resetCnt = 0) => ({
  saveCnt,
  resetCnt,
  user: { coin: saveCnt, name: '澜"屿' },
})

describe.each(databases)('with $name', ({ open, isMissing }) => {
  beforeAll(async () => {
    if (!isMissing) database = await open()
  }, 60_000)
  afterAll(() => database?.close())
  beforeEach(context => {
    now = start
    if (isMissing) context.skip()
  })

  test('a player finds the save again, on any server and after another login', async () => {
    const first = await Device.login()
    expect(await first.ask('getUserData')).toEqual({ code: 2, data: {} })
    expect(await first.upload(5)).toEqual({ code: 0 })
    const next = await Device.login(first.openid)
    expect(await next.ask('getUserData')).toEqual({ code: 0, data: { data: saveOf(5) } })
  })

  test('an upload that is overtaken never takes the place of a later save', async () => {
    const device = await Device.login()
    await device.upload(7)
    expect(await device.upload(6)).toEqual({ code: 0 })
    expect(await device.load()).toEqual(saveOf(7))
    // After a reset the writes may count from anywhere.
    const copy = { resetGameData: saveOf(7) }
    await device.ask('uploadUserData', { data: saveOf(2, 1), ...copy })
    await device.upload(900)
    expect(await device.load()).toEqual(saveOf(2, 1))
    const kept = await database.query('select kind, save from snapshot where player = $1', [
      `WX/${device.openid}`,
    ])
    expect(kept).toEqual([{ kind: 'reset', save: JSON.stringify(saveOf(7)) }])
  })

  test('the device that has logged in last plays; another one is told so and changes nothing', async () => {
    const old = await Device.login()
    await old.upload(5)
    const next = await Device.login(old.openid)
    for (const path of ['uploadUserData', 'online/checkState', 'verify/addDiamond', 'getUserData']) {
      expect(await old.ask(path, { data: saveOf(9) })).toEqual({ code: -20 })
    }
    expect(await next.ask('online/checkState')).toEqual({ code: 0 })
    expect(await next.load()).toEqual(saveOf(5))
  })

  test('an upload that arrives while another device logs in changes nothing any more', async () => {
    const first = await Device.login()
    await first.upload(5)
    const query: Database['query'] = async (sql, values) => {
      if (sql.startsWith('update player set save')) await Device.login(first.openid)
      return database.query(sql, values)
    }
    const late = await Device.login(first.openid, newServer({ database: { ...database, query } }))
    expect(await late.upload(9)).toEqual({ code: -20 })
    expect(await (await Device.login(first.openid)).load()).toEqual(saveOf(5))
  })

  test('nobody gets at the save of somebody else, or in without a login', async () => {
    const victim = await Device.login()
    await victim.upload(5)
    const other = await Device.login()
    const asVictim = { openid: victim.openid }
    expect((await other.ask('getUserData', {}, asVictim)).code).toBeLessThan(0)
    expect((await other.ask('uploadUserData', { data: saveOf(99) }, asVictim)).code).toBeLessThan(0)
    other.token = ''
    expect(await other.ask('getUserData')).toEqual({ code: -98 })
    expect(await victim.load()).toEqual(saveOf(5))
  })

  test.each([
    ['a wrong signature', { sign: 'f'.repeat(32) }],
    ['no time', { ts: null }],
    ['a time long ago', { ts: start - 2 * day }],
    ['a time far ahead', { ts: start + 2 * day }],
    ['a player id that is no text', { openid: { length: 1 } }],
  ])('a request with %s is refused', async (_what, envelope) => {
    expect(await (await Device.login()).ask('getUserData', {}, envelope)).toEqual({ code: -98 })
  })

  test('what is no whole save is refused, and the stored one stays', async () => {
    const device = await Device.login()
    await device.upload(5)
    const broken = [
      null,
      'text',
      [],
      {},
      { user: null },
      { ...saveOf(6), saveCnt: '6' },
      { ...saveOf(6), resetCnt: 1e99 },
    ]
    for (const data of broken) expect(await device.ask('uploadUserData', { data })).toEqual({ code: -2 })
    expect(await device.post('uploadUserData', null)).toEqual({ code: -2 })
    expect(await device.load()).toEqual(saveOf(5))
  })

  test('the log of currency changes is kept for the support desk', async () => {
    const device = await Device.login()
    const send = (data: unknown) => device.ask('consume/upload', { data })
    const log = { 20260105: [{ type: 3, count: 5 }] }
    expect(await send({ currencyChangeData: log })).toEqual({ code: 0 })
    expect(await send({ currencyChangeData: 'rubbish' })).toEqual({ code: -2 })
    const kept = await database.query('select kind, save from snapshot where player = $1', [
      `WX/${device.openid}`,
    ])
    expect(kept).toEqual([{ kind: 'currency', save: JSON.stringify(log) }])
  })

  test('a ban comes with the save; it can be made longer, not shorter', async () => {
    const device = await Device.login()
    const ban = (end: unknown) => device.ask('executeBan', { data: { banData: [7, end, '2|0|0'] } })
    expect(await ban('2026-02-01 00:00:00')).toMatchObject({ code: 0 })
    await ban('2026-01-01 00:00:00')
    expect(await ban("2027'; drop table player")).toEqual({ code: -2 })
    expect((await device.ask('getUserData')).data.isBanDate).toEqual([7, '2026-02-01 00:00:00', '2|0|0'])
  })

  test('players get the mails to everybody and their own, and hear of no others', async () => {
    const [one, other] = [await Device.login(), await Device.login()]
    const write = (id: string, player: string | null, title: string) =>
      database.query('insert into mail values ($1, $2, $3)', [id, player, JSON.stringify({ type: 2, title })])
    await write('501', null, '台风过去了')
    await write('502', `WX/${one.openid}`, '给您的补偿')
    const everybody = { 501: { type: 2, title: '台风过去了' } }
    const own = { 502: { type: 2, title: '给您的补偿', openid: [one.openid] } }
    expect(await one.ask('mail/getMailList')).toEqual({ code: 0, data: { ...everybody, ...own } })
    expect(await other.ask('mail/getMailList')).toEqual({ code: 0, data: everybody })
  })

  test('diamonds are counted by the server, whatever balance it is told', async () => {
    const device = await Device.login()
    expect(await device.diamonds('add', 5)).toEqual({ code: 0, data: 35 })
    expect(await device.diamonds('use', 20)).toEqual({ code: 0, data: 15 })
    expect(await device.diamonds('use', 16)).toEqual({ code: 1, data: 15 })
    for (const amount of [0, -5, 1.5, 1e9, '5', null, Number.NaN]) {
      expect(await device.diamonds('add', amount)).toEqual({ code: -2 })
      if (amount !== 1e9) expect(await device.diamonds('use', amount)).toEqual({ code: -2 })
    }
    expect(await device.diamonds('add', 1, { resetCount: 1 })).toEqual({ code: 0, data: 31 })
    expect(await device.diamonds('add', 1, { resetCount: 0 })).toEqual({ code: 0, data: 32 })
  })

  test('a change that comes again counts once, also as a late grant', async () => {
    const device = await Device.login()
    const ts = ++now
    const late = (...flowing: unknown[]) => device.ask('verify/flowingDiamond', { data: { flowing } })
    for (let time = 0; time < 3; time++) {
      expect(await device.diamonds('add', 5, {}, ts)).toEqual({ code: 0, data: 35 })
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
    expect(await device.diamonds('use', 43, {}, ts)).toEqual({ code: 0, data: 0 })
    expect(await device.diamonds('use', 43, {}, ts)).toEqual({ code: 0, data: 0 })
  })

  test('a day has its limit, which starting anew does not lift', async () => {
    const device = await Device.login()
    await device.diamonds('add', 10_000)
    expect(await device.diamonds('add', 10_000)).toEqual({ code: 1, data: 10_030 })
    expect(await device.diamonds('add', 9_970)).toEqual({ code: 0, data: 20_000 })
    expect(await device.diamonds('use', 1, { resetCount: 1 })).toEqual({ code: 1, data: 0 })
    now += day
    expect(await device.diamonds('add', 10_000)).toEqual({ code: 0, data: 10_000 })
  })

  test('grants that arrive together all count', async () => {
    const device = await Device.login()
    await Promise.all(Array.from({ length: 50 }, () => device.diamonds('add', 2)))
    expect(await device.diamonds('add', 1)).toEqual({ code: 0, data: 131 })
  })

  test('of 10,000 uploads from 100 players at once the last save of each is kept whole', async () => {
    const servers = [newServer(), newServer()]
    const players = await Promise.all(
      Array.from({ length: 100 }, (_, index) => Device.login(undefined, servers[index % 2])),
    )
    const counts = Array.from({ length: 100 }, (_, index) => index + 1)
    await Promise.all(
      players.map(async player => {
        // They arrive in any order: each player's last one is not the last to be written.
        const order = counts.toSorted((a, b) => ((a * 37) % 101) - ((b * 37) % 101))
        const answers = await Promise.all(order.map(count => player.upload(count)))
        expect(answers.filter(answer => answer.code !== 0)).toEqual([])
      }),
    )
    expect(await Promise.all(players.map(player => player.load()))).toEqual(players.map(() => saveOf(100)))
  }, 60_000)
})
