import { fetchPicture } from './fetchPicture'
import type { Host, HttpAnswer, KeyValueStore, RequestOptions } from './Host'
import { KeptEvents } from './KeptEvents'
import { askForNewerPage } from './newerPage'
import { PageSdk } from './PageSdk'
import { timeoutSignal } from './timeoutSignal'

const defaultTimeout = 20_000

/** The device's storage for this page. Reading must not fail where the browser forbids it altogether. */
const storage: KeyValueStore = {
  get(key) {
    try {
      return localStorage.getItem(key)
    } catch {
      return null
    }
  },
  set: (key, value) => localStorage.setItem(key, value),
  remove(key) {
    try {
      localStorage.removeItem(key)
    } catch {
      // Where nothing can be stored, nothing has to be removed.
    }
  },
}

async function request(url: string, options: RequestOptions = {}): Promise<HttpAnswer> {
  const { method, headers, body, timeout = defaultTimeout } = options
  const answer = await fetch(url, { method, headers, body, signal: timeoutSignal(timeout) })
  return { status: answer.status, text: await answer.text() }
}

/** A page in a browser. */
export function browserHost(): Host {
  return {
    now: () => Date.now(),
    random: () => Math.random(),
    after: (ms, callback) => window.setTimeout(callback, ms),
    every: (ms, callback) => window.setInterval(callback, ms),
    cancelTimer: handle => window.clearTimeout(handle),
    storage,
    request,
    reportMissingFile: askForNewerPage,
    picture: fetchPicture,
    sdk: new PageSdk(),
    runtime: null,
    analytics: new KeptEvents(true),
    onVisibility: callback => {
      document.addEventListener('visibilitychange', () => callback(document.visibilityState === 'visible'))
    },
    restart: () => location.reload(),
    exit: () => {
      window.close()
      // A browser closes only what a page has opened itself. Otherwise the player leaves for an empty page.
      location.replace('about:blank')
    },
  }
}
