import { ImageSource } from 'pixi.js'
import { fetchGameFile } from '../../host/gameFiles'
import type { AssetFiles } from '../assets/assets'

/** The files of the bundles as a page gets them: from beside it. */
export const webFiles: AssetFiles = {
  json: async file => JSON.parse(await (await fetchGameFile(file)).text()),
  data: async file => (await fetchGameFile(file)).arrayBuffer(),
  texture: async (file, { scale }) => {
    const resource = await createImageBitmap(await fetchGameFile(file))
    return new ImageSource({ resource, resolution: scale, alphaMode: 'premultiply-alpha-on-upload' })
  },
}
