import { fetchGameFile } from '../../host/gameFiles'
import { host } from '../../host/Host'
import { keepTrying } from '../../host/keepTrying'
import { retryableImport } from '../assets/retryableImport'
import { fonts } from '../widgets/text/fonts'
import { afterTitle } from './title'

const failure = 'A font has not come:'

/** How long a window waits for its letters. */
const timeoutMs = 10_000

/**
 * Loads the small fonts that the page brings for its first view. The full fonts follow after the title, or as
 * soon as a window needs them, and then one for what players write. Characters that no loaded font has are
 * shown in the device's fonts.
 */
export async function loadFonts(): Promise<void> {
  const ownFonts = [...document.fonts]
  if (ownFonts.length === 0) await loadOthers()
  else {
    await Promise.allSettled(ownFonts.map(font => font.load()))
    fonts.loadAllLetters = loadAllLetters
  }
  addPlayersLetters()
}

let others: Promise<void> | undefined
const loadOthers = () => (others ??= keepTrying(loadGameFont, failure))

let allLetters: Promise<void> | undefined
/** Called every frame while a window waits below the title, so it returns the same promise each time. */
function loadAllLetters(): Promise<void> {
  allLetters ??= waitForLetters()
  return allLetters
}

async function waitForLetters(): Promise<void> {
  await Promise.race([loadOthers(), new Promise<void>(resolve => host.after(timeoutMs, resolve))])
  fonts.loadAllLetters = () => null
}

async function addPlayersLetters(): Promise<void> {
  const otherLetters = retryableImport(() => import('./otherLetters'))
  await afterTitle
  await loadOthers()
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
