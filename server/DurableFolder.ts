import {
  accessSync,
  closeSync,
  constants,
  existsSync,
  fstatSync,
  fsyncSync,
  mkdirSync,
  openSync,
  readdirSync,
  renameSync,
  rmdirSync,
  rmSync,
  statSync,
} from 'node:fs'
import { join } from 'node:path'
import { PGlite } from '@electric-sql/pglite'
import { NodeFS } from '@electric-sql/pglite/nodefs'

interface Module {
  NODEFS: { stream_ops: { fsync?(file: { nfd: number }): void } }
}

/** PGlite takes a folder with this file for a database. */
const mark = 'PG_VERSION'

/** Settings with which PostgreSQL waits for the disk. PGlite knows only this method. */
export const durable = ['fsync=on', 'wal_sync_method=fsync']

/**
 * The folder of the embedded database. By itself PGlite never waits until the disk has what it writes, so a power
 * cut would lose what players were told is stored, or even ruin the whole database.
 */
export class DurableFolder extends NodeFS {
  override async init(...given: Parameters<NodeFS['init']>): ReturnType<NodeFS['init']> {
    const { emscriptenOpts } = await super.init(...given)
    const wait = ({ NODEFS }: Module) => {
      NODEFS.stream_ops.fsync = ({ nfd }) => waitForDisk(nfd)
    }
    const preRun = [emscriptenOpts.preRun ?? [], wait as never].flat()
    const onAbort = (reason: unknown) => endServer(String(reason || 'it may be full'))
    return { emscriptenOpts: { ...emscriptenOpts, preRun, onAbort } }
  }
}

/** A system writes a changed file to its disk within ten minutes, and mostly within one. */
const maxUnwrittenMs = 900_000

/** Creates the database, if there is none, and waits until the disk has all of it: half a database would never start. */
export async function prepareDatabase(folder: string): Promise<void> {
  // An older server that didn't wait may have left it a moment ago, or somebody who copied a backup.
  if (existsSync(join(folder, mark))) settleAll(folder)
  else await createDatabase(folder)
  for (const name of ['.', '..']) settle(join(folder, name))
}

/** Creates it in a folder within its own, and moves it up once the disk has it. */
async function createDatabase(folder: string): Promise<void> {
  const unfinished = join(folder, 'unfinished')
  // Only what a start has left that was cut off may be replaced.
  if (!existsSync(unfinished) && existsSync(join(folder, 'global/pg_control')))
    throw new Error(`${folder} has players, but not its file ${mark}: put that back, or move the folder away`)
  // Nobody else on this machine may read or change the players.
  mkdirSync(unfinished, { recursive: true, mode: 0o700 })
  for (const name of readdirSync(unfinished)) rmSync(join(unfinished, name), { recursive: true })
  const engine = await PGlite.create(unfinished)
  await engine.close()
  settleAll(unfinished)
  for (const name of readdirSync(unfinished).filter(name => name !== mark)) {
    rmSync(join(folder, name), { recursive: true, force: true })
    renameSync(join(unfinished, name), join(folder, name))
  }
  settle(folder)
  renameSync(join(unfinished, mark), join(folder, mark))
  rmdirSync(unfinished)
}

/** Waits until the disk has everything in a folder. What changed long ago is there already. */
function settleAll(folder: string): void {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name)
    try {
      accessSync(path, constants.R_OK | constants.W_OK)
    } catch {
      // Not a part of the database, such as the "lost+found" of a disk.
      continue
    }
    if (entry.isDirectory()) settleAll(path)
    if (Date.now() - statSync(path).ctimeMs < maxUnwrittenMs) settle(path)
  }
}

/** Waits until the disk has a file, or the names in a folder. */
function settle(path: string): void {
  const file = openSync(path, statSync(path).isDirectory() ? 'r' : 'r+')
  waitForDisk(file)
  closeSync(file)
}

/** Errors of systems that can't wait for a folder, and needn't. */
const unable = new Set(['EPERM', 'EACCES', 'EBADF', 'EINVAL', 'ENOSYS', 'ENOTSUP'])

function waitForDisk(file: number): void {
  try {
    fsyncSync(file)
  } catch (error) {
    const { code = '', message } = error as NodeJS.ErrnoException
    if (unable.has(code) && fstatSync(file).isDirectory()) return
    endServer(message)
  }
}

/**
 * For when the disk fails, or is full in the middle of a change: what it still has is known only after a new start, and
 * PGlite, which can't end itself as PostgreSQL would, would hang for ever.
 */
function endServer(reason: string): never {
  console.error('The disk has failed, so the server ends. Start it again:', reason)
  process.exit(1)
}
