import { randomBytes } from 'node:crypto'
import { once } from 'node:events'
import {
  fsyncSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  renameSync,
  rmSync,
  type StatsFs,
  statfsSync,
} from 'node:fs'
import { createServer, type Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { openDatabase } from './database'
import { hasPostgres, startPostgres } from './testing/databases'

vi.mock('node:fs', async original => {
  const real = await original<typeof import('node:fs')>()
  return { ...real, fsyncSync: vi.fn(real.fsyncSync), statfsSync: vi.fn(real.statfsSync) }
})

/** A fake PostgreSQL server that answers just enough for transactions without values. */
async function standIn() {
  const connections = new Set<Socket>()
  const silent = new WeakSet<Socket>()
  const message = (type: string, body: string) => {
    const length = Buffer.alloc(4)
    length.writeInt32BE(body.length + 4)
    return Buffer.concat([Buffer.from(type), length, Buffer.from(body, 'latin1')])
  }
  const ready = message('Z', 'I')
  const server = createServer(socket => {
    connections.add(socket)
    socket.once('data', () => {
      socket.write(Buffer.concat([message('R', '\0\0\0\0'), ready]))
      socket.on('data', () => {
        if (!silent.has(socket)) socket.write(Buffer.concat([message('C', 'SELECT 0\0'), ready]))
      })
    })
  })
  await new Promise<void>(done => server.listen(0, '127.0.0.1', done))
  const { port } = server.address() as { port: number }
  return {
    url: `postgres://game@127.0.0.1:${port}/game`,
    breakConnections() {
      for (const socket of connections) socket.destroy()
      connections.clear()
    },
    /** What is connected by now never hears of it again, as if the machine had died and another one were here. */
    silenceConnections() {
      for (const socket of connections) silent.add(socket)
    },
    close: () => server.close(),
  }
}

test('a connection that breaks during a transaction fails only that transaction', async () => {
  const postgres = await standIn()
  const database = await openDatabase({ url: postgres.url })
  const broken = database.transaction(async ({ query }) => {
    await query('select 1')
    postgres.breakConnections()
    // The connection breaks while it is idle.
    await new Promise(resolve => setTimeout(resolve, 100))
    await query('select 2')
  })
  await expect(broken).rejects.toThrow()
  expect(await database.transaction(({ query }) => query('select 3'))).toEqual([])
  await database.close()
  postgres.close()
})

test('queries to a database that dies silently fail within 30 s, and later ones work again', async () => {
  const postgres = await standIn()
  const database = await openDatabase({ url: postgres.url })
  await Promise.all([1, 2].map(() => database.query('select 1')))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  postgres.silenceConnections()
  const lost = [database.query('select 2'), database.transaction(({ query }) => query('select 3'))]
  const ends = Promise.allSettled(lost)
  await vi.advanceTimersByTimeAsync(30_000)
  expect((await ends).map(({ status }) => status)).toEqual(['rejected', 'rejected'])
  expect(await database.transaction(({ query }) => query('select 4'))).toEqual([])
  await database.close()
  postgres.close()
})

test.skipIf(!hasPostgres)('a server can restart while the upgrade by a newer one waits', async () => {
  const postgres = await startPostgres('fsync=off', 'lock_timeout=1000')
  onTestFinished(() => postgres.close())
  const first = await openDatabase({ url: postgres.url })
  const start = first.transaction(async ({ query }) => {
    await query('select count(*) from player')
    await query('select pg_advisory_xact_lock(7151)')
    return (await openDatabase({ url: postgres.url })).close()
  })
  await expect(start).resolves.toBeUndefined()
  await first.close()
})

test.skipIf(!hasPostgres)(
  'a schema upgrade that waits for a long transaction does not block other queries for long',
  async () => {
    const postgres = await startPostgres('fsync=off', 'lock_timeout=4000')
    onTestFinished(() => postgres.close())
    const told = vi.spyOn(console, 'warn').mockImplementation(() => {})
    const first = await openDatabase({ url: postgres.url })
    await first.query('delete from schema_version')
    const starts = await first.transaction(async ({ query }) => {
      await query('select count(*) from player')
      const started = [1, 2].map(() => openDatabase({ url: postgres.url }))
      const held = "select 1 from pg_locks where not granted and locktype = 'relation'"
      await vi.waitFor(async () => expect(await query(held)).toHaveLength(1), 10_000)
      // `lock_timeout` makes this query fail if the upgrades that wait hold it up for more than 4 s.
      await first.query('select count(*) from player')
      await vi.waitFor(() => expect(told).toHaveBeenCalledOnce())
      return started
    })
    for (const start of starts) await (await start).close()
    expect(await first.query('select * from schema_version')).toHaveLength(1)
    await first.close()
  },
  60_000,
)

test('the embedded database keeps its data after a restart, and serves one server at a time', async () => {
  const folder = join(mkdtempSync(join(tmpdir(), 'data-')), 'game')
  // Left behind by a first start that was cut off.
  for (const rest of ['base/1', 'unfinished/base']) mkdirSync(join(folder, rest), { recursive: true })
  vi.mocked(fsyncSync).mockClear()
  const first = await openDatabase({ folder })
  const waitsAtFirst = vi.mocked(fsyncSync).mock.calls.length
  const room = vi.mocked(statfsSync).mockReturnValue({ bavail: 1000, bsize: 4096 } as StatsFs)
  await expect(first.query('select 1')).rejects.toThrow(`The disk with ${folder} is full`)
  room.mockReset()
  vi.mocked(fsyncSync).mockClear()
  await first.query("insert into player (id, session) values ('WX/anna', '')")
  expect(fsyncSync, 'a power cut would lose the player').toHaveBeenCalled()
  await expect(openDatabase({ folder })).rejects.toThrow('Another server')
  await first.close()
  const files = readdirSync(folder, { recursive: true })
  // The tables add a few files.
  expect(waitsAtFirst, 'a power cut would ruin a new database').toBeGreaterThan(0.9 * files.length)
  vi.mocked(fsyncSync).mockClear()
  const second = await openDatabase({ folder })
  const waits = vi.mocked(fsyncSync).mock.calls.length
  expect(waits, 'a power cut would ruin a copied database').toBeGreaterThan(files.length)
  expect(await second.query('select id from player')).toEqual([{ id: 'WX/anna' }])
  await second.close()
  rmSync(join(folder, 'PG_VERSION'))
  const left = readdirSync(folder, { recursive: true })
  await expect(openDatabase({ folder }), 'a damaged folder would be replaced').rejects.toThrow('PG_VERSION')
  expect(readdirSync(folder, { recursive: true })).toEqual(left)
})

test('a server ends when its disk fails, instead of confirming what may be lost', async () => {
  const folder = join(mkdtempSync(join(tmpdir(), 'data-')), 'game')
  const database = await openDatabase({ folder })
  const exit = vi.spyOn(process, 'exit').mockReturnValue(undefined as never)
  const told = vi.spyOn(console, 'error').mockReturnValue()
  onTestFinished(() => void vi.restoreAllMocks())
  vi.mocked(fsyncSync).mockImplementationOnce(() => {
    throw new Error('EIO: i/o error, fsync')
  })
  await database.query("insert into player (id, session) values ('WX/anna', '')")
  expect(exit).toHaveBeenCalledWith(1)
  expect(told.mock.calls.join()).toContain('EIO')
  await database.close()
})

test('when several servers start at the same moment, only one opens the embedded database', async () => {
  const folder = join(mkdtempSync(join(tmpdir(), 'data-')), 'game')
  // A server of an earlier version was killed, and has left its socket.
  const killed = createServer().listen(`${folder}.old`)
  await once(killed, 'listening')
  renameSync(`${folder}.old`, `${folder}.lock`)
  killed.close()
  const starts = await Promise.allSettled([1, 2, 3].map(() => openDatabase({ folder })))
  const opened = starts.flatMap(start => (start.status === 'fulfilled' ? [start.value] : []))
  expect(opened).toHaveLength(1)
  await opened[0]!.close()
  expect(readdirSync(dirname(folder))).toEqual(['game'])
})

test('uploads make neither the embedded database nor its log of changes grow for ever', async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const database = await openDatabase({ folder: join(mkdtempSync(join(tmpdir(), 'data-')), 'game') })
  await database.query("insert into player (id, session) values ('WX/anna', '')")
  for (let second = 0; second < 18; second++) {
    await database.query('update player set save = $1', [randomBytes(2_500_000).toString('hex')])
    vi.advanceTimersByTime(1000)
  }
  const [left] = await database.query<{ table: number; log: number; unfrozen: number }>(
    `select pg_total_relation_size('player')::integer as table,
      (pg_current_wal_lsn() - redo_lsn)::integer as log,
      (select sum(relallvisible - relallfrozen)::integer from pg_class) as unfrozen from pg_control_checkpoint()`,
  )
  await database.close()
  expect(left!.table).toBeLessThan(80_000_000)
  expect(left!.log).toBeLessThan(80_000_000)
  // What is left for later goes through the log all at once.
  expect(left!.unfrozen).toBe(0)
})
