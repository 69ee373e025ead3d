import { createHash } from 'node:crypto'
import {
  accessSync,
  constants,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  renameSync,
  rmdirSync,
  rmSync,
  unlinkSync,
} from 'node:fs'
import { createConnection, createServer } from 'node:net'
import { dirname, join, resolve } from 'node:path'
import { setImmediate as pause, setTimeout as wait } from 'node:timers/promises'
import { PGlite } from '@electric-sql/pglite'
import pg from 'pg'
import { DurableFolder, durable, prepareDatabase } from './DurableFolder'
import { checkRoom, keepTidy } from './diskRoom'
import { schema } from './schema'

export interface Queries {
  query<Row>(sql: string, values?: unknown[]): Promise<Row[]>
}

/** What the server remembers. Every server on the same database sees the same players. */
export interface Database extends Queries {
  /** Runs queries that take effect all together or not at all. */
  transaction<T>(work: (queries: Queries) => Promise<T>): Promise<T>
  close(): Promise<void>
}

/**
 * How long a query or a new connection to PostgreSQL may take. Without a limit, a database machine that dies
 * silently would keep all players out for a quarter of an hour, even if another one has taken over.
 */
const maxWaitMs = 30_000

/** Opens the PostgreSQL at `url`, or else the embedded database in `folder`, or else one in memory. */
export async function openDatabase(at: { url?: string; folder?: string } = {}): Promise<Database> {
  // Without a limit: changing the tables may have to wait for a backup.
  const database = at.url ? connect(at.url, 0) : await embed(at.folder)
  await database.transaction(complete)
  if (!at.url) return database
  await database.close()
  return connect(at.url, maxWaitMs)
}

/**
 * Creates and upgrades the tables, once for each version of the schema. A change to a table waits for all who
 * read it, even a backup, and all players wait behind it. So it soon gives up, is rolled back, and is tried
 * again later.
 */
async function complete({ query }: Queries): Promise<void> {
  const version = createHash('md5').update(schema.join()).digest('hex')
  // Asked before the lock, so that a server of this version can start again while a newer one waits.
  const [table] = await query<{ name: string | null }>("select to_regclass('schema_version') as name")
  if (table?.name && (await query('select id from schema_version where id = $1', [version])).length > 0)
    return
  // Servers that start at the same moment take turns, however long that takes.
  await query('set local lock_timeout = 0')
  await query('select pg_advisory_xact_lock(7151)')
  await query('create table if not exists schema_version (id text primary key)')
  const sql = 'insert into schema_version values ($1) on conflict do nothing returning id'
  const isNew = (await query(sql, [version])).length > 0
  if (!isNew) return
  // Longer than one second, after which PostgreSQL cancels an automatic vacuum that is in the way.
  await query("set local lock_timeout = '1500ms'")
  await query('savepoint unchanged')
  for (let isTold = false; ; isTold = true) {
    try {
      for (const statement of schema) await query(statement)
      return
    } catch (error) {
      if (!lockErrorCodes.has((error as { code?: string }).code)) throw error
      await query('rollback to unchanged')
    }
    if (!isTold)
      console.warn(
        'Somebody reads the database for long, such as a backup: the server starts once that has ended',
      )
    await wait(5000)
  }
}

/** PostgreSQL's codes for a lock that timed out, and for a deadlock. */
const lockErrorCodes = new Set<unknown>(['55P03', '40P01'])

function connect(url: string, maxWaitMs: number): Database {
  const pool = new pg.Pool({
    connectionString: url,
    query_timeout: maxWaitMs,
    connectionTimeoutMillis: maxWaitMs,
    // PostgreSQL gives up first. Otherwise queries that wait for a locked table would stay there, while others
    // follow on new connections, until it takes no more of them.
    onConnect: client => client.query(`set statement_timeout = ${0.9 * maxWaitMs}`),
  })
  let isBroken = false
  // The pool replaces a connection that breaks while it is idle.
  pool.on('error', error => {
    if (!pool.ending) console.warn('A connection to the database has broken:', error.message)
  })
  pool.on('connect', client => {
    if (isBroken) console.warn('The database can be reached again')
    isBroken = false
    // A connection that breaks within a transaction fails its queries, but also emits an error, which would
    // end the server without this listener.
    client.on('error', () => {
      isBroken = true
    })
  })
  const on = (client: pg.Pool | pg.PoolClient): Queries => ({
    query: async (sql, values) => (await client.query(sql, values)).rows,
  })
  return {
    ...on(pool),
    async transaction(work) {
      const client = await pool.connect()
      let failure: Error | undefined
      try {
        await client.query('begin')
        const result = await work(on(client))
        await client.query('commit')
        return result
      } catch (error) {
        failure = error as Error
        throw error
      } finally {
        // After a failure this closes the connection, and PostgreSQL takes everything back.
        client.release(failure)
      }
    },
    close: () => pool.end(),
  }
}

async function embed(folder?: string): Promise<Database> {
  const unlock = folder ? await lock(folder) : () => {}
  if (folder) {
    checkRoom(folder, true)
    await prepareDatabase(folder)
  }
  // A checkpoint shortens the log to this size. Without the last setting, a vacuum after 150 million changes would copy
  // the whole database to the log, at once.
  const sizes = ['max_wal_size=64MB', 'min_wal_size=32MB', 'vacuum_freeze_min_age=0']
  // Otherwise each checkpoint writes a new file, and breaks the database if the disk has no room for it.
  const unused = ['max_active_replication_origins=0']
  const settings = [...sizes, ...unused, ...(folder ? durable : [])]
  const startParams = [...PGlite.defaultStartParams, ...settings.flatMap(setting => ['-c', setting])]
  const engine = await PGlite.create({ fs: folder ? new DurableFolder(folder) : undefined, startParams })
  const stopTidying = folder ? await keepTidy(engine, folder) : () => {}
  const on = (client: Pick<PGlite, 'query'>): Queries => ({
    async query<Row>(sql: string, values?: unknown[]) {
      // The embedded database runs in this process and never yields: without a pause, other requests would
      // wait until all queries are done.
      await pause()
      if (folder) checkRoom(folder)
      return (await client.query<Row>(sql, values)).rows
    },
  })
  return {
    ...on(engine),
    transaction: work => engine.transaction(tx => work(on(tx))),
    async close() {
      stopTidying()
      await engine.close()
      unlock()
    },
  }
}

/**
 * A second server in its folder would ruin the embedded database. So the first one listens on a socket beside
 * it, which stops answering when its process ends. The socket is in a folder of its own: of servers that start
 * together only one can rename its folder to the common name, since that can replace an empty folder, but not
 * one with a socket in it.
 */
async function lock(folder: string): Promise<() => void> {
  const taken = new Error(`Another server uses ${folder}: stop that one, or let both share a DATABASE_URL`)
  const holder = createServer(socket => socket.destroy()).unref()
  const listen = (at: string) => new Promise<void>((done, fail) => holder.on('error', fail).listen(at, done))
  mkdirSync(dirname(folder), { recursive: true })
  accessSync(dirname(folder), constants.W_OK)
  if (process.platform === 'win32') {
    // Windows gives a pipe to one process only, and removes it with that.
    await listen(`\\\\.\\pipe\\${resolve(folder)}`).catch(error => {
      throw error.code === 'EADDRINUSE' ? taken : error
    })
    return () => holder.close()
  }

  const lockPath = `${folder}.lock`
  for (const socket of socketsAt(lockPath)) {
    if (await answers(socket)) throw taken
    // Left behind by a server that was killed. Another one that starts may have removed it already.
    try {
      unlinkSync(socket)
    } catch {}
  }
  const own = mkdtempSync(`${lockPath}-`)
  // The random part. No socket ever has the name of an earlier one, so nobody removes a new one as a dead one.
  const name = own.slice(-6)
  try {
    await listen(join(own, name))
    // Node 20 cuts off a path that is too long for a socket.
    accessSync(join(own, name))
    renameSync(own, lockPath)
  } catch (error) {
    holder.close()
    rmSync(own, { recursive: true, force: true })
    throw (error as NodeJS.ErrnoException).syscall === 'rename' ? taken : error
  }
  return () => {
    // The next server may put its own folder there in between.
    try {
      unlinkSync(join(lockPath, name))
      rmdirSync(lockPath)
    } catch {}
    holder.close()
  }
}

function socketsAt(lockPath: string): string[] {
  try {
    return readdirSync(lockPath).map(name => join(lockPath, name))
  } catch (error) {
    // Earlier versions had a single socket in place of the folder.
    return (error as NodeJS.ErrnoException).code === 'ENOTDIR' ? [lockPath] : []
  }
}

function answers(socketPath: string): Promise<boolean> {
  return new Promise(done => {
    const socket = createConnection(socketPath, () => {
      socket.destroy()
      done(true)
    })
    // EAGAIN: there is a server, but it is too busy to take the connection.
    socket.once('error', (error: NodeJS.ErrnoException) => done(error.code === 'EAGAIN'))
  })
}
