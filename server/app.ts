import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { serveStatic } from '@hono/node-server/serve-static'
import { type Context, Hono, type Next } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'
import { etag } from 'hono/etag'
import { HTTPException } from 'hono/http-exception'
import { secureHeaders } from 'hono/secure-headers'
import { type Path, readAsked } from '../src/data/contract/contract'
import { type Cashier, SimulatedCashier, withTimeout } from './cashier'
import { cashierRoutes } from './cashierRoutes'
import type { Database } from './database'
import { diamondRequests } from './diamonds'
import { giftRequests } from './gifts'
import { healthCheckOf } from './health'
import { invitationRequests } from './invitations'
import type { Rules } from './leaderboards'
import { mailRequests } from './mails'
import { paymentRequests } from './payments'
import { rankRequests } from './ranks'
import {
  type Channel,
  type Login,
  malformed,
  type PlayerRequest,
  playerOf,
  type Requests,
  readEnvelope,
  readJson,
  readToken,
  sessionOf,
  tokenFor,
  wrongSignature,
} from './requests'
import { saveRequests } from './saves'
import { Turns } from './Turns'

export interface ServerOptions {
  /** A built game to serve as well. */
  folder?: string
  /** Newer tables by "<channel>/<version>", or by the channel for all its versions. */
  tables?: ReadonlyMap<string, object>
  /** The channels whose players the server keeps, by the channel's name. */
  channels?: Readonly<Record<string, Channel>>
  /** Where the players are kept. A server that only serves files needs none. */
  database?: Database
  /** The tables that leaderboards, invitations, gifts and payments follow. */
  rules?: Rules
  /** The payment provider. */
  cashier?: Cashier
  now?: () => number
}

/** The handlers of all players' requests. Parts of the game with requests of their own add them here. */
const requests: Requests = {
  ...saveRequests,
  ...diamondRequests,
  ...mailRequests,
  ...rankRequests,
  ...invitationRequests,
  ...giftRequests,
  ...paymentRequests,
}

/** Some uploads hold a save twice. After years of play it has some 50 KB, more for those who pay. */
const maxBodySize = 4 * 1024 * 1024
/** For payments: room for the ids of some 19,000 orders. */
const maxPaymentBodySize = 512 * 1024
const maxLoginSize = 16 * 1024
/** Files whose names carry a hash of their content never change. */
const hashedFileName = /[.-][\w-]{8,10}\.\w+$/

/**
 * The game server: tells the time, hands out newer tables and keeps the players' saves. It remembers
 * everything in the database, so any number of servers can share one.
 */
export function createApp(options: ServerOptions = {}): Hono {
  const { folder, tables = new Map(), channels = {}, database, rules = {}, cashier } = options
  // Some clocks return fractions of a millisecond, which the database's integer columns refuse.
  const now = () => Math.floor((options.now ?? Date.now)())
  const app = new Hono()
  // HTTPS comes from a proxy, which is the place to decide how long browsers insist on it.
  app.use(secureHeaders({ strictTransportSecurity: false }))
  app.use(compress())
  app.onError((error, context) => {
    if (error instanceof HTTPException) return error.getResponse()
    console.error(context.req.path, error.message)
    return context.json({ msg: 'The server has failed' }, 500)
  })

  app.get('/time/timestamp', context => context.json(now()))

  const isHealthy = database ? healthCheckOf(database) : () => true
  /** For monitoring: 503 while nobody can play, because the database is away or the game isn't built yet. */
  app.get('/health', async context => {
    if (folder && !existsSync(join(folder, 'index.html'))) return context.json({ game: 'not built yet' }, 503)
    return (await isHealthy()) ? context.json({}) : context.json({ database: 'away' }, 503)
  })

  app.get('/config/vemo/:channel/:file', context => {
    const { channel, file } = context.req.param()
    return context.json(tables.get(`${channel}/${file.replace(/\.json$/, '')}`) ?? tables.get(channel) ?? {})
  })

  if (database)
    app.route(
      '/vemo2',
      gameRequests(channels, { database, rules, cashier: cashier && withTimeout(cashier) }, now),
    )
  if (cashier instanceof SimulatedCashier) app.route('/cashier', cashierRoutes(cashier))
  if (folder) {
    // Files without a hash get an ETag, so that a browser needn't download an unchanged one again.
    const compare = etag()
    app.use('*', (context, next) => (hashedFileName.test(context.req.path) ? next() : compare(context, next)))
    app.use(
      '*',
      serveStatic({
        root: folder,
        // Sends the compressed copies that the build has put beside texts.
        precompressed: true,
        onFound: (_path, context) => {
          const isLasting = hashedFileName.test(context.req.path)
          context.header('Cache-Control', isLasting ? 'public, max-age=31536000, immutable' : 'no-cache')
        },
      }),
    )
  }
  return app
}

/** What is known of a request before its body is read. */
interface PlayersRequests {
  Variables: { login: Login }
}

function gameRequests(
  channels: Readonly<Record<string, Channel>>,
  surroundings: Pick<PlayerRequest, 'database' | 'rules' | 'cashier'>,
  now: () => number,
): Hono<PlayersRequests> {
  const app = new Hono<PlayersRequests>()
  const { database } = surroundings
  const [turns, payments] = [new Turns(), new Turns()]
  const channelOf = (name: string) => (Object.hasOwn(channels, name) ? channels[name] : undefined)

  /** Compressing a short response takes longer than all else. With `Content-Length`, `compress` skips it. */
  app.use(async (context, next) => {
    await next()
    const text = await context.res.text()
    context.res = new Response(text, context.res)
    context.header('Content-Length', String(Buffer.byteLength(text)))
  })

  /** Gives the player a new token, which proves who asks from now on. The older one no longer does. */
  app.post('/:channel/login', bodyLimit({ maxSize: maxLoginSize }), async context => {
    const name = context.req.param('channel')
    const login = await context.req.json().catch(() => null)
    const openid = typeof login?.code === 'string' && (await channelOf(name)?.identify(login.code))
    if (!openid) return context.json({ msg: 'This login is not known' }, 400)
    const token = tokenFor(openid)
    const player = playerOf(name, openid)
    const sql = `insert into player (id, session, since) values ($1, $2, $3)
      on conflict (id) do update set session = excluded.session`
    await turns.take(player, () => database.query(sql, [player, sessionOf(token), now()]))
    return context.json({ openid, token })
  })

  const admit = async (context: Context, asking: string, next: Next) => {
    const isAdmitted = await turns.admit(asking, next)
    return isAdmitted ? undefined : context.json({ msg: 'Too many requests' }, 429)
  }

  /**
   * Refuses too many requests before the database is asked. They are counted by token, so that nobody can use
   * up another player's limit.
   */
  app.use('/:channel/*', async (context, next) => {
    const isKnown =
      channelOf(context.req.param('channel')) && Object.hasOwn(requests, pathOf(context.req.path))
    const token = sessionOf(context.req.header('authorization') ?? '')
    return isKnown ? admit(context, token, next) : context.notFound()
  })

  /** Checks the token before the request's body is read. */
  app.use('/:channel/*', async (context, next) => {
    const login = await readToken(context.req.param('channel'), context.req.header('authorization'), database)
    if ('code' in login) return context.json(login)
    context.set('login', login)
    // Counted by player, too: requests with earlier tokens may still be open.
    return admit(context, login.player, next)
  })

  app.use('/:channel/pay/*', bodyLimit({ maxSize: maxPaymentBodySize }))

  const respond = async (context: Context<PlayersRequests>, text: string) => {
    const body = readJson(text)
    if (typeof body !== 'object' || body === null) return context.json(malformed, 400)
    const login = context.get('login')
    const envelope = readEnvelope(body, login, channelOf(login.channel)!.key)
    if (!envelope) return context.json(wrongSignature)
    const path = pathOf(context.req.path) as Path
    const asked = readAsked(path, body)
    if (!asked) return context.json(malformed, 400)
    const request = requests[path] as (request: PlayerRequest) => object | Promise<object>
    const answer = await request({ ...login, ...surroundings, ts: envelope.ts, asked, now: now() })
    return answer instanceof Response ? answer : context.json(answer)
  }

  app.post('/:channel/*', bodyLimit({ maxSize: maxBodySize }), async context => {
    const text = await context.req.text()
    // A payment may wait a long time for the host. The player's other requests don't wait with it.
    const line = pathOf(context.req.path).startsWith('/pay/') ? payments : turns
    return line.take(context.get('login').player, () => respond(context, text))
  })
  return app
}

/** A request's path after the names of the game and the channel. */
function pathOf(path: string): string {
  return path.replace(/^\/[^/]+\/[^/]+/, '')
}
