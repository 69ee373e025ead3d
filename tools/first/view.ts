import '../../src/host/node'
import type { Container, Sprite as Picture, TextureSource } from 'pixi.js'
import { assets } from '../../src/engine/assets/assets'
import { engine } from '../../src/engine/Engine'
import { diskFiles } from '../../src/engine/headless/files'
import { screen } from '../../src/engine/screen'
import { fonts } from '../../src/engine/widgets/text/fonts'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { startGame } from '../../src/game'
import { setHost } from '../../src/host/Host'
import { HeadlessHost } from '../../src/host/headless'
import { loadAllLayouts } from '../../src/layouts'

/** What a new player's device needs until the town stands. */
export interface FirstView {
  /** The files that it asks for: data, in this order, and pictures, beginning with those that are seen at once. */
  data: string[]
  pictures: string[]
  /** All letters that are written, also in the first moments after it, and the names of festivals that may be on. */
  letters: string
}

const timeoutSeconds = 30
/** In a browser the game goes on for this long before the title has gone. */
const slowSeconds = 1
const readingSeconds = 5
const frame = 1 / 60

/** Starts the game without a screen, as a new player would, and notes what it shows until the title leaves. */
async function record(): Promise<FirstView> {
  const data = new Set<string>()
  const pictures = new Set<string>()
  /** Pictures that are loaded ahead. They are needed only if they turn out to be seen. */
  const ahead = new Set<string>()
  const fileOf = new Map<unknown, string>()
  const letters = new Set<string>()
  const host = new HeadlessHost()
  setHost(host)
  let isOver = false
  let isSeen = false
  const files = diskFiles()
  assets.setFiles({
    ...files,
    json(file) {
      if (!isSeen) data.add(file)
      return files.json(file)
    },
    sheet(file, entry) {
      const sheet = files.sheet(file, entry)
      fileOf.set(sheet, file)
      sheet.isReady = false
      sheet.load = async isAhead => {
        sheet.isReady = true
        if (!isSeen) (isAhead ? ahead : pictures).add(file)
      }
      return sheet
    },
  })
  const widthOf = fonts.widthOf.bind(fonts)
  fonts.widthOf = char => {
    letters.add(char)
    return widthOf(char)
  }
  // The tallest screen shows the most.
  screen.fit(750, 1700)
  engine.title = {
    isBelow: false,
    fill() {},
    write: (_place, text) => {
      for (const char of text) letters.add(char)
    },
    leave() {
      isOver = true
    },
  }
  const run = async (seconds: number, until = () => false) => {
    for (let left = seconds; left > 0 && !until(); left -= frame) {
      host.advance(1000 * frame)
      // Responses are handled before the next frame, as in a page.
      await new Promise(resolve => setImmediate(resolve))
      engine.step(frame)
    }
  }
  await startGame(await loadAllLayouts())
  await run(timeoutSeconds, () => isOver)
  if (!isOver) throw new Error('The title does not leave: the town has never been whole.')
  const filesSeen = () => new Set(sheetsIn(engine.stage).map(sheet => fileOf.get(sheet)))
  const seen = filesSeen()
  await run(slowSeconds)
  isSeen = true
  engine.title = null
  await run(readingSeconds)
  // Includes people who have begun to speak by then.
  const seenSoon = filesSeen()
  for (const file of ahead) if (seen.has(file) || seenSoon.has(file)) pictures.add(file)
  for (const { actTitle } of ConfigManager.Instance.getDataByLimit('act', () => true)) {
    for (const char of actTitle) letters.add(char)
  }
  const isLater = (file: string) => Number(!seen.has(file))
  return {
    data: [...data],
    pictures: [...pictures].sort((a, b) => isLater(a) - isLater(b)),
    letters: [...letters].sort().join(''),
  }
}

/** The textures of a part of the stage. */
function sheetsIn(view: Container): TextureSource[] {
  if (!view.visible || view.alpha === 0) return []
  const own = 'texture' in view ? [(view as Picture).texture.source] : []
  return [...own, ...view.children.flatMap(sheetsIn)]
}

export const firstView = await record()
