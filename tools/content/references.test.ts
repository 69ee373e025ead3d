import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, it } from 'vitest'
import type { FrameEntry } from '../../src/engine/assets/manifest'
import { Output } from './output'
import { checkReferences, type Stock } from './references'

const folder = mkdtempSync(join(tmpdir(), 'references-'))
afterAll(() => rmSync(folder, { recursive: true }))

const frame = {} as FrameEntry
const stock: Stock = {
  bundles: {
    resources: { frames: { 'ui/common/paper': frame } },
    atlas: { frames: { 'merge/shop/coin': frame, 'ui/frame/frame_lv': frame } },
    audio: { clips: { 'comm/click': { file: '', duration: 1 } } },
  },
  layouts: ['prefabs/ui/UITipView'],
  tables: { prop: { 1001: {} } },
}

/** Checks one line of code and returns what is missing. */
async function missing(code: string): Promise<string[]> {
  const file = join(folder, 'View.tsx')
  writeFileSync(file, `// A view.\n${code}\n`)
  const problems = await checkReferences(stock, new Output(folder, join(folder, 'cache')), folder)
  for (const { place } of problems) expect(place).toBe(`${file}:2`)
  return problems.map(problem => problem.message)
}

it.each([
  '<sprite frame="ui/common/paper" />',
  '<sprite frame={open ? "ui/common/paper" : "atlas:merge/shop/coin"} />',
  `sprite.frame = \`atlas:ui/frame/\${names[quality]}\``,
  'sprite.frame = frame',
  "audio.playSoundEffectByName('comm/click')",
  "loader.loadAsset('atlas', 'merge/' + path, SpriteFrame, show)",
  "loader.loadPrefab('prefabs/ui/UITipView', show)",
  "config.getDataByID('prop', 1001) ?? config.getDataByID('prop', id)",
])('accepts references to things that exist: %s', async code => {
  expect(await missing(code)).toEqual([])
})

it.each([
  ['<sprite frame="merge/shop/coin" />', 'there is no picture "merge/shop/coin" in the bundle "resources"'],
  ['<skeleton data="town/cat" />', 'there is no skeleton "town/cat" in the bundle "resources"'],
  ['<button icon="atlas:merge/gem" />', 'there is no picture "merge/gem" in the bundle "atlas"'],
  [`sprite.frame = \`atlas:ui/box/\${name}\``, 'there is no picture "ui/box/*" in the bundle "atlas"'],
  ["audio.playSoundEffectByName('comm/clack')", 'there is no sound "comm/clack" in the bundle "audio"'],
  ["loader.loadPrefab('prefabs/ui/UITip', show)", 'there is no layout "prefabs/ui/UITip"'],
  ["loader.preloadAsset('configs', 'Cfg', JsonAsset)", 'there is no data file "Cfg" in the bundle "configs"'],
  ["config.getDataByID('prop', 1002)", 'there is no row "1002" in the table "prop"'],
  ["config.getDataByID('props', 'a')", 'there is no row "a" in the table "props"'],
  ["const coin = { picture: 'merge/shop/coins' }", 'there is no asset "merge/shop/coins"'],
])('reports what is missing, with its line: %s', async (code, message) => {
  expect(await missing(code)).toEqual([message])
})
