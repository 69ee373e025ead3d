import { readFileSync } from 'node:fs'
import { extname } from 'node:path'
import sharp from 'sharp'
import { cards } from '../../content/cards'
import { Output } from './output'
import { render } from './render'

/** Pixels for one design unit: hosts show cards small. */
const scale = 1.2
const makers = ['tools/content/cards.ts', 'tools/content/render.ts'].map(file => readFileSync(file, 'utf8'))

/** Writes the pictures that friends and hosts see, under the names by which the game sends them. */
export async function buildCards(): Promise<void> {
  const output = new Output('public/vemo')
  const files = Object.entries(cards).map(async ([path, drawing]) => {
    const picture = drawing.detailed(scale).withOverflow(0)
    const data = await output.cachedBytes(
      'cards',
      makers.join() + path + JSON.stringify(picture),
      async () => {
        const { data, width, height } = await render(picture)
        const image = sharp(Buffer.from(data.buffer), { raw: { width, height, channels: 4 } })
        return extname(path) === '.png' ? image.png().toBuffer() : image.jpeg({ quality: 85 }).toBuffer()
      },
    )
    output.writeNamed(path, data)
  })
  await Promise.all(files)
  output.removeLeftovers()
}
