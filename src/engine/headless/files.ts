import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { TextureSource } from 'pixi.js'
import type { AssetFiles } from '../assets/assets'

/** The files of the bundles read from disk, at once, so that a run takes the same course each time. */
export function diskFiles(folder = 'public/assets'): AssetFiles {
  const read = (file: string) => readFileSync(join(folder, file))
  return {
    json: async file => JSON.parse(read(file).toString()),
    data: async file => new Uint8Array(read(file)).buffer,
    // Nobody will see it: its size is enough.
    texture: async (_file, { width, height, scale }) => {
      return new TextureSource({ width: width / scale, height: height / scale, resolution: scale })
    },
  }
}
