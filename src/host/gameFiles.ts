/** What the page asks for before any script has come, by its path. Each answer is taken once. */
declare global {
  var earlyFiles: Record<string, Promise<Response> | undefined> | undefined
}

/** Fetches a file of the game itself by its path below `assets/`; rejects unless the server has it. */
export async function fetchGameFile(path: string): Promise<Response> {
  const answer = await (takeEarly(path) ?? ask(path))
  if (!answer.ok) throw new Error(`${path} has not come: ${answer.status}`)
  return answer
}

function ask(path: string): Promise<Response> {
  // Names with a hash never change their content; the others must not come from an old visit.
  const cache = /\.[0-9a-f]{10}\.\w+$/.test(path) ? 'default' : 'no-cache'
  return fetch(`assets/${path}`, { cache })
}

function takeEarly(path: string): Promise<Response> | undefined {
  const answer = globalThis.earlyFiles?.[path]
  if (answer) delete globalThis.earlyFiles![path]
  return answer
}
