/**
 * Asks the browser not to clear the saved game when it needs room, or after days without a visit. Not in
 * Firefox, which would bother the player with a question.
 */
export async function keepStorage(): Promise<void> {
  if (/firefox/i.test(navigator.userAgent)) return
  try {
    await navigator.storage.persist()
  } catch {
    // The browser can't be asked, or not on this page.
  }
}
