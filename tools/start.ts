import { existsSync, mkdirSync, rmSync } from 'node:fs'
import { leaderboardTables } from '../content/social/leaderboards'
import { SimulatedCashier } from '../server/cashier'
import { channelsFrom } from '../server/channels'
import { openDatabase } from '../server/database'
import { Neighbours } from '../server/neighbours'
import { type Running, serveGame } from '../server/serve'
import { buildGame, distOf } from './buildGame'
import { loadTables } from './content/tables'
import { option } from './options'

const channel = option('channel', 'Web')
const port = option('port', '')
/** Serves what `npm run build` has built, as it is. */
const isBuilt = process.argv.includes('--built')
const portOptions = { folderAt, port: Number(port || 8080), isMovable: !port }
/** Whether players elsewhere can use the game: without a named server, it asks this machine. */
const isForOthers = isBuilt || !!process.env.VITE_GAME_SERVER

// Keeps the server running when nothing reads its output any more.
for (const stream of [process.stdout, process.stderr]) stream.on('error', () => {})
for (const kind of ['warn', 'error'] as const) {
  const write = console[kind]
  console[kind] = (...said) => write(new Date().toISOString(), ...said)
}
try {
  if (isBuilt && !existsSync(`${distOf(channel)}/index.html`))
    throw new Error(`There is no game in ${distOf(channel)}/: npm run build -- --channel ${channel}`)
  // The browser's build keeps saves on the device only.
  const { url, close, ...taken } = channel === 'Web' ? await serveGame(portOptions) : await servePlayers()
  const folder = folderAt(taken.port)
  const stop = async (signal: string) => {
    console.warn(`The server stops: ${signal}`)
    // Ends the server even if the database hangs.
    setTimeout(() => process.exit(1), 10_000)
    await close()
    // A port that was chosen by chance won't be used again, so its folder isn't needed.
    if (port === '0' && !isBuilt) rmSync(folder, { recursive: true })
    process.exit()
  }
  for (const signal of ['SIGTERM', 'SIGINT']) process.once(signal, stop)
  // The build contains the server's address.
  if (!isBuilt) await buildGame(channel, { folder, server: url })
  console.log(`\n  澜屿 is open at ${url}\n`)
  if (channel !== 'Web' && !process.env.WX_LOGIN_URL) {
    console.log('  Only this machine reaches it: without WX_LOGIN_URL anybody could log in as anybody.\n')
  } else if (channel !== 'Web' && !isForOthers) {
    console.log(`  The game asks ${url}, which players elsewhere can't reach: set VITE_GAME_SERVER.\n`)
  }
  if (channel === 'WX' && isBuilt && !process.env.VITE_WX_APP_ID) {
    console.log('  Without VITE_WX_APP_ID the server refuses a game that was built with one.\n')
  }
} catch (error) {
  console.error((error as Error).message)
  process.exit(1)
}

/** Each server has a folder of its own: none builds into what another one serves. */
function folderAt(port: number): string {
  const folder = isBuilt ? distOf(channel) : `${distOf(channel)}-${port}`
  mkdirSync(folder, { recursive: true })
  return folder
}

/** Without `WX_LOGIN_URL` everything is simulated: logins, payments and neighbours. */
async function servePlayers(): Promise<Running> {
  const { DATABASE_URL, WX_LOGIN_URL, VITE_WX_APP_ID } = process.env
  const channels = channelsFrom(process.env)
  const online = leaderboardTables(new Date())
  const written = await loadTables()
  const rules = { ...written, ...online }
  // The server sends current prices: a game that was built before a change sells for them after its next
  // start.
  const tables = new Map([['WX', { ...online, pay: written.pay }]])
  const database = await openDatabase({ url: DATABASE_URL, folder: 'data/players' }).catch(error => {
    throw DATABASE_URL ? new Error(`DATABASE_URL leads to no database: ${error.message}`) : error
  })
  const shared = { ...portOptions, channels, database, rules, tables }
  const simulated = WX_LOGIN_URL ? {} : { isLocal: true, cashier: new SimulatedCashier() }
  const { url, close, port } = await serveGame({ ...shared, ...simulated })
  const running = { url, port, close: () => close().then(() => database.close()) }
  if (WX_LOGIN_URL) return running

  const server = { request: (path: string, options: RequestInit) => fetch(new URL(path, url), options) }
  const neighbours = new Neighbours({ server, database, rules, key: VITE_WX_APP_ID, url })
  neighbours.start().catch(error => console.warn('The neighbours stay at home:', error.message))
  return running
}
