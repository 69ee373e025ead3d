import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'

/** What a device has kept of a game, by its sections. */
export interface SavedGame {
  savedAt: number
  sections: Record<string, unknown> & {
    saveCount: number
    userData: { lastGuidStepID: number; extra: object }
    mergeData: { mergeMain: ({ state?: number } | null)[] }
  }
}

/**
 * Players' saves of December 2026, at these levels: with the boards of a festival and of the stall, a pass, a tower, an
 * album, goods, clothes, furniture and mails. The game that wrote them is gone, so the files must stay as they are.
 */
export const savedLevels = [8, 22, 60]

export function savedGame(level: number): SavedGame {
  return JSON.parse(readFileSync(`tests/saves/level${level}.json`, 'utf8'))
}

/** The save as the keys and strings in a device's storage. */
export function storedTexts({ sections }: SavedGame): [key: string, text: string][] {
  return Object.entries(sections).map(([name, value]) => [`vemo_${name}`, JSON.stringify(value)])
}

/** Has a page begin with the save of this level, half an hour after it was left. */
export async function continueSave(page: Page, level: number): Promise<void> {
  const save = savedGame(level)
  const { userData } = save.sections
  // Keeps guides and stories from opening.
  userData.lastGuidStepID = 99
  Object.assign(userData.extra, { dialogByLv: 99 })
  await page.addInitScript(
    ({ texts, away }) => {
      const { now } = Date
      Date.now = () => now() + away
      for (const [key, text] of texts) localStorage.setItem(key, text)
    },
    { texts: storedTexts(save), away: save.savedAt + 1_800_000 - Date.now() },
  )
}
