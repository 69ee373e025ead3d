import { createHash, randomUUID } from 'node:crypto'

/** The server as a device reaches it: over the network, or within the same process. */
export interface Connection {
  request(path: string, options: RequestInit): Response | Promise<Response>
}

/** Asks the server as the game does. This is how programs play: neighbours, measurements and tests. */
export class Device {
  token = ''

  private constructor(
    readonly server: Connection,
    readonly openid: string,
    private readonly key: string,
    private readonly now: () => number,
  ) {}

  /** Logs in with a made-up code, which only simulated logins accept. */
  static async login(server: Connection, openid: string, key = '', now = Date.now): Promise<Device> {
    const device = new Device(server, openid, key, now)
    const { token } = await device.post('login', { code: `${openid}.${randomUUID()}` })
    device.token = token
    return device
  }

  /** Sends a signed request; `given` replaces fields of its envelope. */
  ask(path: string, fields: object = {}, given: Record<string, unknown> = {}) {
    const envelope = { openid: this.openid, platform: 'WX', ts: this.now(), ...given }
    const text = `openid=${envelope.openid}platform=${envelope.platform}ts=${envelope.ts}${this.key}`
    const sign = createHash('md5').update(text).digest('hex')
    return this.post(path, { ...envelope, sign, ...fields, ...('sign' in given && { sign: given.sign }) })
  }

  async post(path: string, body: unknown) {
    const headers = { Authorization: `Bearer ${this.token}`, 'Content-Type': 'application/json' }
    const request = { method: 'POST', headers, body: JSON.stringify(body) }
    return (await this.server.request(`/vemo2/WX/${path}`, request)).json()
  }
}
