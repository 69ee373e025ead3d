import { randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import { createApp, type ServerOptions } from '../app'
import { identifySimulated } from '../channels'
import { type Connection, Device } from '../Device'

const key = 'app id'

/** The clock of the servers and devices under test. */
export const clock = { now: 0 }

export function serverFor(options: ServerOptions): Hono {
  return createApp({
    channels: { WX: { key, identify: identifySimulated } },
    now: () => clock.now,
    ...options,
  })
}

/** Logs in a player, by default a new one. No two requests of the device have the same timestamp. */
export function login(server: Connection, openid: string = randomUUID()): Promise<Device> {
  return Device.login(server, openid, key, () => ++clock.now)
}
