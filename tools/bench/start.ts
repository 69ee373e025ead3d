import type { Browser, BrowserContext, Page } from 'playwright-core'
import { serveGame } from '../../server/serve'
import { phone } from '../browser'
import { distOf } from '../buildGame'
import { patienceMs } from './open'

const runs = 5
/** A phone of few years, on the way: 9 Mbit/s and 60 ms to the server, and a quarter of this processor. */
const network = { offline: false, latency: 60, downloadThroughput: 9e6 / 8, uploadThroughput: 3e6 / 8 }
const slowness = 4
/** When nothing has come for so long, everything has. */
const quietMs = 5000

/** How long players wait for the main screen, the first time and when they come back, and what they download. */
export async function measureStart(browser: Browser): Promise<void> {
  const { url, close } = await serveGame({ folder: distOf('Web'), port: 0 })
  for (const isPhone of [false, true]) {
    const first: number[] = []
    const second: number[] = []
    let bytes = 0
    for (let run = 0; run < runs; run++) {
      // Without a graphics card the processor draws the pixels: fewer of them, or they are all that is measured.
      const context = await browser.newContext({ ...phone, deviceScaleFactor: 1 })
      context.setDefaultTimeout(patienceMs)
      const visit = await startVisit(context, isPhone)
      first.push(await timeToMain(visit.page, url))
      bytes = await visit.allBytes()
      await visit.page.close()
      const next = await startVisit(context, isPhone)
      second.push(await timeToMain(next.page, url))
      await context.close()
    }
    console.log(`\nTo the main screen${isPhone ? ' on a throttled phone' : ''}:`)
    console.log(`  ${middleOf(first)} at the first visit, ${middleOf(second)} at the second`)
    if (!isPhone)
      console.log(`  ${(bytes / 2 ** 20).toFixed(2)} MB come at the first, as sent, until no more come`)
  }
  console.log(`  the middle of ${runs} visits each; the phone: 4 × slower processor, 9 Mbit/s, 60 ms`)
  await close()
}

async function startVisit(context: BrowserContext, isPhone: boolean) {
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Network.enable')
  if (isPhone) {
    await tools.send('Network.emulateNetworkConditions', network)
    await tools.send('Emulation.setCPUThrottlingRate', { rate: slowness })
  }
  let bytes = 0
  let lastAt = Date.now()
  const running = new Set<string>()
  tools.on('Network.requestWillBeSent', ({ requestId }) => running.add(requestId))
  tools.on('Network.loadingFailed', ({ requestId }) => running.delete(requestId))
  tools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    running.delete(requestId)
    bytes += encodedDataLength
    lastAt = Date.now()
  })
  const allBytes = async () => {
    while (running.size > 0 || Date.now() - lastAt < quietMs) await page.waitForTimeout(200)
    return bytes
  }
  return { page, allBytes }
}

async function timeToMain(page: Page, url: string): Promise<number> {
  await page.goto(url)
  // Asked in every frame: the main screen stands in the one after this event.
  const time = await page.waitForFunction(
    () => performance.getEntriesByName('new_loadingsucc').length > 0 && performance.now(),
  )
  return (await time.jsonValue()) as number
}

function middleOf(times: number[]): string {
  return `${(times.sort((a, b) => a - b)[times.length >> 1]! / 1000).toFixed(2)} s`
}
