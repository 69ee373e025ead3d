import { createServer, type Socket } from 'node:net'
import { expect, test } from 'vitest'
import { openDatabase } from './database'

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
