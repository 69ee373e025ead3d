import { startPage } from './engine/web/page'
import { startGame } from './game'
import { browserHost } from './host/browser'
import { host, useHost } from './host/Host'
import { keepTrying } from './host/keepTrying'

const channel = import.meta.env.VITE_CHANNEL ?? 'Web'
useHost(browserHost())
if (channel !== 'Web') {
  const { simulateHost } = await import('./host/simulation/page')
  host.runtime = simulateHost(channel)
}
await startPage()
await keepTrying(() => startGame(), 'The game can not start yet:')
