import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Blob, Face } from 'harfbuzzjs'
import subsetFont from 'subset-font'
import { afterAll, expect, it } from 'vitest'
import { buildFont } from './fonts'
import { Output } from './output'

const folder = mkdtempSync(join(tmpdir(), 'fonts-'))
afterAll(() => rmSync(folder, { recursive: true }))

it('puts into the font what the texts of the game need, and no more', async () => {
  const texts = join(folder, 'texts')
  mkdirSync(texts)
  writeFileSync(join(texts, 'zh.ts'), "export const phrases = { close: '关闭' }")
  writeFileSync(join(texts, 'zh.test.ts'), "expect(name).toBe('测')")
  const file = await buildFont(new Output(join(folder, 'assets'), join(folder, 'cache')), [texts])

  expect(JSON.parse(readFileSync(join(folder, 'assets/fonts.json'), 'utf8'))).toEqual({
    'ZCOOL KuaiLe': file,
  })
  const packed = readFileSync(join(folder, 'assets', file))
  const font = await subsetFont(packed, '', { targetFormat: 'sfnt', keepAllGlyphs: true })
  const letters = String.fromCodePoint(...new Face(new Blob(font)).collectUnicodes())
  for (const letter of '关闭Az09，！') expect(letters).toContain(letter)
  expect(letters).not.toContain('测')
})
