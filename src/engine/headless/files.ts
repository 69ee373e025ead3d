import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { AssetFiles } from '../assets/assets'
import { Sheet } from '../assets/Sheet'

/** The files of the bundles, read from disk synchronously, so that each run takes the same course. */
export function diskFiles(): AssetFiles {
  const folder = 'public/assets'
  const lists: Record<string, string> = JSON.parse(readFileSync(join(folder, 'lists.json'), 'utf8'))
  const read = (file: string) => readFileSync(join(folder, lists[file] ?? file))
  return {
    json: async file => JSON.parse(read(file).toString()),
    data: async file => new Uint8Array(read(file)).buffer,
    // Nobody will see it: its size is enough.
    sheet: (_file, { width, height, scale }) =>
      new Sheet({ width: width / scale, height: height / scale, resolution: scale }),
  }
}
