import type { DecoderRequest, Pack } from './decoderMessages'

export interface Early {
  /** The files that the game reads first, below `assets/`. */
  data: string[]
  /** The files of the fonts for all texts. */
  letters: string[]
  pack: Pack
  /** The script of the decoder. */
  decoder: string
}

/**
 * Inlined into the page before all other scripts, and compiled alone: it can import nothing but types. The
 * responses wait in `earlyFiles`, where the game looks first.
 */
export function askEarly({ data, letters, pack, decoder }: Early): void {
  const answers: typeof earlyFiles = {}
  const ask = (files: string[]) => {
    for (const file of files) {
      const answer = fetch(`assets/${file}`, { priority: 'low' } as RequestInit)
      answer.catch(() => {})
      answers[file] = answer
    }
  }
  globalThis.earlyFiles = answers
  globalThis.earlyPack = pack.file
  ask(data)
  // Later visits begin with the pictures that were seen first in the last one. All fonts are in the browser's
  // cache by then, so they are requested, too, to be ready when the title leaves.
  let files: string[] | undefined
  try {
    const last = JSON.parse(localStorage.getItem('firstView')!)
    if (last.pack === pack.file) {
      files = last.files
      ask(letters)
    }
  } catch {}
  // Some browsers can't draw in a worker.
  if (!('OffscreenCanvas' in globalThis)) return
  const request: DecoderRequest = { folder: new URL('assets/', document.baseURI).href, pack, files }
  const worker = new Worker(decoder)
  globalThis.earlyDecoder = worker
  // Its script has not come: the game starts another one.
  worker.onerror = () => delete globalThis.earlyDecoder
  worker.postMessage([request])
}
