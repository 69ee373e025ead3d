import { existsSync, statfsSync } from 'node:fs'
import { dirname } from 'node:path'
import type { PGlite } from '@electric-sql/pglite'

const megabyte = 1024 ** 2
/** The free disk space, in bytes, that the embedded database needs: it reserves some before it writes. */
const minFreeBytes = 64 * megabyte
/** What of it is left for starting and for freeing space. */
const spareBytes = minFreeBytes / 2
/** Unused space is freed whenever the log of changes has grown by this much, in bytes. */
const maxLogBytes = 64 * megabyte
/** On a disk with little room that happens earlier, but not for less than this. */
const minLogBytes = megabyte
/** Within this time the log of a busy server grows by a few megabytes. */
const checkIntervalMs = 250

/** On a full disk the embedded database retries for ever, so it is asked only while there is room. */
export function checkRoom(folder: string, isStarting = false): void {
  if (freeBytes(folder) < (isStarting ? spareBytes : minFreeBytes))
    throw new Error(`The disk with ${folder} is full: at least ${minFreeBytes / megabyte} MB must be free`)
}

/**
 * Frees the unused space of an embedded database now and again, which it doesn't do by itself. Returns a function that
 * ends that.
 */
export async function keepTidy(database: PGlite, folder: string): Promise<() => void> {
  let isVacuumed = false
  const tidy = async () => {
    const isDue = (await logBytes(database)) >= logLimit(folder)
    if (!isDue && isVacuumed) return
    // The first vacuum comes as soon as there is room: what is added until then makes it need more.
    const canVacuum = isVacuumed || (await hasRoomForFirstVacuum(database, folder))
    if ((!isDue && !canVacuum) || freeBytes(folder) < spareBytes) return
    // First the overwritten rows, then the log. The other way round the log would double: it gets a copy of each page
    // at its first change after a checkpoint.
    if (canVacuum) await database.exec('vacuum')
    else console.warn(`The disk with ${folder} has too little room to free the space of overwritten rows`)
    isVacuumed = canVacuum
    await database.exec('checkpoint')
  }
  let isTidying = false
  const check = async () => {
    if (isTidying) return
    isTidying = true
    try {
      await tidy()
    } catch (error) {
      console.error('The database could not free unused space:', (error as Error).message)
    }
    isTidying = false
  }
  await check()
  const checks = setInterval(check, checkIntervalMs).unref()
  return () => clearInterval(checks)
}

/** How much has been added to the log of changes since the last checkpoint. */
async function logBytes(database: PGlite): Promise<number> {
  const sql = 'select (pg_current_wal_lsn() - redo_lsn)::float as bytes from pg_control_checkpoint()'
  return (await database.query<{ bytes: number }>(sql)).rows[0]!.bytes
}

function logLimit(folder: string): number {
  return Math.min(maxLogBytes, Math.max(minLogBytes, (freeBytes(folder) - minFreeBytes) / 2))
}

/** The first vacuum after a start copies each page that changed since the last one to the log. */
async function hasRoomForFirstVacuum(database: PGlite, folder: string): Promise<boolean> {
  // Room that the log has reserved, and what was added since the last vacuum: of all other pages, the visibility map of
  // a table has two bits each.
  const sql = `select
    (select coalesce(sum(size), 0)::float from pg_ls_waldir()
      where name > pg_walfile_name(pg_current_wal_lsn())) as reserved,
    (select sum(pg_relation_size(oid)
      - 4096.0 * bit_count(coalesce(pg_read_binary_file(pg_relation_filepath(oid) || '_vm', true), '')))::float
      from pg_class where relkind in ('r', 't')) as added`
  const { reserved, added } = (await database.query<{ reserved: number; added: number }>(sql)).rows[0]!
  return freeBytes(folder) + reserved > spareBytes + 1.1 * added
}

function freeBytes(folder: string): number {
  // The folder may be a disk of its own.
  const { bavail, bsize } = statfsSync(existsSync(folder) ? folder : dirname(folder))
  return bavail * bsize
}
