import { spawn, spawnSync } from 'node:child_process'
import { chownSync, existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'
import { type Database, openDatabase } from '../database'

/** The user and group "nobody": PostgreSQL refuses to be run by root. */
const nobody = 65534

export const hasPostgres = programs() !== undefined

/** The databases that the server must work with. Each test file opens an empty one. */
export const databases: { name: string; isMissing?: boolean; open(): Promise<Database> }[] = [
  { name: 'the embedded database', open: () => openDatabase() },
  { name: 'PostgreSQL', isMissing: !hasPostgres, open: () => openPostgres('fsync=off') },
]

/** The folder with PostgreSQL's programs, if this machine has them. */
function programs(): string | undefined {
  const debian = '/usr/lib/postgresql'
  const versions = existsSync(debian) ? readdirSync(debian).map(version => join(debian, version, 'bin')) : []
  const folders = [...(process.env.PATH ?? '').split(delimiter), ...versions]
  return folders.find(folder => ['initdb', 'postgres'].every(name => existsSync(join(folder, name))))
}

/** A PostgreSQL server whose data is deleted when it is closed. */
export interface Postgres {
  url: string
  /** Stops the server as a power cut would, and starts it again. */
  restart(): Promise<void>
  close(): Promise<void>
}

export async function startPostgres(...given: string[]): Promise<Postgres> {
  if (!hasPostgres) throw new Error('There is no PostgreSQL on this machine')
  const folder = mkdtempSync(join(tmpdir(), 'pg-'))
  const isRoot = process.getuid?.() === 0
  if (isRoot) chownSync(folder, nobody, nobody)
  const user = { cwd: folder, ...(isRoot && { uid: nobody, gid: nobody }) }
  const data = join(folder, 'data')
  const made = spawnSync(join(programs()!, 'initdb'), ['-D', data, '-U', 'game', '-A', 'trust', '-N'], user)
  if (made.status !== 0) throw new Error(`initdb has failed: ${made.stderr}`)
  const settings = ['listen_addresses=', ...given].flatMap(setting => ['-c', setting])
  const url = `postgres://game@localhost/postgres?host=${encodeURIComponent(folder)}`

  const start = async () => {
    const options = ['-D', data, '-k', folder, ...settings]
    // PostgreSQL would stop at the first messages that nobody reads.
    const server = spawn(join(programs()!, 'postgres'), options, { ...user, stdio: 'ignore' })
    const ended = new Promise(resolve => server.once('exit', resolve))
    await (await keepOpening(url)).close()
    return (signal: NodeJS.Signals) => {
      server.kill(signal)
      return ended
    }
  }
  let running = start()
  await running
  return {
    url,
    async restart() {
      running = running.then(end => end('SIGQUIT')).then(start)
      await running
    },
    async close() {
      // Waits for a restart that is under way.
      const end = await running
      await end('SIGINT')
      rmSync(folder, { recursive: true, force: true })
    },
  }
}

/** Opens a database on a PostgreSQL server of its own. */
export async function openPostgres(...given: string[]): Promise<Database> {
  const postgres = await startPostgres(...given)
  const database = await openDatabase({ url: postgres.url })
  return {
    ...database,
    async close() {
      await database.close()
      await postgres.close()
    },
  }
}

/** Retries until the server accepts connections. */
async function keepOpening(url: string, attempts = 100): Promise<Database> {
  try {
    return await openDatabase({ url })
  } catch (error) {
    if (attempts === 0) throw error
    await new Promise(resolve => setTimeout(resolve, 100))
    return keepOpening(url, attempts - 1)
  }
}
