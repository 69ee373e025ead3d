import { host } from './Host'

declare global {
  /** The current names of the files that list all other files of the game. */
  var gameLists: Record<string, string> | undefined
  /** Responses to requests that the page made before any script was loaded, by path. Each is used once. */
  var earlyFiles: Record<string, Promise<Response> | undefined> | undefined
}

/**
 * Fetches a file of the game itself by its path below `assets/`; rejects unless the server has it. Every name
 * contains a hash of the content, so any cached copy is valid.
 */
export async function fetchGameFile(path: string): Promise<Response> {
  const file = globalThis.gameLists?.[path] ?? path
  const ask = () => fetch(`assets/${file}`)
  const answer = await (takeEarly(file)?.catch(ask) ?? ask())
  if (answer.ok) return answer
  host.reportMissingFile?.()
  throw new Error(`${path} has not come: ${answer.status}`)
}

function takeEarly(path: string): Promise<Response> | undefined {
  const answer = globalThis.earlyFiles?.[path]
  if (answer) delete globalThis.earlyFiles![path]
  return answer
}
