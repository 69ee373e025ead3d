import { type ChildProcess, spawn } from 'node:child_process'
import type { Browser, Page } from 'playwright-core'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { serveGame } from '../server/serve'
import { openBrowser, phone } from '../tools/browser'

vi.setConfig({ testTimeout: 60_000 })

/** The game as `npm run build` has built it, in a real browser. */
let browser: Browser
let server: Awaited<ReturnType<typeof serveGame>>
const hosted: ChildProcess[] = []

beforeAll(async () => {
  browser = await openBrowser()
  server = await serveGame({ folder: 'dist/Web', port: 0 })
})

afterAll(async () => {
  await browser?.close()
  await server?.close()
  for (const child of hosted) child.kill()
})

/** Opens the game and notes everything that a player's browser would complain about. */
async function open(size = phone, prepare = async (_page: Page) => {}) {
  const context = await browser.newContext(size)
  const page = await context.newPage()
  const complaints: string[] = []
  page.on('console', message => message.type() === 'error' && complaints.push(message.text()))
  page.on('pageerror', error => complaints.push(String(error)))
  page.on('requestfailed', request => complaints.push(`${request.url()} failed`))
  page.on(
    'response',
    answer => answer.status() >= 400 && complaints.push(`${answer.url()} ${answer.status()}`),
  )
  await prepare(page)
  await page.goto(server.url)
  return { context, page, complaints }
}

const reachMain = (page: Page) =>
  page.waitForFunction(() => performance.getEntriesByName('new_loadingsucc').length > 0, null, {
    timeout: 30_000,
  })

/** The colour of a place on the screen, given as shares of its width and height. */
async function colourAt(page: Page, x: number, y: number): Promise<number[]> {
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true })
  const start = (Math.round(y * info.height) * info.width + Math.round(x * info.width)) * 3
  return [...data.subarray(start, start + 3)]
}

test('a player reaches the main screen without a failed request or an error, and finds it again', async () => {
  const { context, page, complaints } = await open()
  await reachMain(page)
  await page.waitForTimeout(500)
  const [red, green, blue] = await colourAt(page, 0.95, 0.97)
  expect(blue, 'the sea at the bottom of the town').toBeGreaterThan(Math.max(red! + 40, green!))
  await page.touchscreen.tap(200, 400)

  const saved = () => page.evaluate(() => JSON.parse(localStorage.getItem('vemo_userData')!).registerDate)
  const registered = await saved()
  await page.reload()
  await reachMain(page)
  expect(await saved()).toBe(registered)
  expect(complaints).toEqual([])
  await context.close()
})

test('on a wide screen the game stands upright in the middle of a calm page', async () => {
  const { context, page } = await open({
    ...phone,
    viewport: { width: 1280, height: 720 },
    deviceScaleFactor: 1,
  })
  await reachMain(page)
  const canvas = await page.locator('canvas').boundingBox()
  expect(canvas!.height).toBeCloseTo(720, 0)
  expect(canvas!.width).toBeCloseTo(360, 0)
  expect(canvas!.x).toBeCloseTo(460, 0)
  await context.close()
})

test('what does not come at first is asked for again until it does', async () => {
  const asked = new Map<RegExp, number>()
  const files = [/assets\/fonts\.json/, /assets\/resources\.json/, /UIMainView\.layout/, /GameJsonCfg/]
  const { context, page } = await open(phone, async page => {
    for (const file of files) {
      await page.route(file, route => {
        const times = (asked.get(file) ?? 0) + 1
        asked.set(file, times)
        return times === 1 ? route.abort() : route.continue()
      })
    }
  })
  await reachMain(page)
  await page.waitForFunction(() => [...document.fonts].some(font => font.family.includes('ZCOOL')))
  expect(files.map(file => asked.get(file))).toEqual(files.map(() => 2))
  await context.close()
})

/** Starts a hosted build as a developer does. Gives its address. */
function startHosted(channel: string): Promise<string> {
  const options = ['--import', 'tsx', 'tools/start.ts', '--channel', channel, '--port', '0']
  const child = spawn(process.execPath, options, { stdio: ['ignore', 'pipe', 'inherit'] })
  hosted.push(child)
  return new Promise((done, fail) => {
    let text = ''
    child.stdout.on('data', data => {
      text += data
      const url = /http:\S+/.exec(text)?.[0]
      if (url) done(url)
    })
    child.on('exit', () => fail(new Error(text)))
  })
}

test('the WeChat build plays in a page, in a host that the developer can direct', async () => {
  const url = await startHosted('WX')
  const page = await browser.newPage(phone)
  const complaints: string[] = []
  page.on('pageerror', error => complaints.push(String(error)))
  page.on('console', message => message.type() === 'error' && complaints.push(message.text()))
  const heard = (text: string) =>
    page.waitForEvent('console', { predicate: message => message.text().startsWith(text) })
  await page.goto(url)
  await page.waitForFunction(() => performance.getEntriesByName('new_loadingsucc').length > 0, null, {
    timeout: 60_000,
  })

  await page.click('.host-panel summary')
  await Promise.all([heard('onHide'), page.click('text=Hide the app')])
  await Promise.all([heard('onShow'), page.click('text=Show the app')])

  await page.click("text=Share from the host's menu")
  const card = page.locator('.host-dialog img')
  await expect.poll(() => card.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  await Promise.all([heard('onShow'), page.click('.host-dialog button:first-child')])
  expect(await page.locator('.host-dialog').count()).toBe(0)
  expect(complaints).toEqual([])
})
