import { fork } from 'node:child_process'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import type { Cashier } from '../../server/cashier'
import { type Database, openDatabase } from '../../server/database'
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
        else {
          const answer = Promise.resolve(cashier[message.call](message.about))
          const told = answer.then(
            answer => ({ answer }),
            error => ({ failure: error.message }),
          )
          server.send({ id: message.id, ...(await told) })
        }
      })
    })
    return { url: `http://127.0.0.1:${port}`, ended, server }
  }
  let running = await start()
  let restarting: ReturnType<typeof start> | undefined
  const database = insistent(await openDatabase({ url: postgres.url }))
  return {
    database,
    async request(path, options, disaster) {
      const headers = {
        ...options.headers,
        'x-now': `${host.now()}`,
        'x-disaster': JSON.stringify(disaster ?? null),
      }
      const asked = running
      try {
        return await fetch(asked.url + path, { ...options, headers })
      } catch (error) {
        const signal = await asked.ended
        if (signal !== 'SIGKILL') throw new Wrong(`The server has ended by itself: ${signal}`)
        // Several requests may have failed at once, but the server is started once.
        if (running === asked) restarting ??= start()
        running = (await restarting) ?? running
        restarting = undefined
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

/** A restart of PostgreSQL also breaks the test's own connections. The test only reads, so it retries. */
function insistent(database: Database): Database {
  const query: Database['query'] = async (sql, values) => {
    for (let tries = 10; ; tries--) {
      try {
        return await database.query(sql, values)
      } catch (error) {
        if (tries === 0) throw error
        await wait(500)
      }
    }
  }
  return { ...database, query }
}
