import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import sharp from 'sharp'
import type { Pixels } from '../../content/kit/collage'
import type { Drawing } from '../../content/kit/draw'
import { outlineOf } from './fonts'

/** Icons of the set have rough edges where they are filtered, so they are drawn larger by this and scaled down. */
const oversampling = 2
/** The longest side, in pixels, that an enlarged drawing may have. */
const maxSide = 1600

/**
 * Draws a drawing at its scale. Throws when it names an icon or a letter that doesn't exist. With `isWhole`
 * transparent edges are kept.
 */
export async function render(drawing: Drawing, isWhole = false): Promise<Pixels> {
  const { reach, scale, part } = drawing
  const width = Math.round((drawing.width + 2 * reach) * scale)
  const height = Math.round((drawing.height + 2 * reach) * scale)
  if (part) {
    const [x, y] = [Math.round(part.x * scale), Math.round(part.y * scale)]
    const data = await part.of.part(x, y, width, height, render)
    // Where the whole picture has holes, some of its parts are empty.
    if (!data.some(pixel => pixel >>> 24))
      return { data: new Uint32Array(1), width: 1, height: 1, left: 0, top: 0 }
    return trim(data, width, height, 0)
  }
  const isSmall = oversampling * Math.max(width, height) <= maxSide
  const times = isSmall && drawing.svg.includes('<emoji') ? oversampling : 1
  const view = `viewBox="${-reach} ${-reach} ${width / scale} ${height / scale}"`
  const large = { width: width * times, height: height * times }
  const size = `width="${large.width}" height="${large.height}"`
  const content = await complete(drawing.svg)
  const document = `<svg xmlns="http://www.w3.org/2000/svg" ${size} ${view}>${content}</svg>`
  const pixels = await sharp(Buffer.from(document), { limitInputPixels: false, unlimited: true })
    // `extract`, even of everything, keeps sharp from drawing at the small size straight away.
    .extract({ left: 0, top: 0, ...large })
    .resize(width, height, { kernel: 'mitchell' })
    .ensureAlpha()
    .raw()
    .toBuffer()
  const data = new Uint32Array(new Uint8Array(pixels).buffer)
  if (isWhole) return { data, width, height, left: 0, top: 0 }
  return trim(data, width, height, Math.round(reach * scale))
}

/** Puts in the icons and letters that a drawing names. */
async function complete(svg: string): Promise<string> {
  let result = svg.replace(/<emoji name="(.*?)"\/>/g, (_, name) => iconOf(name))
  for (const [tag, char, size] of svg.matchAll(/<letter char="(.)" size="(.*?)"\/>/gu)) {
    result = result.replace(tag, `<path d="${await outlineOf(char, Number(size))}"/>`)
  }
  return result
}

let icons: Record<string, { body: string }> | null = null

function iconOf(name: string): string {
  // The set is so large that it is read only when something must be drawn.
  icons ??= JSON.parse(
    readFileSync(createRequire(import.meta.url).resolve('@iconify-json/fluent-emoji/icons.json'), 'utf8'),
  ).icons
  const icon = icons![name]
  if (!icon) throw new Error(`there is no emoji "${name}"`)
  // Two icons may use one name for different gradients.
  return icon.body.replace(/(id="|url\(#|href="#)/g, `$1${name}-`)
}

/** Nobody sees what is fainter than this, out of 255; the last of a soft shadow would make pictures much larger. */
const minAlpha = 4

/** Cuts off transparent rows and columns. */
function trim(data: Uint32Array, width: number, height: number, offset: number): Pixels {
  let [left, top, right, bottom] = [width, height, -1, -1]
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (data[y * width + x] >>> 24 < minAlpha) {
        data[y * width + x] = 0
        continue
      }
      left = Math.min(left, x)
      right = Math.max(right, x)
      top = Math.min(top, y)
      bottom = y
    }
  }
  if (right < 0) throw new Error('nothing of it can be seen')
  const [wide, high] = [right - left + 1, bottom - top + 1]
  const kept = new Uint32Array(wide * high)
  for (let y = 0; y < high; y++) {
    const start = (top + y) * width + left
    kept.set(data.subarray(start, start + wide), y * wide)
  }
  return { data: kept, width: wide, height: high, left: left - offset, top: top - offset }
}
