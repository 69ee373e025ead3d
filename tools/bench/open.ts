import type { Browser, BrowserContextOptions, Page } from 'playwright-core'
import { serveGame } from '../../server/serve'
import { continueSave } from '../../tests/kit/savedGame'
import { phone } from '../browser'
import { distOf } from '../buildGame'
import type { lists } from '../gallery/lists'
import type { selected } from '../gallery/selected'
import type { town } from '../gallery/town'

/** The timeout, long enough for a busy machine. */
export const timeoutMs = 120_000

/** Ends the bench at the first error in the page: whatever is measured after that is worthless. */
export function endOnError(page: Page): void {
  page.on('pageerror', error => {
    console.error(`${page.url()} has thrown:`, error)
    process.exit(1)
  })
}

/** Opens a page of the bench's own build, in which `first` runs before anything else. `close` also ends its server. */
export async function openPage(
  browser: Browser,
  path: string,
  options: BrowserContextOptions = {},
  first?: () => void,
): Promise<{ page: Page; close(): Promise<void> }> {
  const server = await serveGame({ folder: 'dist/bench', port: 0 })
  const page = await browser.newPage({ ...phone, ...options })
  page.setDefaultTimeout(timeoutMs)
  endOnError(page)
  if (first) await page.addInitScript(first)
  await page.goto(server.url + path)
  const close = async () => {
    await page.close()
    await server.close()
  }
  return { page, close }
}

/** The same for a sample of the gallery. */
export async function openSample(
  browser: Browser,
  name: keyof (typeof lists & typeof selected & typeof town),
  options?: BrowserContextOptions,
  first?: () => void,
) {
  const opened = await openPage(browser, `tools/gallery/index.html?${name}`, options, first)
  await opened.page.waitForFunction(() => document.title === 'shown')
  await opened.page.waitForTimeout(3000)
  return opened
}

/** Opens the players' build with the save of a player who left half an hour ago. */
export async function openSave(browser: Browser, level: number) {
  const server = await serveGame({ folder: distOf('Web'), port: 0 })
  const page = await browser.newPage({ ...phone, deviceScaleFactor: 1 })
  page.setDefaultTimeout(timeoutMs)
  endOnError(page)
  await continueSave(page, level)
  await page.goto(server.url)
  await page.waitForFunction(() => performance.getEntriesByName('town').length > 0)
  // Waits for what is loaded after the first view.
  await page.waitForTimeout(6000)
  const close = async () => {
    await page.close()
    await server.close()
  }
  return { page, close }
}
