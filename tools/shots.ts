import { mkdirSync } from 'node:fs'
import { createServer } from 'vite'
import { openBrowser, phone } from './browser'
import { buildContent } from './content/build'
import { option } from './options'

/** For what takes longer than a window needs to open: `--wait 4000`. */
const settleMs = Number(option('wait', '0'))

await buildContent()
const server = await createServer({
  logLevel: 'error',
  server: { port: 5180 },
  resolve: { alias: { 'node:crypto': '/tools/gallery/crypto.ts' } },
})
await server.listen()
const browser = await openBrowser()
/** How high the screen is in design units, of which it is 750 wide: `--height 1500`. */
const height = option('height', '')
const viewport = height ? { width: 375, height: Number(height) / 2 } : phone.viewport
const page = await browser.newPage({ ...phone, viewport })
page.on('console', message => {
  if (message.type() === 'error') console.error(message.text())
})
page.on('pageerror', error => console.error(error))

const show = async (name: string) => {
  await page.goto(`${server.resolvedUrls!.local[0]}tools/gallery/index.html?${name}`)
  await page.waitForFunction(() => document.title === 'shown', undefined, { timeout: 120_000 })
}
/** Without names: all windows that the gallery has something for. */
const listSamples = async () => {
  await show('')
  return page.evaluate(() => (globalThis as unknown as { gallery: string[] }).gallery)
}

mkdirSync('shots', { recursive: true })
const names = process.argv.slice(2).filter(word => !/^-|^\d/.test(word))
for (const name of names.length ? names : await listSamples()) {
  await show(name)
  // The town below a window may go on loading for long.
  await page.waitForLoadState('networkidle', { timeout: 10_000 }).catch(() => {})
  await page.waitForTimeout(settleMs)
  const path = `shots/${name}${height && `_${height}`}.png`
  await page.screenshot({ path })
  console.log(path)
}
await browser.close()
await server.close()
