import { host } from './Host'

declare global {
  /** Where the lists are that name all other files of the game. */
  var gameLists: Record<string, string> | undefined
  /** What the page asks for before any script has come, by its path. Each answer is taken once. */
  var earlyFiles: Record<string, Promise<Response> | undefined> | undefined
}

/**
 * Fetches a file of the game itself by its path below `assets/`; rejects unless the server has it. All names carry a
 * hash of the content: whatever comes from an earlier visit, or from a cache on the way, is the right one.
 */
export async function fetchGameFile(path: string): Promise<Response> {
  const file = globalThis.gameLists?.[path] ?? path
  const answer = await (takeEarly(file) ?? fetch(`assets/${file}`))
  if (answer.ok) return answer
  host.reportMissingFile?.()
  throw new Error(`${path} has not come: ${answer.status}`)
}

function takeEarly(path: string): Promise<Response> | undefined {
  const answer = globalThis.earlyFiles?.[path]
  if (answer) delete globalThis.earlyFiles![path]
  return answer
}
