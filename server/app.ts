import { randomBytes } from 'node:crypto'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'
import { HTTPException } from 'hono/http-exception'
import type { Database } from './database'
import { diamondRequests } from './diamonds'
import { mailRequests } from './mails'
import { authenticate, type Channel, playerOf, type Requests, sessionOf } from './requests'
import { saveRequests } from './saves'

export interface ServerOptions {
  /** A built game to serve besides. */
  folder?: string
  /** Newer tables by "<channel>/<version>". */
  tables?: ReadonlyMap<string, object>
  /** The channels whose players the server knows, by their names. */
  channels?: Readonly<Record<string, Channel>>
  /** Where the players are kept. A server that only serves files needs none. */
  database?: Database
  now?: () => number
}

/** Every request of a player. Each part of the game that has some adds its own here. */
const requests: Requests = {
  ...saveRequests,
  ...diamondRequests,
  ...mailRequests,
}

/** A save goes up with a copy of itself at times. */
const largestBody = 4 * 1024 * 1024
/** Files whose names carry a hash of their content never change. */
const hashed = /[.-][\w-]{8,10}\.\w+$/

/**
 * The game server: tells the time, hands out newer tables and keeps the players' saves. All that it remembers is in
 * the database, so any number of servers can run side by side on one.
 */
export function createApp(options: ServerOptions = {}): Hono {
  const { folder, tables = new Map(), channels = {}, database, now = Date.now } = options
  const app = new Hono()
  app.use(compress())
  app.onError((error, context) => {
    if (error instanceof HTTPException) return error.getResponse()
    console.error(context.req.path, error.message)
    return context.json({ msg: 'The server has failed' }, 500)
  })

  app.get('/time/timestamp', context => context.json(now()))

  app.get('/config/vemo/:channel/:file', context => {
    const { channel, file } = context.req.param()
    return context.json(tables.get(`${channel}/${file.replace(/\.json$/, '')}`) ?? {})
  })

  if (database) app.route('/vemo2', gameRequests(channels, database, now))
  if (folder) {
    app.use(
      '*',
      serveStatic({
        root: folder,
        onFound: (path, context) => {
          const isLasting = hashed.test(path)
          context.header('Cache-Control', isLasting ? 'public, max-age=31536000, immutable' : 'no-cache')
        },
      }),
    )
  }
  return app
}

function gameRequests(
  channels: Readonly<Record<string, Channel>>,
  database: Database,
  now: () => number,
): Hono {
  const app = new Hono()
  app.use(bodyLimit({ maxSize: largestBody }))

  /** The token that the answer holds proves from then on who asks; an older one of the player ends. */
  app.post('/:channel/login', async context => {
    const name = context.req.param('channel')
    const login = await context.req.json().catch(() => null)
    const channel = Object.hasOwn(channels, name) ? channels[name] : undefined
    const openid = typeof login?.code === 'string' && (await channel?.identify(login.code))
    if (!openid) return context.json({ msg: 'This login is not known' }, 400)
    const token = randomBytes(32).toString('base64url')
    await database.query(
      `insert into player (id, session) values ($1, $2)
      on conflict (id) do update set session = excluded.session`,
      [playerOf(name, openid), sessionOf(token)],
    )
    return context.json({ openid, token })
  })

  app.post('/:channel/*', async context => {
    const name = context.req.param('channel')
    const path = context.req.path.replace(/^\/[^/]+\/[^/]+/, '')
    const channel = Object.hasOwn(channels, name) ? channels[name] : undefined
    if (!channel || !Object.hasOwn(requests, path)) return context.notFound()
    const body = await context.req.json().catch(() => null)
    const token = /^Bearer (.+)$/.exec(context.req.header('authorization') ?? '')?.[1]
    const asked = await authenticate(name, channel, body, token, database, now())
    return context.json('code' in asked ? asked : await requests[path]!(asked))
  })
  return app
}
