import { setTimeout as wait } from 'node:timers/promises'
import type { Browser } from 'playwright-core'
import { serveGame } from '../../server/serve'
import { phone } from '../browser'
import { distOf } from '../buildGame'
import { film, keepFilm } from './film'
import { endOnError, timeoutMs } from './open'
import { PlayersBrowser, type Tab } from './PlayersBrowser'

const runs = 5
/** A phone a few years old, on the move: 9 Mbit/s, 60 ms latency, and a quarter of this processor. */
const network = { offline: false, latency: 60, downloadThroughput: 9e6 / 8, uploadThroughput: 3e6 / 8 }
const slowness = 4
/** How long a visit lasts at least: what the game does for the next one is done by then. */
const visitMs = 12_000
/** Fewer pixels: without a graphics card the processor draws them, and little else would be measured. */
const screen = { ...phone.viewport, deviceScaleFactor: 1, mobile: true }
const visits = ['first', 'second', 'third'] as const
const askingMs = 200
/** The mark "town" is set in the frame that removes the title. */
const times = `({
  title: performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0,
  town: performance.getEntriesByName('town')[0]?.startTime ?? 0,
})`

/** How long players wait for the whole town, the first time and when they come back, and what they download. */
export async function measureStart(browser: Browser): Promise<void> {
  const { url, close } = await serveGame({ folder: distOf('Web'), port: 0 })
  for (const isPhone of [true, false]) {
    const players: Visit[][] = []
    for (let run = 0; run < runs; run++) players.push(await visitAgain(url, isPhone))
    console.log(`\nUntil the whole town stands${isPhone ? ', on a throttled phone' : ''}:`)
    for (const [index, name] of visits.entries()) {
      const times = players.map(player => player[index]!)
      const towns = times.map(({ town }) => town)
      const range = `${seconds(Math.min(...towns))} to ${seconds(Math.max(...towns))}`
      const title = seconds(middleOf(times.map(({ title }) => title)))
      console.log(`  ${seconds(middleOf(towns))} at the ${name} visit (${range}), the title after ${title}`)
    }
    if (!isPhone)
      console.log(
        `  ${(players[0]![0]!.bytes / 2 ** 20).toFixed(2)} MB come at the first, as sent, beside the pictures that the decoder fetches`,
      )
  }
  console.log(`  the middle of ${runs} players; the phone: 4 × slower processor, 9 Mbit/s, 60 ms`)
  await filmStart(browser, url)
  await close()
}

/** Measures the first visit of a new player, and the next two. */
async function visitAgain(url: string, isPhone: boolean): Promise<Visit[]> {
  const browser = new PlayersBrowser()
  const times: Visit[] = []
  for (const _ of visits) times.push(await visit(await browser.openTab(), url, isPhone))
  await browser.close()
  return times
}

/** Polls seldom, and from outside: code that watches within the page would slow it down. */
async function visit(tab: Tab, url: string, isPhone: boolean): Promise<Visit> {
  const end = Date.now() + visitMs
  // Without these limits the developer tools would also read each response, on the page's own thread.
  await tab.ask('Network.enable', { maxTotalBufferSize: 0, maxResourceBufferSize: 0 })
  await tab.ask('Emulation.setDeviceMetricsOverride', screen)
  if (isPhone) {
    await tab.ask('Network.emulateNetworkConditions', network)
    await tab.ask('Emulation.setCPUThrottlingRate', { rate: slowness })
  }
  let bytes = 0
  tab.on('Network.loadingFinished', ({ encodedDataLength }: { encodedDataLength: number }) => {
    bytes += encodedDataLength
  })
  await tab.ask('Page.navigate', { url })
  const { title, town } = await timesOf(tab)
  await wait(end - Date.now())
  await tab.close()
  return { title, town, bytes }
}

async function timesOf(tab: Tab): Promise<Visit> {
  for (let waited = 0; waited < timeoutMs; waited += askingMs) {
    await wait(askingMs)
    const asked = { expression: times, returnByValue: true }
    const { result } = await tab.ask<{ result: { value: Visit } }>('Runtime.evaluate', asked)
    if (result.value.town) return result.value
  }
  throw new Error('The town has not come')
}

/** Films what a player with that phone sees. */
async function filmStart(browser: Browser, url: string): Promise<void> {
  const context = await browser.newContext({ ...phone, deviceScaleFactor: 1 })
  context.setDefaultTimeout(timeoutMs)
  for (const name of ['first', 'next']) {
    const page = await context.newPage()
    endOnError(page)
    const tools = await context.newCDPSession(page)
    await tools.send('Network.emulateNetworkConditions', network)
    await tools.send('Emulation.setCPUThrottlingRate', { rate: slowness })
    const scenes = await film(page, async () => {
      await page.goto(url)
      await page.waitForFunction(() => performance.getEntriesByName('town').length > 0)
    })
    keepFilm(`start-${name}`, scenes)
    console.log(
      `\nThe film of the ${name} visit changes at ${scenes.map(({ ms }) => seconds(ms)).join(', ')}`,
    )
    console.log(`  its pictures are in shots/start-${name}; filming takes time, too`)
    await page.close()
  }
  await context.close()
}

/** In ms from the start of the visit. */
interface Visit {
  title: number
  town: number
  /** As received, still compressed. */
  bytes: number
}

function middleOf(times: number[]): number {
  return times.sort((a, b) => a - b)[times.length >> 1]!
}

function seconds(ms: number): string {
  return `${(ms / 1000).toFixed(2)} s`
}
