import { fetchGameFile } from '../../host/gameFiles'
import { fonts } from '../widgets/text/fonts'

/** Loads the game's font, with the letters of the game's own texts, and gets a second one ready for all others. */
export async function loadFonts(): Promise<void> {
  const files = JSON.parse(await (await fetchGameFile('fonts.json')).text()) as Record<string, string>
  const loads = Object.entries(files).map(async ([family, file]) => {
    const data = await (await fetchGameFile(file)).arrayBuffer()
    document.fonts.add(await new FontFace(family, data).load())
  })
  await Promise.all(loads)
  fonts.refresh()
  import('./otherLetters').then(({ addOtherLetters }) => addOtherLetters())
}
