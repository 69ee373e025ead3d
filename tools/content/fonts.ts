import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { Blob, Face, Font } from 'harfbuzzjs'
import subsetFont from 'subset-font'
import type { Output } from './output'

const files = createRequire(import.meta.url).resolve
/** Digits and Latin letters come from the first, everything else from the second. */
const latin = {
  family: 'Fredoka',
  name: 'fredoka',
  source: files('@fontsource/fredoka/files/fredoka-latin-600-normal.woff2'),
}
const chinese = {
  family: 'ZCOOL KuaiLe',
  name: 'zcool-kuaile',
  source: files('@fontsource/zcool-kuaile/files/zcool-kuaile-chinese-simplified-400-normal.woff2'),
}

/** What texts made at run time may hold: numbers, dates, signs between words. */
const always = '，。！？：；、…—～·“”‘’（）《》【】￥'

/**
 * Writes the game's fonts with the characters that the game's own texts use, and names their files by family in
 * `fonts.json`. Players may write others; the page has one more font for them.
 */
export async function buildFonts(output: Output, folders = ['content', 'src']): Promise<void> {
  const used = new Set(always)
  for (const folder of folders) for (const char of textsIn(folder)) if (char > '~') used.add(char)
  const letters = [
    [latin, `${ascii()}×`],
    [chinese, [...used].sort().join('')],
  ] as const
  const fonts = letters.map(async ([{ family, name }, text]) => {
    const font = await subsetOf(output, family, text)
    return [family, output.write(`fonts/${name}.woff2`, font)]
  })
  output.writeList('fonts.json', JSON.stringify(Object.fromEntries(await Promise.all(fonts))))
}

/** A font of the game with no other letters than these. */
export function subsetOf(output: Output, family: string, text: string): Promise<Uint8Array> {
  const { name, source } = family === latin.family ? latin : chinese
  return output.cachedBytes('fonts', name + text, () =>
    subsetFont(readFileSync(source), text, { targetFormat: 'woff2' }),
  )
}

function ascii(): string {
  return Array.from({ length: 95 }, (_, index) => String.fromCharCode(32 + index)).join('')
}

/** The text of all files in a folder, except for tests. */
function textsIn(folder: string): string {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => /\.(tsx?|json|csv)$/.test(file) && !/\.test\./.test(file))
    .map(file => readFileSync(join(folder, file), 'utf8'))
    .join('')
}

const opened = new Map<string, Promise<Font>>()

/** The outline of a letter as an SVG path, in a square of `size` units. */
export async function outlineOf(letter: string, size: number): Promise<string> {
  const { family, source } = letter <= '~' ? latin : chinese
  if (!opened.has(family)) opened.set(family, openFont(source))
  const font = await opened.get(family)!
  const glyph = font.nominalGlyph(letter.codePointAt(0)!)
  if (!glyph) throw new Error(`the font has no letter "${letter}"`)
  const { upem } = font.face
  const unit = size / upem
  // Narrow letters are centred. In the font, y goes upwards from the baseline.
  const left = (upem - font.glyphHAdvance(glyph)) / 2
  const line = upem * 0.86
  return font.glyphToPath(glyph).replace(/(-?[\d.]+),(-?[\d.]+)/g, (_, x, y) => {
    return `${((Number(x) + left) * unit).toFixed(2)},${((line - Number(y)) * unit).toFixed(2)}`
  })
}

async function openFont(source: string): Promise<Font> {
  const file = await subsetFont(readFileSync(source), '', { targetFormat: 'sfnt', keepAllGlyphs: true })
  return new Font(new Face(new Blob(file)))
}
