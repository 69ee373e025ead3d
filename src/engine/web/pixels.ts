import { fetchGameFile } from '../../host/gameFiles'
import { host } from '../../host/Host'
import { noteForNextVisit } from './nextVisit'
import type { Answer, Bytes, Wish } from './wishes'

declare global {
  /** The page has it begin with the first pictures before any other script has come. */
  var earlyDecoder: Worker | undefined
  /** The file that holds them. */
  var earlyPack: string | undefined
}

/** The pixels of a picture, as the graphics card takes them. */
export type Pixels = Bytes | ImageBitmap

type Take = (answer: Answer) => void

const waiting = new Map<string, Take>()
/** What has been seen, or would have been. */
const wanted = new Set<string>()
const wishes: Wish[] = []
/** How long after the title what is seen belongs to the first view. */
const firstMs = 3000
/** Between two checks whether anybody still waits. */
const idleMs = 100
let decoder: Worker | null | undefined

/** The pixels of a file that is wanted in this frame, or only later when that is 0. Rejects when they can't be had. */
export async function pixelsOf(file: string, frame: number): Promise<Pixels> {
  if (frame > 0) wanted.add(file)
  if (decoder === undefined) decoder = openDecoder()
  if (!decoder) return createImageBitmap(await (await fetchGameFile(file)).blob())
  wish({ file, frame })
  const answer = await new Promise<Answer>(take => waiting.set(file, take))
  if (!('error' in answer)) return answer
  if (frame > 0) host.reportMissingFile?.()
  throw new Error(answer.error)
}

/** Says that a file on its way is wanted in this frame. */
export function hurryPixels(file: string, frame: number): void {
  if (waiting.has(file)) wish({ file, frame, isAgain: true })
}

/** Has the browser keep a file for later. Whatever somebody waits for comes first. */
export async function storeFile(file: string): Promise<void> {
  while (waiting.size > 0) await new Promise<void>(done => host.after(idleMs, done))
  await (await fetchGameFile(file)).blob()
}

/** Wishes that are made in one go are sent together. */
function wish(details: Omit<Wish, 'folder'>): void {
  const isFirst = wishes.push({ folder: new URL('assets/', document.baseURI).href, ...details }) === 1
  if (isFirst) queueMicrotask(() => decoder?.postMessage(wishes.splice(0)))
}

/**
 * Lets the next visit begin with the pictures of this one: those of the town, and of whoever speaks then. The page uses
 * the list as long as the build is the same.
 */
export function rememberFirstPixels(): void {
  const pack = globalThis.earlyPack
  const remember = () => noteForNextVisit('firstView', JSON.stringify({ pack, files: [...wanted] }))
  if (pack) host.after(firstMs, remember)
}

/** Null where the browser can't draw outside of the page: the page then unpacks pictures itself, and gets slower. */
function openDecoder(): Worker | null {
  if (!globalThis.Worker || !('OffscreenCanvas' in globalThis)) return null
  const worker =
    globalThis.earlyDecoder ?? new Worker(new URL('./decoder.ts', import.meta.url), { type: 'module' })
  worker.addEventListener('message', ({ data }: MessageEvent<Answer[]>) => {
    for (const answer of data) {
      waiting.get(answer.file)?.(answer)
      waiting.delete(answer.file)
    }
  })
  // Its script has not come, or can't run.
  worker.addEventListener('error', ({ message }) => {
    decoder = null
    for (const [file, take] of waiting) take({ file, error: message ?? 'no decoder' })
    waiting.clear()
  })
  return worker
}
