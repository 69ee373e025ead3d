import type { Browser, BrowserContextOptions, Page } from 'playwright-core'
import { serveGame } from '../../server/serve'
import { phone } from '../browser'

/** A busy machine takes its time; what hasn't come by then never will. */
export const patienceMs = 120_000

/** What a page measures that has thrown is worth nothing. */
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
  page.setDefaultTimeout(patienceMs)
  endOnError(page)
  if (first) await page.addInitScript(first)
  await page.goto(server.url + path)
  const close = async () => {
    await page.close()
    await server.close()
  }
  return { page, close }
}

/** The same for something that the gallery shows. */
export async function openSample(
  browser: Browser,
  name: string,
  options?: BrowserContextOptions,
  first?: () => void,
) {
  const opened = await openPage(browser, `tools/gallery/index.html?${name}`, options, first)
  await opened.page.waitForFunction(() => document.title === 'shown')
  await opened.page.waitForTimeout(3000)
  return opened
}
