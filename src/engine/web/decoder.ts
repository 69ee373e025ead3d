/// <reference lib="webworker" />

// A worker that fetches pictures and decodes them into bytes, which the graphics card takes as they are. Only
// browsers that can draw in a worker start it.

import type { Bytes, DecoderAnswer, DecoderRequest, Pack } from './decoderMessages'

/** Each message costs the page's own thread some time: what gets ready within this many ms goes in one. */
const batchMs = 10
const ready: DecoderAnswer[] = []

/** Pictures that were fetched ahead and that nobody has requested within this many ms are dropped. */
const keptMs = 30_000

const started = new Map<string, Promise<Bytes>>()

/** How many pictures are on their way at once; and how many of those that nobody waits for yet. */
const maxConcurrent = 4
const maxConcurrentAhead = 1
let running = 0
/** How long one of them rests after a failure: a server that is down isn't asked more and more. */
const restMs = 1000
/** Those that the player wants come first, the newest frame before the others. */
const queue: { file: string; url: string; frame: number }[] = []

/**
 * One canvas decodes all pictures, since the first drawing on a new one waits until the page's main thread is
 * free. Most pictures fit into this size.
 */
const pen = new OffscreenCanvas(1500, 1500).getContext('2d', { willReadFrequently: true })!

self.onmessage = ({ data }: MessageEvent<DecoderRequest[]>) => data.forEach(fulfil)

function fulfil({ folder, pack, files, file, frame = 0, isAgain }: DecoderRequest): void {
  if (pack) readPack(folder, pack, files)
  for (const one of files ?? []) if (!started.has(one)) start(one, fetchPicture(folder + one))
  if (!file) return
  if (isAgain) {
    const index = queue.findIndex(one => one.file === file)
    // It is already being fetched.
    if (index < 0) return
    queue.splice(index, 1)
  }
  const coming = started.get(file)
  if (coming) {
    answer(file, coming)
    return
  }
  const later = queue.findIndex(one => one.frame < frame)
  queue.splice(later < 0 ? queue.length : later, 0, { file, url: folder + file, frame })
  fulfilNext()
}

async function fulfilNext(): Promise<void> {
  const next = queue[0]
  if (!next || running >= (next.frame > 0 ? maxConcurrent : maxConcurrentAhead)) return
  queue.shift()
  running++
  const hasCome = await answer(next.file, unpack(fetchPicture(next.url)))
  if (!hasCome) await new Promise(done => setTimeout(done, restMs))
  running--
  fulfilNext()
}

/** Returns whether the picture has come. */
async function answer(file: string, coming: Promise<Bytes>): Promise<boolean> {
  started.delete(file)
  try {
    give({ file, ...(await coming) })
    return true
  } catch (error) {
    give({ file, error: String(error) })
    return false
  }
}

function give(answer: DecoderAnswer): void {
  if (ready.push(answer) === 1) setTimeout(send, batchMs)
}

function send(): void {
  const answers = ready.splice(0)
  self.postMessage(
    answers,
    answers.flatMap(answer => ('data' in answer ? [answer.data.buffer] : [])),
  )
}

function start(file: string, picture: Promise<Blob>): void {
  const bytes = unpack(picture)
  started.set(file, bytes)
  bytes.catch(() => started.delete(file))
  setTimeout(() => started.delete(file), keptMs)
}

async function fetchPicture(url: string): Promise<Blob> {
  const answer = await fetch(url)
  if (!answer.ok) throw new Error(`${url} has not come: ${answer.status}`)
  return answer.blob()
}

/** Decodes each picture as soon as its part is there. If the pack fails, pictures are fetched one by one. */
function readPack(folder: string, { file, parts }: Pack, wanted?: string[]): void {
  const arrivals = parts.map(([name]) => {
    if (wanted && !wanted.includes(name)) return () => {}
    let arrive!: (picture: Blob | Promise<Blob>) => void
    start(name, new Promise<Blob>(resolve => (arrive = resolve)))
    return arrive
  })
  const read = async () => {
    const reader = (await fetch(folder + file)).body!.getReader()
    let rest = new Uint8Array()
    for (const [index, [, size]] of parts.entries()) {
      const pieces = [rest]
      let length = rest.length
      while (length < size) {
        const { value, done } = await reader.read()
        if (done) throw new Error(`${file} has not come whole`)
        pieces.push(value)
        length += value.length
      }
      const all = new Blob(pieces as BlobPart[])
      arrivals[index]!(all.slice(0, size))
      const last = pieces.at(-1)!
      rest = last.subarray(last.length - (length - size))
    }
  }
  read().catch(() => {
    for (const [index, [name]] of parts.entries()) arrivals[index]!(fetchPicture(folder + name))
  })
}

async function unpack(picture: Promise<Blob>): Promise<Bytes> {
  const bitmap = await createImageBitmap(await picture)
  const { width, height } = bitmap
  const { canvas } = pen
  if (width > canvas.width) canvas.width = width
  if (height > canvas.height) canvas.height = height
  pen.clearRect(0, 0, width, height)
  pen.drawImage(bitmap, 0, 0)
  bitmap.close()
  const data = new Uint8Array(pen.getImageData(0, 0, width, height).data.buffer)
  multiplyByAlpha(data)
  return { width, height, data }
}

/** A pixel is one number, whose highest byte is its alpha. Most are opaque or transparent, and stay as they are. */
function multiplyByAlpha(data: Uint8Array): void {
  const pixels = new Uint32Array(data.buffer)
  for (let i = 0; i < pixels.length; i++) {
    const pixel = pixels[i]!
    const alpha = pixel >>> 24
    if (alpha === 255 || alpha === 0) continue
    const red = ((pixel & 255) * alpha + 127) / 255
    const green = (((pixel >>> 8) & 255) * alpha + 127) / 255
    const blue = (((pixel >>> 16) & 255) * alpha + 127) / 255
    pixels[i] = (alpha << 24) | (blue << 16) | (green << 8) | red
  }
}
