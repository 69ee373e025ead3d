import { host } from '../../host/Host'

/** The town has settled by then. */
const afterMs = 6000
/** How long the browser takes to store the compiled scripts. */
const writingMs = 2000

/** Returns false where the device stores nothing: the next visit then begins like the first one. */
export function noteForNextVisit(key: string, text: string): boolean {
  try {
    host.storage.set(key, text)
    return true
  } catch {
    return false
  }
}

/**
 * Some browsers store compiled scripts when a page runs them for the second time, and hold up the start for it. So they
 * run once more now, beside the page, where nobody waits for that: once for each build.
 */
export function compileForNextVisit(): void {
  const links = document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')
  const scripts = JSON.stringify([...new Set(Array.from(links, ({ href }) => href))])
  if (links.length === 0 || host.storage.get('compiled') === scripts) return
  host.after(afterMs, () => {
    if (!noteForNextVisit('compiled', scripts)) return
    const run = `for (const script of ${scripts}) await import(script)\npostMessage('done')`
    const address = URL.createObjectURL(new Blob([run], { type: 'text/javascript' }))
    const worker = new Worker(address, { type: 'module' })
    worker.onmessage = () => host.after(writingMs, () => worker.terminate())
    worker.onerror = () => worker.terminate()
  })
}
