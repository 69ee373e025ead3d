import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { runnerImport } from 'vite'
import type { Pack } from '../../src/engine/web/decoderMessages'
import { subsetOf } from '../content/fonts'
import { Output } from '../content/output'

/** What `first.json` tells the page. */
export interface FirstFiles {
  data: string[]
  pack: Pack
  /** A small font with the letters of the first view. */
  font: string
  letters: string
}

/**
 * Files whose texts a single start doesn't show. The title and the clouds say something different at each
 * start, there are more buttons in the town later, and the board is one tap away. Once the network has
 * failed, the letters to say so can't be loaded.
 */
const others = [
  'index.html',
  'src/shell/UILoading.ts',
  'src/shell/UICrossingView.ts',
  'src/data/DataManager.ts',
  'src/framework/registers/entries.ts',
  'src/merge/screen/MergePropDes.ts',
  ...readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter(file => /mapEntries\.ts$/.test(file))
    .map(file => join('src', file)),
]
const textsOfOthers = others.map(file => readFileSync(file, 'utf8')).join('')

/** Small copies, and the ground below everything, are shown only until better pictures have loaded. */
const isForNow = (name: string) => /_s\.|Ground\./.test(name)
/** Packing these again saves a sixth without visible loss. Their alpha is smaller when lossless. */
const packing = { quality: 79, alphaQuality: 100, effort: 5 }

// Puts everything that the first view needs into one file, and its letters into a small font.
const { log } = console
Object.assign(console, { debug() {}, info() {}, log() {}, warn() {} })
const start = performance.now()
const { module } = await runnerImport<typeof import('./view')>('./tools/first/view.ts')
const { data, pictures, letters: written } = module.firstView
const output = new Output()
const parts = await Promise.all(pictures.map(async name => ({ name, data: await packed(name) })))
const letters = [...new Set(written + textsOfOthers)].filter(letter => letter > '~').join('')
const first: FirstFiles = {
  data,
  pack: {
    file: output.write('first.bin', Buffer.concat(parts.map(({ data }) => data))),
    parts: parts.map(({ name, data }) => [name, data.length]),
  },
  font: output.write('fonts/first.woff2', await subsetOf(output, 'ZCOOL KuaiLe', letters)),
  letters,
}
output.writeNamed('first.json', JSON.stringify(first))
log(
  `The first view needs ${parts.length} pictures and ${letters.length} letters: found in ${((performance.now() - start) / 1000).toFixed(1)} s`,
)
// Otherwise the game that was started would go on.
process.exit()

async function packed(name: string): Promise<Uint8Array> {
  const data = readFileSync(join(output.folder, name))
  if (!isForNow(name)) return data
  return output.cachedBytes('first', name + JSON.stringify(packing), () =>
    sharp(data).webp(packing).toBuffer(),
  )
}
