import { writeStorage } from '../../framework/save/storage'
import { host } from '../../host/Host'

/** Stored as it is, without the game's prefix, since it is asked for before there is any save. */
const key = 'statementStatus'

/** Whether the player has agreed to the statement, as far as this device knows. */
export function hasConsent(): boolean {
  return host.storage.get(key) === 'true'
}

export function storeConsent(isGiven: boolean): void {
  writeStorage(key, String(isGiven))
}
