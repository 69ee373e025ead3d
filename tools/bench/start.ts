import type { Browser, BrowserContext } from 'playwright-core'
import { serveGame } from '../../server/serve'
import { phone } from '../browser'
import { distOf } from '../buildGame'
import { film, keepFilm } from './film'
import { endOnError, patienceMs } from './open'

const runs = 5
/** A phone of few years, on the way: 9 Mbit/s and 60 ms to the server, and a quarter of this processor. */
const network = { offline: false, latency: 60, downloadThroughput: 9e6 / 8, uploadThroughput: 3e6 / 8 }
const slowness = 4
/** When nothing has come for so long, everything has. */
const quietMs = 5000
const askingMs = 200
/** The town's mark is set in the frame after that in which the title has left. */
const times = `({
  title: performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0,
  town: performance.getEntriesByName('town')[0]?.startTime ?? 0,
})`

/** How long players wait for the whole town, the first time and when they come back, and what they download. */
export async function measureStart(browser: Browser): Promise<void> {
  const { url, close } = await serveGame({ folder: distOf('Web'), port: 0 })
  for (const isPhone of [true, false]) {
    const visits: Record<'first' | 'next', Visit[]> = { first: [], next: [] }
    let bytes = 0
    for (let run = 0; run < runs; run++) {
      // Without a graphics card the processor draws the pixels: fewer of them, or they are all that is measured.
      const context = await browser.newContext({ ...phone, deviceScaleFactor: 1 })
      context.setDefaultTimeout(patienceMs)
      const first = await startVisit(context, isPhone)
      visits.first.push(await first.timeToTown(url))
      bytes = await first.allBytes()
      await first.page.close()
      const next = await startVisit(context, isPhone)
      visits.next.push(await next.timeToTown(url))
      await context.close()
    }
    console.log(`\nUntil the whole town stands${isPhone ? ', on a throttled phone' : ''}:`)
    for (const [name, times] of Object.entries(visits)) {
      const towns = times.map(({ town }) => town)
      const range = `${seconds(Math.min(...towns))} to ${seconds(Math.max(...towns))}`
      const title = seconds(middleOf(times.map(({ title }) => title)))
      console.log(`  ${seconds(middleOf(towns))} at the ${name} visit (${range}), the title after ${title}`)
    }
    if (!isPhone)
      console.log(
        `  ${(bytes / 2 ** 20).toFixed(2)} MB come at the first, as sent, beside the pictures that the decoder fetches`,
      )
  }
  console.log(`  the middle of ${runs} visits each; the phone: 4 × slower processor, 9 Mbit/s, 60 ms`)
  await filmStart(browser, url)
  await close()
}

/** What a player with that phone sees, one picture after the other. */
async function filmStart(browser: Browser, url: string): Promise<void> {
  const context = await browser.newContext({ ...phone, deviceScaleFactor: 1 })
  context.setDefaultTimeout(patienceMs)
  for (const name of ['first', 'next']) {
    const { page, timeToTown } = await startVisit(context, true)
    const scenes = await film(page, () => timeToTown(url))
    keepFilm(`start-${name}`, scenes)
    console.log(
      `\nThe film of the ${name} visit changes at ${scenes.map(({ ms }) => seconds(ms)).join(', ')}`,
    )
    console.log(`  its pictures are in shots/start-${name}; filming takes time, too`)
    await page.close()
  }
  await context.close()
}

async function startVisit(context: BrowserContext, isPhone: boolean) {
  const page = await context.newPage()
  endOnError(page)
  const tools = await context.newCDPSession(page)
  await tools.send('Network.enable')
  if (isPhone) {
    await tools.send('Network.emulateNetworkConditions', network)
    await tools.send('Emulation.setCPUThrottlingRate', { rate: slowness })
  }
  let bytes = 0
  let lastAt = Date.now()
  tools.on('Network.loadingFinished', ({ encodedDataLength }) => {
    bytes += encodedDataLength
    lastAt = Date.now()
  })
  const allBytes = async () => {
    while (Date.now() - lastAt < quietMs) await page.waitForTimeout(200)
    return bytes
  }
  /** Asks seldom and from outside: whatever watches in the page itself takes part of its time. */
  const timeToTown = async (url: string): Promise<Visit> => {
    await page.goto(url)
    for (let waited = 0; waited < patienceMs; waited += askingMs) {
      await page.waitForTimeout(askingMs)
      const { result } = await tools.send('Runtime.evaluate', { expression: times, returnByValue: true })
      const { title, town } = result.value as Visit
      if (town) return { title, town }
    }
    throw new Error('The town has not come')
  }
  return { page, allBytes, timeToTown }
}

/** In ms from the start of the visit. */
interface Visit {
  title: number
  town: number
}

function middleOf(times: number[]): number {
  return times.sort((a, b) => a - b)[times.length >> 1]!
}

function seconds(ms: number): string {
  return `${(ms / 1000).toFixed(2)} s`
}
