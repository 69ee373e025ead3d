import type { Server } from 'node:http'
import { serve } from '@hono/node-server'
import type { Hono } from 'hono'
import { createApp, type ServerOptions } from './app'

export interface Running {
  url: string
  /** The address may not name it: 80 goes without saying. */
  port: number
  close(): Promise<void>
}

interface Place {
  /** The folder of the game that is served at a port, in place of one for all. */
  folderAt?: (port: number) => string
  /** 0 takes any that is free. */
  port: number
  /** The next free port does as well, if this one is taken. */
  isMovable?: boolean
  /** Only this machine reaches the server. */
  isLocal?: boolean
}

/** How long a request that is being answered may still take when the server stops. */
const patienceMs = 8000

/** Starts the server. */
export async function serveGame({
  port,
  isMovable,
  isLocal,
  folderAt,
  ...options
}: ServerOptions & Place): Promise<Running> {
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
    const server = serve({ fetch: (...request) => app.fetch(...request), port, hostname }, info => {
      app = appAt(info.port)
      const url = `http://localhost:${info.port}/`
      resolve({ url, port: info.port, close: () => close(server as Server) })
    })
    // Later it keeps the server running when a visitor can't be let in.
    server.on('error', reject)
  })
}

/** Answers what has been asked, and takes no more. */
async function close(server: Server): Promise<void> {
  const late = setTimeout(() => server.closeAllConnections(), patienceMs)
  // A connection is kept after its answer, for a next request that won't come in here any more.
  const idle = setInterval(() => server.closeIdleConnections(), 50)
  await new Promise(closed => server.close(closed))
  clearInterval(idle)
  clearTimeout(late)
}
