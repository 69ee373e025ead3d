import type { Server } from 'node:http'
import { serve } from '@hono/node-server'
import type { Hono } from 'hono'
import { createApp, type ServerOptions } from './app'

export interface Running {
  url: string
  /** Use this rather than `new URL(url).port`, which is empty for port 80. */
  port: number
  close(): Promise<void>
}

interface PortOptions {
  /** The folder of the game to serve at this port, in place of one `folder` for all ports. */
  folderAt?: (port: number) => string
  /** 0 takes any free port. */
  port: number
  /** Tries the next ports, too, if this one is taken. */
  isMovable?: boolean
  /** Only this machine reaches the server. */
  isLocal?: boolean
}

/** How long a request that is being answered may still take when the server stops. */
const shutdownTimeoutMs = 8000

export async function serveGame({
  port,
  isMovable,
  isLocal,
  folderAt,
  ...options
}: ServerOptions & PortOptions): Promise<Running> {
  const appAt = (port: number) => createApp({ folder: folderAt?.(port), ...options })
  for (let tried = port; ; tried++) {
    try {
      return await listen(appAt, tried, isLocal ? '127.0.0.1' : undefined)
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
      if (!isMovable || tried > port + 20) throw new Error(`The port ${tried} is taken by another program`)
    }
  }
}

function listen(appAt: (port: number) => Hono, port: number, hostname?: string): Promise<Running> {
  return new Promise((resolve, reject) => {
    let app: Hono
    // Proxies keep idle connections for a minute. If the server closed them first, a request could get lost.
    const serverOptions = { keepAliveTimeout: 75_000 }
    const fetch: Hono['fetch'] = (...request) => app.fetch(...request)
    const server = serve({ fetch, port, hostname, serverOptions }, info => {
      app = appAt(info.port)
      const url = `http://localhost:${info.port}/`
      resolve({ url, port: info.port, close: () => close(server as Server) })
    })
    // It stays for later errors, such as a connection that can't be accepted: unheard, they would end the server.
    server.on('error', reject)
  })
}

/** Waits until open requests are answered, and takes no new ones. */
async function close(server: Server): Promise<void> {
  const late = setTimeout(() => server.closeAllConnections(), shutdownTimeoutMs)
  // A connection stays open after a response, for a next request that the server no longer takes.
  const idle = setInterval(() => server.closeIdleConnections(), 50)
  await new Promise(closed => server.close(closed))
  clearInterval(idle)
  clearTimeout(late)
}
