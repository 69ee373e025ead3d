import { mkdirSync } from 'node:fs'
import { channelsFrom } from '../server/channels'
import { type Database, openDatabase } from '../server/database'
import { serveGame } from '../server/serve'
import { buildGame, distOf } from './buildGame'
import { option } from './options'

const channel = option('channel', 'Web')
/** Without the host's own word anybody can log in as anybody. */
const isOpenToAll = channel !== 'Web' && !process.env.WX_LOGIN_URL
try {
  // The build needs the server's address, and the server a folder to serve.
  mkdirSync(distOf(channel), { recursive: true })
  const { url } = await serveGame({
    folder: distOf(channel),
    port: Number(option('port', '8080')),
    isLocal: isOpenToAll,
    channels: channelsFrom(process.env),
    // In the browser's own build the device alone keeps the save.
    database: channel === 'Web' ? undefined : await openPlayers(),
  })
  await buildGame(channel, url)
  console.log(`\n  澜屿 is open at ${url}\n`)
  if (isOpenToAll) {
    console.log('  Only this machine reaches it: without WX_LOGIN_URL anybody could log in as anybody.\n')
  }
} catch (error) {
  console.error((error as Error).message)
  process.exit(1)
}

function openPlayers(): Promise<Database> {
  return openDatabase({ url: process.env.DATABASE_URL, folder: 'data/players' })
}
