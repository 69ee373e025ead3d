import { fork } from 'node:child_process'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Cashier } from '../../server/cashier'
import { openDatabase } from '../../server/database'
import { startPostgres } from '../../server/testing/databases'
import type { Tables } from '../../src/framework/tables/Tables'
import { host } from '../../src/host/Host'
import { Wrong } from './Books'
import type { GameServer } from './GameServer'

/** What the process tells the test, and what it asks. */
export type Message =
  | { port: number }
  | { restart: number }
  | { call: 'balanceOf' | 'charge' | 'isPaid'; about: never; id: number }

/** The server as a process of its own, on a PostgreSQL. Both are really killed. */
export async function realServer(tables: Partial<Tables>, cashier: Cashier): Promise<GameServer> {
  const postgres = await startPostgres('fsync=off')
  const folder = mkdtempSync(join(tmpdir(), 'siege-'))
  const file = join(folder, 'tables.json')
  writeFileSync(file, JSON.stringify(tables))

  const start = async () => {
    const entry = join(import.meta.dirname, 'serverProcess.ts')
    const server = fork(entry, [postgres.url, file], { execArgv: ['--import', 'tsx'] })
    const ended = new Promise<string>(resolve =>
      server.once('exit', (code, signal) => resolve(signal ?? `${code}`)),
    )
    const port = await new Promise<number>((resolve, reject) => {
      ended.then(() => reject(new Error('The server does not start')))
      server.on('message', async (message: Message) => {
        if ('port' in message) resolve(message.port)
        else if ('restart' in message) server.send({ id: message.restart, answer: await postgres.restart() })
        else server.send({ id: message.id, answer: await cashier[message.call](message.about) })
      })
    })
    return { url: `http://127.0.0.1:${port}`, ended, server }
  }
  let running = await start()
  const database = await openDatabase({ url: postgres.url })
  return {
    database,
    async request(path, options, disaster) {
      const headers = {
        ...options.headers,
        'x-now': `${host.now()}`,
        'x-disaster': JSON.stringify(disaster ?? null),
      }
      try {
        return await fetch(running.url + path, { ...options, headers })
      } catch (error) {
        const signal = await running.ended
        if (signal !== 'SIGKILL') throw new Wrong(`The server has ended by itself: ${signal}`)
        running = await start()
        throw error
      }
    },
    async close() {
      running.server.kill('SIGKILL')
      await running.ended
      await database.close()
      await postgres.close()
      rmSync(folder, { recursive: true })
    },
  }
}
