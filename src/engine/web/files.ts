import { fetchGameFile } from '../../host/gameFiles'
import type { AssetFiles } from '../assets/assets'
import { WebSheet } from './sheets'

/** The files of the bundles for a page, which lie beside it. */
export const webFiles: AssetFiles = {
  json: async file => (await fetchGameFile(file)).json(),
  data: async file => (await fetchGameFile(file)).arrayBuffer(),
  sheet: (file, entry) => new WebSheet(file, entry),
}
