import { type ChildProcess, spawn } from 'node:child_process'
import { readdirSync, readFileSync } from 'node:fs'
import type { Browser, ConsoleMessage, Page } from 'playwright-core'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { serveGame } from '../server/serve'
import type { Point } from '../src/engine/Node'
import { mapEntries } from '../src/framework/registers/entries'
import { WindowID } from '../src/framework/windows/WindowID'
import { HeadlessHost, MemoryStorage } from '../src/host/headless'
import { MergeManager } from '../src/merge/MergeManager'
import { MergeTaskItemCtrl } from '../src/merge/screen/MergeTaskItemCtrl'
import type { MergeData } from '../src/merge/types'
import { openBrowser, phone } from '../tools/browser'
import type { FirstFiles } from '../tools/first/make'
import { BoardPlayer } from './board'
import { playGuide } from './guided'
import { continueSave, savedGame, storedTexts } from './kit/savedGame'
import { wholeGame } from './kit/wholeGame'

vi.setConfig({ testTimeout: 240_000, expect: { poll: { timeout: 10_000 } } })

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

/** Removes from a page what the oldest supported browsers don't have. */
function growOld(): void {
  const newer = [
    [Array.prototype, 'toSorted', 'toReversed', 'toSpliced', 'with'],
    [Array, 'fromAsync'],
    [Object, 'groupBy'],
    [Map, 'groupBy'],
    [Promise, 'withResolvers', 'try'],
    [Set.prototype, 'union', 'intersection', 'difference', 'isSubsetOf'],
    [ArrayBuffer.prototype, 'transfer', 'resize'],
    [AbortSignal, 'timeout', 'any'],
    [URL, 'canParse', 'parse'],
    [globalThis, 'requestIdleCallback', 'Iterator', 'scheduler'],
  ] as const
  for (const [owner, ...names] of newer) for (const name of names) Reflect.deleteProperty(owner, name)
}

/** Opens the game. `complaints` collects errors, failed requests and assets without a hash. */
async function open(size = phone, prepare = async (_page: Page) => {}) {
  const context = await browser.newContext(size)
  const page = await context.newPage()
  const complaints: string[] = []
  page.on('console', message => message.type() === 'error' && complaints.push(message.text()))
  page.on('pageerror', error => complaints.push(String(error)))
  page.on('requestfailed', request => {
    const reason = request.failure()?.errorText
    // Open requests are aborted when a page is left or reloaded.
    if (reason !== 'net::ERR_ABORTED') complaints.push(`${request.url()} failed: ${reason}`)
  })
  page.on(
    'response',
    answer => answer.status() >= 400 && complaints.push(`${answer.url()} ${answer.status()}`),
  )
  page.on('request', request => {
    // If a file has no hash in its name, a cache may still serve the one from before a release.
    const isNamedAnew = /[.-][\w-]{8,10}\.\w+$/.test(request.url())
    if (request.url().includes('/assets/') && !isNamedAnew) complaints.push(`${request.url()} has no hash`)
  })
  await page.addInitScript(growOld)
  await prepare(page)
  await page.goto(server.url)
  return { context, page, complaints }
}

/** Waits until the title has gone: only then do touches reach the town. */
const reachMain = (page: Page) =>
  page.waitForFunction(() => performance.getEntriesByName('town').length > 0, null, {
    timeout: 90_000,
  })

/** The colour at a point of the screen; `x` and `y` go from 0 to 1. */
async function colourAt(page: Page, x: number, y: number): Promise<number[]> {
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true })
  const start = (Math.round(y * info.height) * info.width + Math.round(x * info.width)) * 3
  return [...data.subarray(start, start + 3)]
}

test('a player reaches the main screen without errors, and has the same save after a reload', async () => {
  const { context, page, complaints } = await open()
  await reachMain(page)
  const seesSea = async () => {
    // This point is beside people who may be talking.
    const [red, green, blue] = await colourAt(page, 0.45, 0.87)
    return blue! > Math.max(red! + 40, green!)
  }
  await expect.poll(seesSea, { timeout: 20_000 }).toBe(true)
  await page.touchscreen.tap(200, 400)

  const saved = () => page.evaluate(() => JSON.parse(localStorage.getItem('vemo_userData')!).registerDate)
  const registered = await saved()
  await page.reload()
  await reachMain(page)
  expect(await saved()).toBe(registered)
  expect(complaints).toEqual([])
  await context.close()
})

/** A screenshot so coarse that people who move a little don't change it. */
const look = async (page: Page) =>
  sharp(await page.screenshot())
    .removeAlpha()
    .resize(75, 162, { fit: 'fill' })
    .raw()
    .toBuffer()

/** The average difference between two screenshots in each colour channel, out of 255. */
const difference = (one: Buffer, other: Buffer) =>
  one.reduce((sum, value, index) => sum + Math.abs(value - other[index]!), 0) / one.length

/** Makes the page lose its WebGL context, as sleeping pages do on phones, and restores it. */
async function loseCard(page: Page): Promise<void> {
  await page.evaluate(async () => {
    const canvas = document.querySelector('canvas')!
    const card = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!
    const restored = new Promise(done =>
      canvas.addEventListener('webglcontextrestored', done, { once: true }),
    )
    card.loseContext()
    setTimeout(() => card.restoreContext(), 500)
    await restored
  })
}

test('the game looks the same after a lost WebGL context, and closed windows free their nodes', async () => {
  // Fewer pixels: without a graphics card the processor draws them all.
  const { context, page, complaints } = await open({ ...phone, deviceScaleFactor: 0.5 }, page =>
    continueSave(page, 22),
  )
  const go = async (x: number, y: number, end: string) => {
    const heard = (message: ConsoleMessage) => message.text().startsWith(end)
    await Promise.all([page.waitForEvent('console', heard), page.touchscreen.tap(x, y)])
    await pause(page, 1)
  }
  const openShop = () => go(221, 43, 'Show Window: UINewShopPanelView')
  const closeShop = () => go(6, 800, 'CloseWindow: UINewShopPanelView')
  const enterBoard = async () => {
    await go(313, 744, 'HideWindow: UICrossingView')
    // At the first visits the board explains itself until this tap.
    await page.touchscreen.tap(320, 80)
    await pause(page, 1)
  }
  const leaveBoard = () => go(30, 775, 'HideWindow: UICrossingView')
  const looks: Buffer[] = []
  /** Opens the shop and the board for the first time since the page was loaded. */
  const lookAround = async (see: (screen: number) => Promise<unknown>, meanwhile = async () => {}) => {
    await reachMain(page)
    await pause(page, 3)
    await meanwhile()
    await openShop()
    await see(0)
    await meanwhile()
    await see(0)
    await closeShop()
    await enterBoard()
    await see(1)
    await leaveBoard()
  }
  await lookAround(async screen => (looks[screen] = await look(page)))
  await page.reload()
  await lookAround(
    screen =>
      expect
        .poll(async () => difference(await look(page), looks[screen]!), { timeout: 20_000 })
        .toBeLessThan(5),
    () => loseCard(page),
  )

  const tools = await context.newCDPSession(page)
  await tools.send('Performance.enable')
  /** Counts the page's DOM nodes. Each text has one, a canvas of its own. */
  const countCanvases = async () => {
    await tools.send('HeapProfiler.collectGarbage')
    const { metrics } = await tools.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'Nodes')!.value
  }
  const before = await countCanvases()
  for (let times = 4; times > 0; times--) {
    await openShop()
    await closeShop()
  }
  // The shop shows some seventy texts each time.
  expect(await countCanvases()).toBeLessThan(before + 140)
  expect(complaints).toEqual([])
  await context.close()
})

test('on a wide screen the game is shown upright in the middle of the page', async () => {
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

test('a phone on its side asks to be turned, and a browser that cannot draw the game says so', async () => {
  const sideways = { ...phone, isMobile: true, viewport: { width: 812, height: 375 } }
  const { context, page } = await open(sideways, async page => {
    await page.addInitScript(() => {
      HTMLCanvasElement.prototype.getContext = () => null
    })
  })
  const shown = async () => [
    await page.locator('.turn').isVisible(),
    await page.locator('.unable').isVisible(),
  ]
  await expect.poll(shown).toEqual([true, true])
  await page.setViewportSize(phone.viewport)
  await expect.poll(shown).toEqual([false, true])
  await context.close()
})

test('a browser that is too old for the game says so', async () => {
  const { context, page } = await open(phone, async page => {
    await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'findLast'))
  })
  await expect.poll(() => page.locator('.unable').isVisible()).toBe(true)
  await context.close()
})

test('a file that fails to load is requested again', async () => {
  const asked = new Map<RegExp, number>()
  const files = [
    /assets\/fonts\.\w+\.json/,
    /assets\/resources\.\w+\.json/,
    /assets\/atlas\.\w+\.json/,
    /UIMergeView\.layout/,
    /GameJsonCfg/,
  ]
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
  await expect.poll(() => files.map(file => asked.get(file))).toEqual(files.map(() => 2))
  await context.close()
})

test.each([
  ['a new browser', 'modulepreload'],
  ['one that preloads no scripts', 'nothing'],
])(
  'in %s a page whose first scripts have not come waits for them, and then begins anew',
  async (_name, rel) => {
    let [pages, isBack] = [0, false]
    const asked = vi.fn()
    const { context, page } = await open(phone, async page => {
      page.on('domcontentloaded', () => pages++)
      await page.route(server.url, async route => {
        const answer = await route.fetch()
        await route.fulfill({ body: (await answer.text()).replaceAll('"modulepreload"', `"${rel}"`) })
      })
      await page.route(/\/assets\/engine-/, route => {
        asked()
        return isBack ? route.continue() : route.fulfill({ status: 502 })
      })
    })
    const before = asked.mock.calls.length
    await expect.poll(() => asked.mock.calls.length).toBeGreaterThan(before + 1)
    expect(pages).toBe(1)
    isBack = true
    await reachMain(page)
    await context.close()
  },
)

test('after an outage the board opens, though the browser has failed to load scripts that it shares with others', async () => {
  const failed = new Set<string>()
  const { context, page } = await open(phone, async page => {
    await continueSave(page, 22)
    // The page can't begin without these.
    await page.route(/\/assets\/(?!index-|engine-|game-|rolldown-runtime-)[\w.-]+\.js$/, route => {
      const url = route.request().url()
      if (failed.has(url)) return route.continue()
      failed.add(url)
      return route.abort()
    })
  })
  await reachMain(page)
  const opened = page.waitForEvent('console', {
    predicate: message => message.text().startsWith('HideWindow: UICrossingView'),
  })
  await (await fingerOn(page)).tap({ x: 626, y: 136 })
  await opened
  expect(failed.size).toBeGreaterThan(10)
  await context.close()
})

test('a page asks to be reloaded only if a newer release has replaced it', async () => {
  let asked = 0
  let [isGone, isReleased] = [true, false]
  const { context, page } = await open(phone, async page => {
    await page.route(/UIMergeView\.layout/, route =>
      isGone ? route.fulfill({ status: 404 }) : route.continue(),
    )
    await page.route(server.url, async route => {
      asked++
      if (!isReleased) return route.continue()
      const answer = await route.fetch()
      return route.fulfill({ body: (await answer.text()).replaceAll(/index-[\w-]+\.js/g, 'index-newer.js') })
    })
  })
  const isAsking = () => page.locator('.newer').isVisible()
  await reachMain(page)
  await expect.poll(() => asked, { timeout: 20_000 }).toBeGreaterThan(2)
  expect(await isAsking()).toBe(false)
  isReleased = true
  await expect.poll(isAsking, { timeout: 20_000 }).toBe(true)
  ;[isGone, isReleased] = [false, false]
  await Promise.all([page.waitForEvent('load'), page.tap('.newer button')])
  await reachMain(page)
  expect(await isAsking()).toBe(false)
  await context.close()
})

test('the first font file has every letter of the labels around the town', async () => {
  const { letters } = JSON.parse(readFileSync('public/assets/first.json', 'utf8')) as FirstFiles
  const save = savedGame(22)
  const game = await wholeGame(new HeadlessHost(new MemoryStorage(storedTexts(save)), save.savedAt))
  await game.until(() => game.isOpen(WindowID.UIMapView))
  const sides = ['left', 'right', 'bottom'] as const
  const names = sides.flatMap(side => mapEntries(side)).map(({ text }) => text ?? '')
  expect(names).toContain('图鉴')
  expect([...names.join('')].filter(letter => letter > '~' && !letters.includes(letter))).toEqual([])
})

test('the web build contains no code of the mini-game hosts', () => {
  const folder = 'dist/Web/assets'
  const scripts = readdirSync(folder).filter(name => name.endsWith('.js'))
  const wordsOfHosts = /createRewardedVideoAd|getUpdateManager/
  const found = scripts.filter(name => wordsOfHosts.test(readFileSync(`${folder}/${name}`, 'utf8')))
  expect([scripts.length > 50, found]).toEqual([true, []])
})

/** Lets the game go on for this long, and draw some frames, however slow the machine is. */
async function pause(page: Page, seconds: number): Promise<void> {
  await page.waitForTimeout(1000 * seconds)
  await page.evaluate(async () => {
    for (let left = 10; left > 0; left--) await new Promise(requestAnimationFrame)
  })
}

/** A finger on the page, in the units of the game. */
async function fingerOn(page: Page) {
  const session = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', { x, y }: Point) => {
    const touchPoints = type === 'touchEnd' ? [] : [{ x: x / 2, y: phone.viewport.height - y / 2 }]
    return session.send('Input.dispatchTouchEvent', { type, touchPoints })
  }
  return {
    async tap(place: Point) {
      await send('touchStart', place)
      await page.waitForTimeout(50)
      await send('touchEnd', place)
    },
    async drag(from: Point, to: Point) {
      await send('touchStart', from)
      for (const share of [0.02, 0.1, 0.4, 0.7, 1]) {
        const place = { x: from.x + share * (to.x - from.x), y: from.y + share * (to.y - from.y) }
        await send('touchMove', place)
        await page.waitForTimeout(30)
      }
      await send('touchEnd', to)
    },
  }
}

test('a player can merge, hand in an order, store and sell by touch, with a reload in between', {
  retry: 1,
}, async () => {
  // The same game without a screen has been through the guide. It provides the save, and the places to touch.
  const { game } = await playGuide(await wholeGame())
  const merge = MergeManager.Instance
  const [one, two, cart, spare] = [43, 44, 50, 51] as const
  const free = merge.getData().mergeMain.flatMap((item, cell) => (item && !item.state ? [cell] : []))
  merge.removeMultipleItemInMain([...free, one, two, cart, spare])
  merge.pushItemToMain(1201, one)
  merge.pushItemToMain(1201, two)
  merge.pushItemToMain(1004, cart)
  merge.pushItemToMain(1404, spare)
  const save = [...game.host.storage.texts]

  // Fewer pixels: without a graphics card the processor draws them all.
  const { context, page, complaints } = await open({ ...phone, deviceScaleFactor: 1 }, async page => {
    await page.addInitScript(texts => {
      if (localStorage.length === 0) for (const [key, text] of texts) localStorage.setItem(key, text)
    }, save)
  })
  const finger = await fingerOn(page)
  const read = <T>(name: string) =>
    page.evaluate(key => JSON.parse(localStorage.getItem(`vemo_${key}`)!) as T, name)
  const idAt = async (cell: number) => (await read<MergeData>('mergeData')).mergeMain[cell]?.id
  const heard = (line: string) =>
    page.waitForEvent('console', { predicate: message => message.text().startsWith(line) })
  const enterBoard = async () => {
    await reachMain(page)
    await Promise.all([heard('HideWindow: UICrossingView'), finger.tap({ x: 626, y: 136 })])
    // The board appears row by row.
    await pause(page, 0.5)
  }
  const player = await BoardPlayer.open(game)
  const { mergeDepotCtrl, mergeTaskCtrl, propDes } = player.view
  const at = (cell: number) => player.pointOf(cell)
  const stored = async () => (await read<MergeData>('mergeData')).mergeDepot.map(({ id }) => id)

  /** Repeats a tap until it has an effect: a first one may only select, or come while things still move. */
  const tapUntil = <T>(place: Point, read: () => Promise<T>) =>
    expect.poll(
      async () => {
        await finger.tap(place)
        await pause(page, 0.5)
        return read()
      },
      { timeout: 30_000 },
    )

  await enterBoard()
  await finger.drag(at(one), at(two))
  await expect.poll(() => idAt(two)).toBe(1202)

  // The game without a screen does the same, so that it shows where the finished order's button is.
  await player.drag(one, two)
  const card = mergeTaskCtrl.content.children[0]!.getComponent(MergeTaskItemCtrl)!
  const stars = async () => (await read<{ ticket: number }>('userData')).ticket
  const before = await stars()
  await pause(page, 0.3)
  await tapUntil(card.btn_linqu.node.toWorld(), stars).toBeGreaterThan(before)
  expect(await idAt(two)).toBeUndefined()
  await pause(page, 2)

  const energy = async () => (await read<{ strength: number }>('strengthData')).strength
  const full = await energy()
  await tapUntil(at(cart), energy).toBeLessThan(full)
  await pause(page, 0.3)

  await finger.drag(at(spare), mergeDepotCtrl.content.toWorld(45, 0))
  await expect.poll(stored).toEqual([1404])
  await page.reload()
  await enterBoard()
  expect([await stored(), await idAt(spare)]).toEqual([[1404], undefined])
  await finger.drag(mergeDepotCtrl.content.toWorld(45, 0), at(spare))
  await expect.poll(() => idAt(spare)).toBe(1404)
  expect(await stored()).toEqual([])

  await finger.tap(at(spare))
  await pause(page, 0.2)
  const coins = async () => (await read<{ coin: number }>('userData')).coin
  const owned = await coins()
  await finger.tap(propDes.sellBtn.node.toWorld())
  await expect.poll(() => idAt(spare)).toBeUndefined()
  expect(await coins()).toBeGreaterThan(owned)
  await finger.tap(propDes.cancelBtn.node.toWorld())
  await expect.poll(() => idAt(spare)).toBe(1404)
  expect(await coins()).toBe(owned)

  await pause(page, 0.2)
  await Promise.all([heard('Show Window: UINewMergePathView'), finger.tap(propDes.icon.node.toWorld())])
  await pause(page, 0.3)
  expect(complaints).toEqual([])
  await context.close()
})

/** Starts the WeChat build as a developer does, once. Returns its address. */
function startWeChat(): Promise<string> {
  weChat ??= startHosted()
  return weChat
}

let weChat: Promise<string> | undefined

function startHosted(): Promise<string> {
  const options = ['--import', 'tsx', 'tools/start.ts', '--channel', 'WX', '--port', '0']
  const child = spawn(process.execPath, options, { stdio: ['ignore', 'pipe', 'pipe'] })
  hosted.push(child)
  return new Promise((done, fail) => {
    let text = ''
    child.stdout.on('data', data => {
      text += data
      const url = /http:\S+/.exec(text)?.[0]
      if (url) done(url)
    })
    child.stderr.on('data', data => {
      text += data
    })
    child.on('close', (code, signal) => fail(new Error(`It ended with ${signal ?? code}: ${text}`)))
  })
}

test('the WeChat build runs in a page, in a simulated host that developers can control', async () => {
  const url = await startWeChat()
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

test('a banned player sees a notice above the title, in the font of the game', async () => {
  const url = await startWeChat()
  const page = await browser.newPage(phone)
  const isBanDate = [7, '2099-01-01 00:00:00', '0|1|0']
  await page.route(/getUserData/, route => route.fulfill({ json: { code: 2, data: { isBanDate } } }))
  await page.goto(url)
  await page.waitForSelector('.title.below', { timeout: 60_000 })
  expect(await page.locator('canvas').isVisible()).toBe(true)
  const whole = await page.evaluate(() =>
    [...document.fonts].flatMap(font => (font.unicodeRange === 'U+0-10FFFF' ? font.family : [])),
  )
  expect(whole.join()).toContain('ZCOOL KuaiLe')
  // A point on the paper around the words.
  const isPaper = async () => (await colourAt(page, 0.5, 0.58)).every(part => part > 200)
  await expect.poll(isPaper).toBe(true)
})
