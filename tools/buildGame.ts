import { spawn } from 'node:child_process'
import { existsSync, renameSync, rmSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'
import { buildContent } from './content/build'
import { codeLicenses, writeLicenses } from './licenses'
import { serversFor } from './servers'
import { shrinkTexts } from './shrinkTexts'

/** The builds of the game: for the page, and for the two mini-game hosts. */
const channels = ['Web', 'WX', 'QQ']

export function distOf(channel: string): string {
  return `dist/${channel}`
}

interface Options {
  /** The folder for the build. What is there stays until the new build is complete. */
  folder?: string
  /** The server that a host's build asks if its settings name none. */
  server?: string
}

/** Builds the content and the game as players of this channel get it. */
export async function buildGame(
  channel: string,
  { folder = distOf(channel), server }: Options = {},
): Promise<void> {
  if (!channels.includes(channel))
    throw new Error(`There is no channel "${channel}", only ${channels.join(', ')}`)
  Object.assign(process.env, serversFor(process.env, server), { VITE_CHANNEL: channel })
  await buildContent({ publish: true })
  await findFirstView()
  const outDir = `${folder}.new`
  await build({
    logLevel: 'warn',
    build: { outDir, emptyOutDir: true, license: { fileName: codeLicenses } },
  })
  writeLicenses(outDir)
  await shrinkTexts(outDir)
  putInPlace(outDir, folder)
}

/** Replaces the old build. Servers in this process always find one: nothing runs between the renames. */
function putInPlace(built: string, folder: string): void {
  const old = `${folder}.old`
  rmSync(old, { recursive: true, force: true })
  if (existsSync(folder)) renameSync(folder, old)
  renameSync(built, folder)
  rmSync(old, { recursive: true, force: true })
}

/** Plays the start once, in a process of its own: see `first/make.ts`. */
async function findFirstView(): Promise<void> {
  const maker = fileURLToPath(new URL('first/make.ts', import.meta.url))
  // The first view of the browser's build does for all channels.
  const env = { ...process.env, VITE_CHANNEL: 'Web' }
  const child = spawn(process.execPath, [...process.execArgv, maker], { stdio: 'inherit', env })
  const code = await new Promise(done => child.once('exit', done))
  if (code !== 0) throw new Error('The game does not start: its first view has not been found.')
}
