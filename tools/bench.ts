import { build } from 'vite'
import { serveGame } from '../server/serve'
import { placeOf } from '../src/merge/view/places'
import { openBrowser, phone } from './browser'
import { buildGame, distOf } from './buildGame'

/** The middle of the board on the screen. */
const boardY = -80

/** Measures the game as it is built for players, in the browser of this machine, from a server on it. */
await buildGame('Web')
const pages = ['tools/bench/index.html', 'tools/gallery/index.html']
await build({
  logLevel: 'warn',
  build: { outDir: 'dist/bench', emptyOutDir: true, rollupOptions: { input: pages } },
})
const browser = await openBrowser()
await measureStart()
await measureFrames()
await measureBoard()
await measureLists()
await browser.close()

async function measureStart(): Promise<void> {
  const { url, close } = await serveGame({ folder: distOf('Web'), port: 0 })
  const times: number[] = []
  let bytes = 0
  for (let run = 0; run < 5; run++) {
    const context = await browser.newContext(phone)
    const page = await context.newPage()
    const network = await context.newCDPSession(page)
    await network.send('Network.enable')
    bytes = 0
    network.on('Network.loadingFinished', ({ encodedDataLength }) => {
      bytes += encodedDataLength
    })
    await page.goto(url)
    // Asked in every frame: the main screen stands in the one after this event.
    const time = await page.waitForFunction(
      () => performance.getEntriesByName('new_loadingsucc').length > 0 && performance.now(),
    )
    times.push((await time.jsonValue()) as number)
    await page.waitForLoadState('networkidle')
    await context.close()
  }
  times.sort((a, b) => a - b)
  console.log(`\nTo the main screen: ${Math.round(times[2]!)} ms, ${(bytes / 2 ** 20).toFixed(2)} MB`)
  console.log('  the middle of 5 first visits, all files from this machine; bytes as sent, music included')
  await close()
}

interface Measured {
  bare: number
  ours: number
  taps: { unsaved: number; saved: number }
}

async function measureFrames(): Promise<void> {
  const { url, close } = await serveGame({ folder: 'dist/bench', port: 0 })
  const page = await browser.newPage(phone)
  await page.goto(`${url}tools/bench/index.html`)
  const found = await page.waitForFunction(() => (globalThis as { measured?: object }).measured, null, {
    timeout: 300_000,
  })
  const { bare, ours, taps } = (await found.jsonValue()) as Measured
  console.log(
    `\nA frame of 500 moving pictures: ours ${ours.toFixed(2)} ms, PixiJS alone ${bare.toFixed(2)} ms`,
  )
  console.log(
    `  ${(ours / bare).toFixed(2)} times its main-thread time: the middle of 20 rounds of 60 frames, in turn`,
  )
  console.log(`\nThe board takes ${Math.round(taps.unsaved)} taps on a producer in a second,`)
  console.log(`  or ${Math.round(taps.saved)} when each is saved by itself, as in play`)
  await close()
}

/** Merges all pairs of a full board with a finger, the effects running. */
async function measureBoard(): Promise<void> {
  const { url, close } = await serveGame({ folder: 'dist/bench', port: 0 })
  const page = await browser.newPage(phone)
  await page.goto(`${url}tools/gallery/index.html?UIMergeView_full`)
  await page.waitForFunction(() => document.title === 'shown')
  await page.waitForTimeout(3000)
  await browser.startTracing(page, { categories: ['devtools.timeline'] })
  for (let cell = 0; cell < 63; cell += cell % 7 === 4 ? 3 : 2) {
    const [from, to] = [placeOf(cell), placeOf(cell + 1)].map(({ x, y }): [number, number] => [
      (375 + x) / 2,
      (812 - y - boardY) / 2,
    ])
    await page.mouse.move(...from!)
    await page.mouse.down()
    await page.mouse.move(...to!, { steps: 4 })
    await page.mouse.up()
    await page.waitForTimeout(500)
  }
  const events = eventsIn(await browser.stopTracing())
  const drops = timesOf(
    events.filter(({ name, args }) => name === 'EventDispatch' && args?.data?.type === 'pointerup'),
  )
  const frames = frameTimesIn(events)
  console.log(`\nA merge on a full board: ${middleOf(drops)} ms, ${drops.at(-1)!.toFixed(1)} at most`)
  console.log(`A frame of that board: ${middleOf(frames)} ms, ${frames.at(-1)!.toFixed(1)} at most`)
  console.log(`  the main thread's own time for ${drops.length} merges, effects running`)
  console.log(
    `  ${frameRateIn(events)} frames a second, which without a graphics card tells more of the machine`,
  )
  await close()
}

/** Throws a list of a thousand rows up and down, and looks for the frame that keeps the main thread longest. */
async function measureLists(): Promise<void> {
  const { url, close } = await serveGame({ folder: 'dist/bench', port: 0 })
  for (const list of ['DCList', 'scrollViewIntegrate']) {
    const page = await browser.newPage(phone)
    await page.goto(`${url}tools/gallery/index.html?${list}`)
    await page.waitForFunction(() => document.title === 'shown')
    await page.waitForTimeout(2000)
    // The first touch also wakes the sound.
    await page.mouse.click(187, 420)
    await browser.startTracing(page, { categories: ['devtools.timeline'] })
    for (const way of [-1, -1, -1, -1, 1, 1]) {
      await page.mouse.move(187, 420)
      await page.mouse.down()
      await page.mouse.move(187, 420 + way * 250, { steps: 6 })
      await page.mouse.up()
      await page.waitForTimeout(700)
    }
    const frames = frameTimesIn(eventsIn(await browser.stopTracing()))
    console.log(
      `\nA frame of 1,000 rows in ${list}: ${middleOf(frames)} ms, ${frames.at(-1)!.toFixed(1)} at most`,
    )
    console.log(`  the main thread's own time in ${frames.length} frames, while a finger throws the list`)
    await page.close()
  }
  await close()
}

interface TraceEvent {
  name: string
  ts: number
  /** What the thread itself has worked, in µs: others that use the processor don't count. */
  tdur?: number
  args?: { data?: { type?: string } }
}

function eventsIn(trace: Buffer): TraceEvent[] {
  const { traceEvents } = JSON.parse(String(trace)) as { traceEvents: TraceEvent[] }
  return traceEvents.sort((a, b) => a.ts - b.ts)
}

/** In ms, the shortest first. */
function timesOf(events: TraceEvent[]): number[] {
  return events.map(({ tdur = 0 }) => tdur / 1000).sort((a, b) => a - b)
}

function middleOf(times: number[]): string {
  return times[times.length >> 1]!.toFixed(1)
}

function frameRateIn(events: TraceEvent[]): number {
  const frames = events.filter(({ name }) => name === 'FireAnimationFrame')
  return Math.round((frames.length - 1) / ((frames.at(-1)!.ts - frames[0]!.ts) / 1e6))
}

/** The time of each frame with the touches before it, the shortest first. */
function frameTimesIn(events: TraceEvent[]): number[] {
  const frames: number[] = []
  let time = 0
  for (const { name, tdur = 0 } of events) {
    if (name === 'EventDispatch' || name === 'FireAnimationFrame') time += tdur / 1000
    if (name !== 'FireAnimationFrame') continue
    frames.push(time)
    time = 0
  }
  return frames.sort((a, b) => a - b)
}
