import { mkdirSync } from 'node:fs'
import sharp from 'sharp'
import { type Drawing, letter, svg } from '../content/kit/draw'
import type { PropGroupRow, PropRow } from '../src/framework/tables/Tables'
import { loadArt } from './content/pictures'
import { render } from './content/render'
import { loadTables } from './content/tables'

// Writes contact sheets of the board's items: each chain in a row, as large as players see them.

const cell = 66
const icon = 60
const [labelHeight, chainsOnASheet] = [22, 12]
const cellColours = ['#fbeccb', '#f5dfb3']

const [tables, art] = await Promise.all([loadTables(), loadArt()])
const pictures = Object.assign({}, ...Object.values(art.atlas)) as Record<string, Drawing>
const items = Object.entries(tables.prop) as unknown as [string, PropRow][]
const groups = tables.propGroup as unknown as Record<string, PropGroupRow>

/** The chains to show, by their numbers; without any, all of them. */
const wanted = process.argv.slice(2)
const chains = Object.keys(groups).filter(group => !wanted.length || wanted.includes(group))

const written = (text: string, size: number) =>
  Array.from(text, (char, index) => letter(char, size).at(index * size * 0.86, 0).svg).join('')

function rowOf(group: string): string {
  const levels = items.filter(([, item]) => String(item.itemGroup) === group)
  const cells = levels.map(([, { imgPath }], index) => {
    const picture: Partial<Drawing> | undefined = pictures[`merge/${imgPath}`]
    const { width = 100, height = 100, svg = '' } = picture ?? {}
    const scale = icon / Math.max(width, height)
    const transform = `translate(${(cell - width * scale) / 2} ${(cell - height * scale) / 2}) scale(${scale})`
    const background = `<rect width="${cell - 2}" height="${cell - 2}" rx="10" fill="${cellColours[index % 2]}"/>`
    return `<g transform="translate(${index * cell} ${labelHeight})">${background}<g transform="${transform}">${svg}</g></g>`
  })
  return `<g fill="#6b3f1d">${written(`${group}${groups[group].groupName}`, 16)}</g>${cells.join('')}`
}

mkdirSync('shots', { recursive: true })
for (let start = 0; start < chains.length; start += chainsOnASheet) {
  const rows = chains.slice(start, start + chainsOnASheet).map(rowOf)
  const [width, height] = [12 * cell, rows.length * (cell + labelHeight)]
  const placed = rows.map(
    (row, index) => `<g transform="translate(0 ${index * (cell + labelHeight)})">${row}</g>`,
  )
  const sheet = svg(width, height, `<rect width="${width}" height="${height}" fill="#edd3a0"/>`, ...placed)
  const { data, ...size } = await render(sheet.detailed(1))
  const file = `shots/items-${start / chainsOnASheet + 1}.png`
  await sharp(Buffer.from(data.buffer), { raw: { ...size, channels: 4 } })
    .png()
    .toFile(file)
  console.log(file)
}
