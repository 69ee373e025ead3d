import type { Browser, BrowserContextOptions, Page } from 'playwright-core'
import { serveGame } from '../../server/serve'
import { phone } from '../browser'

/** A busy machine takes its time; what hasn't come by then never will. */
export const patienceMs = 600_000

/** Opens a page of the bench's own build. `close` also ends its server. */
export async function openPage(
  browser: Browser,
  path: string,
  options: BrowserContextOptions = {},
): Promise<{ page: Page; close(): Promise<void> }> {
  const server = await serveGame({ folder: 'dist/bench', port: 0 })
  const page = await browser.newPage({ ...phone, ...options })
  page.setDefaultTimeout(patienceMs)
  await page.goto(server.url + path)
  const close = async () => {
    await page.close()
    await server.close()
  }
  return { page, close }
}

/** The same for something that the gallery shows. */
export async function openSample(browser: Browser, name: string, options?: BrowserContextOptions) {
  const opened = await openPage(browser, `tools/gallery/index.html?${name}`, options)
  await opened.page.waitForFunction(() => document.title === 'shown')
  await opened.page.waitForTimeout(3000)
  return opened
}
