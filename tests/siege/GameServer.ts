import { createApp, type ServerOptions } from '../../server/app'
import type { Cashier } from '../../server/cashier'
import { channelsFrom } from '../../server/channels'
import { type Database, openDatabase } from '../../server/database'
import type { Tables } from '../../src/framework/tables/Tables'
import { host } from '../../src/host/Host'
import { FragileDatabase } from './FragileDatabase'

export const disasters = ['the server ends', 'its connections break', 'the database ends'] as const

/** What happens to the server while it answers, after this many queries of the request. */
export interface Disaster {
  what: (typeof disasters)[number]
  queries: number
}

/** A game server that can be hit by disasters. */
export interface GameServer {
  /** The server's database, for tests that look into it. */
  readonly database: Database
  /** Rejects when no response arrives. */
  request(path: string, options: RequestInit, disaster?: Disaster): Promise<Response>
  close(): Promise<void>
}

/** The options that all servers under siege share. */
export const settings = (tables: Partial<Tables>) => ({
  tables: new Map([['WX', tables]]),
  rules: tables,
  channels: channelsFrom({}),
})

/** Two servers on the same database, which answer in turn. */
export function oneOfTwo(options: ServerOptions): (request: Request) => Response | Promise<Response> {
  const servers = [createApp(options), createApp(options)]
  let asked = 0
  return request => servers[asked++ % 2]!.fetch(request)
}

/** A server in this process. Its disasters are simulated: what they interrupt stays undone. */
export async function playedServer(tables: Partial<Tables>, cashier: Cashier): Promise<GameServer> {
  const whole = await openDatabase()
  const database = new FragileDatabase(whole)
  const answer = oneOfTwo({ ...settings(tables), database, cashier, now: () => host.now() })
  return {
    database: whole,
    async request(path, request, disaster) {
      if (disaster) database.plan(disaster.queries, () => Promise.reject(new Error(disaster.what)))
      const response = await answer(new Request(new URL(path, 'http://game.test'), request))
      database.calm()
      if (disaster?.what === 'the server ends') throw new Error('Nobody answers any more')
      return response
    },
    close: () => whole.close(),
  }
}
