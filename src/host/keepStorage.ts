/**
 * Asks the browser not to clear what the player has saved here when it needs room, or after days away. Firefox would ask
 * the player in turn, who has only come to play.
 */
export async function keepStorage(): Promise<void> {
  if (/firefox/i.test(navigator.userAgent)) return
  try {
    await navigator.storage.persist()
  } catch {
    // It doesn't know the question, or not on this page.
  }
}
