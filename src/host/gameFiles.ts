/** Fetches a file of the game itself by its path below `assets/`; rejects unless it comes whole. */
export async function fetchGameFile(path: string): Promise<Blob> {
  // Names with a hash never change their content; the others must not come from an old visit.
  const cache = /\.[0-9a-f]{10}\.\w+$/.test(path) ? 'default' : 'no-cache'
  const answer = await fetch(`assets/${path}`, { cache })
  if (!answer.ok) throw new Error(`${path} has not come: ${answer.status}`)
  return answer.blob()
}
