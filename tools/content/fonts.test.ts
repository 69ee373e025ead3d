import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Blob, Face } from 'harfbuzzjs'
import subsetFont from 'subset-font'
import { afterAll, expect, it } from 'vitest'
import { buildFonts } from './fonts'
import { Output } from './output'

const folder = mkdtempSync(join(tmpdir(), 'fonts-'))
afterAll(() => rmSync(folder, { recursive: true }))

it('puts into the font what the texts of the game need, and no more', async () => {
  const texts = join(folder, 'texts')
  mkdirSync(texts)
  writeFileSync(join(texts, 'zh.ts'), "export const phrases = { close: '关闭' }")
  writeFileSync(join(texts, 'zh.test.ts'), "expect(name).toBe('测')")
  const output = new Output(join(folder, 'assets'), join(folder, 'cache'))
  await buildFonts(output, [texts])

  const files = JSON.parse(readFileSync(join(folder, 'assets', output.lists['fonts.json']!), 'utf8'))
  const lettersOf = async (family: string) => {
    const packed = readFileSync(join(folder, 'assets', files[family]))
    const font = await subsetFont(packed, '', { targetFormat: 'sfnt', keepAllGlyphs: true })
    return String.fromCodePoint(...new Face(new Blob(font)).collectUnicodes())
  }
  const chinese = await lettersOf('ZCOOL KuaiLe')
  for (const letter of '关闭，！') expect(chinese, `letter ${letter}`).toContain(letter)
  // The Chinese font's zero looks like 口, the sign for a mouth.
  for (const letter of '测0A') expect(chinese, `letter ${letter}`).not.toContain(letter)
  expect(await lettersOf('Fredoka')).toContain('0')
})
