import { fetchGameFile } from '../../host/gameFiles'
import type { AssetFiles } from '../assets/assets'
import { WebSheet } from './sheets'

/** Loads the files of the bundles from the page's own server. */
export const webFiles: AssetFiles = {
  json: async file => (await fetchGameFile(file)).json(),
  data: async file => (await fetchGameFile(file)).arrayBuffer(),
  sheet: (file, entry) => new WebSheet(file, entry),
}
