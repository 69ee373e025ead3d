import { fetchGameFile } from '../../host/gameFiles'
import { keepTrying } from '../../host/keepTrying'
import { again } from '../assets/again'
import { fonts } from '../widgets/text/fonts'
import { afterTitle } from './title'

const failure = 'A font has not come:'

/**
 * Loads the letters of the first view, which the page brings as small fonts. All others of the game's own texts follow
 * once it stands, with a second font for what players write. Without them the game goes on in the device's letters.
 */
export async function loadFonts(): Promise<void> {
  const ownFonts = [...document.fonts]
  if (ownFonts.length > 0) await Promise.allSettled(ownFonts.map(font => font.load()))
  else await keepTrying(loadGameFont, failure)
  addOthers(ownFonts.length > 0)
}

async function addOthers(isGameFontMissing: boolean): Promise<void> {
  const otherLetters = again(() => import('./otherLetters'))
  await afterTitle
  if (isGameFontMissing) await keepTrying(loadGameFont, failure)
  keepTrying(async () => (await otherLetters()).addOtherLetters(), failure)
}

async function loadGameFont(): Promise<void> {
  const files = (await (await fetchGameFile('fonts.json')).json()) as Record<string, string>
  const loads = Object.entries(files).map(async ([family, file]) => {
    const data = await (await fetchGameFile(file)).arrayBuffer()
    document.fonts.add(await new FontFace(family, data).load())
  })
  await Promise.all(loads)
  fonts.refresh()
}
