import type { Browser, Page } from 'playwright-core'
import { placeOf } from '../../src/merge/view/places'
import { openSample } from './open'
import { frameRateIn, frameTimesIn, rangeOf, timesOf, trace } from './trace'

/** The middle of the board on the screen. */
const boardY = -80
/** Where the buttons are that lead there. */
const ways = [
  ['town to the board', 313, 744],
  ['board to the town', 30, 775],
] as const
/** The counter that leads to the shop, and where a tap closes it. */
const [coins, besideShop] = [
  [221, 43],
  [6, 800],
] as const

/** Goes to a full board for the first time, and back: what keeps a frame from being drawn in time? */
export async function measureWay(browser: Browser): Promise<void> {
  const { page, close } = await openSample(browser, 'UIMapView_full', { deviceScaleFactor: 1 })
  for (const [name, x, y] of ways) {
    const events = await trace(browser, page, async () => {
      const isOver = page.waitForEvent('console', {
        predicate: message => message.text().startsWith('HideWindow: UICrossingView'),
      })
      await page.mouse.click(x, y)
      await isOver
      await page.waitForTimeout(1000)
    })
    const steps = timesOf(
      events.filter(event => event.name === 'TimerFire' || event.name === 'RunMicrotasks'),
    )
    console.log(`\nA frame on the way from the ${name}: ${rangeOf(frameTimesIn(events))}`)
    console.log(`  and between the frames ${(steps.at(-1) ?? 0).toFixed(1)} ms at most`)
  }
  await close()
}

/** Opens the shop twice from the town. */
export async function measureShop(browser: Browser): Promise<void> {
  const { page, close } = await openSample(browser, 'UIMapView_full', { deviceScaleFactor: 1 })
  for (const time of ['first', 'second']) {
    const events = await trace(browser, page, async () => {
      await page.mouse.click(...coins)
      await page.waitForTimeout(2000)
    })
    console.log(`\nA frame as the shop opens for the ${time} time: ${rangeOf(frameTimesIn(events))}`)
    await page.mouse.click(...besideShop)
    await page.waitForTimeout(1500)
  }
  await close()
}

/** Throws the map of a finished town around. */
export async function measureTown(browser: Browser): Promise<void> {
  const { page, close } = await openSample(browser, 'UIMapView_all', { deviceScaleFactor: 1 })
  const events = await trace(browser, page, async () => {
    for (const way of [1, 1, -1, -1, -1, 1]) await throwBy(page, way * 250)
  })
  console.log(`\nA frame of the town under a finger: ${rangeOf(frameTimesIn(events))}`)
  await close()
}

/** Merges all pairs of a full board with a finger, the effects running. */
export async function measureBoard(browser: Browser): Promise<void> {
  const { page, close } = await openSample(browser, 'UIMergeView_full')
  const events = await trace(browser, page, async () => {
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

/** Throws a list of a thousand rows up and down, and looks for the frame that keeps the main thread longest. */
export async function measureLists(browser: Browser): Promise<void> {
  for (const list of ['DCList', 'scrollViewIntegrate']) {
    const { page, close } = await openSample(browser, list)
    // The first touch also wakes the sound.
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

async function throwBy(page: Page, y: number): Promise<void> {
  await page.mouse.move(187, 420)
  await page.mouse.down()
  await page.mouse.move(187, 420 + y, { steps: 6 })
  await page.mouse.up()
  await page.waitForTimeout(700)
}
