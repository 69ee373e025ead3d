/** Files that the page has, or that are on their way. */
const arrivals = new Map<string, Promise<void>>()

/**
 * Imports a script once it has come with all `files` that it needs. For as long as a page is open, browsers remember
 * that an import or a preload has failed, even one that the script itself makes, but not that a "fetch" has.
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
  const { relList } = document.createElement('link')
  const links = [...document.querySelectorAll('link')]
  // The page itself requests the first scripts, where the browser knows how.
  if (
    relList.supports('modulepreload') &&
    links.some(({ rel, href }) => rel === 'modulepreload' && href === url)
  )
    return
  const answer = await fetch(url)
  if (!answer.ok) throw new Error(`A script has not come: ${answer.status}`)
  await answer.arrayBuffer()
  if (url.endsWith('.css'))
    document.head.append(Object.assign(document.createElement('link'), { rel: 'stylesheet', href: url }))
}
