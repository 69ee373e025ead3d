import type { Browser, Page } from 'playwright-core'
import { openSample } from './open'

/** Prints how much memory all textures on the graphics card take, in MB. */
export async function measureMemory(browser: Browser): Promise<void> {
  const town = await openSample(browser, 'UIMapView_market', { deviceScaleFactor: 1 }, countTextures)
  console.log(`\nPictures on the graphics card: ${await megabytes(town.page)} in a finished town as it opens`)
  await walk(town.page)
  console.log(`  ${await megabytes(town.page)} after a walk over the whole map`)
  await town.close()
  const board = await openSample(browser, 'UIMergeView_full', { deviceScaleFactor: 1 }, countTextures)
  console.log(`  ${await megabytes(board.page)} with a full board`)
  await board.close()
}

/** Drags the map from edge to edge, line by line. */
async function walk(page: Page): Promise<void> {
  const drag = async (x: number, y: number) => {
    await page.mouse.move(187 - x / 2, 420 - y / 2)
    await page.mouse.down()
    await page.mouse.move(187 + x / 2, 420 + y / 2, { steps: 6 })
    await page.mouse.up()
    await page.waitForTimeout(400)
  }
  for (let i = 0; i < 6; i++) await drag(300, 500)
  for (let line = 0; line < 5; line++) {
    for (let i = 0; i < 7; i++) await drag(line % 2 ? 300 : -300, 0)
    await drag(0, -500)
  }
}

async function megabytes(page: Page): Promise<string> {
  // What was loaded ahead, and isn't needed after all, is dropped after ten seconds.
  await page.waitForTimeout(12_000)
  const bytes = await page.evaluate(() =>
    [...(globalThis as unknown as { textures: Map<object, number> }).textures.values()].reduce(
      (sum, one) => sum + one,
      0,
    ),
  )
  return `${Math.round(bytes / 2 ** 20)} MB`
}

/** Runs in the page before anything else does. */
function countTextures(): void {
  const textures = new Map<WebGLTexture, number>()
  const bound = new Map<number, WebGLTexture | null>()
  let unit = 0
  const { prototype } = WebGL2RenderingContext
  const { activeTexture, bindTexture, texImage2D, deleteTexture } = prototype
  prototype.activeTexture = function (one) {
    unit = one
    activeTexture.call(this, one)
  }
  prototype.bindTexture = function (target, texture) {
    if (target === this.TEXTURE_2D) bound.set(unit, texture)
    bindTexture.call(this, target, texture)
  }
  prototype.texImage2D = function (this: WebGL2RenderingContext, ...args: unknown[]) {
    const texture = bound.get(unit)
    const source = args.length < 9 ? (args[5] as { width: number; height: number }) : null
    const [width, height] = source ? [source.width, source.height] : [Number(args[3]), Number(args[4])]
    if (texture && args[1] === 0) textures.set(texture, 4 * width * height)
    Reflect.apply(texImage2D, this, args)
  }
  prototype.deleteTexture = function (texture) {
    if (texture) textures.delete(texture)
    deleteTexture.call(this, texture)
  }
  Object.assign(globalThis, { textures })
}
