import '../src/host/node'
import { runnerImport } from 'vite'
import { loadTables } from './content/tables'
import { option } from './options'

// Plays the game from its first start on, by its rules alone, and tells how it went. `--rhythm` is one of those in
// `play/VirtualPlayer.ts`.

const seeds = option('seeds', '1,2,3,4,5,6,7,8,9,10').split(',').map(Number)
const level = Number(option('level', '20'))
const write = console.log
Object.assign(console, { debug() {}, info() {}, warn() {}, log() {} })
const tables = await loadTables()
const { module } = await runnerImport<typeof import('./play/report')>('./tools/play/report.ts')
write(module.report(tables, seeds, level, option('rhythm', 'usual') as 'usual'))
