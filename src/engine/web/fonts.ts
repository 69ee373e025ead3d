import { fetchGameFile } from '../../host/gameFiles'
import { host } from '../../host/Host'
import { again } from '../assets/again'
import { fonts } from '../widgets/text/fonts'

const retryMs = 3000

/** Loads the game's font, with the letters of the game's own texts, and gets a second one ready for all others. */
export async function loadFonts(): Promise<void> {
  const otherLetters = again(() => import('./otherLetters'))
  await keepTrying(loadGameFont)
  keepTrying(async () => (await otherLetters()).addOtherLetters())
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

/** Waits for the first attempt only: the game goes on in the device's letters until a later one succeeds. */
async function keepTrying(load: () => Promise<void>): Promise<void> {
  try {
    await load()
  } catch (error) {
    console.warn('A font has not come:', error)
    host.after(retryMs, () => keepTrying(load))
  }
}
