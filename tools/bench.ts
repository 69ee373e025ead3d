import { build } from 'vite'
import { measureFrames } from './bench/frames'
import { measureMemory } from './bench/memory'
import { measureBoard, measureLists, measureTown, measureWays } from './bench/screens'
import { measureStart } from './bench/start'
import { openBrowser } from './browser'
import { buildGame } from './buildGame'

const parts = {
  start: measureStart,
  frames: measureFrames,
  ways: measureWays,
  town: measureTown,
  board: measureBoard,
  lists: measureLists,
  memory: measureMemory,
}

/**
 * Measures the game as players get it, in the installed browser and from a local server: all parts, or those
 * that the command names.
 */
const asked = process.argv.slice(2)
const unknown = asked.find(name => !(name in parts))
if (unknown) throw new Error(`There is no part "${unknown}", only ${Object.keys(parts).join(', ')}`)
await buildGame('Web')
await build({
  logLevel: 'warn',
  resolve: { alias: { 'node:crypto': '/tools/gallery/crypto.ts' } },
  build: {
    outDir: 'dist/bench',
    emptyOutDir: true,
    rollupOptions: { input: ['tools/bench/index.html', 'tools/gallery/index.html'] },
  },
})
const browser = await openBrowser()
for (const [name, measure] of Object.entries(parts)) {
  if (asked.length === 0 || asked.includes(name)) await measure(browser)
}
await browser.close()
