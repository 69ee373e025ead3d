import { serve } from '@hono/node-server'
import { createApp, type ServerOptions } from './app'

interface Running {
  url: string
  close(): Promise<void>
}

/** Starts the server at a port, or at the next free one; port 0 takes any. */
export async function serveGame({ port, ...options }: ServerOptions & { port: number }): Promise<Running> {
  const app = createApp(options)
  for (let tried = port; ; tried++) {
    try {
      return await listen(app.fetch, tried)
    } catch (error) {
      const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
      if (!isTaken || tried > port + 20) throw error
    }
  }
}

function listen(fetch: Parameters<typeof serve>[0]['fetch'], port: number): Promise<Running> {
  return new Promise((resolve, reject) => {
    const server = serve({ fetch, port }, info => {
      resolve({
        url: `http://localhost:${info.port}/`,
        close: () => new Promise(closed => server.close(() => closed())),
      })
    })
    server.once('error', reject)
  })
}
