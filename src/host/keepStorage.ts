/**
 * Asks the browser not to clear what the player has saved here when it needs room, or after days away. Firefox would
 * then ask the player, who has only come to play.
 */
export async function keepStorage(): Promise<void> {
  if (/firefox/i.test(navigator.userAgent)) return
  try {
    await navigator.storage.persist()
  } catch {
    // The browser can't be asked, or not on this page.
  }
}
