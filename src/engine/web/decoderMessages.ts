// Messages between the page and the decoder of its pictures.

/** A file that holds many pictures, one after another. */
export interface Pack {
  file: string
  parts: [name: string, bytes: number][]
}

export type DecoderRequest = {
  /** Where the game's files are. */
  folder: string
  /** What will be needed soon: `files`, in the pack or not, or without them everything in the pack. */
  pack?: Pack
  files?: string[]
  /** A file that is needed now, or later if `frame` is 0. */
  file?: string
  /** The frame that needs the file: the latest comes first. 0 if it is fetched ahead. */
  frame?: number
  /** The file has been requested before. */
  isAgain?: boolean
}

/** Bytes whose colours are multiplied by their alpha. */
export interface Bytes {
  width: number
  height: number
  data: Uint8Array
}

export type DecoderAnswer = { file: string } & (Bytes | { error: string })
