import { fetchGameFile } from '../../host/gameFiles'
import { host } from '../../host/Host'
import type { Bytes, DecoderAnswer, DecoderRequest } from './decoderMessages'
import { noteForNextVisit } from './nextVisit'

declare global {
  /** The decoder that the page has started before any other script, to begin with the first pictures. */
  var earlyDecoder: Worker | undefined
  /** The file that contains those pictures. */
  var earlyPack: string | undefined
}

/** The pixels of a picture, as the graphics card takes them. */
export type Pixels = Bytes | ImageBitmap

type Take = (answer: DecoderAnswer) => void

const waiting = new Map<string, Take>()
/** Files that were needed in a frame, rather than fetched ahead. */
const wanted = new Set<string>()
const requests: DecoderRequest[] = []
/** Pictures that are needed within this many ms after the title belong to the first view. */
const firstMs = 3000
/** Between two checks whether anybody still waits. */
const idleMs = 100
let decoder: Worker | null | undefined

/** The pixels of a file. `frame` is the one that needs it, 0 if it is fetched ahead. Rejects on failure. */
export async function pixelsOf(file: string, frame: number): Promise<Pixels> {
  if (frame > 0) wanted.add(file)
  if (decoder === undefined) decoder = openDecoder()
  if (!decoder) return createImageBitmap(await (await fetchGameFile(file)).blob())
  request({ file, frame })
  const answer = await new Promise<DecoderAnswer>(take => waiting.set(file, take))
  if (!('error' in answer)) return answer
  if (frame > 0) host.reportMissingFile?.()
  throw new Error(answer.error)
}

/** Moves a requested file to the front of the queue, because this frame needs it. */
export function hurryPixels(file: string, frame: number): void {
  if (waiting.has(file)) request({ file, frame, isAgain: true })
}

/** Downloads a file into the browser's cache, once nobody waits for another. */
export async function storeFile(file: string): Promise<void> {
  while (waiting.size > 0) await new Promise<void>(done => host.after(idleMs, done))
  await (await fetchGameFile(file)).blob()
}

/** Requests of the same tick are sent in one message. */
function request(details: Omit<DecoderRequest, 'folder'>): void {
  const isFirst = requests.push({ folder: new URL('assets/', document.baseURI).href, ...details }) === 1
  if (isFirst) queueMicrotask(() => decoder?.postMessage(requests.splice(0)))
}

/**
 * Stores the list of pictures that this visit has begun with, so that the next one can load them first. The
 * page uses it as long as the build is the same.
 */
export function rememberFirstPixels(): void {
  const pack = globalThis.earlyPack
  const remember = () => noteForNextVisit('firstView', JSON.stringify({ pack, files: [...wanted] }))
  if (pack) host.after(firstMs, remember)
}

/** Null where the browser can't draw in a worker: the page then decodes pictures itself, and is slower. */
function openDecoder(): Worker | null {
  if (!globalThis.Worker || !('OffscreenCanvas' in globalThis)) return null
  const worker =
    globalThis.earlyDecoder ?? new Worker(new URL('./decoder.ts', import.meta.url), { type: 'module' })
  worker.addEventListener('message', ({ data }: MessageEvent<DecoderAnswer[]>) => {
    for (const answer of data) {
      waiting.get(answer.file)?.(answer)
      waiting.delete(answer.file)
    }
  })
  // Its script could not be loaded, or can't run.
  worker.addEventListener('error', ({ message }) => {
    decoder = null
    for (const [file, take] of waiting) take({ file, error: message ?? 'no decoder' })
    waiting.clear()
  })
  return worker
}
