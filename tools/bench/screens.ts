import type { Browser, ConsoleMessage, Page } from 'playwright-core'
import { centreOf } from '../../src/merge/view/boardPoints'
import { openSample, openSave } from './open'
import { frameRateIn, frameTimesIn, rangeOf, type TraceEvent, timesOf, trace } from './trace'

/** Where the middle of the board is on the screen. */
const boardY = -80
/** By then a window has finished opening or closing. */
const windowMs = 2000
/** What players open from the town, and where they tap for it, and to get back. */
const ways = [
  { name: 'the board', there: [313, 744], back: [30, 775], isScreen: true },
  { name: 'the shop', there: [221, 43], back: [6, 800], isLong: true },
  { name: 'the book', there: [118, 745], back: [348, 60], isLong: true },
  { name: 'the album', there: [160, 745], back: [6, 800] },
] as const
/** At the first visits the board explains itself until a tap here. */
const skip = [320, 80] as const
/** How the game's log lines begin when a screen or a window has opened, and when it has closed. */
const screenLog = ['HideWindow: UICrossingView', 'HideWindow: UICrossingView'] as const
const windowLog = ['ShowWindow: ', 'CloseWindow: '] as const

/** Opens each of these twice in a saved game, throws its lists, and prints what may have delayed frames. */
export async function measureWays(browser: Browser): Promise<void> {
  const { page, close } = await openSave(browser, 22)
  for (const { name, there, back, ...way } of ways) {
    const isScreen = 'isScreen' in way
    const [opened, closed] = isScreen ? screenLog : windowLog
    for (const time of ['first', 'second']) {
      console.log(`\nOpening ${name} for the ${time} time:`)
      tellFrames('there', await trace(browser, page, () => go(page, there, opened)))
      if (isScreen) await go(page, skip)
      if ('isLong' in way) tellFrames('thrown', await trace(browser, page, () => throwAround(page)))
      tellFrames('back', await trace(browser, page, () => go(page, back, closed)))
    }
  }
  await close()
}

/** Taps, and waits for what the log says of it: a tap that hits nothing ends the bench. */
async function go(page: Page, place: readonly [number, number], log?: string): Promise<void> {
  const isIt = (message: ConsoleMessage) => message.text().startsWith(log!)
  await Promise.all([
    log && page.waitForEvent('console', { predicate: isIt }),
    page.touchscreen.tap(...place),
  ])
  await page.waitForTimeout(windowMs)
}

/** Prints the longest times for which the main thread was busy: in frames, and between them. */
function tellFrames(name: string, events: TraceEvent[]): void {
  const steps = timesOf(events.filter(({ name }) => name === 'TimerFire' || name === 'RunMicrotasks'))
  const between = (steps.at(-1) ?? 0).toFixed(1)
  console.log(`  ${name}: a frame ${rangeOf(frameTimesIn(events))}, ${between} between the frames`)
}

/** Throws the map of a finished town around. */
export async function measureTown(browser: Browser): Promise<void> {
  const { page, close } = await openSample(browser, 'UIMapView_market', { deviceScaleFactor: 1 })
  const events = await trace(browser, page, () => throwAround(page))
  console.log(`\nA frame of the town under a finger: ${rangeOf(frameTimesIn(events))}`)
  await close()
}

/** Merges all pairs of a full board with a finger, while effects run. */
export async function measureBoard(browser: Browser): Promise<void> {
  const { page, close } = await openSample(browser, 'UIMergeView_full')
  const events = await trace(browser, page, async () => {
    for (let cell = 0; cell < 63; cell += cell % 7 === 4 ? 3 : 2) {
      const [from, to] = [centreOf(cell), centreOf(cell + 1)].map(({ x, y }): [number, number] => [
        (375 + x) / 2,
        (812 - y - boardY) / 2,
      ])
      await page.mouse.move(...from!)
      await page.mouse.down()
      await page.mouse.move(...to!, { steps: 4 })
      await page.mouse.up()
      await page.waitForTimeout(500)
    }
  })
  const drops = timesOf(
    events.filter(({ name, args }) => name === 'EventDispatch' && args?.data?.type === 'pointerup'),
  )
  console.log(`\nA merge on a full board: ${rangeOf(drops)}`)
  console.log(`A frame of that board: ${rangeOf(frameTimesIn(events))}`)
  console.log(`  the main thread's own time for ${drops.length} merges, effects running`)
  console.log(
    `  ${frameRateIn(events)} frames a second, which without a graphics card tells more of the machine`,
  )
  await close()
}

/** Throws a list of a thousand rows up and down, and looks for the frame that keeps the main thread busy longest. */
export async function measureLists(browser: Browser): Promise<void> {
  for (const list of ['DCList', 'scrollViewIntegrate'] as const) {
    const { page, close } = await openSample(browser, list)
    // The first touch also starts the sound, which is not to be measured.
    await page.mouse.click(187, 420)
    const events = await trace(browser, page, async () => {
      for (const way of [-1, -1, -1, -1, 1, 1]) await throwBy(page, way * 250)
    })
    const frames = frameTimesIn(events)
    console.log(`\nA frame of 1,000 rows in ${list}: ${rangeOf(frames)}`)
    console.log(`  the main thread's own time in ${frames.length} frames, while a finger throws the list`)
    await close()
  }
}

async function throwAround(page: Page): Promise<void> {
  for (const way of [1, 1, -1, -1, -1, 1]) await throwBy(page, way * 250)
}

async function throwBy(page: Page, y: number): Promise<void> {
  await page.mouse.move(187, 420)
  await page.mouse.down()
  await page.mouse.move(187, 420 + y, { steps: 6 })
  await page.mouse.up()
  await page.waitForTimeout(700)
}
