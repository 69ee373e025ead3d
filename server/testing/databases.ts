import { spawn, spawnSync } from 'node:child_process'
import { chownSync, existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'
import { type Database, openDatabase } from '../database'

/** The user and group "nobody": PostgreSQL refuses to be run by root. */
const nobody = 65534

/** The databases that the server must work with, each empty and for one test file. */
export const databases: { name: string; isMissing?: boolean; open(): Promise<Database> }[] = [
  { name: 'the embedded database', open: () => openDatabase() },
  { name: 'a PostgreSQL', isMissing: !programs(), open: () => openPostgres('fsync=off') },
]

/** The folder with PostgreSQL's programs, if this machine has them. */
function programs(): string | undefined {
  const debian = '/usr/lib/postgresql'
  const versions = existsSync(debian) ? readdirSync(debian).map(version => join(debian, version, 'bin')) : []
  const folders = [...(process.env.PATH ?? '').split(delimiter), ...versions]
  return folders.find(folder => ['initdb', 'postgres'].every(name => existsSync(join(folder, name))))
}

/** Starts a PostgreSQL that is gone when it is closed. */
export async function openPostgres(...given: string[]): Promise<Database> {
  if (!programs()) throw new Error('There is no PostgreSQL on this machine')
  const folder = mkdtempSync(join(tmpdir(), 'pg-'))
  const isRoot = process.getuid?.() === 0
  if (isRoot) chownSync(folder, nobody, nobody)
  const user = { cwd: folder, ...(isRoot && { uid: nobody, gid: nobody }) }
  const data = join(folder, 'data')
  const made = spawnSync(join(programs()!, 'initdb'), ['-D', data, '-U', 'game', '-A', 'trust', '-N'], user)
  if (made.status !== 0) throw new Error(`initdb has failed: ${made.stderr}`)
  const settings = ['listen_addresses=', ...given].flatMap(setting => ['-c', setting])
  const server = spawn(join(programs()!, 'postgres'), ['-D', data, '-k', folder, ...settings], user)
  const ended = new Promise(resolve => server.once('exit', resolve))

  const database = await keepOpening(`postgres://game@localhost/postgres?host=${encodeURIComponent(folder)}`)
  return {
    ...database,
    async close() {
      await database.close()
      server.kill('SIGINT')
      await ended
      rmSync(folder, { recursive: true, force: true })
    },
  }
}

/** It takes a moment until the server listens. */
async function keepOpening(url: string, attempts = 100): Promise<Database> {
  try {
    return await openDatabase({ url })
  } catch (error) {
    if (attempts === 0) throw error
    await new Promise(resolve => setTimeout(resolve, 100))
    return keepOpening(url, attempts - 1)
  }
}
