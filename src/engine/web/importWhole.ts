/** A request that was lost in an outage may never end: then nothing comes for this long. */
const maxSilenceMs = 40_000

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
  await download(url)
  if (url.endsWith('.css'))
    document.head.append(Object.assign(document.createElement('link'), { rel: 'stylesheet', href: url }))
}

/** Puts a file into the browser's cache, however slowly it comes. */
async function download(url: string): Promise<void> {
  const ender = new AbortController()
  const listen = () => setTimeout(() => ender.abort(), maxSilenceMs)
  let silence = listen()
  const answer = await fetch(url, { signal: ender.signal })
  if (!answer.ok) throw new Error(`A script has not come: ${answer.status}`)
  const parts = answer.body!.getReader()
  while (!(await parts.read()).done) {
    clearTimeout(silence)
    silence = listen()
  }
}
