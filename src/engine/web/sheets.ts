import {
  ExtensionType,
  extensions,
  type GLTextureUploader,
  type GlRenderingContext,
  type WebGLRenderer,
} from 'pixi.js'
import { fetchGameFile } from '../../host/gameFiles'
import { host } from '../../host/Host'
import { keepTrying } from '../../host/keepTrying'
import { drawnEmpty } from '../assets/loading'
import type { SheetEntry } from '../assets/manifest'
import { Sheet } from '../assets/Sheet'
import { engine } from '../Engine'
import { hurryPixels, type Pixels, pixelsOf, storeFile } from './pixels'
import { afterTitle } from './title'

/**
 * Pixels go to the graphics card in steps, so that no frame has to wait long for them. A step takes a share of the time
 * since the last one, within these bounds in ms: between the frames of a slow device only one may find room.
 */
const stepShare = 0.25
const [minStepMs, maxStepMs] = [8, 16]
/** At most this many pixels go in one call, and at least this many in a step: a busy card keeps each call waiting. */
const pixelsAtOnce = 2 ** 20
/** Above this many bytes on the graphics card, sheets not drawn for `maxUnseenMs` ms are freed. */
const maxBytes = 50e6
const bytesPerPixel = 4
const maxUnseenMs = 3000
/** How long a sheet that was loaded ahead may wait for its screen to open. */
const maxAheadMs = 10_000

/** Sheets whose pixels wait to be uploaded. */
const waiting = new Map<WebSheet, Arrival>()
/** Sheets on the graphics card. */
const kept = new Set<WebSheet>()

interface Arrival {
  pixels: Pixels
  /** Rows that the graphics card has already. */
  rows: number
  done: () => void
}

/** A sheet on the graphics card. Its pixels only pass through the page's own memory. */
export class WebSheet extends Sheet {
  override isReady = false
  override uploadMethodId = 'sheet'
  /** Only `releaseSheets` frees it, and marks it as not ready. */
  override autoGarbageCollect = false
  private loading: Promise<void> | null = null
  private storing: Promise<void> | null = null
  /** The last frame that needed it. */
  private lastWantedFrame = 0

  constructor(
    private readonly file: string,
    { width, height, scale }: SheetEntry,
  ) {
    super({ resolution: scale })
    this.resize(width / scale, height / scale)
  }

  /** When its pixels were uploaded, or last requested since. */
  cameAt = 0

  /** Whether it was loaded recently and hasn't been drawn yet. */
  get isAhead(): boolean {
    return this._gcLastUsed === this.cameAt && renderer.gc.now - this.cameAt < maxAheadMs
  }

  get isAlwaysAtHand(): boolean {
    return this.file.startsWith('resources/')
  }

  override async load(isAhead = false): Promise<void> {
    // Nobody wants to see it before the town.
    if (isAhead) await afterTitle
    if (this.isReady) {
      // It is about to be shown, so it must not be freed before that.
      this.cameAt = renderer.gc.now
      this._gcLastUsed = this.cameAt
      return
    }
    const frame = isAhead ? 0 : engine.frameCount + 1
    if (this.loading && frame > this.lastWantedFrame) hurryPixels(this.file, frame)
    this.lastWantedFrame = Math.max(frame, this.lastWantedFrame)
    this.loading ??= this.bring(frame).finally(() => {
      this.loading = null
    })
    await this.loading
  }

  private async bring(frame: number): Promise<void> {
    const pixels = await pixelsOf(this.file, frame)
    this.alphaMode = 'data' in pixels ? 'premultiplied-alpha' : 'premultiply-alpha-on-upload'
    await new Promise<void>(done => {
      waiting.set(this, { pixels, rows: 0, done })
      if (waiting.size === 1) uploadSome(minStepMs)
    })
  }

  override async fetch(): Promise<void> {
    await afterTitle
    if (this.isReady || this.loading) return
    this.storing ??= storeFile(this.file)
    await this.storing
  }

  override async image(): Promise<ImageBitmap> {
    return createImageBitmap(await (await fetchGameFile(this.file)).blob())
  }
}

const uploader: GLTextureUploader = {
  id: 'sheet',
  upload(source, texture, gl) {
    const sheet = source as WebSheet
    const arrival = waiting.get(sheet)
    if (texture.width > 0) {
      if (arrival) uploadRows(gl, arrival)
      return
    }
    // Allocates an empty texture. The pixels follow, be it a new sheet, one that is drawn too early, or one
    // that the graphics card has lost.
    const { target, internalFormat, format, type } = texture
    texture.width = sheet.pixelWidth
    gl.texImage2D(target, 0, internalFormat, sheet.pixelWidth, sheet.pixelHeight, 0, format, type, null)
    kept.add(sheet)
    sheet.isReady = false
    if (arrival) {
      arrival.rows = 0
      return
    }
    drawnEmpty.add(sheet)
    keepTrying(() => sheet.load(), 'Pictures have not come:')
  },
}
extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader })

let renderer: WebGLRenderer

/** Sets the renderer that draws the sheets. */
export function setSheetRenderer(one: WebGLRenderer): void {
  renderer = one
  host.every(maxUnseenMs, releaseSheets)
}

function uploadLater(): void {
  const asked = performance.now()
  host.after(0, () => {
    const share = (performance.now() - asked) * stepShare
    uploadSome(Math.min(Math.max(share, minStepMs), maxStepMs))
  })
}

/** Uploads waiting sheets for this many ms, and goes on a moment later until all are on the graphics card. */
function uploadSome(ms: number): void {
  const end = performance.now() + ms
  let pixels = 0
  for (const [sheet, arrival] of waiting) {
    renderer.texture.initSource(sheet)
    while (arrival.rows < arrival.pixels.height) {
      // No frame waits while the title stands.
      if (!engine.title && pixels >= pixelsAtOnce && performance.now() > end) {
        uploadLater()
        return
      }
      const before = arrival.rows
      sheet.update()
      pixels += (arrival.rows - before) * sheet.pixelWidth
      // The graphics card takes nothing for the moment.
      if (arrival.rows === before) pixels = Number.POSITIVE_INFINITY
    }
    waiting.delete(sheet)
    free(arrival.pixels)
    sheet.isReady = true
    sheet.cameAt = sheet._gcLastUsed
    drawnEmpty.delete(sheet)
    arrival.done()
  }
  releaseSheets()
}

/** Frees memory at once: otherwise the browser would collect megabytes in the middle of a frame. */
function free(pixels: Pixels): void {
  if ('close' in pixels) pixels.close()
  else (pixels.data.buffer as Partial<Freeable>).transfer?.(0)
}

/** Not every browser has this method yet. */
interface Freeable {
  transfer(bytes: number): ArrayBuffer
}

function uploadRows(gl: GlRenderingContext, arrival: Arrival): void {
  const { TEXTURE_2D, RGBA, UNSIGNED_BYTE, UNPACK_SKIP_ROWS } = gl
  const { pixels, rows } = arrival
  const count = Math.min(Math.ceil(pixelsAtOnce / pixels.width), pixels.height - rows)
  if ('data' in pixels) {
    const { width, data } = pixels
    const part = data.subarray(4 * width * rows, 4 * width * (rows + count))
    gl.texSubImage2D(TEXTURE_2D, 0, 0, rows, width, count, RGBA, UNSIGNED_BYTE, part)
    arrival.rows += count
    return
  }
  if (UNPACK_SKIP_ROWS === undefined) {
    // WebGL 1 can only upload whole pictures.
    gl.texSubImage2D(TEXTURE_2D, 0, 0, 0, RGBA, UNSIGNED_BYTE, pixels)
    arrival.rows = pixels.height
    return
  }
  gl.pixelStorei(UNPACK_SKIP_ROWS, rows)
  gl.texSubImage2D(TEXTURE_2D, 0, 0, rows, pixels.width, count, RGBA, UNSIGNED_BYTE, pixels)
  gl.pixelStorei(UNPACK_SKIP_ROWS, 0)
  arrival.rows += count
}

/** Makes room on the graphics card: those drawn longest ago go first. Buttons and curtain never go. */
function releaseSheets(): void {
  // Nothing has been drawn yet.
  if (engine.title) return
  const before = renderer.gc.now - maxUnseenMs
  let bytes = 0
  for (const sheet of kept) bytes += bytesOf(sheet)
  for (const sheet of [...kept].sort((a, b) => a._gcLastUsed - b._gcLastUsed)) {
    if (bytes <= maxBytes || sheet._gcLastUsed > before) return
    if (sheet.isAlwaysAtHand || sheet.isAhead || waiting.has(sheet)) continue
    bytes -= bytesOf(sheet)
    kept.delete(sheet)
    sheet.isReady = false
    sheet.unload()
  }
}

function bytesOf({ pixelWidth, pixelHeight }: WebSheet): number {
  return bytesPerPixel * pixelWidth * pixelHeight
}
