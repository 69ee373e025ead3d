import { existsSync, mkdtempSync, readdirSync, rmSync, statSync, utimesSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, it } from 'vitest'
import { emoji, stack, svg } from '../../content/kit/draw'
import { panel } from '../../content/kit/panel'
import { DrawnPictures } from './drawn'
import { Output, type Problem } from './output'
import { buildPictures } from './pictures'

const folder = mkdtempSync(join(tmpdir(), 'pictures-'))
afterAll(() => rmSync(folder, { recursive: true }))
const output = () => new Output(folder, join(folder, 'cache'))

const square = (colour: string) => svg(40, 20, `<path d="M10 5H30V15H10Z" fill="${colour}"/>`)

it('finds every picture again where the manifest says', async () => {
  const twice = square('#0000ff')
  const button = panel({ radius: 10, height: 30, fill: ['#ffffff', '#ffffff'], edge: [6, '#3c8a1f'] })
  const group = { 'a/red': square('#ff0000'), 'a/blue': twice, 'b/blue': twice, 'a/button': button }
  const problems: Problem[] = []
  const { atlas } = await buildPictures({ atlas: { group } }, output(), problems)

  expect(problems).toEqual([])
  const { 'a/red': red, 'a/blue': blue, 'b/blue': again, 'a/button': stretched } = atlas.frames
  // Transparent edges are cut off, but count in the size.
  expect(red).toMatchObject({ width: 40, height: 20, left: 20, top: 10, w: 40, h: 20 })
  expect(again).toEqual(blue)
  // The edge below the button doesn't count in its size, and belongs to what keeps its size.
  expect(stretched).toMatchObject({ width: 28, height: 30, w: 56, h: 72, border: [10, 10, 10, 16] })

  for (const [frame, colour] of [
    [red, [255, 0, 0, 255]],
    [blue, [0, 0, 255, 255]],
  ] as const) {
    const sheet = atlas.sheets[frame.sheet]
    const area = { left: frame.x + 2, top: frame.y + 2, width: 38, height: 18 }
    const shown = await sharp(join(folder, sheet.file)).extract(area).png().toBuffer()
    const { channels } = await sharp(shown).stats()
    channels.forEach(({ min, max }, index) => {
      expect(min).toBeGreaterThan(colour[index] - 12)
      expect(max).toBeLessThan(colour[index] + 12)
    })
  }
})

it('reports the picture that uses an unknown icon, at every build', async () => {
  const group = {
    'merge/hammer': stack(100, 100, emoji('hammer'), emoji('hammmer')),
    'merge/nut': square('#ff0000'),
  }
  for (let build = 0; build < 2; build++) {
    const problems: Problem[] = []
    const { atlas } = await buildPictures({ atlas: { group } }, output(), problems)
    expect(problems).toEqual([
      { place: 'atlas/group', message: '"merge/hammer": there is no emoji "hammmer"' },
    ])
    expect(Object.keys(atlas.frames)).toEqual(['merge/nut'])
  }
})

it('reuses the pictures in the repository until their drawings change', async () => {
  const kept = new DrawnPictures(join(folder, 'drawn'))
  const build = (colour: string, keeping = false) => {
    const art = {
      atlas: { keeping: { 'merge/nut': square(colour), 'ui/nut': square('#123456').stretching(4) } },
    }
    return buildPictures(art, output(), [], { keeping, kept })
  }
  const first = await build('#ff0000', true)
  // As on a fresh clone
  rmSync(join(folder, 'cache'), { recursive: true })
  expect(await build('#ff0000')).toEqual(first)
  expect(existsSync(join(folder, 'cache'))).toBe(false)

  const changed = await build('#00ff00')
  expect(changed.atlas.sheets.map(({ file }) => file)).not.toEqual(first.atlas.sheets.map(({ file }) => file))
  expect(existsSync(join(folder, 'cache'))).toBe(true)
})

it('replaces only stored pictures that have changed, and deletes those that are gone', async () => {
  const keptFolder = join(folder, 'seldom')
  const build = async (groups: Record<string, string[]>, keeping = false) => {
    const kept = new DrawnPictures(keptFolder)
    const listed = Object.entries(groups).map(([name, colours]) => [
      name,
      // One sheet for each scale
      Object.fromEntries(
        colours.map((colour, index) => [`${name}/${index}`, square(colour).detailed(index + 1)]),
      ),
    ])
    await buildPictures({ atlas: Object.fromEntries(listed) }, output(), [], { keeping, kept })
    return [...kept.outdated]
  }
  const files = () => readdirSync(join(keptFolder, 'atlas')).sort()
  await build({ still: ['#ff0000'], changing: ['#ff0000', '#00ff00'], going: ['#0000ff'] }, true)
  const [still, changing] = ['still', 'changing'].map(name => join(keptFolder, 'atlas', `${name}.0.webp`))
  const old = new Date(2020, 1, 1)
  for (const file of [still, changing]) utimesSync(file, old, old)

  const now = { still: ['#ff0000'], changing: ['#ffff00'], coming: ['#00ffff'] }
  expect(await build(now)).toEqual(['atlas/changing', 'atlas/coming'])
  expect(files()).toContain('going.0.webp')
  expect(await build(now, true)).toEqual([])
  const kept = ['changing', 'coming', 'still'].flatMap(name => [`${name}.0.webp`, `${name}.json`])
  expect(files()).toEqual(kept)
  expect([still, changing].map(file => statSync(file).mtimeMs === old.getTime())).toEqual([true, false])
})
