import type { MiniGameRuntime } from './Host'

type Callbacks = {
  success?: (result: unknown) => void
  fail?: (error: unknown) => void
  complete?: () => void
}

/** The player of the simulated host, the same one in this browser from then on. */
function player(): string {
  const key = 'simulatedPlayer'
  let name = localStorage.getItem(key)
  if (!name) {
    name = crypto.randomUUID()
    localStorage.setItem(key, name)
  }
  return name
}

function succeed({ success, complete }: Callbacks, result: unknown): void {
  window.setTimeout(() => {
    success?.(result)
    complete?.()
  })
}

/**
 * Plays the part of a mini-game host, so that its build runs in a browser: the members that the game uses, in the
 * form that the hosts give them. The browser build has no host.
 */
export function simulatedRuntime(channel: string): MiniGameRuntime | null {
  if (channel === 'Web') return null
  return {
    login: (options: Callbacks) => succeed(options, { code: `${player()}.${crypto.randomUUID()}` }),
    getSystemInfoSync: () => ({
      platform: 'devtools',
      model: 'browser',
      brand: 'simulated',
      windowWidth: window.innerWidth,
      windowHeight: window.innerHeight,
      pixelRatio: window.devicePixelRatio,
    }),
    getLaunchOptionsSync: () => ({
      scene: 1001,
      query: Object.fromEntries(new URLSearchParams(location.search)),
    }),
    setKeepScreenOn: (options: Callbacks) => succeed(options, {}),
    request: ({
      url,
      method,
      data,
      ...callbacks
    }: { url: string; method?: string; data?: unknown } & Callbacks) => {
      fetch(url, { method, body: data === undefined ? undefined : JSON.stringify(data) })
        .then(async answer => ({ statusCode: answer.status, data: parse(await answer.text()) }))
        .then(callbacks.success, callbacks.fail)
        .finally(callbacks.complete)
    },
    onShow: (callback: (options: object) => void) => onVisibility('visible', callback),
    onHide: (callback: (options: object) => void) => onVisibility('hidden', callback),
    restartMiniProgram: () => location.reload(),
    exitMiniProgram: () => window.close(),
  }
}

function onVisibility(state: DocumentVisibilityState, callback: (options: object) => void): void {
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === state) callback({})
  })
}

/** Hosts hand over JSON ready parsed, and anything else as its text. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
