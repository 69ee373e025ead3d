import { host } from '../../host/Host'
import { log } from '../log'

/** Writes a string to the device's storage. Returns false if that is full or forbidden. */
export function writeStorage(key: string, text: string): boolean {
  try {
    host.storage.set(key, text)
    return true
  } catch (error) {
    log.error('The storage has refused to keep', key, error)
    return false
  }
}
