import { retryableImport } from './engine/assets/retryableImport'
import { startPage } from './engine/web/page'
import { afterTitle } from './engine/web/title'
import { browserHost } from './host/browser'
import { host, setHost } from './host/Host'
import { keepStorage } from './host/keepStorage'
import { keepTrying } from './host/keepTrying'
import { runtimeOf } from './host/runtimeOf'

const channel = import.meta.env.VITE_CHANNEL ?? 'Web'
setHost(browserHost())
if (channel !== 'Web') {
  host.runtime = runtimeOf(channel) ?? (await loadSimulation()).simulateHost(channel)
}
const loadGame = retryableImport(() => import('./game'))
// Loads the game while the page gets ready. A failure here is ignored, since it is tried again below.
loadGame().catch(() => {})
try {
  await startPage()
} catch (error) {
  // The page then shows a message of its own.
  document.body.classList.add('undrawn')
  throw error
}
if (channel === 'Web') afterTitle.then(keepStorage)
await keepTrying(async () => (await loadGame()).startGame(), 'The game can not start yet:')

/** Nothing can begin without the simulated host, so its script is requested until it comes. */
async function loadSimulation(): Promise<typeof import('./host/simulation/page')> {
  try {
    return await import('./host/simulation/page')
  } catch {
    await new Promise<void>(done => host.after(3000, done))
    return loadSimulation()
  }
}
