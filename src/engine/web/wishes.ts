// What the page and the decoder of its pictures tell each other.

/** A file that holds many pictures, one after another. */
export interface Pack {
  file: string
  parts: [name: string, bytes: number][]
}

export type Wish = {
  /** Where the game's files are. */
  folder: string
  /** Will be wanted soon: these files, some of which may be in the pack, or else all that it holds. */
  pack?: Pack
  files?: string[]
  /** Is wanted. */
  file?: string
  /** The frame in which it is wanted: the latest comes first. 0 when nobody needs it yet. */
  frame?: number
  /** It has been asked for before. */
  isAgain?: boolean
}

/** Bytes whose colours are multiplied by their alpha. */
export interface Bytes {
  width: number
  height: number
  data: Uint8Array
}

export type Answer = { file: string } & (Bytes | { error: string })
