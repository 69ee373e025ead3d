import { log } from '../framework/log'
import { host, type RequestOptions } from '../host/Host'
import { instanceOf } from '../host/instances'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'

const postTimeoutMs = 50_000
const getTimeoutMs = 20_000
const timeoutError = 'time out'

/** The game's HTTP client. Each request calls back once; an error is "time out", or "4:" with the status. */
export class HttpManager {
  static get Instance(): HttpManager {
    return instanceOf(HttpManager)
  }

  /** Posts JSON text, by the channel itself if that sends requests of its own. */
  Post(
    baseUrl: string,
    path: string,
    query: string | null,
    bodyText: string,
    done: (error: unknown, answer?: string | null) => void,
  ): void {
    if (PlatAdaptorManager.Instance.httpsPos(baseUrl, path, query, bodyText, done)) return
    const headers = { 'Content-Type': 'application/json' }
    this.send(addressOf(baseUrl, path, query), postTimeoutMs, {
      method: 'POST',
      headers,
      body: bodyText,
    }).then(
      text => done(null, text),
      error => {
        if (error === timeoutError) log.warn('超时')
        done(error, null)
      },
    )
  }

  /** Gets JSON, handed over parsed. A request that takes too long is reported to `onTimeout`, where there is one. */
  Get(
    baseUrl: string,
    path: string | null,
    query: string | null,
    done: (error: unknown, value: unknown) => void,
    onTimeout?: (() => void) | null,
    headers?: Record<string, string>,
  ): void {
    this.send(addressOf(baseUrl, path ?? '', query), getTimeoutMs, { headers })
      .then(text => JSON.parse(text))
      .then(
        value => done(null, value),
        error => {
          if (error === timeoutError) log.warn('http is time out!')
          if (error === timeoutError && onTimeout) onTimeout()
          else done(error, null)
        },
      )
  }

  private async send(url: string, timeoutMs: number, options: RequestOptions): Promise<string> {
    let timer = 0
    const timeIsUp = new Promise<never>((_, fail) => {
      timer = host.after(timeoutMs, () => fail(timeoutError))
    })
    try {
      // The connection itself is given up a moment later, when nobody waits for it any more.
      const answer = host.request(url, { ...options, timeout: timeoutMs + 1000 })
      const { status, text } = await Promise.race([answer, timeIsUp])
      if (status < 200 || status > 299) throw `4:${status}`
      return text
    } finally {
      host.cancelTimer(timer)
    }
  }
}

function addressOf(baseUrl: string, path: string, query: string | null): string {
  return baseUrl + path + (query ? `?${query}` : '')
}
