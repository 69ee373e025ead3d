import { buildGame, distOf } from './buildGame'
import { option } from './options'

const channel = option('channel', 'Web')
const isAlone = channel !== 'Web' && !process.env.VITE_GAME_SERVER
await buildGame(channel)
console.log(`The game is built in ${distOf(channel)}/`)
if (isAlone) console.warn('It has no server to ask: set VITE_GAME_SERVER.')
