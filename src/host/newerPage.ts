let isLooking = false

/**
 * Asks the player to load the page again if there is a newer one: what has not come may be gone with the build that
 * this one belongs to. While the network is away, or still brings the same page, nothing would be gained by it.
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

/** Each build names its own files. Networks that want a login first answer with pages of their own. */
function isNewer(page: string): boolean {
  const script = document.querySelector('script[type=module]')!.getAttribute('src')!
  const own = [script, JSON.stringify(globalThis.gameLists)]
  return page.includes('gameLists=') && !own.every(name => page.includes(name))
}
