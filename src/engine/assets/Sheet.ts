import { TextureSource } from 'pixi.js'

/**
 * The pixels of many pictures, from one file. They may be freed when they haven't been drawn for long, and
 * are loaded again when needed; the pictures themselves stay. Without a screen there are no pixels, and a
 * sheet is always ready.
 */
export class Sheet extends TextureSource {
  /** Whether its pictures can be seen at once. */
  isReady = true

  /** Loads the pixels; rejects if that fails. With `isAhead`, pictures that are needed now come first. */
  async load(_isAhead?: boolean): Promise<void> {}

  /** Downloads the file into the browser's cache, without decoding its pixels yet. */
  async fetch(): Promise<void> {}

  /** The pixels for drawing on another canvas, such as the card for a share. */
  async image(): Promise<CanvasImageSource> {
    throw new Error('Without a screen there are no pixels')
  }
}
