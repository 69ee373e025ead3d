import { startPage } from './engine/web/page'
import { startGame } from './game'
import { browserHost } from './host/browser'
import { useHost } from './host/Host'
import { keepTrying } from './host/keepTrying'

useHost(browserHost(import.meta.env.VITE_CHANNEL ?? 'Web'))
await startPage()
await keepTrying(() => startGame(), 'The game can not start yet:')
