import { build } from 'vite'
import { serveGame } from '../server/serve'
import { openBrowser, phone } from './browser'
import { buildGame, distOf } from './buildGame'

/** Measures the game as it is built for players, in the browser of this machine, from a server on it. */
await buildGame('Web')
await build({
  logLevel: 'warn',
  publicDir: false,
  build: { outDir: 'dist/bench', emptyOutDir: true, rollupOptions: { input: 'tools/bench/index.html' } },
})
const browser = await openBrowser()
await measureStart()
await measureFrames()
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

async function measureFrames(): Promise<void> {
  const { url, close } = await serveGame({ folder: 'dist/bench', port: 0 })
  const page = await browser.newPage(phone)
  await page.goto(`${url}tools/bench/index.html`)
  const found = await page.waitForFunction(() => (globalThis as { frameTimes?: object }).frameTimes, null, {
    timeout: 300_000,
  })
  const { bare, ours } = (await found.jsonValue()) as { bare: number; ours: number }
  console.log(
    `\nA frame of 500 moving pictures: ours ${ours.toFixed(2)} ms, PixiJS alone ${bare.toFixed(2)} ms`,
  )
  console.log(
    `  ${(ours / bare).toFixed(2)} times its main-thread time: the middle of 20 rounds of 60 frames, in turn`,
  )
  await close()
}
