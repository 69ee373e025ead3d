import type { Pack, Wish } from './wishes'

export interface Early {
  /** What the game reads first, below `assets/`. */
  data: string[]
  /** What it asks for to write all its texts. */
  letters: string[]
  pack: Pack
  /** The script of the decoder. */
  decoder: string
}

/**
 * Stands in the page itself, before all other scripts, and is compiled alone: it can import nothing but types. The
 * answers wait in `earlyFiles`, where the game looks first.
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
  // On later visits the pictures are those that the last one began with. By then the device has all letters, too, so
  // that they are at hand when the title leaves.
  let files: string[] | undefined
  try {
    const last = JSON.parse(localStorage.getItem('firstView')!)
    if (last.pack === pack.file) {
      files = last.files
      ask(letters)
    }
  } catch {}
  // Some browsers can't draw outside of the page.
  if (!('OffscreenCanvas' in globalThis)) return
  const wish: Wish = { folder: new URL('assets/', document.baseURI).href, pack, files }
  globalThis.earlyDecoder = new Worker(decoder)
  globalThis.earlyDecoder.postMessage([wish])
}
