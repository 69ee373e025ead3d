import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { Blob, Face, Font } from 'harfbuzzjs'
import subsetFont from 'subset-font'
import type { Output } from './output'

const family = 'ZCOOL KuaiLe'
const fontFile = createRequire(import.meta.url).resolve(
  '@fontsource/zcool-kuaile/files/zcool-kuaile-chinese-simplified-400-normal.woff2',
)

/** What texts made at run time may hold: numbers, dates, signs between words. */
const always = `${ascii()}，。！？：；、…—～·“”‘’（）《》【】￥×`

/**
 * Writes the game's font with the characters that the game's own texts use, and names its file by family in
 * `fonts.json`. Players may write others; the page has a second font for them.
 */
export async function buildFont(output: Output, folders = ['content', 'src']): Promise<string> {
  const used = new Set(always)
  for (const folder of folders) for (const char of textsIn(folder)) if (char > '~') used.add(char)
  const text = [...used].sort().join('')
  const font = await output.cached('fonts', text, () =>
    subsetFont(readFileSync(fontFile), text, { targetFormat: 'woff2' }),
  )
  const file = output.write('fonts/zcool-kuaile.woff2', font)
  output.writeNamed('fonts.json', JSON.stringify({ [family]: file }))
  return file
}

function ascii(): string {
  return Array.from({ length: 95 }, (_, index) => String.fromCharCode(32 + index)).join('')
}

/** All that the files of a folder hold, tests excepted. */
function textsIn(folder: string): string {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => /\.(tsx?|json|csv)$/.test(file) && !/\.test\./.test(file))
    .map(file => readFileSync(join(folder, file), 'utf8'))
    .join('')
}

let font: Promise<Font> | null = null

/** The outline of a letter as an SVG path, in a square of `size` units. */
export async function outlineOf(letter: string, size: number): Promise<string> {
  font ??= openFont()
  const opened = await font
  const glyph = opened.nominalGlyph(letter.codePointAt(0)!)
  if (!glyph) throw new Error(`the font has no letter "${letter}"`)
  const unit = size / opened.face.upem
  // The font counts upwards from the line that letters stand on.
  return opened.glyphToPath(glyph).replace(/(-?[\d.]+),(-?[\d.]+)/g, (_, x, y) => {
    return `${((Number(x) + 40) * unit).toFixed(2)},${((860 - Number(y)) * unit).toFixed(2)}`
  })
}

async function openFont(): Promise<Font> {
  const file = await subsetFont(readFileSync(fontFile), '', { targetFormat: 'sfnt', keepAllGlyphs: true })
  return new Font(new Face(new Blob(file)))
}
