import '../src/host/node'
import { runnerImport } from 'vite'
import { loadTables } from './content/tables'
import { option } from './options'

// Plays the game by its rules alone, and tells how it went: from the first start on, in one of the rhythms of
// `play/VirtualPlayer.ts` (`--rhythm`), or with `--activities 101,205` (or `all`) each of these in its own time, from
// the level that opens them.

const activities = option('activities', '')
const seeds = option('seeds', activities ? '1' : '1,2,3,4,5,6,7,8,9,10')
  .split(',')
  .map(Number)
const level = Number(option('level', '20'))
const write = console.log
Object.assign(console, { debug() {}, info() {}, warn() {}, log() {} })
const tables = await loadTables()
if (activities) {
  const { module } = await runnerImport<typeof import('./play/activities')>('./tools/play/activities.ts')
  write(module.reportActivities(tables, seeds, activities === 'all' ? undefined : activities.split(',')))
} else {
  const { module } = await runnerImport<typeof import('./play/report')>('./tools/play/report.ts')
  write(module.report(tables, seeds, level, option('rhythm', 'usual') as 'usual'))
}
