/** The scripts that the page has, or that are on their way. It asks for some by itself. */
const arrivals = new Map<string, Promise<void>>()
for (const { href } of document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]'))
  arrivals.set(href, Promise.resolve())

/**
 * Imports a script once it has come with all `files` that it needs. For as long as a page is open, browsers remember
 * that an import has failed, even one that the script itself makes. They don't remember it of a request.
 */
export async function importWhole<T>(
  load: () => Promise<T>,
  files: string[] = [],
  base?: string,
): Promise<T> {
  await Promise.all(files.map(file => arrive(new URL(file, base).href)))
  return load()
}

function arrive(url: string): Promise<void> {
  const known = arrivals.get(url)
  if (known) return known
  const arrival = request(url)
  arrivals.set(url, arrival)
  arrival.catch(() => arrivals.delete(url))
  return arrival
}

async function request(url: string): Promise<void> {
  const answer = await fetch(url)
  if (!answer.ok) throw new Error(`A script has not come: ${answer.status}`)
  await answer.arrayBuffer()
}
