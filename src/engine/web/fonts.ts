import { fetchGameFile } from '../../host/gameFiles'
import { keepTrying } from '../../host/keepTrying'
import { again } from '../assets/again'
import { fonts } from '../widgets/text/fonts'

const failure = 'A font has not come:'

/**
 * Loads the game's font, with the letters of the game's own texts, and gets a second one ready for all others.
 * Without them the game goes on in the device's letters.
 */
export async function loadFonts(): Promise<void> {
  const otherLetters = again(() => import('./otherLetters'))
  await keepTrying(loadGameFont, failure)
  keepTrying(async () => (await otherLetters()).addOtherLetters(), failure)
}

async function loadGameFont(): Promise<void> {
  const files = JSON.parse(await (await fetchGameFile('fonts.json')).text()) as Record<string, string>
  const loads = Object.entries(files).map(async ([family, file]) => {
    const data = await (await fetchGameFile(file)).arrayBuffer()
    document.fonts.add(await new FontFace(family, data).load())
  })
  await Promise.all(loads)
  fonts.refresh()
}
