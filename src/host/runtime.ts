import type { MiniGameRuntime } from './Host'

type Callbacks = {
  success?: (result: unknown) => void
  fail?: (error: unknown) => void
  complete?: () => void
}

type ToastOptions = { title: string; duration?: number } & Callbacks
type ModalOptions = Callbacks & {
  title?: string
  content?: string
  showCancel?: boolean
  cancelText?: string
  confirmText?: string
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
    getSystemInfoSync: systemInfo,
    getSystemInfo: (options: Callbacks) => succeed(options, systemInfo()),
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
    showToast: ({ title, duration = 1500, ...callbacks }: ToastOptions) => {
      const toast = say(title)
      toast.show()
      window.setTimeout(() => toast.remove(), duration)
      succeed(callbacks, {})
    },
    showModal,
    onShow: (callback: (options: object) => void) => onVisibility('visible', callback),
    onHide: (callback: (options: object) => void) => onVisibility('hidden', callback),
    restartMiniProgram: () => location.reload(),
    exitMiniProgram: () => window.close(),
  }
}

function systemInfo(): object {
  return {
    platform: 'devtools',
    model: 'browser',
    brand: 'simulated',
    windowWidth: window.innerWidth,
    windowHeight: window.innerHeight,
    pixelRatio: window.devicePixelRatio,
  }
}

/** Asks the player something, and tells whether the answer was "confirm" or "cancel". */
function showModal(options: ModalOptions): void {
  const { title = '', content = '', showCancel = true, cancelText = '取消', confirmText = '确定' } = options
  const dialog = say(title, content)
  for (const text of showCancel ? [cancelText, confirmText] : [confirmText]) {
    const button = document.createElement('button')
    button.textContent = text
    button.onclick = () => dialog.close(text === confirmText ? 'confirm' : '')
    dialog.append(button)
  }
  // Whoever leaves it by a key has cancelled it.
  dialog.onclose = () => {
    const confirm = dialog.returnValue === 'confirm'
    dialog.remove()
    succeed(options, { confirm, cancel: !confirm })
  }
  dialog.showModal()
}

/** A box of the host's own over the game. */
function say(...texts: string[]): HTMLDialogElement {
  const dialog = document.createElement('dialog')
  for (const text of texts.filter(Boolean)) {
    const line = document.createElement('p')
    line.textContent = text
    dialog.append(line)
  }
  document.body.append(dialog)
  return dialog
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
