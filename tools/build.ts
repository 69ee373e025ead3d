import { buildGame, distOf } from './buildGame'
import { option } from './options'

const channel = option('channel', 'Web')
await buildGame(channel)
console.log(`The game is built in ${distOf(channel)}/`)
