import { createHash, randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import { createApp, type ServerOptions } from '../app'
import { identifySimulated } from '../channels'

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

/** One start of the game: it logs in and asks as the game does. */
export class Device {
  token = ''
  protected constructor(
    readonly server: Hono,
    readonly openid: string,
  ) {}

  static async login(server: Hono, openid: string = randomUUID()): Promise<Device> {
    const device = new Device(server, openid)
    const answer = await device.post('login', { code: `${openid}.${randomUUID()}` })
    device.token = answer.token
    return device
  }

  /** Sends a signed request; the envelope can be given otherwise. */
  ask(path: string, fields: object = {}, given: Record<string, unknown> = {}) {
    const envelope = { openid: this.openid, platform: 'WX', ts: ++clock.now, ...given }
    const text = `openid=${envelope.openid}platform=${envelope.platform}ts=${envelope.ts}${key}`
    const sign = createHash('md5').update(text).digest('hex')
    return this.post(path, { ...envelope, sign, ...fields, ...('sign' in given && { sign: given.sign }) })
  }

  async post(path: string, body: unknown) {
    const headers = { Authorization: `Bearer ${this.token}` }
    const request = { method: 'POST', headers, body: JSON.stringify(body) }
    return (await this.server.request(`/vemo2/WX/${path}`, request)).json()
  }
}
