import { TextureSource } from 'pixi.js'

/**
 * The pixels of many pictures, from one file. They may go when nobody has seen them for long, and come again when
 * they are drawn; the pictures themselves stay. Without a screen there are no pixels, and a sheet is always ready.
 */
export class Sheet extends TextureSource {
  /** Whether its pictures can be seen at once. */
  isReady = true

  /** Gets the pixels ready; rejects when they can't be fetched. What is asked for early lets the rest come first. */
  async load(_isAhead?: boolean): Promise<void> {}

  /** Gets the file onto the device, where its pixels take no memory yet but come fast. */
  async fetch(): Promise<void> {}

  /** The pixels for others than the screen, such as a card that is drawn for a friend. */
  async image(): Promise<CanvasImageSource> {
    throw new Error('Without a screen there are no pixels')
  }
}
