import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'

export interface ServerOptions {
  /** A built game to serve besides. */
  folder?: string
  /** Newer tables by "<channel>/<version>". */
  tables?: ReadonlyMap<string, object>
  now?: () => number
}

const largestBody = 1024 * 1024
/** Files whose names carry a hash of their content never change. */
const hashed = /[.-][\w-]{8,10}\.\w+$/

/**
 * The game server: tells the time, hands out newer tables and knows the players. It keeps nothing to itself, so
 * any number of them can run side by side.
 */
export function createApp({ folder, tables = new Map(), now = Date.now }: ServerOptions = {}): Hono {
  const app = new Hono()

  app.get('/time/timestamp', context => context.json(now()))

  app.get('/config/vemo/:channel/:file', context => {
    const { channel, file } = context.req.param()
    return context.json(tables.get(`${channel}/${file.replace(/\.json$/, '')}`) ?? {})
  })

  app.use('/vemo2/*', bodyLimit({ maxSize: largestBody }))
  app.post('/vemo2/WX/login', async context => {
    const login = await context.req.json().catch(() => null)
    const player = playerOf(login?.code)
    return player ? context.json({ openid: player }) : context.json({ msg: 'This login is not known' }, 400)
  })

  if (folder) {
    app.use(compress())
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

/** The simulated host's one-time code begins with its player. A real host would be asked whose code it is. */
function playerOf(code: unknown): string | null {
  if (typeof code !== 'string') return null
  return /^([\w-]{8,64})\.[\w-]{8,64}$/.exec(code)?.[1] ?? null
}
