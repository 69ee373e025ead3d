import { buildGame } from './buildGame'
import { option } from './options'

const folder = await buildGame(option('channel', 'Web'))
console.log(`The game is built in ${folder}/`)
