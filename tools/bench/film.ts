import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import sharp from 'sharp'

/** One picture of a start, and when it came on the screen. */
export interface Shot {
  ms: number
  picture: Buffer
}

/** Two pictures are different scenes when their pixels differ by this much on average, out of 255. */
const newScene = 12

/**
 * Films what players see, until `play` is over. Returns the first picture of each scene, and the last one
 * before the next scene: a growing progress bar is no new scene, but should be full by then.
 */
export async function film(page: Page, play: () => Promise<unknown>): Promise<Shot[]> {
  const tools = await page.context().newCDPSession(page)
  const shots: Shot[] = []
  tools.on('Page.screencastFrame', ({ data, metadata, sessionId }) => {
    shots.push({ ms: (metadata.timestamp ?? 0) * 1000, picture: Buffer.from(data, 'base64') })
    tools.send('Page.screencastFrameAck', { sessionId }).catch(() => {})
  })
  await tools.send('Page.startScreencast', { format: 'jpeg', quality: 70, maxWidth: 375, maxHeight: 812 })
  const start = Date.now()
  await play()
  await page.waitForTimeout(500)
  await tools.send('Page.stopScreencast')
  const scenes = new Set<Shot>()
  let last: Buffer | null = null
  for (const [index, shot] of shots.entries()) {
    const points = await sharp(shot.picture).resize(48, 104, { fit: 'fill' }).removeAlpha().raw().toBuffer()
    if (!last || distance(points, last) > newScene) {
      if (index > 0) scenes.add(shots[index - 1]!)
      scenes.add(shot)
    }
    last = points
  }
  return [...scenes].map(({ ms, picture }) => ({ ms: Math.max(0, ms - start), picture }))
}

function distance(one: Buffer, other: Buffer): number {
  let sum = 0
  for (let i = 0; i < one.length; i++) sum += Math.abs(one[i]! - other[i]!)
  return sum / one.length
}

/** Writes the pictures where `npm run shots` does. */
export function keepFilm(name: string, scenes: Shot[]): void {
  const folder = `shots/${name}`
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(folder, { recursive: true })
  for (const { ms, picture } of scenes) writeFileSync(`${folder}/${Math.round(ms)}.jpg`, picture)
}
