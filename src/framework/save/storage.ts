import { host } from '../../host/Host'
import { log } from '../log'

/** Writes a text to the device's storage. False when that is full or forbidden; the game goes on all the same. */
export function writeStorage(key: string, text: string): boolean {
  try {
    host.storage.set(key, text)
    return true
  } catch (error) {
    log.error('The storage has refused to keep', key, error)
    return false
  }
}
