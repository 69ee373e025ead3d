let isLooking = false

/**
 * Asks the player to reload the page if there is a newer one: a file that could not be loaded may have gone
 * with the build of this page. Without a network or a newer page, reloading wouldn't help.
 */
export async function askForNewerPage(): Promise<void> {
  if (isLooking || document.body.classList.contains('outdated')) return
  isLooking = true
  try {
    const answer = await fetch(location.href, { cache: 'no-cache' })
    if (answer.ok && isNewer(await answer.text())) document.body.classList.add('outdated')
  } catch {
    // The network is away.
  } finally {
    isLooking = false
  }
}

/** A newer build has other file names. Without `gameLists=` it is the login page of some network. */
function isNewer(page: string): boolean {
  const script = document.querySelector('script[type=module]')!.getAttribute('src')!
  const own = [script, JSON.stringify(globalThis.gameLists)]
  return page.includes('gameLists=') && !own.every(name => page.includes(name))
}
