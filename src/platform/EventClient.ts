import { writeStorage } from '../framework/save/storage'
import { host } from '../host/Host'

export type Properties = Record<string, unknown>

const deviceKey = 'deviceId'

/** Sends named events with properties to a report server, if the build names one. Never fails and never waits. */
export class EventClient {
  superProperties: Properties = {}
  dynamicProperties: () => Properties = () => ({})
  private account = ''

  constructor(
    private readonly appId: string,
    private readonly address: string,
  ) {}

  login(account: string): void {
    this.account = account
  }

  track(name: string, properties: Properties): void {
    this.send('track', name, { ...this.superProperties, ...this.dynamicProperties(), ...properties })
  }

  /** Sets properties of the player. */
  setUser(properties: Properties): void {
    this.send('user_set', 'user_set', properties)
  }

  /** Sets properties of the player that keep their first value. */
  setUserOnce(properties: Properties): void {
    this.send('user_setOnce', 'user_setOnce', properties)
  }

  /** Stays the same on this device until its storage is cleared. */
  get deviceId(): string {
    let id = host.storage.get(deviceKey)
    if (!id) {
      id = Array.from({ length: 4 }, () => Math.floor(host.random() * 2 ** 32).toString(16)).join('-')
      writeStorage(deviceKey, id)
    }
    return id
  }

  private send(type: string, name: string, properties: Properties): void {
    host.analytics.send('ta', name, properties)
    if (!this.address) return
    const event = { type, name, account: this.account, device: this.deviceId, time: host.now(), properties }
    const body = JSON.stringify({ appid: this.appId, data: event })
    host.request(this.address, { method: 'POST', body }).catch(() => {})
  }
}
