import { startPage } from './engine/web/page'
import { startGame } from './game'
import { browserHost } from './host/browser'
import { host, useHost } from './host/Host'

const retryMs = 3000

useHost(browserHost(import.meta.env.VITE_CHANNEL ?? 'Web'))
await startPage()
await start()

/** The first assets may not come at once: the page waits for them. */
async function start(): Promise<void> {
  try {
    await startGame()
  } catch (error) {
    console.warn('The game can not start yet:', error)
    host.after(retryMs, start)
  }
}
