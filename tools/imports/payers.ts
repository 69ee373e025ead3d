import { readFileSync } from 'node:fs'
import type { Imports } from './read'

/** What gives the player something, takes the price for it, or counts points for it. */
const deeds = /\b(grantAwards|grantAndShowAwards|byDropIdGetAward|purchase|addRankScore)\(/
/** Files that import one of these are seen on the screen. */
const seen = [
  'src/framework/windows/UIBase.ts',
  'src/framework/list/DCItemBase.ts',
  'src/engine/Component.ts',
]

/** Finds windows, and what is shown in them, that pay for something themselves. Only rules may do that. */
export function payingViews(imports: Imports): string[] {
  const isView = ([file, known]: [string, Map<string, boolean>]) =>
    file.startsWith('src/') && (/\/UI[A-Z]\w*\.tsx?$/.test(file) || seen.some(base => known.get(base)))
  return [...imports].filter(isView).flatMap(([file]) => {
    const [, deed] = deeds.exec(readFileSync(file, 'utf8')) ?? []
    return deed
      ? [`${file} is seen and must not call ${deed}: ask a manager for it, and show what came out.`]
      : []
  })
}
