import { serveGame } from '../server/serve'
import { buildGame } from './buildGame'
import { option } from './options'

const channel = option('channel', 'Web')
const folder = await buildGame(channel)
const { url } = await serveGame({ folder, port: Number(option('port', '8080')) })
console.log(`\n  澜屿 is open at ${url}\n`)
