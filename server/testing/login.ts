import { randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import { createApp, type ServerOptions } from '../app'
import { identifySimulated } from '../channels'
import { type Connection, Device } from '../Device'

const key = 'app id'

/** The time by which servers and devices under test live. */
export const clock = { now: 0 }

export function serverFor(options: ServerOptions): Hono {
  return createApp({
    channels: { WX: { key, identify: identifySimulated } },
    now: () => clock.now,
    ...options,
  })
}

/** A start of the game, by a new player unless one is named. No two requests have the same time. */
export function login(server: Connection, openid: string = randomUUID()): Promise<Device> {
  return Device.login(server, openid, key, () => ++clock.now)
}
