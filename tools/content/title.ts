import { join } from 'node:path'
import sharp from 'sharp'
import type { BundleManifest } from '../../src/engine/assets/manifest'
import type { Output } from './output'

/** What the page shows before any script has come. `tools/early.ts` writes it into the page. */
export interface TitleFiles {
  picture: string
  /** A small copy within the page itself, until the picture has come. */
  preview: string
  boat: string
}

const [width, height] = [750, 1700]
const logoWidth = 620
/** The middle of the logo. */
const logoY = 393

/** Combines pictures of the loading screen into one for the title, which `title.json` names. */
export async function buildTitle(output: Output, resources: BundleManifest): Promise<void> {
  const key = ['loading/scene', 'loading/title', 'town/sailboat']
    .map(
      path => resources.sheets[resources.frames[path]!.sheet]!.file + JSON.stringify(resources.frames[path]),
    )
    .join()
  const files = await output.cachedValue('title', key, async () => {
    const scene = await cutOut(output, resources, 'loading/scene')
    const logo = await sharp(await cutOut(output, resources, 'loading/title'))
      .resize(logoWidth)
      .toBuffer({ resolveWithObject: true })
    const { width: wide, height: high } = await sharp(scene).metadata()
    const whole = await sharp(scene)
      .extract({ left: (wide - width) >> 1, top: (high - height) >> 1, width, height })
      .composite([
        {
          input: logo.data,
          left: (width - logo.info.width) >> 1,
          top: logoY - (logo.info.height >> 1),
        },
      ])
      .removeAlpha()
      .png()
      .toBuffer()
    const boat = sharp(await cutOut(output, resources, 'town/sailboat')).resize(96)
    return {
      picture: await sharp(whole).webp({ quality: 76, effort: 6 }).toBuffer(),
      preview: await sharp(whole).resize(48).webp({ quality: 50 }).toBuffer(),
      boat: await boat.webp({ quality: 80 }).toBuffer(),
    }
  })
  const inPage = (data: Uint8Array) => `data:image/webp;base64,${Buffer.from(data).toString('base64')}`
  const title: TitleFiles = {
    picture: output.write('title.webp', files.picture),
    preview: inPage(files.preview),
    boat: inPage(files.boat),
  }
  output.writeNamed('title.json', JSON.stringify(title))
}

function cutOut(output: Output, { frames, sheets }: BundleManifest, path: string): Promise<Buffer> {
  const { sheet, x, y, w, h } = frames[path]!
  return sharp(join(output.folder, sheets[sheet]!.file))
    .extract({ left: x, top: y, width: w, height: h })
    .png()
    .toBuffer()
}
