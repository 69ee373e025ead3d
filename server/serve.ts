import { serve } from '@hono/node-server'
import { createApp, type ServerOptions } from './app'

export interface Running {
  url: string
  close(): Promise<void>
}

interface Place {
  /** The server takes the next free one if this is taken; 0 takes any. */
  port: number
  /** Only this machine reaches the server. */
  isLocal?: boolean
}

/** Starts the server. */
export async function serveGame({ port, isLocal, ...options }: ServerOptions & Place): Promise<Running> {
  const app = createApp(options)
  for (let tried = port; ; tried++) {
    try {
      return await listen(app.fetch, tried, isLocal ? '127.0.0.1' : undefined)
    } catch (error) {
      const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
      if (!isTaken || tried > port + 20) throw error
    }
  }
}

type Fetch = Parameters<typeof serve>[0]['fetch']

function listen(fetch: Fetch, port: number, hostname?: string): Promise<Running> {
  return new Promise((resolve, reject) => {
    const server = serve({ fetch, port, hostname }, info => {
      resolve({
        url: `http://localhost:${info.port}/`,
        close: () => new Promise(closed => server.close(() => closed())),
      })
    })
    // It goes on when a visitor can't be let in later on.
    server.on('error', reject)
  })
}
