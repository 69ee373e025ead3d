import { host } from '../host/Host'

/** Reports to the service that traces players to ads, if the build has its address. */
export class AttributionClient {
  private openid = ''

  constructor(
    private readonly token: string,
    private readonly address: string,
  ) {}

  start(openid: string): void {
    this.openid = openid
    this.report('start', {})
  }

  /** Calls back only when the service confirms it. */
  report(name: string, record: Record<string, unknown>, confirmed?: () => void): void {
    host.analytics.send('turbo', name, record)
    if (!this.address) return
    const body = JSON.stringify({ token: this.token, openid: this.openid, name, record })
    host.request(this.address, { method: 'POST', body }).then(
      ({ status }) => {
        if (status >= 200 && status < 300) confirmed?.()
      },
      () => {},
    )
  }
}
