import type { Browser } from 'playwright-core'
import { openPage } from './open'
import type { Measured } from './page'

/** Prints what the engine costs compared with bare PixiJS, and how many taps a second the rules can take. */
export async function measureFrames(browser: Browser): Promise<void> {
  const { page, close } = await openPage(browser, 'tools/bench/index.html')
  const found = await page.waitForFunction(() => (globalThis as { measured?: object }).measured)
  const { bare, ours, walkers, things, taps } = (await found.jsonValue()) as Measured
  const ms = (time: number) => `${time.toFixed(2)} ms`
  console.log(`\nA frame of 500 moving pictures: ours ${ms(ours)}, PixiJS alone ${ms(bare)}`)
  console.log(
    `  ${(ours / bare).toFixed(2)} times its main-thread time: the middle of 20 rounds of 30 frames, in turn`,
  )
  console.log(`A frame of 20 figures that walk: ${ms(walkers)}`)
  console.log(`A frame of a map of 4,000 things under a finger: ${ms(things)}`)
  console.log(`\nThe board takes ${Math.round(taps.unsaved)} taps on a producer in a second,`)
  console.log(`  or ${Math.round(taps.saved)} when each is saved by itself, as in play`)
  await close()
}
