import { mkdtempSync, type StatsFs, statfsSync } from 'node:fs'
import { createServer, type Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { openDatabase } from './database'
import { hasPostgres, startPostgres } from './testing/databases'

vi.mock('node:fs', async original => {
  const real = await original<typeof import('node:fs')>()
  return { ...real, statfsSync: vi.fn(real.statfsSync) }
})

/** As much of a PostgreSQL as transactions without values need. */
async function standIn() {
  const connections = new Set<Socket>()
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
      socket.on('data', () => socket.write(Buffer.concat([message('C', 'SELECT 0\0'), ready])))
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
    close: () => server.close(),
  }
}

test('a connection that breaks within a transaction costs this one only', async () => {
  const postgres = await standIn()
  const database = await openDatabase({ url: postgres.url })
  const broken = database.transaction(async ({ query }) => {
    await query('select 1')
    postgres.breakConnections()
    // Nobody asks anything in the moment in which it breaks.
    await new Promise(resolve => setTimeout(resolve, 100))
    await query('select 2')
  })
  await expect(broken).rejects.toThrow()
  expect(await database.transaction(({ query }) => query('select 3'))).toEqual([])
  await database.close()
  postgres.close()
})

test.skipIf(!hasPostgres)('a server starts while somebody reads the players for long', async () => {
  const postgres = await startPostgres('fsync=off', 'lock_timeout=1000')
  onTestFinished(() => postgres.close())
  const first = await openDatabase({ url: postgres.url })
  const start = first.transaction(async ({ query }) => {
    await query('select count(*) from player')
    return (await openDatabase({ url: postgres.url })).close()
  })
  await expect(start).resolves.toBeUndefined()
  await first.close()
})

test('the embedded database outlives its server, and has one at a time', async () => {
  const folder = join(mkdtempSync(join(tmpdir(), 'data-')), 'game')
  const first = await openDatabase({ folder })
  vi.mocked(statfsSync).mockReturnValueOnce({ bavail: 1000, bsize: 4096 } as StatsFs)
  await expect(first.query('select 1')).rejects.toThrow(`The disk with ${folder} is full`)
  await first.query("insert into player (id, session) values ('WX/anna', '')")
  await expect(openDatabase({ folder })).rejects.toThrow('Another server')
  await first.close()
  const second = await openDatabase({ folder })
  expect(await second.query('select id from player')).toEqual([{ id: 'WX/anna' }])
  await second.close()
  // A busy machine takes long to start three databases.
}, 120_000)
